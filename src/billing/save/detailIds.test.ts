/*
 * Runs the planner on one mixed set of local and server lines.
 */
import { testLine } from '../lines/testLines';
import { planBillDetIdBackfill } from './detailIds';

test('pairs new lines by SKU and quantity, and skips a key whose counts differ', () => {
  const local = [
    testLine({ pk: '1' }),
    testLine({ pk: '0' }),
    testLine({ num: '1.5' }),
    testLine({ sku: '2_1_1' }),
  ];
  const server = [
    testLine({ pk: '1' }),
    testLine({ pk: '2', num: 1.5 }),
    testLine({ pk: '3' }),
    testLine({ pk: '4', sku: '2_1_1' }),
    testLine({ pk: '5', sku: '2_1_1' }),
  ];
  const { plan, skipped } = planBillDetIdBackfill(local, server);
  // Server id 1 is already in use locally, so index 1 gets 3. Index 2 gets 2, because '1.5' and
  // 1.5 make the same key.
  expect(Object.fromEntries(plan)).toEqual({ 1: '3', 2: '2' });
  expect(skipped).toEqual(['key=2|1|1|1.000 local=1 server=2']);
});
