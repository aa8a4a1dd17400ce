/*
 * Defines the exports of the sales reports: for each one the operation that supplies the rows, the
 * title and the columns. `exportOf` turns lists of fields and headings into a target and adapts
 * the filters before it loads the rows. Headings and groups of columns that several reports have
 * in common are declared once, and the exports of returned goods use the same headings.
 */
import type { Operation } from '@client/contract/operation';
import { SaleSumTarget, saleSumOps } from '@client/contract/saleSums';
import type { Wording } from '../../core/wording';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';

type Figure = readonly [field: string, name: Wording];

/**
 * `satisfies` checks each entry as a wording, while `as const` keeps the exact keys for the
 * destructuring below.
 */
export const figureNames = {
  sold: ['销售数', 'Sold'],
  soldSum: ['销售额', 'Sales amount'],
  returned: ['退货数', 'Returned'],
  returnedSum: ['退货金额', 'Amount returned'],
  net: ['实销数', 'Net quantity'],
  netSum: ['实销额', 'Net sales'],
  received: ['收款金额', 'Received'],
} as const satisfies Record<string, Wording>;

const { sold, soldSum, returned, returnedSum, net, netSum, received } = figureNames;

/**
 * These fields come last in the reports that show payments, after the total received.
 */
const methods: Figure[] = [
  ['cash', ['现金', 'Cash']],
  ['card', ['刷卡', 'Card']],
  ['remit', ['汇款', 'Transfer']],
  ['daishou', ['代收', 'COD']],
  ['weixinpay', ['微信', 'WeChat']],
  ['alipay', ['支付宝', 'Alipay']],
  ['mobilepay', ['扫码支付', 'Scan payment']],
];

/**
 * The names are plain columns to the left, and the figures follow as numbers. A number passed
 * among the names would be exported without that type.
 */
const exportOf = (
  id: string,
  operation: Operation,
  title: Wording,
  names: readonly Figure[],
  figures: readonly Figure[],
): ExportTarget => {
  // The wrapper below changes the parameters first. It leaves a missing or empty dwname as it is,
  // because String(undefined) would otherwise search for a customer called 'undefined'.
  const loadRows = allRowsOf(operation);
  return {
    id,
    title,
    columns: [...names, ...figures.map(([field, name]) => [field, name, 'number'] as const)],
    // The client repeats the filters `stylename` and `providerName` in another spelling.
    load({ dwname, styleName: _, providername: __, ...params }, call) {
      // It encodes this filter in exports only.
      return loadRows({ ...params, dwname: dwname && decodeURIComponent(String(dwname)) }, call);
    },
  };
};

/**
 * The fields are parameters because the rows do not agree on them: sales by style use mat_code and
 * mat_name, the details use code and name.
 */
const styleNames = (code: string, name: string): Figure[] => [
  [code, ['款号', 'Style no.']],
  [name, ['名称', 'Name']],
];

/** The figures of reports that also show the stock. */
const salesAndStock: Figure[] = [
  ['salenum', sold],
  ['backnum', returned],
  ['num', net],
  ['mat_money', netSum],
  ['invnum', ['库存', 'Stock']],
];

/** The figures of reports that also show the payments. */
const salesAndPayments: Figure[] = [
  ['backnum', returned],
  ['backmoney', returnedSum],
  ['actualnum', net],
  ['totalmoney', netSum],
  ['paysum', received],
  ...methods,
];

/**
 * A field does not mean the same in every report, so the heading has to follow the operation. For
 * 5 pieces sold and 2 returned, `num` is 5 by shop and by customer, but 3 by style and by date.
 * Likewise `salenum` is 5 in most of these reports, but the net 3 for the customers who bought.
 * Copying columns from one target to another can therefore put a figure under the wrong heading.
 */
export const saleSumExports: ExportTarget[] = [
  exportOf(
    SaleSumTarget.byShop,
    saleSumOps.byShop,
    ['门店销售分析', 'Sales by shop'],
    [['invname', ['门店', 'Shop']]],
    [
      ['num', sold],
      ['totalmoney1', soldSum],
      ['backnum', returned],
      ['backmoney', returnedSum],
      ['totalnum', net],
      ['actualmoney', netSum],
    ],
  ),
  exportOf(
    SaleSumTarget.byDepartment,
    saleSumOps.byDepartment,
    ['部门销售分析', 'Sales by department'],
    [['depName', ['部门', 'Department']]],
    [
      ['saleNum', sold],
      ['saleSum', soldSum],
      ['backNum', returned],
      ['backSum', returnedSum],
      ['actualSaleNum', net],
      ['actualSaleSum', netSum],
    ],
  ),
  exportOf(
    SaleSumTarget.byStyle,
    saleSumOps.byStyle,
    ['商品销售分析', 'Sales by style'],
    [
      ...styleNames('mat_code', 'mat_name'),
      ['season', ['季节', 'Season']],
      ['providerid', ['厂商', 'Supplier']],
    ],
    salesAndStock,
  ),
  exportOf(
    SaleSumTarget.byDate,
    saleSumOps.byDate,
    ['日期销售分析', 'Sales by date'],
    [['groupDate', ['日期', 'Date']]],
    [
      ['salenum', sold],
      ['saleSum', soldSum],
      ['backnum', returned],
      ['backSum', returnedSum],
      ['num', net],
      ['mat_money', netSum],
    ],
  ),
  exportOf(
    SaleSumTarget.byCustomer,
    saleSumOps.byCustomer,
    ['客户销售分析', 'Sales by customer'],
    [['dwname', ['客户', 'Customer']]],
    [['num', sold], ...salesAndPayments],
  ),
  exportOf(
    SaleSumTarget.byStaff,
    saleSumOps.byStaff,
    ['店员销售分析', 'Sales by clerk'],
    [
      ['name', ['店员', 'Clerk']],
      ['invname', ['门店', 'Shop']],
    ],
    salesAndPayments,
  ),
  exportOf(
    SaleSumTarget.byProvider,
    saleSumOps.byProvider,
    ['厂商销售分析', 'Sales by supplier'],
    [['providername', ['厂商', 'Supplier']]],
    [
      ['salenum', sold],
      ['backnum', returned],
      ['totalnum', net],
      ['totalmoney', netSum],
    ],
  ),
  exportOf(
    SaleSumTarget.details,
    saleSumOps.details,
    ['销售分析明细', 'Sales analysis details'],
    styleNames('code', 'name'),
    [
      ['salenum', sold],
      ['salesum', soldSum],
      ['backnum', returned],
      ['backsum', returnedSum],
      ['totalnum', net],
      ['totalsum', netSum],
    ],
  ),
  exportOf(
    SaleSumTarget.colorAndSize,
    saleSumOps.byColorAndSize,
    ['颜色尺码销售', 'Sales by colour and size'],
    [
      ['mat_color', ['颜色', 'Colour']],
      ['mat_size', ['尺码', 'Size']],
    ],
    salesAndStock,
  ),
  exportOf(
    SaleSumTarget.buyers,
    saleSumOps.buyers,
    ['拿货客户', 'Customers who bought'],
    [['dwname', ['客户', 'Customer']]],
    [['salenum', net]],
  ),
];
