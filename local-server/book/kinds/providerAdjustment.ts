/*
 * Defines the supplier counterpart of the customer adjustment: it settles `total` with 'out'
 * instead of 'in', and moves no goods.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';

/** `total` is the change of the debt. */
export const providerAdjustmentKind: BillKind = {
  type: ServerBillType.providerAdjustment,
  name: ['供应商余额调整单', 'Supplier balance adjustment'],
  amounts: 'purprice',
  prefix: 'GZ',
  effects: (bill) => settle(bill, bill.total, 'out'),
};
