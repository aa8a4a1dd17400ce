/** Values and records that bills of all kinds share. */

/** The server's bill types (`type`, `billType` or `billTypeId` in requests and responses). */
export enum ServerBillType {
  openingStock = '1',
  openingBalance = '2',
  purchase = '10',
  sale = '21',
  transferOut = '25',
  transferIn = '26',
  saleDelivery = '28',
  /** Cancels quantities of a sales bill or an order that have not been delivered. */
  termination = '29',
  purchaseOrder = '100',
  saleOrder = '150',
}

/** Values of `invalidflag`. */
export const BillState = {
  valid: '0',
  disabled: '1',
  /** Parked: stored on the server, without any effect on stock or money. */
  pending: '9',
} as const;
export type BillState = (typeof BillState)[keyof typeof BillState];

/** Values of `finpay_paystat`: the state of a bill's payment by code. */
export const PayState = {
  none: '0',
  awaited: '1',
  paid: '8',
  refunded: '9',
} as const;
export type PayState = (typeof PayState)[keyof typeof PayState];

/** The fields that carry a bill's payments. */
export const payWays = [
  'finpay_cash',
  'finpay_weixinpay',
  'finpay_alipay',
  'finpay_card',
  'finpay_remit',
  'finpay_mobilePay',
  'aggregate_pay',
  'finpay_agency',
] as const;
export type PayWay = (typeof payWays)[number];

/** The field that names the settlement account of a pay way, where the user can choose one. */
export const payAccountFields = {
  finpay_card: 'finpay_cardaccountid',
  finpay_remit: 'finpay_remitaccountid',
  finpay_weixinpay: 'finpay_weixinaccountid',
  finpay_alipay: 'finpay_aliaccountid',
  finpay_mobilePay: 'finpay_mobilePayAccountid',
} as const;
export type PayAccountField = (typeof payAccountFields)[keyof typeof payAccountFields];

/** `msgId` of a refused save whose `hashkey` is stored already. The refusal carries that bill's `pk`. */
export const RESUBMITTED = 'resubmit_bill_more';

/** `flag` of a line that is an other charge instead of goods. */
export const CHARGE_LINE = '2';
