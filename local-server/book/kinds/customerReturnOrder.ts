/*
 * Defines a customer's return order, which tracks each line whatever its quantity and by itself
 * books neither goods nor money.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const customerReturnOrderKind: BillKind = {
  type: ServerBillType.customerReturnOrder,
  name: ['客户退货单', 'Customer return order'],
  amounts: 'salesshowmoney',
  prefix: 'KT',
  tracks: () => true,
  effects: () => ({}),
};
