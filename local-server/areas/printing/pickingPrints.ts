/*
 * Prints picking bills in two forms: lists of the goods to pick, and labels for the parcels. Both
 * start from `pickingsOf`, which accepts bills or a whole picking task, so the operations for a
 * bill and for a wave share their builders. `pickingDocumentOps` and `pickingLabels` say which
 * operation gets which form.
 */
import { type PrintOperation, type PrintParams, printOps } from '@client/contract/printing';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { locationIn } from '../../book/effects';
import { pickedNum, pickingBillKind } from '../../book/kinds/pickingBill';
import type { AccountSet } from '../../core/AccountSet';
import type { Received } from '../../core/answer';
import { nameOf } from '../../core/names';
import { sumOf } from '../../core/numbers';
import type { Caller } from '../../core/rights';
import { locationName } from '../../seed/locations';
import { logisticsCompanies } from '../../seed/logistics';
import { pickingWaves } from '../../seed/pickingWaves';
import { ownerOf } from '../picking/pickingRows';
import { packageSticker, parcelLabel } from './labels';
import { type DocumentRow, lineName, type PrintDocument } from './printDocument';

type Params = Received<PrintParams>;

/** The picking bills that a request names, or else those of its picking task. */
function pickingsOf(set: AccountSet, { jsonParam = {} }: Params): Bill[] {
  // A request without `jsonParam` or with an empty list of bills falls back to the task. If bills
  // are named, the task is not looked at.
  const { pickingBillIds = [], pickingWaveId } = jsonParam;
  const ids = pickingBillIds.length
    ? pickingBillIds
    : set.table(pickingWaves).get(String(pickingWaveId)).billIds;
  return ids.map((id) => bookOf(set).get(id, pickingBillKind));
}

/**
 * Shows no prices, just quantities. The empty cell in the sums stands under the location, which
 * keeps both totals below their own columns.
 */
function pickingDocument(set: AccountSet, bill: Bill): PrintDocument {
  const { bizOwnerName, address } = ownerOf(set, bookOf(set), bill);
  return {
    title: set.say(bill.kind.name),
    bill,
    head: [`#${bill.billno} ${bill.prodate} ${bizOwnerName}`, address],
    rows: [
      [set.say(['商品', 'Item']), ...set.sayEach(['库位,应拣,已拣', 'Location,To pick,Picked'])],
      ...bill.lines.map((line): DocumentRow => {
        const location = locationName(set, locationIn('wmsLocatId', bill, line));
        return [lineName(set, line), location, line.num, pickedNum(line)];
      }),
    ],
    sums: [[set.say(['合计', 'Total']), '', bill.totalNum, sumOf(bill.lines.map(pickedNum))]],
    remark: bill.remark,
  };
}

/**
 * The carrier comes from the request's `providerId`, not from the bill, so all labels of one
 * request name the same company.
 */
function addressLabel(set: AccountSet, bill: Bill, { jsonParam }: Params, copies: number): string {
  const { bizOwnerName, address } = ownerOf(set, bookOf(set), bill);
  const company = nameOf(set, logisticsCompanies, String(jsonParam?.providerId));
  return parcelLabel([company, bizOwnerName, address], bill, copies);
}

export const pickingDocuments = ({ set }: Caller, params: Params) =>
  pickingsOf(set, params).map((bill) => pickingDocument(set, bill));

/** The operations that print a list of the goods to pick. */
export const pickingDocumentOps: PrintOperation[] = [
  printOps.picking,
  printOps.pickingTicket,
  printOps.reversePicking,
  printOps.wave,
  printOps.waveTicket,
];

/**
 * One entry per bill, however many copies: the number of copies is written into the label's own
 * print command.
 */
type Labels = (caller: Caller, params: Params, copies: number) => { content: string }[];

/**
 * The quantity on a sticker is the sum of `heldNum`, whereas the list above prints `pickedNum`.
 */
const stickers: Labels = ({ set }, params, copies) =>
  pickingsOf(set, params).map((bill) => ({ content: packageSticker(set, bill, copies) }));

const addressLabels: Labels = ({ set }, params, copies) =>
  pickingsOf(set, params).map((bill) => ({ content: addressLabel(set, bill, params, copies) }));

/**
 * Bills and waves differ in the ids they send, not in the label they get.
 */
export const pickingLabels: [PrintOperation, Labels][] = [
  [printOps.pickingSticker, stickers],
  [printOps.waveSticker, stickers],
  [printOps.pickingWaybill, addressLabels],
  [printOps.waveWaybill, addressLabels],
];
