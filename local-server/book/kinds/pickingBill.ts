import { ServerBillType } from '@client/contract/bills';
import { PickingBillFlag } from '@client/contract/warehouse';
import type { BillKind, BillLine } from '../Bill';
import { advance } from '../effects';

/** What has been picked. The line's `num` is what is to be picked. */
export const pickedNum = ({ extra }: BillLine) => String(extra['actualNum'] ?? '0');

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
  effects({ lines, marks }) {
    if (marks.mergedInto) return {};
    const isPicked = marks.picking === PickingBillFlag.Picked;
    const reserved = isPicked ? lines.map((line) => ({ ...line, num: pickedNum(line) })) : lines;
    return { progress: advance(reserved, 'reserved') };
  },
};
