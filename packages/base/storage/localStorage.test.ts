/*
 * Covers saving, loading, removal and expiry. A stored null loads as null, whereas a missing or
 * expired key rejects, so callers can tell the two apart.
 */
import { localStorage } from './localStorage';

const load = (key: string) => localStorage.load({ key });
const missing = expect.objectContaining({ name: 'NotFoundError' });

test('keeps any JSON value until it is replaced or removed', async () => {
  await expect(load('draft')).rejects.toEqual(missing);
  await localStorage.save({ key: 'draft', data: { lines: [1] }, expires: null });
  await expect(load('draft')).resolves.toEqual({ lines: [1] });
  await localStorage.save({ key: 'draft', data: null });
  await expect(load('draft')).resolves.toBeNull();
  await localStorage.remove({ key: 'draft' });
  await expect(load('draft')).rejects.toEqual(missing);
});

test('a value expires after its lifetime, and immediately with a lifetime of 1', async () => {
  jest.useFakeTimers();
  await localStorage.save({ key: 'cache', data: 'x', expires: 1000 });
  // The expiry time is the start plus 1000 - 1, and loading needs an earlier clock: 998 still
  // loads, 999 does not.
  jest.advanceTimersByTime(998);
  await expect(load('cache')).resolves.toBe('x');
  jest.advanceTimersByTime(1);
  await expect(load('cache')).rejects.toEqual(missing);

  // Here the expiry time equals the current time, so the value is gone without advancing the
  // clock.
  await localStorage.save({ key: 'cache', data: null, expires: 1 });
  await expect(load('cache')).rejects.toEqual(missing);
  jest.useRealTimers();
});
