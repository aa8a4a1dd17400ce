import type { ListResult } from '@client/contract/operation';
import { type PurchaseOrderLineRow, purchaseOrderOps } from '@client/contract/purchaseOrders';
import type { ExportTarget } from '../../exports/ExportTarget';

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
    const list: ListResult<PurchaseOrderLineRow> = await run(purchaseOrderOps.lineList.id, {
      mainid: puremainid,
      pagesize: '0',
    });
    const [{ billno = '', prodate = '', provideridname = '' } = {}] = list.dataList ?? [];
    return {
      rows: list.dataList ?? [],
      sums: list.sumrow,
      notes: [`${billno}  ${prodate}  ${provideridname}`.trim()],
    };
  },
}));
