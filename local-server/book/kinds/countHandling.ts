import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { moveGoods } from '../effects';

/** Its lines hold the difference between the counted and the booked quantity. */
export const countHandlingKind: BillKind = {
  type: ServerBillType.countHandling,
  name: ['盘点处理单', 'Count handling'],
  amounts: 'purprice',
  prefix: 'PC',
  effects: (bill) => ({ stock: moveGoods(bill, 'in') }),
};
