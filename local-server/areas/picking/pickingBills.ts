/*
 * Answers the requests that list, read, create, merge and directly send picking bills. Reading
 * answers turn bills into rows or records, and changing ones check the right first, leave the
 * posting to the book's picking functions and answer with the ids of the resulting bills. A merged
 * bill stands in for its parts, which carry `mergedInto` and drop out of the lists from then on.
 * Sending directly first finishes the bills that are not picked yet and then sends them all
 * together.
 */
import { permissionMap } from '@client/contract/permissions';
import { type PickingBillRow, pickingBillOps } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { PickingBillFlag } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { authorOf } from '../../book/journal';
import { pickingBillKind } from '../../book/kinds/pickingBill';
import { mergePickings, partsOf } from '../../book/picking/mergePickings';
import { finishPicking } from '../../book/picking/pickGoods';
import { sendPicked } from '../../book/picking/sendPicked';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { locationOrder } from '../../seed/locations';
import { postManualPicking } from './manualPickings';
import { pickingSelection } from './pickingFilters';
import { joinedRecord, pickingRecord, pickingRows } from './pickingRows';
import { postRequestedPickings } from './requestedPickings';
import { warnOfShortage } from './warnOfShortage';

const rights = permissionMap.warehouse.picking;

/** Picking bills by their ids, which are joined by ",". */
export const pickingsOf = ({ set }: Call, ids: Id): Bill[] =>
  [...new Set(String(ids).split(','))].map((id) => bookOf(set).getValid(id, pickingBillKind));

/** As `pickingsOf`, without the bills of a task that have been cancelled. Refuses if all of them have. */
export function pickingsLeftOf(call: Call, ids: Id): Bill[] {
  // Goes through the book instead of the ids, so the bills come in the order of the book and ids
  // without a valid bill are skipped.
  const left = bookOf(call.set)
    .validBills(pickingBillKind)
    .filter(({ id }) => String(ids).split(',').includes(id));
  return left.length ? left : pickingsOf(call, ids);
}

export const joinedIds = (bills: Bill[]) => bills.map(({ id }) => id).join();

/** Sends goods that were not picked one by one. */
function deliverDirectly(call: Call, bills: Bill[]): Bill[] {
  const book = bookOf(call.set);
  const author = authorOf(call);
  // Bills that are picked already keep their counts, for example 3 found of 4 planned. The others
  // are finished without counts of their own.
  const picked = bills.map((bill) =>
    bill.marks.picking === PickingBillFlag.Picked ? bill : finishPicking(book, bill, author),
  );
  return sendPicked(book, picked, author);
}

/** Merging bills that are still to be picked needs a right of its own. */
function merge(call: Call, ids: string | Id[], allowSingle?: Id): Bill[] {
  // Plain ids form one group: ['7', '8'] becomes '7,8' and gives one merged bill. With joined
  // entries each is a group, so ['7,8', '9'] gives two. Only the first entry decides which form it
  // is, and `allowSingle` makes every entry of an array a group.
  const isOneGroup = !allowSingle && !String(ids[0]).includes(',');
  const groups = (typeof ids === 'string' || isOneGroup ? [String(ids)] : ids).map((group) =>
    pickingsOf(call, group),
  );
  // A single bill that is still to be picked, in whichever group, makes the right necessary. This
  // is settled before the first merge, so a refusal changes nothing.
  const arePicked = groups.flat().every(({ marks }) => marks.picking === PickingBillFlag.Picked);
  requireRight(call, arePicked ? undefined : rights.merge);
  return groups.map((bills) => mergePickings(bookOf(call.set), call.set, bills, authorOf(call)));
}

/** The picking bills of the warehouse. One that was made by merging replaces the others. */
const currentPickings = (set: AccountSet): Bill[] =>
  bookOf(set)
    .bills(pickingBillKind)
    .filter(({ marks }) => !marks.mergedInto);

/** The current picking bills that the user's lists may show. */
export const listedPickings = (call: Call): Bill[] =>
  currentPickings(call.set).filter(isListedFor(call, pickingBillKind));

