import { BillState } from '@client/contract/bills';
import { PickingBillFlag, PickingWaveFlag } from '@client/contract/warehouse';
import type { Bill } from '../Bill';
import type { Book } from '../Book';
import { trackedLines } from '../progress';

/**
 * Looks up the state of picking bills. One counts as delivered while the bill that sent it is valid, and as cancelled
 * while it is merged into another.
 */
export function pickingFlags(book: Book): (bill: Bill) => PickingBillFlag {
  const linesOf = trackedLines(book);
  return (bill) => {
    if (bill.state === BillState.disabled || bill.marks.mergedInto) return PickingBillFlag.Cancelled;
    if (linesOf(bill).some(({ delivered }) => delivered !== '0')) return PickingBillFlag.Delivered;
    return bill.marks.picking ?? PickingBillFlag.Prepared;
  };
}

/** The state of a picking task, from those of its bills. */
export function waveFlagOf(billFlags: PickingBillFlag[]): PickingWaveFlag {
  const active = billFlags.filter((flag) => flag !== PickingBillFlag.Cancelled);
  if (!active.length) return PickingWaveFlag.Cancelled;
  if (active.every((flag) => flag === PickingBillFlag.Prepared)) return PickingWaveFlag.Pending;
  const isOpen = (flag: PickingBillFlag) =>
    [PickingBillFlag.Prepared, PickingBillFlag.Picking].includes(flag);
  return active.some(isOpen) ? PickingWaveFlag.Picking : PickingWaveFlag.Completed;
}
