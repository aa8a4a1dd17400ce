/*
 * Answers the requests made while goods are picked, from opening a task to sending or reserving
 * what was found. The handlers check the right of the user, look up the bills and turn request
 * bodies into picked lines, while the changes themselves are made by functions of the book.
 * Confirming, taking back, replanning and finishing also pass through `pickedByUser`, so they are
 * refused to anyone but the assigned picker. Goods can be confirmed by rows of a task, which ends
 * by itself with its last row, or by lines of a bill, which stays open until it is finished by
 * request.
 */
import { ORDERS_CLOSED, type PickedLine as PickedBody, pickingTaskOps } from '@client/contract/pickingTasks';
import type { Id } from '@client/contract/session';
import { PickingBillFlag, PickingBillType, ReservePickedBill } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { pickedNum } from '../../book/kinds/pickingBill';
import { waveOf } from '../../book/picking/createPickings';
import { confirmLines, finishPicking, isConfirmed, reopenLine } from '../../book/picking/pickGoods';
import { pickingFlags } from '../../book/picking/pickingState';
import { pickRest } from '../../book/picking/pickRest';
import { replanLine } from '../../book/picking/replanLine';
import { reservePicked } from '../../book/picking/reservePicked';
import { isOrderOpen, sendPicked } from '../../book/picking/sendPicked';
import { startTask } from '../../book/picking/startTask';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';
import { requireRight } from '../../core/rights';
import type { Wording } from '../../core/wording';
import { staff } from '../../seed/organisation';
import { billsOfTasks, pickingTaskRecord, tasksOf } from './pickGoodsRecord';
import { joinedIds, pickingsLeftOf, pickingsOf } from './pickingBills';
import { billTypeOf } from './pickingRows';
import { pieceCodes } from './pieceCodes';

const { Picking, Picked } = PickingBillFlag;

/** Bills of which the user is the picker. */
function pickedByUser(call: Call, ids: Id): Bill[] {
  requireRight(call);
  const { set, session } = call;
  const bills = pickingsOf(call, ids);
  // A single bill of another picker refuses the whole request, before anything is changed.
  for (const bill of bills) {
    const pickerId = waveOf(set, bill)?.assignStaffId;
    // Bills without a task, or whose task has no picker, are open to every user with the right.
    if (!pickerId || pickerId === session.login.staffId) continue;
    const name = nameOf(set, staff, pickerId);
    throw new Refusal([`该任务由${name}拣货`, `${name} is picking these goods.`]);
  }
  return bills;
}

const pickedLine = ({ set }: Call, { pickingDetId, actualNum, uniCodes }: PickedBody) => ({
  lineId: String(pickingDetId),
  num: readFigure(actualNum),
  uniCodes: pieceCodes(set, uniCodes),
});

/** Picked orders are reserved at once where the warehouse wants it. */
const reservesOrders = ({ set }: Call, bill: Bill) =>
  billTypeOf(bill) === PickingBillType.Order &&
  set.param('wms_reserve_picked_bill', bill.stockShopId) === ReservePickedBill.defaultReserve;

/**
 * The setting is looked up for the warehouse of each bill, so a mixed list is narrowed down to the
 * orders that are to be reserved. Nothing is booked if none are left.
 */
function reserveOrders(call: Call, bills: Bill[]) {
  const orders = bills.filter((bill) => reservesOrders(call, bill));
  if (orders.length) reservePicked(bookOf(call.set), orders, authorOf(call));
}

/** The bills of a task are finished together, once all of their lines are. */
function finishConfirmed(call: Call, bill: Bill) {
  // The bill must belong to a task. Calling this for several bills of one task does no harm: the
  // first call finishes them all, and the next finds no bill in the state Picking and so has
  // nothing to finish or reserve.
  const { set } = call;
  const book = bookOf(set);
  const flagOf = pickingFlags(book);
  const open = billsOfTasks(set, waveOf(set, bill)!.id).filter((one) => flagOf(one) === Picking);
  if (!open.every(({ lines }) => lines.every(isConfirmed))) return;
  // No lines are handed to `finishPicking`, because all of them have been confirmed by now. The
  // bills it returns are the ones to reserve.
  reserveOrders(
    call,
    open.map((one) => finishPicking(book, one, authorOf(call), [])),
  );
}

