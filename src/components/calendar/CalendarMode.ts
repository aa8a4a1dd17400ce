/** The unit that a calendar steps by. */
export enum CalendarMode {
  day,
  week,
  month,
  year,
  custom,
}
