import type { StatementParams } from './lines/StatementParams';

/** The period of a balance list, for the list of all bills that is opened from a row's statement. */
export const periodFilter = ({ prodate1, prodate2 }: Record<string, unknown>): StatementParams['period'] => ({
  start: String(prodate1 ?? ''),
  end: String(prodate2 ?? ''),
});
