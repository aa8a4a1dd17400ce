import type { BillKind } from './Bill';
import type { Book, PostedLine } from './Book';
import { purchaseOrderKind } from './kinds/purchaseOrder';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { transferInKind } from './kinds/transferIn';
import { transferOutKind } from './kinds/transferOut';
import { trackedLines } from './progress';

/** A line with pieces that have not arrived yet. */
export type OpenLine = PostedLine & { open: string };

const openLinesOf =
  (...kinds: BillKind[]) =>
  (book: Book): OpenLine[] => {
    const progress = new Map(
      book
        .validBills(...kinds)
        .flatMap(trackedLines(book))
        .map(({ id, open }) => [id, open]),
    );
    return book
      .lines(...kinds)
      .map((line) => ({ ...line, open: progress.get(line.id) ?? '0' }))
      .filter(({ open }) => Number(open) > 0);
  };

const soldLines = openLinesOf(saleKind, saleOrderKind);
const orderedLines = openLinesOf(purchaseOrderKind);

/** A receipt closes its transfer, even if goods are missing. */
function sentLines(book: Book): OpenLine[] {
  const received = new Set(
    book.progressEntries.filter(({ type }) => type === transferInKind.type).map(({ sourceId }) => sourceId),
  );
  return book
    .lines(transferOutKind)
    .filter(({ billId }) => !received.has(billId))
    .map((line) => ({ ...line, shopId: String(line.bill.extra['invidref']), open: line.num }));
}

/** Ordered by customers, or sold and delivered later. */
export const linesToDeliver = (book: Book) => book.cached(soldLines);

/** Ordered from providers. */
export const linesToReceive = (book: Book) => book.cached(orderedLines);

/** Transferred and not received yet. `shopId` is the receiving shop. */
export const linesInTransit = (book: Book) => book.cached(sentLines);
