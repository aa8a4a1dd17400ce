/*
 * Defines the bill that sends goods out and advances `delivered`; it settles nothing, because a
 * sale delivered later already charges its whole `total`.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { advance, moveGoods } from '../effects';

export const saleDeliveryKind: BillKind = {
  type: ServerBillType.saleDelivery,
  name: ['发货单', 'Delivery'],
  amounts: 'salesshowmoney',
  prefix: 'FH',
  effects: (bill) => ({
    stock: moveGoods(bill, 'out'),
    progress: advance(bill.lines, 'delivered'),
  }),
};
