import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { advance, moveGoods } from '../effects';

/** The goods leave the sending shop. The receiving shop, `extra.invidref`, books them with a bill of its own. */
export const transferOutKind: BillKind = {
  type: ServerBillType.transferOut,
  name: ['调出单', 'Transfer out'],
  amounts: 'movepricemoney',
  prefix: 'DC',
  effects: (bill) => ({
    stock: moveGoods(bill, 'out'),
    progress: advance(bill.lines, 'delivered'),
  }),
};
