import { assumed } from './assumed';
import type { BillType } from './BillType';
import type { BillId, BillLineBody, BillSaveResult, BillState, Figure, PayWay } from './bills';
import {
  byApiKey,
  byInterface,
  type DateFilter,
  type ListParams,
  type ListResult,
  type ServerResult,
} from './operation';
import type { Id } from './session';

/** An earlier bill with an open amount: a sales bill, an order with a deposit, or an opening balance. */
export interface VerifiableBill {
  id: string;
  billno: string;
  /** A `ServerBillType` and its name. The service may name the type `orderType`. */
  type?: string;
  orderType?: string;
  typename?: string;
  prodate?: string;
  optime?: string;
  dwid?: string;
  dwname?: string;
  shopname?: string;
  seller?: string;
  /** Missing on a bill without goods. */
  totalnum?: string;
  totalmoney: string;
  paysum?: string;
  /** Negative for a debt. `finpay_verifysum` is the sum of this field over the chosen bills. */
  balance: string;
  /** "0": a debt, "1": a surplus. */
  balancetype?: string;
}

export interface VerifiableBillFilter extends DateFilter {
  /** The customer, or one of its child units. */
  dwid: Id;
  /** The bill being edited. It is left out, and the bills that it verifies are listed as open. */
  selfid: Id;
  /** 1: the bill `selfid` is not edited but paid later, so that what it verifies stays settled. */
  isCollection: 1;
  balancetype: string;
}

/** A sales bill whose money a logistics company has collected and not yet paid over. */
export interface AgencyBill {
  id: string;
  billno: string;
  prodate: string;
  shopname: string;
  logisDwid: string;
  logisdwxxname: string;
  dwxxname: string;
  logisbillno: string;
  finpayagency: string;
}

/** A payment of a logistics company for bills that it collected. */
export interface AgencyReceipt {
  id: string;
  billno: string;
  prodate: string;
  optime: string;
  shopid: string;
  shopname: string;
  logisDwid: string;
  logisdwxxname: string;
  opname: string;
  /** The numbers of the settled sales bills, joined by ",". */
  verifybillnos: string;
  totalmoney: string;
  rem: string;
  invalidflag: BillState;
}

/** Further form items go under their own keys. */
export interface AgencyReceiptBody extends Partial<Record<PayWay, Figure>> {
  action: 'add';
  hashkey: string;
  shopid?: Id;
  prodate?: string;
  remark?: string;
  logis_dwid?: Id;
  /** The sum of the settled bills, and their ids joined by ",". */
  logisVerifysum: Figure;
  logisVerifybillids?: string;
  /** What the company keeps for its service. */
  details: BillLineBody[];
  /** The sum of `details`, not of the money received. */
  totalmoney: Figure;
  cardaccountid?: Id;
  remitaccountid?: Id;
  [formItem: string]: unknown;
}

type AgencyReceiptFilter = DateFilter &
  Pick<AgencyReceipt, 'shopid' | 'logisDwid' | 'billno'> & { invalidflag: string };

/** The bill whose "aggregate_pay" amount is collected. Bills of different kinds may have the same id. */
export interface PayableBill extends BillId {
  billType?: BillType;
}

/** `code` of a charge that waits for the customer's confirmation: poll `payStatus`. */
export const AWAITING_CONFIRMATION = -11;

export const billPaymentOps = {
  /** `search_count` 1 asks for `count`, and `search_list` 0 leaves out the rows. */
  verifiableBills: byInterface<
    ListParams<VerifiableBillFilter> & { search_list?: 0 | 1; search_count?: 0 | 1 },
    ListResult<VerifiableBill>
  >('ql-15010'),

  /** The text of the QR code with which the customer pays the bill's "aggregate_pay" amount. */
  payCode: byApiKey<PayableBill, ServerResult<{ qrcode: string; amount?: string }>>(
    assumed('qv-pay-getBillPayCode'),
  ),
  /** Charges that amount to the customer's own payment code, `authCode`. */
  charge: byApiKey<PayableBill & { bizType: 1100; location?: string; authCode: string }>(
    assumed('qv-pay-saveAggregatePay'),
  ),
  payStatus: byApiKey<PayableBill, ServerResult<{ paid: boolean }>>(assumed('qv-pay-getBillPayStatus')),
  refund: byApiKey<BillId>(assumed('qv-pay-refundAggregatePay')),

  /** Sends the customer the code that allows a payment from stored value. */
  sendStoredValueCode: byInterface<{ dwid: Id }>('cs-storedvalue-sendcode'),

  /** Not paged. */
  agencyBills: byInterface<{ logisDwid?: Id }, ListResult<AgencyBill>>(assumed('ql-14461')),
  agencyReceipts: byInterface<ListParams<AgencyReceiptFilter>, ListResult<AgencyReceipt>>(
    assumed('ql-14462'),
  ),
  saveAgencyReceipt: byInterface<{ jsonparam: AgencyReceiptBody }, BillSaveResult>(assumed('sf-14462')),
  cancelAgencyReceipt: byInterface<BillId>(assumed('cs-cancel-agency-receipt')),
};
