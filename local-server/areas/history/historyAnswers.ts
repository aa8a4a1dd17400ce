/*
 * Answers the history of a bill and the counts of its prints and shares. All three answers start
 * from eventsOf, which takes the events oldest first and removes what the user may not know before
 * anything is formatted. The list then turns events into records, newest first, and adds a summary
 * of who created and last changed the bill. The counts use the same events.
 */
import {
  billHistoryOps,
  type ChangeRecord,
  type GeneralInfo,
  OpType,
  PRINT_OP_TYPES,
  SHARE_OP_TYPES,
} from '@client/contract/billHistory';
import { bookOf } from '../../book/bookOf';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { seesAmounts, seesProviders } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import type { Wording } from '../../core/wording';
import { staff } from '../../seed/organisation';
import { type HistoryEvent, historyOf } from './historyOf';

/**
 * Besides naming the types, these keys supply the rows of the print and share counts.
 */
const opTypeNames: Record<OpType, Wording> = {
  [OpType.edit]: ['修改', 'Change'],
  [OpType.create]: ['开单', 'Created'],
  [OpType.disable]: ['作废', 'Voided'],
  [OpType.waybill]: ['快递单号', 'Waybill'],
  [OpType.printTicket]: ['小票', 'Receipt'],
  [OpType.verify]: ['核销', 'Offset'],
  [OpType.allot]: ['配货标记', 'Ready mark'],
  [OpType.ship]: ['发货标记', 'Delivered mark'],
  [OpType.codePayment]: ['在线支付', 'Online payment'],
  [OpType.owedChange]: ['终止欠货', 'Ended'],
  [OpType.deliverSale]: ['发货', 'Delivery'],
  [OpType.deliverOrder]: ['发货', 'Delivery'],
  [OpType.receiveOrder]: ['入库', 'Received'],
  [OpType.printWaybill]: ['快递面单', 'Waybill'],
  [OpType.printBarcodes]: ['条码', 'Barcodes'],
  [OpType.printSticker]: ['包裹贴', 'Sticker'],
  [OpType.shareTicket]: ['电子小票', 'E-receipt'],
  [OpType.sharePreview]: ['打印预览', 'Print preview'],
};

/** Of the head's changes, those of amounts. */
const AMOUNT_FIELDS = ['totalsum', 'paysum', 'verifysum'];

/**
 * Removes amounts from the head and prices and discounts from the lines. It reads only the first
 * element of `colorSizeDets`, which is enough because an entry is built with exactly one. The
 * event itself stays even if nothing is left in it.
 */
function withoutAmounts({ main, lines, ...event }: HistoryEvent): HistoryEvent {
  return {
    ...event,
    main: main?.filter(({ field }) => !AMOUNT_FIELDS.includes(String(field))),
    lines: lines?.flatMap(({ price, colorSizeDets: [change = {}] = [], ...goods }) => {
      const { priceOldVal, priceNewVal, discountOldVal, discountNewVal, ...shown } = change;
      // Colour and size only identify the goods. A line whose price alone went from 10 to 12 has
      // nothing else left and is dropped; if its quantity changed too, it stays with the quantity.
      // An added charge stays by its `opType`, without its amount.
      const { color, size, ...changes } = shown;
      return Object.keys(changes).length ? { ...goods, colorSizeDets: [shown] } : [];
    }),
  };
}

/** What has happened to a bill, as far as the user may know. */
function eventsOf(call: Call, billid: string): HistoryEvent[] {
  const bill = bookOf(call.set).get(billid);
  const { amounts } = bill.kind;
  // Where a bill's amounts are purchase prices, its partner is hidden from users who may not see
  // suppliers.
  const hidesPartner = amounts === 'purprice' && !seesProviders(call);
  const events = historyOf(call.set, bill).map((event) =>
    hidesPartner ? { ...event, main: event.main?.filter(({ field }) => field !== 'dwid') } : event,
  );
  return seesAmounts(call, amounts) ? events : events.map(withoutAmounts);
}

const operatorOf = (set: AccountSet, event?: HistoryEvent) => nameOf(set, staff, event?.operatorId);

/**
 * No entries give an empty text, not '[]'.
 */
const asJson = (entries: object[] = []) => (entries.length ? JSON.stringify(entries) : '');

const changeRecord = (set: AccountSet, event: HistoryEvent, index: number): ChangeRecord => ({
  id: String(index + 1),
  opName: operatorOf(set, event) || set.say(['系统', 'System']),
  keyword: event.keyword,
  updatedDate: event.time,
  opType: event.opType,
  opTypeName: set.say(opTypeNames[event.opType]),
  mainDatas: asJson(event.main),
  detDatas: asJson(event.lines),
});

/**
 * Expects the events oldest first, so that the first is the creation and the last edit is the
 * latest one. The same key differs in meaning by type: `opname` is the last editor for the two
 * order types and the creator for other bills.
 */
function generalInfo(set: AccountSet, events: HistoryEvent[], type: string | undefined): GeneralInfo {
  const [first] = events;
  const edits = events.filter(({ opType }) => opType === OpType.edit);
  const last = edits.at(-1);
  const [creator, editor] = [operatorOf(set, first), operatorOf(set, last)];
  const people =
    type === 'saleOrder' || type === 'purchaseOrder'
      ? {
          createrName: creator,
          createoptime: first?.time,
          opstaffName: editor,
          opname: editor,
          optime: last?.time,
        }
      : { opname: creator, optime: first?.time, updateopstaffName: editor, updateoptime: last?.time };
  const printtime = events.findLast(({ opType }) => PRINT_OP_TYPES.includes(opType))?.time;
  // A bill that was never edited has no `modifyCount`, rather than 0.
  return { ...people, modifyCount: edits.length || undefined, printtime };
}

/**
 * Makes a handler for one group of types. A type without events still gets a row, with the count
 * 0.
 */
const summary =
  (opTypes: readonly string[]) =>
  ({ billid }: { billid: string }, call: Call) => {
    const { set } = call;
    const events = eventsOf(call, billid);
    const rows = Object.entries(opTypeNames)
      .filter(([opType]) => opTypes.includes(opType))
      .map(([opType, name]) => ({
        opType: Number(opType),
        opTypeDesc: set.say(name),
        opCount: events.filter((event) => event.opType === opType).length,
      }));
    return { data: { rows } };
  };

export const historyAnswers = [
  answer(billHistoryOps.list, ({ billid, type, opTypes, curpageno, pagesize }, call) => {
    const { set } = call;
    // Records are numbered before they are filtered, so an id does not depend on the types asked
    // for: after a creation and an edit, a print is '3' even when only prints are listed. Without
    // `opTypes` every record is kept. Paging comes after the reversal, so page 1 holds the newest.
    const events = eventsOf(call, billid);
    const records = events
      .map((event, index) => changeRecord(set, event, index))
      .filter(({ opType }) => !opTypes || opTypes.split(',').includes(opType))
      .reverse();
    return { ...listOf(records, { curpageno, pagesize }), generalInfo: generalInfo(set, events, type) };
  }),
  answer(billHistoryOps.printCount, summary(PRINT_OP_TYPES)),
  answer(billHistoryOps.shareCount, summary(SHARE_OP_TYPES)),
];
