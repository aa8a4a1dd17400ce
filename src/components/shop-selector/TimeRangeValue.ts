/** Short quick-choice periods. Distinct from those of the date range picker. */
export enum TimeRangeValue {
  TODAY = 0,
  YESTERDAY = 1,
  LAST_7_DAYS = 2,
  LAST_30_DAYS = 3,
  CUSTOM = 999,
}
