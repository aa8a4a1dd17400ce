/*
 * Turns the outcome of an empty search into a sentence and the label of the action offered with
 * it. The words are prepared once and each case joins its own selection: enabling what is
 * disabled, or adding what was not found.
 */
import { i18n } from '@client/base/i18n/i18n';
import { joinWords } from '@client/base/i18n/joinWords';
import { punctuate } from '@client/base/i18n/punctuate';
import type { ColorSizeEditStore } from './ColorSizeEditStore';
import { EmptyDataType } from './colorSizeModel';

const { t } = i18n;

/** Why a search shows nothing, and what the user can do about it. */
export function emptySearchTexts(
  { kind, searchText, emptyDisableItem }: ColorSizeEditStore,
  judgement: EmptyDataType,
): { desc: string; actionTitle: string } {
  // Kept as separate words, so the cases can spread it into a longer sentence.
  const item = [t(kind.item.textKey), `“${searchText}”`];
  const group = t(kind.group.textKey);
  // Used by the GroupDisable case alone. In the others emptyDisableItem may be missing and this
  // text is discarded.
  const groupName = `“${emptyDisableItem?.name}”`;
  const isDisabled = `${t('disabledStop').toLowerCase()}～`;
  const texts = (desc: string[], action: string[]) => ({
    desc: joinWords(...desc),
    actionTitle: joinWords(...action),
  });
  // Each member of EmptyDataType has its case and there is no default, so a new member needs one
  // here or the function would return nothing.
  switch (judgement) {
    case EmptyDataType.GroupDisable:
      return texts([...item, t('itsPrefix'), group, groupName, isDisabled], [t('enable'), group, groupName]);
    case EmptyDataType.ItemDisable:
      return texts([...item, isDisabled], [t('enable'), ...item]);
    case EmptyDataType.GroupAndItemDisable:
      return texts(
        [...item, t('and'), t('itsPrefix'), group, isDisabled],
        [t('enableGroupAndPrefix'), punctuate`${joinWords(...item)}？`],
      );
    case EmptyDataType.Default:
      return texts([t('nothingFound')], [t('add'), `“${searchText}”`]);
  }
}
