import { i18n } from '@client/base/i18n/i18n';

/** One field of a record that a colleague has changed while the user did, as text. */
export interface FieldStates {
  /** As the user has loaded it. */
  loaded: string;
  /** As the colleague has stored it. */
  stored: string;
  /** As the user sees it. */
  seen: string;
  /** As "Save mine" saves it. */
  saved: string;
}

/**
 * A line for the question before "Save mine": what it saves otherwise than the user sees it, or replaces of the colleague.
 * Empty if it does neither.
 */
export function overwriteChange(label: string, { loaded, stored, seen, saved }: FieldStates): string {
  const before = saved === seen && stored !== loaded ? stored : seen;
  const value = [before, saved].map((text) => text || '-').join(' → ');
  return before === saved ? '' : `\n${i18n.t('labelValue', { label, value })}`;
}
