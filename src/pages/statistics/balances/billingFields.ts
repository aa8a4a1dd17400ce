/*
 * Maps each figure of the billing sheet to its label and its kind, money or quantity. The Record
 * type makes the compiler demand an entry for every key of BillingFigures.
 */
import type { BillingFigures } from '@client/contract/balances';
import { quantity, type ReportField, salesMoney } from '@/components/report/reportFields';

/** The figures of the billing sheet, in their order. */
export const billingFields: Record<keyof BillingFigures, ReportField> = {
  specmoney: salesMoney('_statistics.unPay'),
  paysum: salesMoney('realReceive'),
  totalmoney: salesMoney('realSaleSum'),
  cash: salesMoney('cash'),
  weixinpay: salesMoney('wechat'),
  alipay: salesMoney('alipay'),
  card: salesMoney('cardPay'),
  remit: salesMoney('remittance'),
  mobilepay: salesMoney('scanPay'),
  daishou: salesMoney('agencyPay'),
  salenum: quantity('saleNum'),
  backnum: quantity('backNum'),
  num: quantity('realSaleNum'),
};

/**
 * Object.keys() keeps the order written above, so moving an entry there moves its figure here. The
 * cast is needed because it returns plain strings.
 */
export const BILLING_FIGURES = Object.keys(billingFields) as (keyof BillingFigures)[];
