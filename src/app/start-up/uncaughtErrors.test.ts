/*
 * Calls the handler directly and reads what reaches the simulated log file.
 */
import { logFile } from '@client/platform/log-file/simulator';
import { reportUncaughtError } from './uncaughtErrors';

test('an uncaught error is reported and logged, an empty one is not', () => {
  const error = new TypeError('no shop');
  // A fixed stack makes the logged text predictable.
  error.stack = 'at home';
  logFile.entries.length = 0;
  reportUncaughtError(undefined, true);
  reportUncaughtError(error, false);
  reportUncaughtError(error, true);

  // Two errors leave two entries each, a report and a line. The third entry, the second report, is
  // skipped.
  const [report, line, , fatal] = logFile.entries;
  expect(logFile.entries).toHaveLength(4);
  expect(report?.category).toBe(2);
  expect(JSON.parse(report!.text)).toMatchObject({ name: 'TypeError', message: 'no shop', stack: 'at home' });
  expect(line).toEqual({ category: 1, text: 'js error:  TypeError no shop\nat home' });
  expect(fatal?.text).toBe('js error: Fatal: TypeError no shop\nat home');
});
