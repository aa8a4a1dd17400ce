import { assumed } from './assumed';
import type { LogisticsAddressItem } from './logistics';
import {
  byApiKey,
  byInterface,
  byNewInterface,
  type DateFilter,
  type FormLoad,
  type FormSave,
  type ListParams,
  type ListResult,
  type NameFilter,
  type RecordResult,
  type SaveResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

/** A row of the customer list. */
export interface CustomerRow {
  id: string;
  dwname: string;
  phone: string;
  priceType: string;
  priceTypeName: string;
  discount: string;
  /** Below 0: the customer owes. */
  lastbalance: string;
  totalscore: string;
  shopId: string;
  shopname: string;
  sellerid: string;
  sellername: string;
  typeid: string;
  typename: string;
  createoptime: string;
  /** Missing or empty if the customer has never bought. */
  lastBuyDays?: string;
  lastPaidDate: string;
  special: string;
  /** "1" when a chat user is bound for electronic tickets. */
  xpUserFlag: string;
  addr: string;
  delflag: string;
}

/** The dates bound the day on which the customer was created. */
export interface CustomerFilter extends DateFilter, NameFilter {
  id: string;
  /** The search text, as `name`. */
  dwname: string;
  shopid: string;
  sellerid: string;
  typeid: string;
  xpUserFlag: string;
  special: string;
  /** A text in the address. */
  extCity: string;
  /** "1": only customers who owe. With a shop these are its debtors, and the balances are those in that shop. */
  debtFlag: string;
}

export interface OtherAddress {
  id?: string;
  /** The local key of an entry that is not stored yet. */
  $$key?: string;
  addr: string;
  name?: string;
  mobile?: string;
  defaultFlag?: string;
  /** 1: created or changed on the client, -1: removed on the client. */
  flag?: number;
}

export interface SkippedPartner {
  dwid?: Id;
  name?: string;
  /** A code such as "dwxx_has_child". */
  reason?: string;
}

export interface BatchEditResult extends ServerResult {
  successCount?: number | string;
  skipped?: SkippedPartner[];
}

export interface Linkman {
  id?: string;
  name: string;
  phone: string;
  roleType?: string;
}

/** The customer record of the edit form. Custom properties are under "customizeProps." plus their code. */
export interface CustomerRecord {
  pk: string;
  id: string;
  nameshort: string;
  phone: string;
  dwxxextendPhonePrefix: string;
  discount: string;
  pricetype: string;
  /** Assumed field. */
  show_pricetype?: string;
  invid: string;
  show_invid: string;
  sellerid: string;
  /** Assumed field. */
  show_sellerid?: string;
  typeid: string;
  /** Assumed field. */
  show_typeid?: string;
  superid: string;
  /** Assumed field. */
  show_superid?: string;
  addr: string;
  rem: string;
  birthday: string;
  lastbalance: string;
  delflag: string;
  otherAddress: OtherAddress[];
  dwxxLinkmanList: Linkman[];
  addressBook?: LogisticsAddressItem[];
  /** The file ids of the identity card's front and back. */
  idCardFiled1?: string;
  idCardFiled2?: string;
  /** The ids of the child units, as in "[12,13]". */
  childDwxx?: string;
  /** Never sent back. */
  idCardParam?: unknown;
}

export interface CustomerFigures {
  outNum: string;
  /** Often left out. `TakenGoodsSums` has the same figures. */
  outCount?: string;
  outMoney?: string;
  backNum: string;
  backMoney: string;
  avgPrice: string;
}

export interface TicketInfo {
  /** 1 when bound. */
  flag?: number;
  callbackUrl?: string;
  bindCode?: string;
  headImgUrl?: string;
  nickName?: string;
  ebUserShopId?: string;
}

export interface TicketBindRecord extends Pick<TicketInfo, 'headImgUrl' | 'nickName'> {
  id: string;
  /** 1: the account was bound, 0: it was unbound. */
  flag: number;
  optime: string;
}

interface OfClient {
  clientId: string;
  /** Empty for all shops. */
  shopId?: string;
}

export interface CustomerCategory {
  id: string;
  sid: string;
  name: string;
  /** "1": a VIP category. */
  extra1: string;
  delflag: string;
}

export type TakeGoodsDimension = 'style' | 'class' | 'color';

export interface TakenGoodsSums {
  saleSum: string;
  /** The number of bills. */
  buytimes: string;
}

/** What a customer bought of one style, class or colour, returns not deducted. Only the dimension's name is set. */
export interface TakenGoodsRow extends TakenGoodsSums {
  styleCode?: string;
  styleName?: string;
  fileid?: string;
  className?: string;
  colorName?: string;
  salenum: string;
}

interface TakenGoodsFilter extends DateFilter {
  mainDwid: string;
  /** Empty for all shops. */
  shopid: string;
  dimension: TakeGoodsDimension;
  sortField: string;
  sortfieldOrder: 0 | 1;
}

type PaidBill = { id: string } & Partial<Record<'billno' | 'prodate' | 'shopname', string>> & {
    /** A `ServerBillType`. A sales bill may come without it. */
    type?: string;
  };
type PlainPayWay = 'cash' | 'card' | 'remit' | 'agency' | 'mobilepay';

/** What a customer paid with one bill. */
export type CollectionRow = PaidBill & { actualpay: string } & Partial<
    Record<PlainPayWay | 'weixinpay' | 'alipay', string>
  >;

export type AccountSums = Record<PlainPayWay | 'finpayWeixinpay' | 'finpayAlipay' | 'finpayPaysum', string>;

export interface AccountBalances {
  /** The customer's present balance in the shop asked for, and in all shops. */
  finpayLastbalance: string;
  finpayLastbalanceglobal: string;
}

/** A sales bill with its payments, a later collection, an order's deposit or a top-up. */
export interface AccountMovement extends PaidBill, AccountSums, AccountBalances {
  totalmoney: string;
}

/** One style on one sales bill. */
export interface SaleFlowRow {
  id: string;
  /** The bill. */
  mainid: string;
  billno: string;
  prodate: string;
  styleid: string;
  stylename: string;
  num: string;
  total: string;
}

export const customerOps = {
  list: byInterface<ListParams<CustomerFilter>, ListResult<CustomerRow>>('ql-1339'),
  load: byInterface<FormLoad & { needAddressBook?: '0' | '1' }, RecordResult<CustomerRecord>>('qf-1401', {
    numbers: { flag: 1, type: 1 },
  }),
  save: byInterface<FormSave<Partial<CustomerRecord>>, SaveResult>('sf-1401'),
  disable: byInterface<{ pk: string }>('cs-2241-2'),
  enable: byInterface<{ pk: string }>('cs-2241-3'),
  categories: byInterface<ListParams<NameFilter>, ListResult<CustomerCategory>>(assumed('ql-13391')),
  saveCategory: byInterface<FormSave<Partial<CustomerCategory>>, SaveResult>(assumed('sf-13391')),
  /** `val` is the address that a new bill of this `ServerBillType` starts with. */
  billAddress: byApiKey<{ jsonParam: { dwId: Id; billType: Id } }, ServerResult<{ val: string }>>(
    assumed('qv-wbz-getBillAddress'),
  ),
  saveBillAddress: byApiKey<{
    jsonParam: {
      dwId: string;
      addr: string;
      addrId?: string;
      contactName?: string;
      mobile?: string;
      setDefault?: boolean;
      syncAddressBook?: boolean;
    };
  }>('qv-wbz-saveBillAddress'),
  removeBillAddress: byApiKey<{ jsonParam: { dwId: string; addrId: string } }>(
    assumed('qv-wbz-deleteBillAddress'),
  ),

  chartList: byInterface<
    Record<string, unknown>,
    ServerResult & { dataList: { name: string; value: string }[] }
  >('cs-get-chart-list'),
  classPreference: byInterface<
    OfClient,
    ServerResult & { dataList: { className: string; salenum: string }[] }
  >('cs-get-class-preference'),
  monthlyMoney: byInterface<
    OfClient,
    ServerResult & { unit: string; dataList: { month?: string; monthMoney?: string }[] }
  >('cs-get-trend-by-money'),
  monthlyCount: byInterface<
    OfClient,
    ServerResult & { unit: string; dataList: { month?: string; count?: number }[] }
  >('cs-get-shopfrequency'),
  tags: byInterface<OfClient, ServerResult & { tagList: { id: string; name: string }[] }>(
    'cs-get-client-tag-list',
  ),
  figures: byInterface<OfClient & { prodate1?: string; prodate2?: string }, RecordResult<CustomerFigures>>(
    'cs-get-client-index',
  ),

  /** Changes the given fields of all partners of `pks`, ids joined by ",". `type` 1: customers, 2: providers. */
  batchEdit: byInterface<
    { jsonparam: { pks: string; type: 1 | 2; [field: string]: unknown } },
    BatchEditResult
  >(assumed('cs-batchEditDwxx')),
  balanceAndScore: byInterface<
    { dwid: Id; shopid?: Id },
    RecordResult<{ balance?: string; score?: string; pricetype?: string }>
  >('cs-20001-2'),
  /** Goods that a customer bought, by style, class or colour. */
  goodsTaken: byNewInterface<
    { pagesize: string; doc_sign?: 1; jsonparam: TakenGoodsFilter },
    ListResult<TakenGoodsRow, Partial<TakenGoodsSums>>
  >('ql-20067'),
  collections: byApiKey<
    { pagesize: number; dwid: string },
    ServerResult<{ rows: CollectionRow[]; sum?: { actualpay?: string } }>
  >(assumed('qv-vek-findCustomerProceeds')),
  /** How the customer's chat account is bound to the shop for electronic tickets. */
  ticketInfo: byApiKey<{ sn: string; epid: string; shopid: string; dwid: string }, ServerResult<TicketInfo>>(
    assumed('qv-ticket-getCustomerTicketInfo'),
    { numbers: { flag: 1 } },
  ),
  ticketBindRecords: byApiKey<{ dwid?: string; shopid?: string }, ServerResult<{ rows: TicketBindRecord[] }>>(
    'qv-vek-getDwxxLinkRecs',
    { numbers: { flag: 1 } },
  ),
  owedGoods: byApiKey<
    { jsonParam: { dwId: string; shopId?: string; startDate: string; endDate: string } },
    ServerResult<{ restNum?: string }>
  >(assumed('qv-wbz-clientDetailAnalysis')),
  accountMovements: byInterface<
    ListParams & { dwid: string; shopid?: string } & Partial<DateFilter>,
    ListResult<AccountMovement, Partial<AccountSums & AccountBalances>>
  >(assumed('ql-13392')),
  saleFlow: byInterface<
    ListParams & { dwid: string; shopid?: string } & Partial<DateFilter>,
    ListResult<SaleFlowRow>
  >(assumed('ql-13393')),
};
