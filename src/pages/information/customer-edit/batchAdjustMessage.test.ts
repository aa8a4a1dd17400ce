/*
 * Runs the message builder with the real `i18n.t` and compares whole strings, so a changed
 * translation breaks these cases as well as changed logic.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { BatchEditResult } from '@client/contract/customers';
import { buildBatchAdjustMessage } from './batchAdjustMessage';

const [SELF, CHILD] = ['dwxx_super_is_self', 'dwxx_has_child'];
/**
 * Names follow the position, A to G, so a case can name at most seven skipped customers.
 */
const skipped = (...reasons: string[]) =>
  reasons.map((reason, index) => ({ name: 'ABCDEFG'[index], reason }));

// 'toString' is there to show that a code matching a built-in property name still counts as an
// other reason.
test.each<[BatchEditResult, string | null]>([
  [{ successCount: 3 }, null],
  [{ successCount: 3, skipped: 'none' as never }, null],
  [
    { successCount: '3.7', skipped: skipped(CHILD, SELF, CHILD, 'new_code', 'toString', SELF, SELF) },
    'Customers changed: 3, skipped: 7 (Already has sub-customers: A, C; A customer cannot be its own parent: B; ' +
      'Other reason: D, E; and 2 more)',
  ],
  [
    { successCount: 'abc', skipped: [{ name: '', dwid: 345 }] },
    'No customers changed, skipped: 1 (Other reason: 345)',
  ],
])('the message of %j', (result, message) => {
  expect(buildBatchAdjustMessage(result, i18n.t)).toBe(message);
});
