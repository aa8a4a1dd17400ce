import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import type { ChosenLine, LineChoice } from './LineChoice';

/**
 * Asks before an action books checked rows that a search or filter hides. `names` are their customers or bills; without
 * any, nobody is asked. Resolves with what the action takes, or with nothing if the user cancels it.
 */
export async function askAboutHidden(
  names: readonly (string | undefined)[],
): Promise<'all' | 'shown' | undefined> {
  if (!names.length) return 'all';
  const message = i18n.t('includeHidden', { names: [...new Set(names.filter(Boolean))].join(', ') });
  return new Promise((resolve) =>
    alertHelper.alertConfirm(
      message,
      () => resolve('all'),
      () => resolve('shown'),
      {
        confirmTitle: i18n.t('includeHiddenButton'),
        cancleTitle: i18n.t('onlyShown'),
        backTitle: i18n.t('cancel'),
        onBackKey: () => resolve(undefined),
      },
    ),
  );
}

/** The checked lines that an action books, after `askAboutHidden`. Undefined if the user cancels it. */
export async function linesToBook<Line>(
  choice: LineChoice<Line>,
  nameOf: (line: Line) => string | undefined,
): Promise<readonly ChosenLine<Line>[] | undefined> {
  const hidden = choice.chosenOf(choice.hidden).filter(({ quantity }) => quantity !== 0);
  const answer = await askAboutHidden(hidden.map(({ line }) => nameOf(line)));
  return answer && (answer === 'all' ? choice.chosen : choice.chosenOf(choice.lines));
}
