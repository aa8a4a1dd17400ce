import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { advance, moveGoods } from '../effects';

/** Its lines name those of the lending as their source. */
export const sampleReturnKind: BillKind = {
  type: ServerBillType.sampleReturn,
  name: ['还样单', 'Sample return'],
  amounts: 'salesshowmoney',
  prefix: 'HY',
  effects: (bill) => ({
    stock: moveGoods(bill, 'in'),
    progress: advance(bill.lines, 'delivered'),
  }),
};
