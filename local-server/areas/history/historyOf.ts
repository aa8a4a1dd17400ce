/*
 * Derives the history of a bill by walking the journal of the whole book from its oldest entry.
 * Entries of the bill itself become events of their own, while entries of other bills count if
 * they deliver, terminate or verify something on it. Each event then takes the operator and time
 * of its entry. The walk keeps a running quantity for each line, so entries must be handled in
 * journal order and none may be skipped.
 */
import { type LineEntry, type MainEntry, OpType } from '@client/contract/billHistory';
import { BillState, PayState, ServerBillType } from '@client/contract/bills';
import type { Bill, BillMarks } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import type { ProgressChange } from '../../book/entries';
import type { JournalEntry } from '../../book/journal';
import type { AccountSet } from '../../core/AccountSet';
import { magnitude, minus, negated, sumOf } from '../../core/numbers';
import { sumGroups, sumRows } from '../../core/sums';
import type { Wording } from '../../core/wording';
import { goodsEntry, headChanges, lineChanges } from './billChanges';

interface Event {
  opType: OpType;
  /** The number of a related bill. */
  keyword?: string;
  main?: MainEntry[];
  lines?: LineEntry[];
}

export type HistoryEvent = Event & Pick<JournalEntry, 'operatorId' | 'time'>;

/**
 * The type of the bill whose history is asked decides the name of the event. Bills of other types
 * get no delivery or termination events.
 */
const DELIVERY_TYPES: Partial<Record<ServerBillType, OpType>> = {
  [ServerBillType.sale]: OpType.deliverSale,
  [ServerBillType.saleOrder]: OpType.deliverOrder,
  [ServerBillType.purchaseOrder]: OpType.receiveOrder,
};

const QUANTITY: Wording = ['数量', 'Quantity'];
const STATE: Wording = ['状态', 'State'];

/**
 * Has no `oldVal`; callers that know one add it.
 */
const entryOf = (set: AccountSet, field: string, name: Wording, newVal: string): MainEntry => ({
  field,
  name: set.say(name),
  newVal,
});

/**
 * An undefined mark was not touched by the entry, whereas a false or empty one was cleared. One
 * entry may set several marks and then gives an event for each.
 */
function markEvents(set: AccountSet, { isAllotted, isShipped, waybill, codePayment }: Partial<BillMarks>) {
  const state = (opType: OpType, text: Wording): Event => ({
    opType,
    main: [entryOf(set, 'state', STATE, set.say(text))],
  });
  const cleared: Wording = ['已取消', 'Cleared'];
  const events: Event[] = [];
  if (isAllotted !== undefined) events.push(state(OpType.allot, isAllotted ? ['已配货', 'Ready'] : cleared));
  if (isShipped !== undefined) events.push(state(OpType.ship, isShipped ? ['已发货', 'Delivered'] : cleared));
  // The waybill number serves as the wording in both languages.
  if (waybill !== undefined) events.push(state(OpType.waybill, waybill ? [waybill, waybill] : cleared));
  if (codePayment) {
    const isPaid = codePayment === PayState.paid;
    events.push(state(OpType.codePayment, isPaid ? ['已支付', 'Paid'] : ['已退款', 'Refunded']));
  }
  return events;
}

function ownEvents(set: AccountSet, entry: JournalEntry): Event[] {
  const { bill } = entry;
  switch (entry.action) {
    case 'post':
      return [{ opType: OpType.create, main: [entryOf(set, 'totalnum', QUANTITY, bill.totalNum)] }];
    case 'edit': {
      const { before } = entry;
      return [
        { opType: OpType.edit, main: headChanges(set, before, bill), lines: lineChanges(set, before, bill) },
      ];
    }
    case 'disable':
      return [{ opType: OpType.disable }];
    case 'mark':
      return markEvents(set, entry.marks);
    case 'output': {
      const { opType, printer } = entry;
      // Without a printer, `main` stays undefined and the event tells only its type.
      const main = printer && [
        entryOf(set, 'printCount', ['打印份数', 'Copies'], String(printer.copies)),
        entryOf(set, 'printerRem', ['打印机', 'Printer'], printer.name),
        entryOf(set, 'printerType', ['连接方式', 'Connection'], printer.connection),
      ];
      return [{ opType, main }];
    }
  }
}

