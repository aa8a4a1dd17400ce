import { BillState, CHANGED_MEANWHILE } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { type DeliveryBody, MORE_THAN_OWED } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import type { Bill, BillKind } from '../../book/Bill';
import { type Book, hashkeyOfPart } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { refuseNothingOpen } from '../../book/openLine';
import { type OwedLine, openCharges, orderDelivery, type SentPieces } from '../../book/orderDelivery';
import { pickedGoodsWarning } from '../../book/pickedGoodsWarning';
import { type TrackedLine, trackedLines } from '../../book/progress';
import { endSetAside } from '../../book/setAsides';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';
import { requireRight } from '../../core/rights';
import { sumGroups, sumRows } from '../../core/sums';
import { timeText } from '../../core/times';
import type { Wording } from '../../core/wording';
import { shops } from '../../seed/organisation';
import { refuseIfLocked } from './owedBills';

interface Options {
  /** The kind of the bills that owe the goods, and of those that deliver them. */
  from: BillKind;
  to: BillKind;
  /** The ids of the warnings that the user has confirmed. */
  skipMsgIds?: string;
  hashkey?: string;
}

type Detail = DeliveryBody['details'][number];

export interface OwedSource extends OwedLine {
  line: TrackedLine;
}

/** Looks up an owed line by its id alone. */
export function owedLineFinder(set: AccountSet, kind: BillKind): (lineId: Id) => OwedSource {
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  const sources = new Map(book.bills(kind).flatMap((bill) => bill.lines.map(({ id }) => [id, bill])));
  return (lineId) => {
    const source = sources.get(String(lineId));
    if (!source) {
      throw new Refusal(
        ['该商品已从单据中删除', 'These goods have been removed from their bill meanwhile.'],
        -1,
        { msgId: CHANGED_MEANWHILE },
      );
    }
    const line = linesOf(source).find(({ id }) => id === String(lineId));
    if (!line || line.open === '0' || source.state !== BillState.valid) refuseNothingOpen(set, source, line);
    return { source, line };
  };
}

/** An order's charge that no sales bill has yet. */
function findCharge(book: Book, { from, to }: Options, lineId: Id) {
  const source = book.validBills(from).find(({ charges }) => charges.some(({ id }) => id === String(lineId)));
  const line = source && openCharges(book, source, to).find(({ id }) => id === String(lineId));
  return source && line && { source, line };
}

/** The owed line in the colour and size that are sent. */
function sentPieces({ source, line }: OwedSource, { num, colorId, sizeId }: Detail): SentPieces {
  const sent = readFigure(num);
  if (Number(sent) < 0) throw new Refusal(['发货数量不能小于0', 'A delivered quantity cannot be below 0.']);
  const sku = { colorId: String(colorId || line.colorId), sizeId: String(sizeId || line.sizeId) };
  return { source, line, num: sent, ...sku };
}

/** The bills that an entry makes: one for each shop or warehouse that the goods leave. */
function billsOf(call: Call, { details, deliverInvId, deliverRemark = '' }: DeliveryBody, options: Options) {
  const book = bookOf(call.set);
  const find = owedLineFinder(call.set, options.from);
  const charges = details.flatMap(({ detId }) => findCharge(book, options, detId) ?? []);
  const chargeIds = new Set(charges.map(({ line }) => line.id));
  const goods = details
    .filter(({ detId, num }) => !chargeIds.has(String(detId)) && Number(num) !== 0)
    .map((detail) => ({ ...find(detail.detId), detail }));
  const sources = [...goods, ...charges].map(({ source }) => source);
  const [first] = sources;
  if (!first) throw new Refusal(['请选择商品', 'Select the goods to deliver first.']);
  for (const source of sources) refuseIfLocked(call, source);
  if (sources.some(({ partnerId }) => partnerId !== first.partnerId)) {
    throw new Refusal(['一张发货单只能有一个客户', 'A delivery can have only one customer.']);
  }
  const shopOf = ({ source }: { source: Bill }) => String(deliverInvId || source.stockShopId);
  return [...new Set([...goods, ...charges].map(shopOf))].map((stockShopId) => {
    const sent = goods.filter((each) => shopOf(each) === stockShopId);
    const taken = charges.filter((each) => shopOf(each) === stockShopId);
    const pieces = sent.map((each) => sentPieces(each, each.detail));
    const input = {
      ...orderDelivery(pieces, taken),
      remark: deliverRemark,
      stockShopId: call.set.table(shops).get(stockShopId).id,
    };
    return { input, owed: sent };
  });
}

/**
 * Posts the bills after every entry has been checked. The user must confirm a delivery of more than is owed, or of
 * goods that are being picked: their picking bill can't be sent afterwards.
 * Delivered pieces are no longer set aside. Lines with 0 pieces are left out.
 */
export function deliverOwed(call: Call, entries: DeliveryBody[], options: Options) {
  requireRight(call, permissionMap.sendGoods.send);
  const book = bookOf(call.set);
  book.refuseRepeat(options.hashkey);
  const author = authorOf(call);
  const drafts = entries.flatMap((entry) => billsOf(call, entry, options));
  const lines = drafts.flatMap(({ input }) => input.lines);
  const owed = new Map(drafts.flatMap((draft) => draft.owed.map((one) => [one.line.id, one])));
  const sentByLine = sumGroups(lines, { by: ({ source }) => source?.lineId ?? '', sum: ['num'] });
  const numSent = (lineId: string) => sentByLine.get(lineId)?.num ?? '0';
  const pickedWarningOf = pickedGoodsWarning(book);
  const warnings = [...owed].flatMap(([lineId, { source, line }]): Wording[] => {
    const sent = numSent(lineId);
    const picked = pickedWarningOf(source, lineId, sent);
    if (Number(sent) <= Number(line.open)) return picked;
    const surplus: Wording = [
      `${source.billno}的发货数量${sent}超过未发货数量${line.open}`,
      `${source.billno}: ${sent} pieces are more than the ${line.open} that are still owed.`,
    ];
    return [surplus, ...picked];
  });
  refuseUnlessSkipped(options.skipMsgIds, MORE_THAN_OWED, ...warnings);
  // Before the deliveries: a colleague with an outdated form is told about the latest change, which must be the delivery.
  for (const lineId of owed.keys()) {
    const sent = lines.filter(({ source }) => source?.lineId === lineId);
    endSetAside(book, lineId, author, sent);
  }
  const bills = drafts.map(({ input }, index) =>
    book.post(options.to, input, { ...author, hashkey: hashkeyOfPart(options.hashkey, index) }),
  );
  return { ids: bills.map(({ id }) => id), total: sumRows(bills, 'totalNum'), time: timeText(Date.now()) };
}
