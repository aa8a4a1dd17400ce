import { PickingBillFlag, PickingBillType } from '@client/contract/warehouse';
import { negated } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { sumGroups } from '../../core/sums';
import { type Bill, type BillInput, type BillKind, type BillLine, type LineInput, skuKey } from '../Bill';
import type { Book } from '../Book';
import { locationIn } from '../effects';
import type { Author } from '../journal';
import { otherStockOutKind } from '../kinds/otherStockOut';
import { pickedNum } from '../kinds/pickingBill';
import { purchaseKind } from '../kinds/purchase';
import { saleKind } from '../kinds/sale';
import { saleDeliveryKind } from '../kinds/saleDelivery';
import { transferOutKind } from '../kinds/transferOut';
import { withNum } from '../lines';
import { chargesOfOrders, orderDelivery } from '../orderDelivery';
import { trackedLines } from '../progress';
import { checkOf } from './checkPicked';
import { pickingFlags } from './pickingState';

/** A check before the delivery may have read the codes again. */
function sentCodes(line: BillLine): string[] {
  const checked = checkOf(line)?.uniCodes ?? [];
  return checked.length ? checked : line.uniCodes;
}

/** One line per source line, or per SKU of a picking that was entered by hand. */
function sentLines(picking: Bill): LineInput[] {
  const picked = picking.lines.map((line) => ({ ...line, actual: pickedNum(line) }));
  const groups = sumGroups(picked, {
    where: ({ actual }) => Number(actual) > 0,
    by: (line) => line.source?.lineId ?? skuKey(line),
    sum: ['actual'],
  });
  return [...groups.values()].map(({ rows, actual: num }) => {
    const { id: _id, actual: _actual, ...first } = rows[0];
    const {
      wmsLocatId: _locat,
      actualNum: _num,
      isConfirmed: _isConfirmed,
      check: _check,
      ...extra
    } = first.extra;
    return withNum(
      {
        ...first,
        extra,
        // Goods that were planned from several locations name their pieces at each of them.
        uniCodes: [...new Set(rows.flatMap(sentCodes))],
        locations: rows.map((line) => ({
          locationId: locationIn('wmsLocatId', picking, line),
          num: negated(line.actual),
        })),
        picked: rows.map(({ id, actual }) => ({ billId: picking.id, lineId: id, num: actual })),
      },
      num,
    );
  });
}

interface Sending {
  kind: BillKind;
  input: BillInput;
}

/** The order may have changed while its goods were picked, so its present lines say what they cost. */
function sendOrders(book: Book, lines: LineInput[]): Sending {
  const sent = lines.map(({ source: owed, num, colorId, sizeId }) => {
    const source = book.get(owed?.billId);
    return { source, line: source.lines.find(({ id }) => id === owed?.lineId)!, num, colorId, sizeId };
  });
  const kind = sent[0]?.source.kind === saleKind ? saleDeliveryKind : saleKind;
  const orders = kind === saleKind ? new Set(sent.map(({ source }) => source)) : [];
  const delivery = orderDelivery(sent, chargesOfOrders(book, orders, kind));
  const withPieces = ({ extra: { wmsLocatId: _, ...extra }, ...terms }: LineInput, index: number) => {
    const { uniCodes, locations, picked } = lines[index]!;
    return { ...terms, extra, uniCodes, locations, picked };
  };
  return { kind, input: { ...delivery, lines: delivery.lines.map(withPieces) } };
}

/** The bill that sends the goods of a picking bill, by its type. */
const senders: Record<PickingBillType, (picking: Bill, lines: LineInput[], book: Book) => Sending> = {
  [PickingBillType.Order]: (_, lines, book) => sendOrders(book, lines),
  [PickingBillType.Transfer]: ({ extra }, lines) => ({
    kind: transferOutKind,
    input: { lines, extra: { invidref: extra['receiverId'] } },
  }),
  [PickingBillType.ReturnFactory]: (_, lines) => ({
    kind: purchaseKind,
    input: { lines: lines.map((line) => withNum(line, negated(line.num))) },
  }),
  [PickingBillType.Other]: (_, lines) => ({ kind: otherStockOutKind, input: { lines } }),
};

/** Whether the order still lacks what was picked for it. Without an order it always does. */
export function isOrderOpen(book: Book, picking: Bill): boolean {
  const linesOf = trackedLines(book);
  return sentLines(picking).every(({ source, num }) => {
    const ordered = source && linesOf(book.get(source.billId)).find(({ id }) => id === source.lineId);
    return !source || Number(num) <= Number(ordered?.open);
  });
}

/**
 * Refuses a picking bill that is not picked, has been sent, has nothing to send, or whose order has been closed
 * meanwhile.
 */
function linesToSend(book: Book, picking: Bill): LineInput[] {
  const lines = sentLines(picking);
  const flag = pickingFlags(book)(picking);
  if (flag === PickingBillFlag.Delivered) {
    throw new Refusal([
      `拣货单${picking.billno}已发货`,
      `Picking list ${picking.billno} has been sent already.`,
    ]);
  }
  const isPicked = flag === PickingBillFlag.Picked && !picking.marks.mergedInto;
  if (!isPicked || !lines.length) {
    throw new Refusal([
      `拣货单${picking.billno}没有可发货的商品`,
      `Picking list ${picking.billno} has no goods to send.`,
    ]);
  }
  if (isOrderOpen(book, picking)) return lines;
  throw new Refusal([
    `拣货单${picking.billno}的订单已发货或终结，请取消该拣货单`,
    `The order of picking list ${picking.billno} was delivered otherwise or finished. Cancel the picking list.`,
  ]);
}

/**
 * Posts the bills that send what has been picked, after all picking bills have been checked: for orders a sales
 * bill, for goods that a sales bill owes a delivery. Disabling such a bill makes its picking bill wait again.
 */
export function sendPicked(book: Book, pickings: Bill[], author: Author, remark?: string): Bill[] {
  const checked = pickings.map((picking) => ({ picking, lines: linesToSend(book, picking) }));
  return checked.map(({ picking, lines }) => {
    const { shopId, stockShopId, partnerId, sourceId, extra } = picking;
    const type = Number(extra['billType']) as PickingBillType;
    const { kind, input } = senders[type](picking, lines, book);
    const head = { shopId, stockShopId, partnerId, sourceId, remark: remark ?? picking.remark };
    return book.post(kind, { ...head, ...input }, author);
  });
}

/** Looks up the valid bill that has sent the goods of a picking bill, also if it was merged with others before. */
export function sendingBills(book: Book): (picking: Bill) => Bill | undefined {
  const billIds = new Map(book.progressEntries.map(({ sourceId, billId }) => [sourceId, billId]));
  const sentWith = ({ id, marks }: Bill): Bill | undefined =>
    marks.mergedInto ? sentWith(book.get(marks.mergedInto)) : book.find(billIds.get(id));
  return sentWith;
}
