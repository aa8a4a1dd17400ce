/*
 * Binds the three requests behind the overview to their contract operations; the store supplies
 * the parameters and keeps the answers.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { incomeExpenseOps } from '@client/contract/incomeExpense';

/** The figures of the income and expense overview. */
@singleton()
export class RevenueExpenditureApi {
  readonly fetchAccountStatisticsList = sender(incomeExpenseOps.accountTotals);
  readonly fetchInOutStatisticsList = sender(incomeExpenseOps.classes);
  readonly fetchInOutBillList = sender(incomeExpenseOps.categorySums);
}
