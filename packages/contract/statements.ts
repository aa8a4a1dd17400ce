import { assumed } from './assumed';
import { byApiKey, type DateFilter, type ServerResult } from './operation';

/** The export targets of statements. They serve customers and providers alike. */
export const StatementTarget = { byBill: 14493, byDetail: 14494 } as const;

/** `orderby` of a statement: what its bills are sorted by first. */
export const StatementOrder = { date: '0', shop: '1', style: '2' } as const;

export interface StatementTemplate {
  key: string;
  /** A `StatementTarget`. */
  target: number;
  title: string;
}

export interface BillFlowFilter extends DateFilter {
  dwid: string;
  /** Shop ids joined by ","; empty for the whole account. */
  shopid: string;
}

/** A negative balance is a debt. */
export interface BillFlowSummary {
  openingBalance?: string;
  /** Sales less returns, plus other charges and adjustments. */
  receivable?: string;
  received?: string;
  closingBalance?: string;
  saleNum: string;
  salesSum: string;
  backNum: string;
  backSum: string;
  specialMoneySum: { totalSum: string };
  specialMoneyList: { name: string; totalSum: string }[];
  adjustSum: string;
  terminatedNum: string;
  terminatedMoney: string;
}

export interface BillFlowBill {
  id: string;
  billno: string;
  typeName: string;
  shopName: string;
  /** The business date. */
  prodate?: string;
  createoptime: string;
  totalnum: string;
  receivable?: string;
  received?: string;
}

/** Sales less returns of one style. */
export interface BillFlowGoods {
  styleid: string;
  code: string;
  name: string;
  fileid: string;
  num: string;
  money: string;
}

export interface BillFlow {
  /** The customer's balance today, in all shops. */
  balance?: string;
  summary: BillFlowSummary;
  /** The newest first. */
  billList: BillFlowBill[];
  goodsList: BillFlowGoods[];
}

export const statementOps = {
  templates: byApiKey<object, ServerResult<{ rows: StatementTemplate[] }>>(
    assumed('qv-vek-findStatementTemplates'),
    {
      numbers: { target: 1 },
    },
  ),
  billFlow: byApiKey<BillFlowFilter, ServerResult<BillFlow>>(assumed('qv-vek-getCustomerBillFlow')),
  /** The HTML for the picture of the shared card. */
  billFlowPage: byApiKey<BillFlowFilter, ServerResult<{ val: string }>>(
    assumed('qv-ticket-getCustomerBillFlowHtml'),
  ),
};
