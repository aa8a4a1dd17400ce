import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';

/** Its charges are the amounts by category. Its payment is negative for an expense. */
export const incomeExpenseKind: BillKind = {
  type: ServerBillType.incomeExpense,
  name: ['收支单', 'Income or expense'],
  amounts: 'salesshowmoney',
  prefix: 'SZ',
  effects: (bill) => ({ accounts: settle(bill, '0', 'in').accounts }),
};
