/*
 * Answers the requests on bills that have sent picked goods: sending, listing, checking and
 * cancelling them. Such a bill is known by its lines, which point back to the picking lines they
 * sent, and the picking bill then gives the receiver, the type and the picker. Requests for the
 * detail, a check or a cancellation go through sentBill, which refuses other bills, while the list
 * passes over them.
 */
import { permissionMap } from '@client/contract/permissions';
import {
  type PickingGoods,
  pickingDeliveryOps,
  type SentBillRecord,
  type SentBillRow,
  type SentGoods,
} from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { VerifyFlag } from '@client/contract/warehouse';
import { type Bill, type BillLine } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { pickingBillKind } from '../../book/kinds/pickingBill';
import { purchaseKind } from '../../book/kinds/purchase';
import { checkOf } from '../../book/picking/checkPicked';
import { waveOf } from '../../book/picking/createPickings';
import { cancelMerge } from '../../book/picking/mergePickings';
import { sendPicked } from '../../book/picking/sendPicked';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { magnitude, negated, sumOf } from '../../core/numbers';
import { requireRight, rightsOf } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import { shops, staff } from '../../seed/organisation';
import { waybillNoOf } from '../logistics/waybills';
import { joinedIds, pickingsOf } from './pickingBills';
import { pickingSelection } from './pickingFilters';
import { billTypeOf, ownerOf, pickingGoods, pickingRows } from './pickingRows';

const rights = permissionMap.warehouse.sending;

/** The picking bill whose goods a bill has sent. */
const pickingOf = (book: Book, { lines, removedPicked = [] }: Bill): Bill | undefined =>
  book.find([...lines, ...removedPicked].flatMap(({ picked = [] }) => picked)[0]?.billId);

/** Refuses a bill that sent no picked goods. */
function sentBill(set: AccountSet, id: Id): { bill: Bill; picking: Bill } {
  const book = bookOf(set);
  const bill = book.get(id);
  return { bill, picking: book.get(pickingOf(book, bill)?.id, pickingBillKind) };
}

/** The check after the delivery, or else the one that sent the goods. */
function checkOfSent({ marks, lines, operatorId, createdAt }: Bill, picking: Bill): Bill['marks']['checked'] {
  // A check made after the delivery wins. If there is none and no line of the picking was checked
  // either, this returns undefined, meaning not checked.
  if (marks.checked || !picking.lines.some(checkOf)) return marks.checked;
  const counted = new Map(picking.lines.map((line) => [line.id, checkOf(line)?.num]));
  // One sent line can stand for several picking lines, so their counts are added: 2 and 3 give 5.
  // The result is keyed by the lines of the sent bill, as a check after the delivery is.
  const nums = lines.map(({ id, picked = [] }) => [
    id,
    sumOf(picked.map(({ lineId }) => counted.get(lineId))),
  ]);
  // This check came before the sending, so whoever posted the sent bill, and when, stand for the
  // checker and the time.
  return { staffId: operatorId, time: createdAt, nums: Object.fromEntries(nums) };
}

function sentRow(set: AccountSet, bill: Bill, picking: Bill): SentBillRow {
  const checked = checkOfSent(bill, picking);
  // Number, shop, remark and time are those of the sent bill; receiver, type and picker are those
  // of the picking bill. The total is shown without its sign, because a purchase return has a
  // negative one.
  return {
    ...ownerOf(set, bookOf(set), picking),
    id: bill.id,
    billId: bill.id,
    billNo: bill.billno,
    pickingBillId: picking.id,
    pickingBillNo: picking.billno,
    billType: billTypeOf(picking),
    shopId: bill.shopId,
    shopName: billNames(set, bill).shop,
    assignStaffNames: nameOf(set, staff, waveOf(set, picking)?.assignStaffId),
    remark: bill.remark,
    totalNum: magnitude(bill.totalNum),
    optime: bill.createdAt,
    invalidFlag: Number(bill.state),
    hasLogisFlag: waybillNoOf(bill) ? 1 : 0,
    verifyFlag: checked ? VerifyFlag.verified : VerifyFlag.notVerify,
    invdisoptime: checked?.time ?? '',
    invdisopStaffName: nameOf(set, staff, checked?.staffId),
  };
}

function sentGoods(goods: PickingGoods, line: BillLine, verifyNum: string | undefined): SentGoods {
  // verifyNum is left out for a line without a count, so a 0 means that the check found no pieces.
  return {
    ...goods,
    num: goods.actualNum,
    ...(verifyNum !== undefined && { verifyNum: Number(verifyNum) }),
    mat_propdres_styleid: line.styleId,
    show_mat_propdres_styleid: goods.styleCode,
    mat_propdres_colorid: line.colorId,
    show_mat_propdres_colorid: goods.color,
    mat_propdres_sizeid: line.sizeId,
    show_mat_propdres_sizeid: goods.size,
  };
}

