/*
 * Defines the exports of the purchase lines, of purchases by style, colour and size, and of single
 * purchase orders. Each target pairs its columns with a load function that runs a list operation
 * and hands over rows and sums. The rows must have the fields that the columns name, so loaders
 * rename sums or reshape rows where the list differs.
 */
import type { ListResult } from '@client/contract/operation';
import { type PurchaseLineRow, purchaseBillOps } from '@client/contract/purchaseBills';
import { type PurchaseOrderLineRow, purchaseOrderOps } from '@client/contract/purchaseOrders';
import { PurchaseSumTarget, purchaseSumOps } from '@client/contract/purchaseSums';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';
import { SIZES, sizesAsColumns } from '../../exports/sizesAsColumns';

/**
 * The two line exports differ only in the size column. It is passed in so that its place between
 * colour and quantity stays the same in both.
 */
const lineColumns = (sizes: ExportTarget['columns'][number]): ExportTarget['columns'] => [
  ['billno', ['单号', 'Bill no.']],
  ['prodate', ['日期', 'Date']],
  ['mainDwxxNameshort', ['厂商', 'Supplier']],
  ['shopname', ['门店', 'Shop']],
  ['mat_code', ['款号', 'Style no.']],
  ['mat_name', ['名称', 'Name']],
  ['mat_color', ['颜色', 'Colour']],
  sizes,
  ['num', ['数量', 'Qty'], 'number'],
  ['mat_money', ['金额', 'Amount'], 'number'],
];

/** The list names its sums differently from the fields that are exported. */
const loadLines: ExportTarget['load'] = async (params, call) => {
  const content = await allRowsOf(purchaseBillOps.lineList)(params, call);
  const { realnum, total } = content.sums as Partial<PurchaseLineRow>;
  // The columns read num and mat_money, so sums of realnum '8' and total '160' become { num: '8',
  // mat_money: '160' }. The key mat_money is left out if the list gives no total, which is the
  // case for a user who may not see amounts.
  return { ...content, sums: { num: realnum, ...(total !== undefined && { mat_money: total }) } };
};

/** The lines of purchase bills, and purchases by style, colour and size. */
export const purchaseSumExports: ExportTarget[] = [
  {
    id: PurchaseSumTarget.lines,
    title: ['采购明细', 'Purchase details'],
    columns: lineColumns(['mat_size', ['尺码', 'Size']]),
    load: loadLines,
  },
  {
    id: PurchaseSumTarget.linesWithSizeColumns,
    title: ['采购明细', 'Purchase details'],
    columns: lineColumns([SIZES, ['尺码', 'Sizes']]),
    // The sums are renamed first and the rows are joined afterwards, so both exports start from
    // the same content and end in the same totals.
    load: async (params, call) => sizesAsColumns(call.set, await loadLines(params, call)),
  },
  {
    id: PurchaseSumTarget.byCode,
    title: ['采购分析', 'Purchase analysis'],
    columns: [
      ['mat_code', ['款号', 'Style no.']],
      ['mat_name', ['名称', 'Name']],
      ['mat_color', ['颜色', 'Colour']],
      ['mat_size', ['尺码', 'Size']],
      ['dw_name', ['厂商', 'Supplier']],
      ['asknum', ['拿货数', 'Taken'], 'number'],
      ['diffnum', ['退货数', 'Returned'], 'number'],
      ['askcountnum', ['拿货次数', 'Times'], 'number'],
      ['total', ['金额', 'Amount'], 'number'],
    ],
    load: allRowsOf(purchaseSumOps.byCode),
  },
];

/** The templates of one purchase order. They differ in their layout on the hosted service. */
export const purchaseExports: ExportTarget[] = ['14437', '144372', '144373'].map((id) => ({
  id,
  title: ['采购订单', 'Purchase order'],
  columns: [
    ['mat_code', ['款号', 'Style no.']],
    ['mat_name', ['名称', 'Name']],
    ['propdresColorid', ['颜色', 'Colour']],
    ['propdresSizeid', ['尺码', 'Size']],
    ['num', ['数量', 'Qty'], 'number'],
    ['price', ['单价', 'Price'], 'number'],
    ['total', ['金额', 'Amount'], 'number'],
  ],
  async load({ puremainid }, { run }) {
    // The order is read through the normal line list, by its id. What that list hides from the
    // user, such as prices, is therefore missing here as well.
    const list: ListResult<PurchaseOrderLineRow> = await run(purchaseOrderOps.lineList.id, {
      mainid: puremainid,
      pagesize: '0',
    });
    // Each line repeats the fields of its order, so the first one is enough for the note. An order
    // without lines falls back to {} and three empty texts, and the trim leaves ''. A hidden
    // supplier also becomes '', and the note then ends after the date.
    const [{ billno = '', prodate = '', provideridname = '' } = {}] = list.dataList ?? [];
    return {
      rows: list.dataList ?? [],
      sums: list.sumrow,
      notes: [`${billno}  ${prodate}  ${provideridname}`.trim()],
    };
  },
}));
