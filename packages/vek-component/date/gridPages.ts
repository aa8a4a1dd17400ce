import { mondayOf } from '@client/base/date/dateUtil';
import type { PickerPrecision } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import type { Dayjs } from 'dayjs';
import { monthName } from './calendarNames';

/** One page of a calendar grid. */
export interface GridPage {
  title: string;
  columns: number;
  cells: Dayjs[];
  labelOf(cell: Dayjs): string;
  /** The page's own period. The cells may extend beyond it. */
  first: Dayjs;
  last: Dayjs;
}

const YEARS = 12;

/** The whole weeks that cover a month, starting on Monday. */
function daysAround(month: Dayjs): Dayjs[] {
  const monday = mondayOf(month.startOf('month'));
  const weeks = Math.ceil((month.endOf('month').diff(monday, 'day') + 1) / 7);
  return Array.from({ length: 7 * weeks }, (_, day) => monday.add(day, 'day'));
}

/** The page of days, months or years that contains `date`. */
export function gridPageOf(date: Dayjs, unit: PickerPrecision): GridPage {
  if (unit === 'day') {
    return {
      title: i18n.t('monthOfYear', { year: date.year(), month: monthName(date.month()) }),
      columns: 7,
      cells: daysAround(date),
      labelOf: (day) => String(day.date()),
      first: date.startOf('month'),
      last: date.endOf('month'),
    };
  }
  if (unit === 'month') {
    const january = date.startOf('year');
    return {
      title: String(date.year()),
      columns: 4,
      cells: Array.from({ length: 12 }, (_, month) => january.add(month, 'month')),
      labelOf: (month) => monthName(month.month()),
      first: january,
      last: date.endOf('year'),
    };
  }
  const first = date.startOf('year').subtract(date.year() % YEARS, 'year');
  return {
    title: `${first.year()} – ${first.year() + YEARS - 1}`,
    columns: 4,
    cells: Array.from({ length: YEARS }, (_, year) => first.add(year, 'year')),
    labelOf: (year) => String(year.year()),
    first,
    last: first.add(YEARS - 1, 'year').endOf('year'),
  };
}
