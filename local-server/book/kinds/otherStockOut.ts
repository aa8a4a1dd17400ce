/*
 * Defines a bill that takes goods out without charging anyone; `isStockDifference` therefore
 * counts its movements as differences, not as trade.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { advance, moveGoods } from '../effects';

export const otherStockOutKind: BillKind = {
  type: ServerBillType.otherStockOut,
  name: ['其他出库单', 'Other stock-out'],
  amounts: 'purprice',
  prefix: 'QC',
  effects: (bill) => ({ stock: moveGoods(bill, 'out'), progress: advance(bill.lines, 'delivered') }),
};
