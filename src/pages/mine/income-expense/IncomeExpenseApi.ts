/*
 * Gathers the requests for income, expenses, categories and account movements in one shared
 * object. It keeps no data of its own: each field holds what sender makes of one operation of the
 * contract, and the stores call these fields like methods.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { accountOps } from '@client/contract/accounts';
import { incomeExpenseOps } from '@client/contract/incomeExpense';

/** Income and expenses outside the trade, their categories and sums, and the movements of all accounts. */
@singleton()
export class IncomeExpenseApi {
  readonly fetchIncomeExpenseDataList = sender(incomeExpenseOps.list);
  readonly fetchIncomeEditData = sender(incomeExpenseOps.load);
  readonly saveIncomeEdit = sender(incomeExpenseOps.save);
  readonly disableInOutBill = sender(incomeExpenseOps.disable);
  /**
   * Uses the same operation as disableInOutBill, so a change to incomeExpenseOps.disable affects
   * the callers of both.
   */
  readonly disbaleIncomeExpense = sender(incomeExpenseOps.disable);
  readonly fetchIncomeExpenseCategoryListData = sender(incomeExpenseOps.categories);
  readonly fetchIncomeExpenseCategoryData = sender(incomeExpenseOps.loadCategory);
  readonly saveIncomeExpenseCategoryData = sender(incomeExpenseOps.saveCategory);
  readonly fetchIncomeExpenseSumListData = sender(incomeExpenseOps.categorySums);
  readonly fetchIncomeExpenseSumDetailsData = sender(incomeExpenseOps.sumDetails);
  readonly fetchIncomeExpenseFlowData = sender(incomeExpenseOps.flow);
  /**
   * Comes from the account operations, unlike the other fields here.
   */
  readonly fetchAccountList = sender(accountOps.list);
}
