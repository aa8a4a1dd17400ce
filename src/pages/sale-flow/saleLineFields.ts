import { bySign, provider, quantity, salesMoney, styleNo, text } from '@/components/report/reportFields';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** What the page of one line shows. */
export const SALE_LINE_DETAILS = [
  'mat_code',
  'mat_name',
  'billno',
  'prodate',
  'mat_color',
  'mat_size',
  'num',
  'diffsum',
  'mat_money',
  'price',
  'discount',
  'dw_name',
  'provideridname',
  'seller',
  'rem',
] as const;

/** The fields of a sales bill's lines, for a report. */
export const saleLineFields = (params: BizParamsStore) => ({
  mat_code: styleNo(),
  mat_name: text('name'),
  mat_color: text(() => params.getColorName()),
  mat_size: text(() => params.getSizeName()),
  billno: text('billNo'),
  prodate: text('date'),
  num: bySign(quantity('num')),
  diffsum: salesMoney('amountDifference'),
  mat_money: bySign(salesMoney('money')),
  price: salesMoney('linePrice'),
  discount: text('discount'),
  dw_name: text('customer'),
  provideridname: provider(),
  seller: text('clerk'),
  rem: text('remark'),
});
