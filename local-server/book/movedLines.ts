import type { Book, PostedLine } from './Book';

/**
 * The lines that record where a piece went: those that moved stock, and goods sold for a later delivery. Orders,
 * counts and reservations name pieces without moving them.
 */
export function movedLines(book: Book): PostedLine[] {
  const moved = new Set(book.movements.map(({ lineId }) => lineId));
  return book.lines().filter(({ id, bill }) => moved.has(id) || bill.deliversLater);
}
