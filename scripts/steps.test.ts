/*
 * Tests the summary of runSteps with a step that throws beside one that passes, and a second group
 * that must run all the same.
 */
import { runSteps } from './steps';

test('a step that throws fails, and the others are still reported', async () => {
  const log = jest.spyOn(console, 'log').mockImplementation();
  try {
    await runSteps([
      [
        { name: 'unused code', work: () => Promise.reject(new Error('no report')) },
        { name: 'lint', work: async () => ({ passed: 1, failed: 0, output: '' }) },
      ],
      [{ name: 'tests', work: async () => ({ passed: 7, failed: 0, output: '' }) }],
    ]);
    const lines = log.mock.calls.map(([line]) => line);
    // The order matters: the error follows its own step, and the totals add 1 and 7 passed tests.
    expect(lines).toEqual([
      expect.stringContaining('✗ unused code'),
      expect.stringContaining('no report'),
      expect.stringContaining('✓ lint'),
      expect.stringContaining('✓ tests'),
      'Failed:\nunused code',
      '8 passed, 1 failed',
    ]);
    expect(process.exitCode).toBe(1);
  } finally {
    log.mockRestore();
    // Undoes the exit code that runSteps has set, so that it doesn't outlast this test.
    process.exitCode = undefined;
  }
});
