import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';
import { purchaseKind } from './purchase';

/** An order charges nothing. Its deposit is a credit with the provider. */
export const purchaseOrderKind: BillKind = {
  type: ServerBillType.purchaseOrder,
  name: ['采购订单', 'Purchase order'],
  amounts: 'purprice',
  prefix: 'CD',
  tracks: () => true,
  billedAs: purchaseKind,
  effects: (bill) => settle(bill, '0', 'out'),
};