export const pickingBillAnswers = [
  answer(pickingBillOps.list, (params, call) => {
    const selection = pickingSelection<PickingBillRow>(call.set, 'createoptime');
    // Bills the user may not see are left out before filtering and paging. `fields` links names in
    // the request to fields of the row, so `flagList` is matched against `flag`.
    return pageOf(listedPickings(call).map(pickingRows(call.set)), params, {
      ...selection,
      fields: {
        ...selection.fields,
        flagList: 'flag',
        pickingBillNos: 'billNo',
        mergeNewFlag: 'mergedFlag',
      },
    });
  }),
  answer(pickingBillOps.detail, ({ id, sortByLocat }, call) => {
    // Several ids joined by "," are read as one record.
    const bills = id.split(',').map((one) => bookOf(call.set).get(one, pickingBillKind));
    const record = joinedRecord(bills.map((bill) => pickingRecord(call, bill)));
    if (!sortByLocat) return { data: record };
    const placeOf = locationOrder(call.set);
    // Sorts after joining, so the lines of several bills follow one walk through the locations.
    // `toSorted` makes a new array and leaves the record as it was.
    const details = record.details.toSorted((a, b) => placeOf(a.locatId) - placeOf(b.locatId));
    return { data: { ...record, details } };
  }),
  answer(pickingBillOps.ofOrder, ({ jsonParam: { orderId, flag } }, call) => {
    // Sources hold the id as text, so a numeric order id has to be converted or it would match
    // nothing.
    const isOfOrder = ({ lines }: Bill) => lines.some(({ source }) => source?.billId === String(orderId));
    const rows = currentPickings(call.set).filter(isOfOrder).map(pickingRows(call.set));
    // Tests for undefined because a flag of 0 is still a filter.
    return { data: { rows: rows.filter((row) => flag === undefined || row.flag === Number(flag)) } };
  }),
  answer(pickingBillOps.parts, ({ pickingBillId }, { set }) => {
    const book = bookOf(set);
    // The way to reach the parts of a merged bill, which the lists leave out.
    const parts = partsOf(book, book.get(pickingBillId, pickingBillKind));
    return { data: { rows: parts.map(pickingRows(set)) } };
  }),

  answer(pickingBillOps.create, ({ jsonParam }, call) => {
    // Anyone who may create picking bills can do so without a picker; naming one takes a further
    // right.
    requireRight(call, jsonParam.assignStaffId ? rights.assignPicker : undefined);
    const { bills, waves } = postRequestedPickings(call, jsonParam);
    return { data: { pickBillIds: joinedIds(bills), pickWaveIds: waves.map(({ id }) => id).join() } };
  }),
  answer(pickingBillOps.deliverDirectly, ({ jsonParam }, call) => {
    // Comes before planning, so a refused request reserves no goods.
    requireRight(call, rights.sendDirectly);
    const { bills } = postRequestedPickings(call, jsonParam);
    const sent = deliverDirectly(call, bills);
    return { data: { pickBillIds: joinedIds(bills), outBillIds: sent.map(({ id }) => id) } };
  }),
  answer(pickingBillOps.createManually, ({ jsonParam }, call) => {
    const bill = postManualPicking(call, jsonParam);
    return { data: { pickBillIds: bill.id, version: String(bill.version) } };
  }),

  answer(pickingBillOps.merge, ({ jsonParam: { pickBillIdsList, allowSingle } }, call) => {
    return { data: { val: joinedIds(merge(call, pickBillIdsList, allowSingle)) } };
  }),
  answer(pickingBillOps.mergeAndDeliver, ({ jsonParam: { pickBillIdsList }, skipMsgIds }, call) => {
    // Joins all groups into one list of ids, so ['1,2', '3'] is looked at as three bills. It
    // precedes the merge so that a request stopped here leaves the bills unmerged.
    warnOfShortage(call.set, pickingsOf(call, pickBillIdsList.toString()), skipMsgIds);
    const merged = merge(call, pickBillIdsList);
    // Works on the merged bills and no longer on their parts, which gives one sending per group.
    const sent = deliverDirectly(call, merged);
    return { data: { mergeBillIds: merged.map(({ id }) => id), outBillIds: sent.map(({ id }) => id) } };
  }),
];
