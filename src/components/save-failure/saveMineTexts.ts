import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';

/** Of each part, so that both fit on a phone. */
const MOST_LINES = 3;

/** A value that a colleague may have changed while the user did. */
export interface ValueStates<Value> {
  /** As the user has loaded it. Undefined if only the fact that it was another one is known. */
  loaded: Value | undefined;
  /** As the colleague has stored it. */
  stored: Value;
  /** As the user sees it. */
  seen: Value;
  /** As "Save mine" saves it. Undefined if that is not known yet. */
  saved: Value | undefined;
}

/** The two parts of the question before "Save mine". */
export interface SaveMineTexts {
  /** What a colleague has changed. */
  changed: readonly string[];
  /** What "Save mine" saves, unless `changed` or the form shows it. */
  saved: readonly string[];
}

export const NO_TEXTS: SaveMineTexts = { changed: [], saved: [] };

export function compareValues<Value>(
  { loaded, stored, seen, saved }: ValueStates<Value>,
  textOf: (value: Value) => string = String,
): SaveMineTexts {
  const isChanged = stored !== loaded;
  const before = loaded === undefined ? '' : `${textOf(loaded)} → `;
  return {
    changed: isChanged ? [before + textOf(stored)] : [],
    saved: saved === undefined || saved === (isChanged ? stored : seen) ? [] : [textOf(saved)],
  };
}

export const compareField = (label: string, states: ValueStates<string>): SaveMineTexts =>
  withLabel(
    label,
    compareValues(states, (text) => text || '-'),
  );

/** Names what the values of one field or line are about. */
export function withLabel(label: string | undefined, ...values: readonly SaveMineTexts[]): SaveMineTexts {
  const joined = (part: keyof SaveMineTexts) => {
    const value = values.flatMap((texts) => texts[part]).join(punctuate`，`);
    return value ? [i18n.t('labelValue', { label, value })] : [];
  };
  return { changed: joined('changed'), saved: joined('saved') };
}

const shorten = (texts: readonly string[]) =>
  texts.length > MOST_LINES ? [...texts.slice(0, MOST_LINES - 1), `${texts[MOST_LINES - 1]} …`] : texts;

/** The lines of the question: what a colleague has changed, and what "Save mine" makes of it. Each part follows a blank line. */
export function saveMineQuestion(fields: readonly SaveMineTexts[]): string[] {
  const [changed, saved] = [fields.flatMap((texts) => texts.changed), fields.flatMap((texts) => texts.saved)];
  const button = i18n.t('saveMine');
  const theirs = changed.length ? ['', i18n.t('changedMeanwhile'), ...shorten(changed)] : [];
  if (saved.length) return [...theirs, '', i18n.t('buttonSaves', { button }), ...shorten(saved)];
  return changed.length ? [...theirs, i18n.t('buttonKeepsChanges', { button })] : [];
}
