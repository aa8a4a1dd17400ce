import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { moveGoods } from '../effects';

/** Its lines hold the change of the stock, not the new quantity. */
export const stockAdjustmentKind: BillKind = {
  type: ServerBillType.stockAdjustment,
  name: ['库存调整单', 'Stock adjustment'],
  amounts: 'purprice',
  prefix: 'TZ',
  effects: (bill) => ({ stock: moveGoods(bill, 'in') }),
};
