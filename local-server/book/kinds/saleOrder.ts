import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';
import { saleKind } from './sale';

/** An order charges nothing. Its deposit is a surplus of the customer that a later bill can verify. */
export const saleOrderKind: BillKind = {
  type: ServerBillType.saleOrder,
  name: ['销售订单', 'Sales order'],
  amounts: 'salesshowmoney',
  prefix: 'XD',
  tracks: () => true,
  billedAs: saleKind,
  effects: (bill) => settle(bill, '0', 'in'),
};
