import dayjs, { type Dayjs } from 'dayjs';

/** The smallest selectable unit. */
export type DateMode = 'year' | 'month' | 'date' | 'datetime' | 'second';

const UNITS = ['year', 'month', 'date', 'hour', 'minute', 'second'] as const;
export type WheelUnit = (typeof UNITS)[number];

const UNIT_COUNT: Record<DateMode, number> = { year: 1, month: 2, date: 3, datetime: 5, second: 6 };

export const wheelsOf = (mode: DateMode): readonly WheelUnit[] => UNITS.slice(0, UNIT_COUNT[mode]);

export interface DateBounds {
  min: Dayjs;
  max: Dayjs;
}

export function clampDate(date: Dayjs, { min, max }: DateBounds): Dayjs {
  if (date.isBefore(min)) return min;
  return date.isAfter(max) ? max : date;
}

function naturalRange(unit: WheelUnit, date: Dayjs, { min, max }: DateBounds): [number, number] {
  switch (unit) {
    case 'year':
      return [min.year(), max.year()];
    case 'month':
      return [0, 11];
    case 'date':
      return [1, date.daysInMonth()];
    case 'hour':
      return [0, 23];
    default:
      return [0, 59];
  }
}

/** The values of a wheel that are within the bounds, given the larger units of `date`. */
export function valuesOf(unit: WheelUnit, date: Dayjs, bounds: DateBounds): number[] {
  let [first, last] = naturalRange(unit, date, bounds);
  const before = UNITS.slice(0, UNITS.indexOf(unit));
  const isAtEdge = (edge: Dayjs) => before.every((each) => date.get(each) === edge.get(each));
  if (isAtEdge(bounds.min)) first = bounds.min.get(unit);
  if (isAtEdge(bounds.max)) last = bounds.max.get(unit);
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}

/** Sets one unit. The day is clamped if the new month is shorter. */
export function turnWheel(date: Dayjs, unit: WheelUnit, value: number, bounds: DateBounds): Dayjs {
  if (unit !== 'year' && unit !== 'month') return clampDate(date.set(unit, value), bounds);
  const month = date.date(1).set(unit, value);
  return clampDate(month.date(Math.min(date.date(), month.daysInMonth())), bounds);
}

export const FIRST_DAY = dayjs('1900-02-01');
export const LAST_DAY = dayjs('2100-02-01');
