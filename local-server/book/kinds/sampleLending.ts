import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { moveGoods } from '../effects';

export const sampleLendingKind: BillKind = {
  type: ServerBillType.sampleLending,
  name: ['借样单', 'Sample loan'],
  amounts: 'salesshowmoney',
  prefix: 'JY',
  // Goods that the customer returns with the bill are not lent.
  tracks: (_bill, { num }) => Number(num) > 0,
  effects: (bill) => ({ stock: moveGoods(bill, 'out') }),
};
