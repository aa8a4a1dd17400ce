import { minus } from '../core/numbers';
import type { Bill } from './Bill';
import type { Book, Submission } from './Book';
import { setAsideKind } from './kinds/setAside';
import { withNum } from './lines';
import { followingLine, type TrackedLine } from './progress';

const findSetAsides = (book: Book) =>
  new Map(book.validBills(setAsideKind).map((bill) => [bill.lines[0]?.source?.lineId, bill]));

/** The bill that sets goods of an owed line aside. It has no other line. */
export const setAsideOf = (book: Book, lineId: string): Bill | undefined =>
  book.cached(findSetAsides).get(lineId);

/** The pieces of an owed line that are set aside. */
export function numSetAside(book: Book, { id, open }: Pick<TrackedLine, 'id' | 'open'>): string {
  const num = setAsideOf(book, id)?.totalNum ?? '0';
  return Number(num) < Number(open) ? num : open;
}

/** Sets `num` pieces of an owed line aside, in place of what was set aside before. */
export function setAside(
  book: Book,
  { source, line, num, stockShopId }: { source: Bill; line: TrackedLine; num: string; stockShopId: string },
  submission: Submission,
): void {
  const known = setAsideOf(book, line.id);
  if (known?.totalNum === num && known.stockShopId === stockShopId) return;
  endSetAside(book, line.id, submission);
  const { id: sourceId, shopId, partnerId, staffId } = source;
  const lines = [followingLine(source, line, num)];
  book.post(setAsideKind, { sourceId, shopId, partnerId, staffId, stockShopId, lines }, submission);
}

/** Ends what is set aside of an owed line, or only the `delivered` pieces of it. */
export function endSetAside(book: Book, lineId: string, submission: Submission, delivered?: string): void {
  const bill = setAsideOf(book, lineId);
  const [line] = bill?.lines ?? [];
  if (!bill || !line) return;
  const rest = delivered === undefined ? '0' : minus(line.num, delivered);
  if (Number(rest) > 0) book.edit(bill.id, { lines: [withNum(line, rest)] }, submission);
  else book.disable(bill.id, submission);
}
