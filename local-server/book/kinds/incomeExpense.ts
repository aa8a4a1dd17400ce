import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';
import { pricedLine } from '../lines';

/** Its charges are the amounts by category. Its payment is negative for an expense. */
export const incomeExpenseKind: BillKind = {
  type: ServerBillType.incomeExpense,
  name: ['收支单', 'Income or expense'],
  amounts: 'salesshowmoney',
  prefix: 'SZ',
  effects: (bill) => ({ accounts: settle(bill, '0', 'in').accounts }),
};

/** The charge with the amount of one category. */
export const categoryAmount = (catid: string, money: string, remark = '') => ({
  ...pricedLine({ styleId: catid, colorId: '', sizeId: '' }, { num: '1', price: money, cost: '0' }),
  remark,
});
