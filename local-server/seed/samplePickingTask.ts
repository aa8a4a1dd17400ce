import { PickingBillFlag } from '@client/contract/warehouse';
import { bookOf } from '../book/bookOf';
import { pickingFlags } from '../book/picking/pickingState';
import type { AccountSet } from '../core/AccountSet';
import { sumRows } from '../core/sums';
import { pickingWaves } from './pickingWaves';

/**
 * For tests: the sample task with one SKU on two shelves and two customers ("location"), or that of the main shop
 * with one SKU on two lines ("rows").
 */
export function samplePickingTask(set: AccountSet, kind: 'location' | 'rows') {
  const book = bookOf(set);
  const flagOf = pickingFlags(book);
  const planned = kind === 'location' ? '5' : '6';
  const task = set
    .table(pickingWaves)
    .all()
    .find(({ billIds }) => {
      const bills = billIds.map((id) => book.get(id));
      return (
        bills.every((bill) => flagOf(bill) === PickingBillFlag.Prepared) &&
        sumRows(bills, 'totalNum') === planned
      );
    });
  if (!task) throw new Error(`There is no sample picking task of the kind "${kind}"`);
  return { waveId: task.id, billIds: task.billIds };
}
