/*
 * Defines a bill that corrects a customer's balance through `settle` alone, so no goods move and
 * no other bill's progress advances.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';

/** `total` is the change of the debt. */
export const customerAdjustmentKind: BillKind = {
  type: ServerBillType.customerAdjustment,
  name: ['客户余额调整单', 'Customer balance adjustment'],
  amounts: 'show_customer_balance',
  prefix: 'KZ',
  effects: (bill) => settle(bill, bill.total, 'in'),
};
