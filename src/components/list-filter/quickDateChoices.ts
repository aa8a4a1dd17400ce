import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';

export interface QuickDateChoice {
  key: string;
  title: string;
  isSelected: boolean;
  /** How many days before today the range starts and ends. */
  date: number;
  end: number;
}

export interface DayRange {
  start: string;
  end: string;
}

const DAYS = [
  ['today', '_filter.today', 0, 0],
  ['yesterday', '_filter.yesterday', 1, 1],
  ['week', '_filter.inSevenDays', 6, 0],
  ['month', '_filter.inThirtyDays', 29, 0],
  ['year', '_filter.inOneYear', 365, 0],
] as const;

/** The days of a choice as of today; "all" leaves both ends open. */
export function daysOfChoice({ key, date, end }: Pick<QuickDateChoice, 'key' | 'date' | 'end'>): DayRange {
  if (key === 'all') return { start: '', end: '' };
  return { start: dateUtil.transferDaySinceToday(date), end: dateUtil.transferDaySinceToday(end) };
}

/** Ranges that need one press, with the one marked that the given days are. */
export function quickDateChoices({ start = '', end = '' }: Partial<DayRange>): QuickDateChoice[] {
  const choices = [
    { key: 'all', title: i18n.t('all'), date: 0, end: 0 },
    ...DAYS.map(([key, title, from, to]) => ({ key, title: i18n.t(title), date: from, end: to })),
  ];
  return choices.map((choice) => {
    const days = daysOfChoice(choice);
    return { ...choice, isSelected: days.start === start && days.end === end };
  });
}
