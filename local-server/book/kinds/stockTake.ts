import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

/** Records counted quantities. The stock changes only when the count is handled. */
export const stockTakeKind: BillKind = {
  type: ServerBillType.stockTake,
  name: ['盘点单', 'Stock count'],
  amounts: 'purprice',
  prefix: 'PD',
  effects: () => ({}),
};
