import type { BillKind } from './Bill';
import type { Book, PostedLine } from './Book';
import { purchaseOrderKind } from './kinds/purchaseOrder';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { transferInKind } from './kinds/transferIn';
import { transferOutKind } from './kinds/transferOut';
import { type Progress, trackedLines } from './progress';

/** A line with pieces that have not arrived yet. */
export type OpenLine = PostedLine & Pick<Progress, 'open' | 'reserved'>;

const ALL_DAYS = '9999';

const openLinesOf =
  (...kinds: BillKind[]) =>
  (book: Book, day = ALL_DAYS): OpenLine[] => {
    const progress = new Map(
      book
        .validBills(...kinds)
        .flatMap(trackedLines(book, ({ prodate }) => prodate <= day))
        .map(({ id, open, reserved }) => [id, { open, reserved }]),
    );
    return book
      .lines(...kinds)
      .filter(({ prodate }) => prodate <= day)
      .map((line) => ({ ...line, ...progress.get(line.id)! }))
      .filter(({ open }) => Number(open) > 0);
  };

/** The ids of the transfers that have a receipt. It closes its transfer, even if goods are missing. */
export function receivedTransfers(book: Book, day = ALL_DAYS): ReadonlySet<string> {
  const receipts = book.progressEntries.filter(
    ({ type, prodate }) => type === transferInKind.type && prodate <= day,
  );
  return new Set(receipts.map(({ sourceId }) => sourceId));
}

function sentLines(book: Book, day = ALL_DAYS): OpenLine[] {
  const received = receivedTransfers(book, day);
  return book
    .lines(transferOutKind)
    .filter(({ billId, prodate }) => !received.has(billId) && prodate <= day)
    .map((line) => ({ ...line, shopId: String(line.bill.extra['invidref']), open: line.num, reserved: '0' }));
}

/** The lines that were open at the end of a day, or are open now. */
const openOn = (linesOn: (book: Book, day?: string) => OpenLine[]) => (book: Book, day?: string) =>
  day ? linesOn(book, day) : book.cached(linesOn);

/** Ordered by customers, or sold and delivered later. */
export const linesToDeliver = openOn(openLinesOf(saleKind, saleOrderKind));

/** Ordered from providers. */
export const linesToReceive = openOn(openLinesOf(purchaseOrderKind));

/** Transferred and not received yet. `shopId` is the receiving shop. */
export const linesInTransit = openOn(sentLines);