function sentRecord(call: Call, billId: string): SentBillRecord {
  const { bill, picking } = sentBill(call.set, billId);
  const goodsOf = pickingGoods(call);
  // The lines of a purchase return are negative, although its goods have left.
  const sentNum = ({ num }: BillLine) => (bill.kind === purchaseKind ? negated(num) : num);
  const checked = checkOfSent(bill, picking);
  const details = bill.lines.map((line) =>
    sentGoods(goodsOf(line, sentNum(line)), line, checked?.nums[line.id]),
  );
  return { ...sentRow(call.set, bill, picking), details };
}

/** A check before the delivery sends the goods, too, so whoever may check goods may also send what was checked. */
function requireSendRight(call: Call, pickings: Bill[]) {
  // Each picking bill needs at least one checked line. With one bill checked and another not, the
  // right to send is required for both.
  const areChecked = pickings.every(({ lines }) => lines.some(checkOf));
  const mayCheck = areChecked && rightsOf(call).includes(rights.checkGoods.id);
  requireRight(call, mayCheck ? rights.checkGoods : rights.send);
}

export const sentBillAnswers = [
  answer(pickingDeliveryOps.confirm, ({ pickingBillId, remark }, call) => {
    // The bills are found before the right is tested, because which right is needed depends on
    // whether they were checked.
    const pickings = pickingsOf(call, pickingBillId);
    requireSendRight(call, pickings);
    return { data: { val: joinedIds(sendPicked(bookOf(call.set), pickings, authorOf(call), remark)) } };
  }),
  answer(pickingDeliveryOps.confirmBatch, ({ pickingBillIds }, call) => {
    // Unlike a single delivery, a batch requires the right to send even when all its bills were
    // checked.
    requireRight(call, rights.send);
    const pickings = pickingsOf(call, pickingBillIds);
    return { data: { val: joinedIds(sendPicked(bookOf(call.set), pickings, authorOf(call))) } };
  }),
  answer(pickingDeliveryOps.cancelMerge, ({ jsonParam }, call) => {
    requireRight(call);
    for (const bill of pickingsOf(call, jsonParam.pickingBillId)) {
      cancelMerge(bookOf(call.set), bill, authorOf(call));
    }
    return {};
  }),

  answer(pickingDeliveryOps.list, (params, call) => {
    const { set } = call;
    const book = bookOf(set);
    // Goes through bills of all kinds, since picked goods can leave as a transfer or a purchase
    // return, among others. The right to see a row is therefore that of the bill's own kind.
    const rows = book.bills().flatMap((bill) => {
      const picking = pickingOf(book, bill);
      if (!picking || !isListedFor(call, bill.kind)(bill)) return [];
      const { assignStaffId = '' } = waveOf(set, picking) ?? {};
      const waybillNo = waybillNoOf(bill);
      // The added fields are there to be selected by: invId for the warehouse filter, waybillNo
      // for the search.
      return { ...sentRow(set, bill, picking), invId: bill.stockShopId, assignStaffId, waybillNo };
    });
    const selection = pickingSelection<(typeof rows)[number]>(set, 'optime');
    // The shared search is replaced, not extended, so billNo and bizOwnerName are named again. The
    // shared fields are kept and pickingBillNos is added to them.
    return pageOf(rows, params, {
      ...selection,
      search: { keyWord: ['billNo', 'pickingBillNo', 'bizOwnerName', 'waybillNo'] },
      fields: { ...selection.fields, pickingBillNos: 'pickingBillNo' },
    });
  }),
  answer(pickingDeliveryOps.detail, ({ billId }, call) => ({ data: sentRecord(call, billId) })),
  answer(pickingDeliveryOps.verify, ({ jsonParam: { billId, details } }, call) => {
    requireRight(call);
    const { operatorId: staffId } = authorOf(call);
    // detId is the line id that the detail answer gave out, so the counts are stored under the ids
    // by which sentRecord looks them up.
    const nums = Object.fromEntries(details.map(({ detId, verifyNum }) => [detId, readFigure(verifyNum)]));
    const book = bookOf(call.set);
    const { bill } = sentBill(call.set, billId);
    // From now on checkOfSent returns this mark and no longer the counts made before the delivery.
    book.mark(bill.id, { checked: { staffId, time: timeText(Date.now()), nums } }, authorOf(call));
    return {};
  }),
  answer(pickingDeliveryOps.scanMergeBox, ({ mId }, { set }) => {
    const merged = bookOf(set).get(mId, pickingBillKind);
    // Empty as long as no bill has sent the goods of the merged picking bill.
    return { billId: pickingRows(set)(merged).finalOutBillId };
  }),
  answer(pickingDeliveryOps.cancel, ({ pk }, call) => {
    requireRight(call, rights.disable);
    const book = bookOf(call.set);
    // Goes through sentBill so that this request can't disable a bill that sent no picked goods.
    book.disable(sentBill(call.set, pk).bill.id, authorOf(call));
    return {};
  }),
  answer(pickingDeliveryOps.shops, (_, { set }) => {
    const rows = set
      .table(shops)
      .all()
      .filter(({ isWarehouse, delflag }) => isWarehouse === '0' && delflag === '0')
      .map(({ id, name }) => ({ id, name }));
    return { data: { rows } };
  }),
];
