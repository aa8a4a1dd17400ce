import type { BillRecord } from './bills';
import {
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type RecordResult,
} from './operation';
import type { ReceivedByMethod } from './saleSums';

/** A negative balance is a debt: the customer's, or ours with a provider. */

/** Asks for the balance of a period beside the current one. Without dates it is that of the last month. */
interface PeriodBalanceFilter extends DateFilter {
  needPeriodBalance: 1;
  /** "2": debts, "1": credits. */
  periodBalanceType: string;
}

/** What the bills of the period have changed. Only on request. */
interface WithPeriodBalance {
  periodBalance?: string;
}

export interface CustomerBalance extends WithPeriodBalance {
  id: string;
  dwname: string;
  phone: string;
  /** The clerk who looks after the customer. */
  sellerName: string;
  dwbalance: string;
  lastBuyDays: string;
  lastPaidDate: string;
}

export interface CustomerBalanceFilter extends PeriodBalanceFilter {
  dwid: string;
  /** The search text. */
  dwname: string;
  /** "2": debts, "1": credits. */
  balanceType: string;
}

/** A customer's balance in one shop. */
export interface CustomerShopBalance extends WithPeriodBalance {
  /** The id of the customer where `dwid` is missing. */
  id: string;
  dwid?: string;
  shopid?: string;
  name: string;
  /** The phone number. */
  code: string;
  invname: string;
  balance: string;
  /** Days since the last purchase. */
  num: string;
}

export interface CustomerShopBalanceFilter extends PeriodBalanceFilter {
  /** The search text. */
  name: string;
  invid: string;
  sellerid: string;
  /** "1": debts, "0": credits. */
  deflag: string;
  /** "1": customers whose debt exceeds their limit, "0": the others. */
  alarm: string;
}

/** A customer with child customers. The balance is that of all of them. */
export interface ParentCustomerBalance {
  id: string;
  dwname: string;
  phone: string;
  /** Assumed field. */
  childNum?: string;
  balance: string;
}

/** A customer's business on one day. */
export interface CustomerDay {
  id: string;
  dwid: string;
  dwname: string;
  prodate: string;
  due: string;
  paid: string;
  balance: string;
}

/** One bill behind a balance. */
export interface StatementLine {
  /** The id of the bill. */
  id: string;
  billno?: string;
  typeName?: string;
  prodate?: string;
  shopname?: string;
  dwname?: string;
  /** Assumed field. In a list of open bills: the numbers of the earlier bills whose debts this one took over. */
  settledBillnos?: string;
  /** What the bill charged to the account, in a list of open bills with the debts that it took over. */
  due?: string;
  paid?: string;
  /** The bill's part of the balance: what is still open on it, or, in a list of all bills, what it changed. */
  balance?: string;
}

export interface StatementFilter extends DateFilter {
  /** The customer, the parent customer or the provider. Without it, the bills of all customers. */
  dwid: string;
  shopid: string;
}

/** What a customer bought and paid. The payment methods add up to `paysum`. */
export type BillingFigures = ReceivedByMethod &
  Record<'specmoney' | 'paysum' | 'totalmoney' | 'salenum' | 'backnum' | 'num', string>;

export type CustomerBilling = { id: string; dwname: string } & BillingFigures;

/** One bill of the billing sheet. */
export type BilledBill = Pick<StatementLine, 'id' | 'billno' | 'typeName' | 'prodate' | 'shopname'> &
  BillingFigures;

export interface BillingFilter extends DateFilter {
  dwid: string;
  /** The clerk of the bills. */
  deliver: string;
}

/** A saved bill as a statement shows it. */
export interface StatementBill extends Partial<BillRecord> {
  typeName?: string;
  show_dwid?: string;
  show_deliver?: string;
}

export interface ProviderBalance {
  /** The id of the provider where `dwid` is missing. */
  id: string;
  dwid?: string;
  /** Empty for the balance with all shops. */
  shopid?: string;
  dwname: string;
  phone: string;
  shopname: string;
  balance: string;
}

export interface ProviderBalanceFilter {
  /** The search text. */
  dwname: string;
  shopid: string;
  /** "2": we owe the provider, "1": the provider owes us. */
  balanceType: string;
}

/** What a logistics company has collected for one shop and not paid over. */
export interface LogisBalance {
  /** The id of the company. */
  id: string;
  shopid: string;
  name: string;
  shopname: string;
  balance: string;
}

/** A bill whose payment the company collected, or with which it paid over. */
export type LogisStatementLine = Omit<StatementLine, 'due' | 'paid'>;

const statementLines = (id: string) =>
  byInterface<ListParams<StatementFilter>, ListResult<StatementLine>>(id);
const statementBill = (id: string) => byInterface<{ pk: string }, RecordResult<StatementBill>>(id);

export const customerBalanceOps = {
  totals: byInterface<ListParams<CustomerBalanceFilter>, ListResult<CustomerBalance>>('ql-1350'),
  openLines: statementLines('ql-13501'),
  allLines: statementLines('ql-13502'),
  byShop: byInterface<ListParams<CustomerShopBalanceFilter>, ListResult<CustomerShopBalance>>('ql-15001'),
  openLinesByShop: statementLines('ql-150011'),
  allLinesByShop: statementLines('ql-150012'),
  byParent: byInterface<ListParams<{ dwname: string }>, ListResult<ParentCustomerBalance>>('ql-15005'),
  openLinesByParent: statementLines('ql-150051'),
  allLinesByParent: statementLines('ql-150052'),
  bill: statementBill('qf-1934'),
  byDate: byInterface<ListParams<StatementFilter>, ListResult<CustomerDay>>('ql-1323'),
  billing: byInterface<ListParams<BillingFilter>, ListResult<CustomerBilling>>('ql-14485'),
  billedBills: byInterface<ListParams<BillingFilter>, ListResult<BilledBill>>('ql-144851'),
};

export const providerBalanceOps = {
  totals: byInterface<ListParams<ProviderBalanceFilter>, ListResult<ProviderBalance>>('ql-15007'),
  byShop: byInterface<ListParams<ProviderBalanceFilter>, ListResult<ProviderBalance>>('ql-15003'),
  lines: statementLines('ql-13471'),
  bill: statementBill('qf-1935'),
};

export const logisBalanceOps = {
  list: byInterface<ListParams<{ shopid: string }>, ListResult<LogisBalance>>('ql-1433'),
  lines: byInterface<
    ListParams<{ dwid: string; shopid: string } & DateFilter>,
    ListResult<LogisStatementLine>
  >('ql-14331'),
};
