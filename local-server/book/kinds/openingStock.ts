/*
 * Defines a bill that brings goods into stock without charging a partner, where a purchase would
 * also call `settle`.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { moveGoods } from '../effects';

export const openingStockKind: BillKind = {
  type: ServerBillType.openingStock,
  name: ['期初库存', 'Opening stock'],
  amounts: 'purprice',
  prefix: 'QK',
  effects: (bill) => ({ stock: moveGoods(bill, 'in') }),
};