const closedOrder = ({ billno }: Bill): Wording => [
  `拣货单${billno}的订单已发货或终结。继续发货将取消该拣货单，请把商品放回库位。`,
  `The order of picking list ${billno} was delivered otherwise or finished. If you deliver the others, this list is cancelled: put its goods back.`,
];

/**
 * Sends the bills with picked goods, and cancels the others: they hold nothing, and their goods are to be picked again.
 * Refuses if nothing was picked at all. If some orders need nothing any more, the user is asked to cancel their bills.
 */
function sendTask(call: Call, bills: Bill[], skipMsgIds?: string) {
  const book = bookOf(call.set);
  // One line with picked pieces is enough: a bill with 2 and 0 is sent, one with 0 and 0 is not.
  const filled = bills.filter(({ lines }) => lines.some((line) => Number(pickedNum(line)) > 0));
  const open = filled.filter((bill) => isOrderOpen(book, bill));
  const closed = filled.filter((bill) => !open.includes(bill));
  // The question is asked only if some bills can go out. If every order is closed there are no
  // others to deliver, and `sendPicked` gets the closed bills instead.
  if (open.length) refuseUnlessSkipped(skipMsgIds, ORDERS_CLOSED, ...closed.map(closedOrder));
  // The first list that isn't empty is sent: open bills, else all with picked goods, else all
  // bills. The last two cases leave it to `sendPicked` to refuse with the proper reason.
  const sent = [open, filled, bills].find(({ length }) => length) ?? [];
  sendPicked(book, sent, authorOf(call));
  // Cancelling comes after sending, so a refusal by `sendPicked` cancels no bill.
  for (const bill of bills) if (!sent.includes(bill)) book.disable(bill.id, authorOf(call));
}

