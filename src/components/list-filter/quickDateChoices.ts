import { dateUtil } from '@client/base/date/dateUtil';
import { type DayRange, namedPeriod, TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';

export interface QuickDateChoice {
  key: string;
  title: string;
  isSelected: boolean;
  /** How many days before today the range starts and ends. */
  date: number;
  end: number;
}

const CHOICES = [
  ['today', '_filter.today', TimeRangeValue.TODAY],
  ['yesterday', '_filter.yesterday', TimeRangeValue.YESTERDAY],
  ['week', '_filter.inSevenDays', TimeRangeValue.LAST_7_DAYS],
  ['month', '_filter.inThirtyDays', TimeRangeValue.LAST_30_DAYS],
  ['year', '_filter.inOneYear', TimeRangeValue.LAST_ONE_YEAR],
] as const;

/** The dates of a choice as of today. "all" leaves both ends open. */
export function daysOfChoice({ key, date, end }: Pick<QuickDateChoice, 'key' | 'date' | 'end'>): DayRange {
  if (key === 'all') return { start: '', end: '' };
  return { start: dateUtil.transferDaySinceToday(date), end: dateUtil.transferDaySinceToday(end) };
}

/** The quick choices, with the one that matches the given dates selected. */
export function quickDateChoices({ start = '', end = '' }: Partial<DayRange>): QuickDateChoice[] {
  const choices = [
    { key: 'all', title: i18n.t('all'), date: 0, end: 0 },
    ...CHOICES.map(([key, title, value]) => {
      const { from, to } = namedPeriod(value)!;
      return { key, title: i18n.t(title), date: from, end: to };
    }),
  ];
  return choices.map((choice) => {
    const days = daysOfChoice(choice);
    return { ...choice, isSelected: days.start === start && days.end === end };
  });
}
