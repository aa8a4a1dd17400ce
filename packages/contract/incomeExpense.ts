import type { BillState, Figure } from './bills';
import type { MoneyBillFilter, MoneyBillRow, MoneyBillSubmission } from './moneyBills';
import {
  byInterface,
  type DateFilter,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type SaveResult,
} from './operation';
import type { Id } from './session';

/** The codes by which the movements of accounts name the kinds of bills. They differ from `ServerBillType`. */
export const MovementType = {
  sale: '10',
  saleOrder: '11',
  collection: '12',
  agencyReceipt: '13',
  purchase: '15',
  purchaseOrder: '16',
  /** Income outside the trade. */
  income: '30',
  /** Expenses outside the trade. */
  expense: '40',
  accountTransfer: '50',
  topUp: '100',
} as const;
export type MovementType = (typeof MovementType)[keyof typeof MovementType];

interface IncomeExpenseLine {
  pk?: string;
  catid: string;
  show_catid?: string;
  money: Figure;
  rem: string;
}

/** Money that a shop receives or pays outside its trade bills. */
export interface IncomeExpenseBill {
  pk: string;
  version: string;
  invalidflag: BillState;
  /** 1 income, 2 expense. */
  inouttype: Figure;
  prodate: string;
  accountid: string;
  show_accountid: string;
  totalsum: string;
  rem: string;
  details: IncomeExpenseLine[];
}

interface IncomeExpenseBody extends MoneyBillSubmission {
  pk?: Id;
  inouttype: Figure;
  deliver?: Id;
  prodate?: Figure;
  accountid?: Id;
  totalsum?: Figure;
  rem?: Figure;
  details: Record<string, unknown>[];
}

export interface IncomeExpenseRow extends MoneyBillRow {
  accountid: string;
  /** Assumed field. */
  accountname?: string;
  inouttype: string;
  /** Assumed field. The names of its categories. */
  catnames?: string;
  money: string;
}

export interface IncomeExpenseCategory {
  id: string;
  name: string;
  inouttype: string;
  delflag: string;
}

/** The sum of one category. */
export interface CategorySum {
  id: string;
  name: string;
  inouttype: string;
  money: string;
}

/** Money that came into an account or left it. `money` has no sign. */
export interface AccountMovement {
  id: string;
  billid: string;
  billno: string;
  billtypeCode: MovementType;
  billtype: string;
  inouttype: string;
  prodate: string;
  dwname: string;
  accountid: string;
  /** Assumed field. */
  accountname?: string;
  invid: string;
  invname: string;
  money: string;
  /** Assumed field. The same amount where money came in, else "0". */
  inMoney?: string;
  /** Assumed field. The same amount where money left, else "0". */
  outMoney?: string;
  rem: string;
}

/** A movement, or one line of an income or expense bill. */
export interface SumDetail extends Partial<Omit<AccountMovement, 'id' | 'billid' | 'inMoney' | 'outMoney'>> {
  id: string;
  /** The bill. */
  mainId: string;
}

export interface AccountTotals {
  id: string;
  name: string;
  typeid: string;
  /** The shop's name. */
  invname?: string;
  inTotalMoney: string;
  outTotalMoney: string;
}

/** The movements of one kind of bill, in one direction. */
export interface MovementClass {
  id: string;
  accountcate: string;
  billtype: MovementType;
  inouttype: string;
  money: string;
}

/** Of the accounts of a shop; of all shops without `invid`. */
export interface AccountScope extends DateFilter {
  invid: Id;
  inouttype: Figure;
}

export const incomeExpenseOps = {
  list: byInterface<
    ListParams<MoneyBillFilter & { inouttype: Figure; accountid: Id }>,
    ListResult<IncomeExpenseRow>
  >('ql-1354'),
  load: byInterface<FormLoad, RecordResult<IncomeExpenseBill>>('qf-1355-1'),
  save: byInterface<{ jsonparam: IncomeExpenseBody }, SaveResult>('sf-1355-1'),
  disable: byInterface<{ pk: string }>('cs-cancelFinMain'),
  categories: byInterface<ListParams<NameFilter & { inouttype: Figure }>, ListResult<IncomeExpenseCategory>>(
    'ql-1660',
  ),
  loadCategory: byInterface<FormLoad, RecordResult<IncomeExpenseCategory>>('qf-1660'),
  saveCategory: byInterface<FormSave<Partial<IncomeExpenseCategory>>, SaveResult>('sf-1660'),
  categorySums: byInterface<ListParams<AccountScope & { catid: Id }>, ListResult<CategorySum>>('ql-1360'),
  /** The lines of a category, or the movements of one kind of bill. */
  sumDetails: byInterface<ListParams<AccountScope & { catid: Id; billtype: string }>, ListResult<SumDetail>>(
    'ql-13601',
  ),
  flow: byInterface<
    ListParams<AccountScope & { accountid: Id; searchToken: string }>,
    ListResult<AccountMovement>
  >('ql-1352'),
  accountTotals: byInterface<ListParams<AccountScope>, ListResult<AccountTotals>>('ql-13662'),
  classes: byInterface<ListParams<AccountScope> & { search_count?: 0 | 1 }, ListResult<MovementClass>>(
    'ql-136001',
  ),
};
