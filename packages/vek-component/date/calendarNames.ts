import { i18n } from '@client/base/i18n/i18n';

const MONTHS = [
  'jwtMNQ',
  'Jq4ZWQ',
  'qMe8RA',
  'r7Aztg',
  'Zma30Q',
  'L9jBUA',
  'xL8pzg',
  'E+R5xg',
  '4XtRwA',
  '3OKOjA',
  'HD7IRA',
  'Uo7U2A',
] as const;

const WEEKDAYS = ['SLNSNg', '7db39Q', 'cdfHwQ', '9NcC+g', 'IsqzZA', 'Wdeh+Q', '0MV5Tg'] as const;

/** January is 0. */
export const monthName = (month: number): string => i18n.t(MONTHS[month]!);

/** Sunday is 0. */
export const weekdayName = (day: number): string => i18n.t(WEEKDAYS[day]!);
