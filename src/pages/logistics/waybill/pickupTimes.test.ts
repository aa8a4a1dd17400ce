/*
 * Checks the number, order and wording of the pickup slots at a faked time of day.
 */
import { pickupTimes } from './pickupTimes';

afterEach(() => jest.useRealTimers());

// Each day has 13 slots, from 9 to 21. At 21 that gives "Any time" + 1 + 13 = 15.
test.each([
  [8, 27, 'Today 09:00-10:00'],
  [21, 15, 'Within an hour'],
  [22, 14, 'Tomorrow 09:00-10:00'],
])('at %i o’clock there are %i pickup times, first "%s"', (hour, count, first) => {
  jest.useFakeTimers({ now: new Date(2026, 2, 12, hour, 30) });
  const times = pickupTimes();
  expect(times).toHaveLength(count);
  expect(times[0]).toEqual({ title: 'Any time' });
  expect(times[1]?.title).toBe(first);
  expect(times.at(-1)).toEqual({
    title: 'Tomorrow 21:00-22:00',
    start: '2026-03-13 21:00:00',
    end: '2026-03-13 22:00:00',
  });
});
