import { namedDays, valueOfPeriod } from '@client/base/date/periods';
import { type FilterRow, SearchType } from './filterRow';

const DATE_TYPES = [SearchType.SearchTypeDate, SearchType.SearchTypeDateNoQuickly];

/** The row with the name of its dates, which were set today. */
export const withPeriodName = (row: FilterRow): FilterRow =>
  DATE_TYPES.includes(row.type) ? { ...row, period: valueOfPeriod(row) } : row;

/** The row with the dates that its period has today. The same object if they have not changed. */
export function withDatesOfToday(row: FilterRow): FilterRow {
  const days = namedDays(row.period);
  return !days || (days.start === row.start && days.end === row.end) ? row : { ...row, ...days };
}
