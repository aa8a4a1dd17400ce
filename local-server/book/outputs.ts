import { OpType } from '@client/contract/billHistory';
import type { Bill } from './Bill';
import type { Book } from './Book';
import type { Author, Output } from './journal';

/** Counts a print of a bill's ticket and records it in the bill's history. */
export function markPrinted(book: Book, { id }: Bill, author: Author, printer: Output['printer']): void {
  book.mark(id, { printCount: book.get(id).marks.printCount + 1 }, author);
  book.recordOutput(id, { opType: OpType.printTicket, printer }, author);
}

export function markShared(
  book: Book,
  { id }: Bill,
  author: Author,
  opType: OpType = OpType.shareTicket,
): void {
  book.mark(id, { isShared: true }, author);
  book.recordOutput(id, { opType }, author);
}
