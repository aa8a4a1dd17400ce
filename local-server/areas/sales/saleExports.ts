/*
 * Describes the sales tables that can be exported. A target joins an id and a title in two
 * languages with columns and a loader made from a list operation. The first entry of a column is
 * the key of the row field, so columns and loader have to fit together.
 */
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';
import { SIZES, sizesAsColumns } from '../../exports/sizesAsColumns';

const styleColumns: ExportTarget['columns'] = [
  ['mat_code', ['款号', 'Style no.']],
  ['mat_name', ['名称', 'Name']],
  ['mat_color', ['颜色', 'Colour']],
];
/**
 * Rows of lines call the customer `dw_name`, while rows of bills below use `dwname`; the keys
 * cannot be swapped.
 */
const billColumns: ExportTarget['columns'] = [
  ['billno', ['单号', 'Bill no.']],
  ['prodate', ['日期', 'Date']],
  ['dw_name', ['客户', 'Customer']],
  ['seller', ['店员', 'Clerk']],
];
const figureColumns: ExportTarget['columns'] = [
  ['num', ['数量', 'Qty'], 'number'],
  ['price', ['单价', 'Price'], 'number'],
  ['diffsum', ['差额', 'Difference'], 'number'],
  ['mat_money', ['金额', 'Amount'], 'number'],
];
/**
 * Shared by the two exports of lines, which differ in how they show sizes.
 */
const load = allRowsOf(saleBillOps.lineList);

export const saleExports: ExportTarget[] = [
  {
    id: '142206',
    title: ['销售流水', 'Sales records'],
    columns: [
      ['billno', ['单号', 'Bill no.']],
      ['prodate', ['日期', 'Date']],
      ['dwname', ['客户', 'Customer']],
      ['maininvname', ['门店', 'Shop']],
      ['delivername', ['店员', 'Clerk']],
      ['totalnum', ['数量', 'Qty'], 'number'],
      ['totalmoney', ['金额', 'Amount'], 'number'],
      ['actualpay', ['实收', 'Received'], 'number'],
      ['rem', ['备注', 'Remark']],
    ],
    load: allRowsOf(saleBillOps.list),
  },
  {
    id: '1447010',
    title: ['发货单列表', 'Delivery list'],
    columns: [
      ['billNo', ['单号', 'Bill no.']],
      ['prodate', ['日期', 'Date']],
      ['clientName', ['客户', 'Customer']],
      ['salesBillNo', ['销售单号', 'Sales bill no.']],
      ['invName', ['发货仓库', 'Delivery warehouse']],
      ['staffName', ['店员', 'Clerk']],
      ['totalNum', ['数量', 'Qty'], 'number'],
      ['totalSum', ['金额', 'Amount'], 'number'],
      ['remark', ['备注', 'Remark']],
    ],
    load: allRowsOf(saleDeliveryOps.list),
  },
  {
    id: '1423',
    title: ['销售明细', 'Sales details'],
    columns: [...styleColumns, ['mat_size', ['尺码', 'Size']], ...billColumns, ...figureColumns],
    load,
  },
  {
    id: '1662',
    title: ['销售明细', 'Sales details'],
    columns: [...styleColumns, ...billColumns, [SIZES, ['尺码', 'Sizes']], ...figureColumns],
    // Loads the same rows as 1423, then regroups them by size. That is why the columns hold
    // `SIZES` instead of `mat_size`.
    load: async (params, call) => sizesAsColumns(call.set, await load(params, call)),
  },
];