/** The verifications between `bill` and the entry's bill that the entry added. */
function verifyEvents(set: AccountSet, entry: JournalEntry, bill: Bill): Event[] {
  // A held bill has verified nothing yet, so its verifications wait for the entry that completes
  // it.
  if ((entry.action !== 'post' && entry.action !== 'edit') || entry.bill.isPending) return [];
  // For an edit that completes a held bill nothing is known before, so all its verifications count
  // as added. An ordinary edit reports only bills that were not on the list.
  const known = entry.action === 'edit' && !entry.before.isPending ? entry.before.verifications : [];
  // The link is shown from both sides: on the bill's own entry the keyword is the number of the
  // other bill, and on another bill's entry it is the number of that bill.
  const isOwn = entry.bill.id === bill.id;
  return entry.bill.verifications
    .filter(({ billId }) => (isOwn || billId === bill.id) && !known.some((old) => old.billId === billId))
    .map(({ billId, amount }) => ({
      opType: OpType.verify,
      keyword: (isOwn ? bookOf(set).get(billId) : entry.bill).billno,
      main: [entryOf(set, 'verifysum', ['核销金额', 'Amount offset'], amount)],
    }));
}

/** What has happened to a bill, oldest first. It includes what later bills did to it. */
export function historyOf(set: AccountSet, bill: Bill): HistoryEvent[] {
  const book = bookOf(set);
  /** By line id: the quantity that has been delivered or terminated so far. */
  const closed = new Map<string, string>();

  /** What a later bill changes on the lines of this one. */
  const progressBy = (later: Bill): ProgressChange[] =>
    later.isPending
      ? []
      : (later.kind.effects(later).progress ?? []).filter(({ sourceId }) => sourceId === bill.id);

  // Turns the saving of a later bill into at most one event on this one, by comparing what it
  // changes here before and after the entry.
  function progressEvents(entry: JournalEntry): Event[] {
    const { action, bill: later } = entry;
    const opType = DELIVERY_TYPES[bill.kind.type];
    const isSave = action === 'post' || action === 'edit';
    // Asks for the state the later bill has now, not at the time of the entry. Once a delivery is
    // voided, all its events leave this history and its quantities are not counted.
    if (!opType || !isSave || book.get(later.id).state !== BillState.valid) return [];
    const [before, after] = [action === 'edit' ? progressBy(entry.before) : [], progressBy(later)];
    // The earlier effect is added with its sign reversed. A delivery corrected from 3 to 2 gives 2
    // - 3 = -1.
    const undone = before.map((change) => ({
      ...change,
      delivered: negated(change.delivered),
      terminated: negated(change.terminated),
    }));
    const changes = sumGroups([...after, ...undone], {
      by: ({ sourceLineId }) => sourceLineId,
      sum: ['delivered', 'terminated'],
    });
    // The running quantity is updated even for lines that give no event, because a later
    // termination starts from it. On a line of 5, delivering 3, correcting that to 2 and
    // terminating 3 makes it 3, 2 and 5; the termination then shows 5 - 2 = 3 owed before and 5 -
    // 5 = 0 after.
    const owedChanges = [...changes].flatMap(([lineId, { delivered, terminated }]) => {
      const line = bill.lines.find(({ id }) => id === lineId);
      const closedBefore = closed.get(lineId) ?? '0';
      const closedNow = sumOf([closedBefore, delivered, terminated]);
      closed.set(lineId, closedNow);
      if (!line || terminated === '0') return [];
      const owed = (taken: string) => minus(magnitude(line.num), taken);
      return goodsEntry(set, line, { oldVal: owed(closedBefore), newVal: owed(closedNow) });
    });
    // A termination takes precedence, and the entry then gives no delivery event.
    if (owedChanges.length) return [{ opType: OpType.owedChange, lines: owedChanges }];
    // Totals over all lines are compared, so an edit that leaves the delivered total alone, such
    // as a new note, gives no event. The same holds for bills that only reserve.
    const [oldVal, newVal] = [before, after].map((rows) => sumRows(rows, 'delivered')) as [string, string];
    if (oldVal === newVal) return [];
    // The quantity must stay last, where the tests look for it. It has an old value only when a
    // delivery is corrected, not when it is first posted.
    const main = [
      { field: 'changeBillId', name: '', newVal: later.id },
      { ...entryOf(set, 'totalnum', QUANTITY, newVal), ...(oldVal !== '0' && { oldVal }) },
    ];
    return [{ opType, keyword: later.billno, main }];
  }

  return book.journal.flatMap((entry) => {
    const { operatorId, time } = entry;
    // Verifications are looked up for both sorts of entry, as either bill may have added them.
    const events = entry.bill.id === bill.id ? ownEvents(set, entry) : progressEvents(entry);
    return [...events, ...verifyEvents(set, entry, bill)].map((event) => ({ ...event, operatorId, time }));
  });
}
