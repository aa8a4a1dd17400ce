/*
 * Describes five tables of transfers for export, each with a title, its columns and the list
 * request that supplies the rows. The columns are put together from shared groups, so a change to
 * one group shows in several exports. The field names must match those of the rows that the
 * requests return.
 */
import { transferInOps, transferOutOps } from '@client/contract/transfers';
import type { Wording } from '../../core/wording';
import { allRowsOf, type ExportTarget } from '../../exports/ExportTarget';

const SENDER: Wording = ['调出门店', 'Sending shop'];
const RECEIVER: Wording = ['调入门店', 'Receiving shop'];

const bill: ExportTarget['columns'] = [
  ['billno', ['单号', 'Bill no.']],
  ['prodate', ['日期', 'Date']],
];
const billFigures: ExportTarget['columns'] = [
  ['totalnum', ['数量', 'Qty'], 'number'],
  ['totalmoney', ['金额', 'Amount'], 'number'],
  ['remark', ['备注', 'Note']],
];
const goods: ExportTarget['columns'] = [
  ['mat_code', ['款号', 'Style no.']],
  ['mat_name', ['名称', 'Name']],
  ['mat_color', ['颜色', 'Colour']],
  ['mat_size', ['尺码', 'Size']],
  ['num', ['数量', 'Qty'], 'number'],
  ['mat_money', ['金额', 'Amount'], 'number'],
];
const sent: ExportTarget['columns'] = [
  ['shopname', SENDER],
  ['inventoryrefName', RECEIVER],
];
/**
 * A receipt belongs to the receiving shop, so the same two fields stand for the opposite roles
 * here. The sender still comes first.
 */
const received: ExportTarget['columns'] = [
  ['inventoryrefName', SENDER],
  ['shopname', RECEIVER],
];

/**
 * Transfers to receive use the sent columns, because their rows are still bills of the sender.
 */
export const transferExports: ExportTarget[] = [
  {
    id: '1862',
    title: ['调出单', 'Transfers out'],
    columns: [...bill, ...sent, ...billFigures],
    load: allRowsOf(transferOutOps.list),
  },
  {
    id: '1867',
    title: ['待调入', 'Transfers to receive'],
    columns: [...bill, ...sent, ...billFigures],
    load: allRowsOf(transferInOps.waitingList),
  },
  {
    id: '1863',
    title: ['调入单', 'Received transfers'],
    columns: [...bill, ...received, ...billFigures],
    load: allRowsOf(transferInOps.list),
  },
  {
    id: '1865',
    title: ['调出明细', 'Transfer out details'],
    columns: [...bill, ...sent, ...goods],
    load: allRowsOf(transferOutOps.lineList),
  },
  {
    id: '18661',
    title: ['调入明细', 'Transfer in details'],
    columns: [...bill, ...received, ...goods],
    load: allRowsOf(transferInOps.lineList),
  },
];
