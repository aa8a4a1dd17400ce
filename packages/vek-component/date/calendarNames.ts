import { i18n } from '@client/base/i18n/i18n';

const MONTHS = [
  'january',
  'february',
  'march',
  'april',
  'may',
  'june',
  'july',
  'august',
  'september',
  'october',
  'november',
  'december',
] as const;

const WEEKDAYS = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;

/** January is 0. */
export const monthName = (month: number): string => i18n.t(MONTHS[month]!);

/** Sunday is 0. */
export const weekdayName = (day: number): string => i18n.t(WEEKDAYS[day]!);