export const pickGoodsAnswers = [
  answer(pickingTaskOps.detail, ({ jsonParam: { waveId } }, call) => ({
    data: pickingTaskRecord(call, waveId),
  })),
  answer(pickingTaskOps.start, ({ waveId }, call) => {
    requireRight(call);
    const { set } = call;
    // `waveId` may name several tasks joined by ",", and each of them is started.
    for (const task of tasksOf(set, waveId)) startTask(bookOf(set), set, task, authorOf(call));
    return {};
  }),

  answer(pickingTaskOps.confirmRows, ({ jsonParam: { details } }, call) => {
    const book = bookOf(call.set);
    const bills = pickedByUser(call, details.map(({ locatNumOpBillId }) => locatNumOpBillId).join());
    // Rows of a task name their line `locatNumOpDetId`. It is renamed here so that `pickedLine`
    // serves both kinds of request.
    const picked = details.map(({ locatNumOpDetId, ...row }) =>
      pickedLine(call, { pickingDetId: String(locatNumOpDetId), ...row }),
    );
    confirmLines(book, bills, picked, authorOf(call));
    // This has to follow `confirmLines`, since it looks at which lines are confirmed. The bills
    // are fetched from the book again, not taken from the list read before.
    for (const { id } of bills) finishConfirmed(call, book.get(id));
    return {};
  }),
  answer(pickingTaskOps.revertRow, ({ jsonParam: { locatNumOpBillId, locatNumOpDetId } }, call) => {
    for (const bill of pickedByUser(call, String(locatNumOpBillId))) {
      reopenLine(bookOf(call.set), bill, String(locatNumOpDetId), authorOf(call));
    }
    return {};
  }),
  answer(pickingTaskOps.replanRow, ({ jsonParam: { locatNumOpBillId, locatNumOpDetId } }, call) => {
    for (const bill of pickedByUser(call, String(locatNumOpBillId))) {
      replanLine(bookOf(call.set), bill, String(locatNumOpDetId), authorOf(call));
    }
    return {};
  }),

  answer(pickingTaskOps.confirmLine, ({ jsonParam: { pickingBillId, ...line } }, call) => {
    const bills = pickedByUser(call, pickingBillId);
    // Unlike `confirmRows`, this doesn't end the picking when the last line is confirmed; the
    // client sends `finish` for that.
    confirmLines(bookOf(call.set), bills, [pickedLine(call, line)], authorOf(call));
    return {};
  }),
  answer(pickingTaskOps.revertLine, ({ jsonParam: { pickingBillId, pickingDetId } }, call) => {
    // The request may name several bills, so the one that holds the line is searched for. If none
    // does, nothing is changed.
    const bill = pickedByUser(call, pickingBillId).find(({ lines }) =>
      lines.some(({ id }) => id === String(pickingDetId)),
    );
    if (bill) reopenLine(bookOf(call.set), bill, String(pickingDetId), authorOf(call));
    return {};
  }),
  answer(pickingTaskOps.finish, ({ jsonParam }, call) => {
    const { pickingBillId, details, deliverDirect, skipAutoReserve } = jsonParam;
    const book = bookOf(call.set);
    const author = authorOf(call);
    const picked = details.map((line) => pickedLine(call, line));
    // Every bill gets the whole list of picked lines. The finished bills that come back are used
    // from here on, not those read before.
    const bills = pickedByUser(call, pickingBillId).map((bill) => finishPicking(book, bill, author, picked));
    // The flag is turned into a number because the text "0" would count as true. Bills that are
    // delivered at once are not reserved as well.
    if (Number(deliverDirect)) sendTask(call, bills);
    else if (!skipAutoReserve) reserveOrders(call, bills);
    return {};
  }),

  answer(pickingTaskOps.reserveWave, ({ waveId }, call) => {
    requireRight(call);
    // Reserving by request doesn't ask for the warehouse setting, which matters only for the
    // automatic reservation.
    reservePicked(bookOf(call.set), billsOfTasks(call.set, waveId), authorOf(call));
    return {};
  }),
  answer(pickingTaskOps.reserveBill, ({ pickingBillId }, call) => {
    requireRight(call);
    reservePicked(bookOf(call.set), pickingsLeftOf(call, pickingBillId), authorOf(call));
    return {};
  }),
  answer(pickingTaskOps.createRemainder, ({ pickingBillId }, call) => {
    requireRight(call);
    const { set } = call;
    const book = bookOf(set);
    const bills = pickingsLeftOf(call, pickingBillId);
    const rest = bills.map((bill) => pickRest(book, set, bill, authorOf(call)));
    const flagOf = pickingFlags(book);
    // Makes up for a reservation that was skipped on finishing. Bills in any other state than
    // Picked are left out.
    reserveOrders(
      call,
      bills.filter((bill) => flagOf(bill) === Picked),
    );
    // The first bill is read again, because the reservation just above may have set its mark. Its
    // state stands for all bills of the request.
    const autoReserved: 0 | 1 = book.get(bills[0]!.id).marks.isReserved ? 1 : 0;
    const billNo = rest.map(({ billno }) => billno).join();
    return { data: { pickingBillId: joinedIds(rest), billNo, autoReserved } };
  }),
  answer(pickingTaskOps.sendWave, ({ billId, waveId, enableSkip, skipMsgIds }, call) => {
    requireRight(call);
    const bills = billId ? pickingsLeftOf(call, billId) : billsOfTasks(call.set, waveId);
    const flagOf = pickingFlags(bookOf(call.set));
    // Only bills that are picked and not yet sent are wanted, so a task can be sent in parts. If
    // none is waiting, all of them are passed on.
    const waiting = bills.filter((bill) => flagOf(bill) === Picked);
    // A task that has been sent already is refused by its bills.
    sendTask(call, waiting.length ? waiting : bills, enableSkip && skipMsgIds);
    return {};
  }),
];
