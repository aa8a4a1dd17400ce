import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { advance, moveGoods } from '../effects';

/** Receives the goods of a transfer out, which its lines name as their source. */
export const transferInKind: BillKind = {
  type: ServerBillType.transferIn,
  name: ['调入单', 'Transfer in'],
  amounts: 'movepricemoney',
  prefix: 'DR',
  effects: (bill) => ({
    stock: moveGoods(bill, 'in'),
    progress: advance(bill.lines, 'delivered'),
  }),
};
