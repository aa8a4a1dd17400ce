import { BillState } from '@client/contract/bills';
import type { Book } from './Book';
import { countedDifferences } from './countedDifferences';
import { locationCountKind } from './kinds/locationCount';

/** How long a put-away or a count of a location waits. No page of the client approves them. */
const APPROVAL_TIME = 20_000;

export function approve(book: Book, id: string): void {
  const bill = book.get(id);
  if (bill.state !== BillState.pending) return;
  const lines = bill.kind === locationCountKind ? countedDifferences(book, bill) : bill.lines;
  book.edit(id, { isPending: false, lines }, { operatorId: '' });
}

export function approveLater(book: Book, id: string): void {
  setTimeout(() => approve(book, id), APPROVAL_TIME).unref();
}
