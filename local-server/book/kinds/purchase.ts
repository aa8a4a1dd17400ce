/*
 * Defines the bill that takes goods into stock, advances `delivered` for its lines and settles its
 * full `total` with the supplier, all at once.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { advance, moveGoods, settle } from '../effects';

export const purchaseKind: BillKind = {
  type: ServerBillType.purchase,
  name: ['采购单', 'Purchase bill'],
  amounts: 'purprice',
  prefix: 'CG',
  effects: (bill) => ({
    stock: moveGoods(bill, 'in'),
    progress: advance(bill.lines, 'delivered'),
    ...settle(bill, bill.total, 'out'),
  }),
};
