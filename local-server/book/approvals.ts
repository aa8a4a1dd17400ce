import { BillState } from '@client/contract/bills';
import type { Book } from './Book';

/** How long a put-away or a count of a location waits. No page of the client approves them. */
const APPROVAL_TIME = 20_000;

export function approve(book: Book, id: string): void {
  if (book.get(id).state === BillState.pending) book.edit(id, { isPending: false }, { operatorId: '' });
}

export function approveLater(book: Book, id: string): void {
  setTimeout(() => approve(book, id), APPROVAL_TIME).unref();
}
