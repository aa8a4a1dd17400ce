/*
 * Feeds one guard a series of clock readings and checks which presses it accepts.
 */
import { PressGuard } from './PressGuard';

test('ignores presses for one second, and handles a clock that was set back', () => {
  const now = jest.spyOn(Date, 'now');
  const guard = new PressGuard();
  // At 6000 exactly 1000 ms have passed, which is still refused; at 3000 the elapsed time is
  // -3001, so the press counts.
  const accepted = [5000, 5999, 6000, 6001, 3000, 3500, 4001].filter((time) => {
    now.mockReturnValue(time);
    return guard.onPress(() => true);
  });
  now.mockRestore();
  expect(accepted).toEqual([5000, 6001, 3000, 4001]);
});
