import { PickingBillFlag } from '@client/contract/warehouse';
import { bookOf } from '../../book/bookOf';
import { pickingBillKind } from '../../book/kinds/pickingBill';
import { pickingFlags } from '../../book/picking/pickingState';
import { defineTable } from '../../core/AccountSet';

/** A tag bound to the picking bills of one parcel, or released. The last record of a tag tells its state. */
export interface TagBinding {
  id: string;
  tagCode: string;
  billIds: string[];
  isBound: boolean;
  staffId: string;
  time: string;
}

export interface FinderScan {
  id: string;
  scanCode: string;
  tagCodes: string[];
  billIds: string[];
  staffId: string;
  time: string;
}

/** The first tags are on parcels that wait to be sent. */
export const tagBindings = defineTable<TagBinding>('tagBindings', (set) => {
  const book = bookOf(set);
  const flagOf = pickingFlags(book);
  return book
    .validBills(pickingBillKind)
    .filter((bill) => flagOf(bill) === PickingBillFlag.Picked)
    .slice(0, 3)
    .map((bill, index) => ({
      id: String(index + 1),
      tagCode: `T000${index + 1}`,
      billIds: [bill.id],
      isBound: true,
      staffId: bill.operatorId,
      time: bill.createdAt,
    }));
});

export const finderScans = defineTable<FinderScan>('finderScans', () => []);
