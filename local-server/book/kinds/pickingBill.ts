import { ServerBillType } from '@client/contract/bills';
import { PickingBillFlag } from '@client/contract/warehouse';
import type { Bill, BillKind, BillLine } from '../Bill';
import { advance } from '../effects';

/** What has been picked. The line's `num` is what is to be picked. */
export const pickedNum = ({ extra }: BillLine) => String(extra['actualNum'] ?? '0');

/** The pieces that a line holds for its order: what is to be picked, and what was picked once that is finished. */
export const heldNum = ({ marks }: Pick<Bill, 'marks'>, line: BillLine) =>
  marks.picking === PickingBillFlag.Picked ? pickedNum(line) : line.num;

/**
 * Reserves the pieces that it picks until a later bill sends them. Each line names the storage location to pick
 * from as `wmsLocatId`.
 */
export const pickingBillKind: BillKind = {
  type: ServerBillType.pickingBill,
  name: ['拣货单', 'Picking list'],
  amounts: 'salesshowmoney',
  prefix: 'JH',
  tracks: () => true,
  effects(bill) {
    if (bill.marks.mergedInto) return {};
    const held = bill.lines.map((line) => ({ ...line, num: heldNum(bill, line) }));
    return { progress: advance(held, 'reserved') };
  },
};
