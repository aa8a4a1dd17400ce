/*
 * Pins when a reason is added: neither for a cancelled request nor for a blank message or no
 * error.
 */
import { buildSwitchFailMessage } from './buildSwitchFailMessage';

test.each([
  [{ type: '2', message: 'No network' }, 'Failed\nReason: No network'],
  [{ type: 6, message: 'Not allowed' }, 'Failed\nReason: Not allowed'],
  [{ type: '1', message: 'Cancelled' }, 'Failed'],
  [{ message: '  ' }, 'Failed'],
  [undefined, 'Failed'],
])('%j', (error, text) => {
  expect(buildSwitchFailMessage('Failed', error)).toBe(text);
});
