import type { Bill, BillInput, BillKind, BillLine, LineInput } from './Bill';
import type { Book } from './Book';
import { followingLine, trackedLines } from './progress';

/** The charges of an order that no bill of `kind` made from it has taken over. */
export function openCharges(book: Book, order: Bill, kind: BillKind): BillLine[] {
  const hasCharges = ({ sourceId, charges }: Bill) =>
    charges.length > 0 &&
    (sourceId === order.id || charges.some(({ source }) => source?.billId === order.id));
  return order.charges.length && !book.validBills(kind).some(hasCharges) ? order.charges : [];
}

/** What a bill with all that is still open on an order would have. */
export interface OpenOrder {
  lines: LineInput[];
  charges: BillLine[];
  total: string;
}

/** Looks up what is still to come of an order. Its charges come with its last open goods at the latest. */
export function openOrders(book: Book): (order: Bill) => OpenOrder {
  const linesOf = trackedLines(book);
  return (order) => {
    const tracked = linesOf(order);
    const open = tracked.filter((line) => line.open !== '0');
    if (!open.length) return { lines: [], charges: [], total: '0' };
    const lines = open.map((line) => followingLine(order, line, line.open));
    const charges = openCharges(book, order, order.kind.billedAs!);
    const isUntouched =
      tracked.every((line) => line.open === line.num) && charges.length === order.charges.length;
    // The total of the order may have been rounded.
    const total = isUntouched ? order.total : book.addTotal(order.kind.billedAs!, { lines, charges }).total;
    return { lines, charges, total };
  };
}

/** Goods or a charge that a delivery takes from an order, or from a sales bill that owes them. */
export interface OwedLine {
  source: Bill;
  line: BillLine;
}

/** Pieces that are sent, which may be of another colour and size than the line that owes them. */
export interface SentPieces extends OwedLine, Pick<BillLine, 'num' | 'colorId' | 'sizeId'> {}

/** The charges that a bill of `kind` takes from the orders that it delivers together. */
export const chargesOfOrders = (book: Book, orders: Iterable<Bill>, kind: BillKind): OwedLine[] =>
  [...orders].flatMap((source) => openCharges(book, source, kind).map((line) => ({ source, line })));

export const takenOver = ({ source, line: { id: lineId, ...terms } }: OwedLine): LineInput => ({
  ...terms,
  source: { billId: source.id, lineId },
});

/**
 * The bill that delivers what earlier bills owe: their customer, shop and salesperson, the present prices of their
 * lines, and the given charges. Whoever sends the goods adds where they leave from.
 */
export function orderDelivery(sent: readonly SentPieces[], charges: readonly OwedLine[]) {
  const { id: sourceId, partnerId, shopId, staffId } = [...sent, ...charges][0]!.source;
  return {
    sourceId,
    partnerId,
    shopId,
    staffId,
    lines: sent.map(
      ({ source, line, num, colorId, sizeId }): LineInput => ({
        ...followingLine(source, line, num),
        colorId,
        sizeId,
      }),
    ),
    charges: charges.map(takenOver),
  } satisfies BillInput;
}
