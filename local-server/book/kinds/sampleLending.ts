import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { moveGoods } from '../effects';

export const sampleLendingKind: BillKind = {
  type: ServerBillType.sampleLending,
  name: ['借样单', 'Sample loan'],
  amounts: 'salesshowmoney',
  prefix: 'JY',
  tracks: () => true,
  effects: (bill) => ({ stock: moveGoods(bill, 'out') }),
};
