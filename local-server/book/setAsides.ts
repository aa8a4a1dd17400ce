import { minus, sumOf } from '../core/numbers';
import { type Bill, type BillLine, skuKey } from './Bill';
import type { Book, Submission } from './Book';
import { setAsideKind } from './kinds/setAside';
import { withNum } from './lines';
import { followingLine, type TrackedLine } from './progress';

/** Pieces of one colour and size, which may be others than those of the line that owes them. */
export type Pieces = Pick<BillLine, 'styleId' | 'colorId' | 'sizeId' | 'num'>;

const findSetAsides = (book: Book) =>
  new Map(book.validBills(setAsideKind).map((bill) => [bill.lines[0]?.source?.lineId, bill]));

/** The bill that sets goods of an owed line aside. It has one line for each colour and size. */
export const setAsideOf = (book: Book, lineId: string): Bill | undefined =>
  book.cached(findSetAsides).get(lineId);

/** Takes up to `num` pieces off the lines, from the first one on. */
function takeOff<Line extends Pieces>(lines: readonly Line[], num: string): Line[] {
  let rest = num;
  return lines.flatMap((line) => {
    const taken = Number(rest) < Number(line.num) ? rest : line.num;
    rest = minus(rest, taken);
    return taken === line.num ? [] : [{ ...line, num: minus(line.num, taken) }];
  });
}

/** The pieces of an owed line that are set aside, by colour and size. They are never more than it still owes. */
export function piecesSetAside(book: Book, { id, open }: Pick<TrackedLine, 'id' | 'open'>): BillLine[] {
  const bill = setAsideOf(book, id);
  if (!bill) return [];
  const surplus = minus(bill.totalNum, open);
  return Number(surplus) > 0 ? takeOff(bill.lines, surplus) : [...bill.lines];
}

export const numSetAside = (...args: Parameters<typeof piecesSetAside>): string =>
  sumOf(piecesSetAside(...args).map(({ num }) => num));

/** The note that the goods of an owed line were set aside with, if it isn't that of their bill. */
export const noteOfSetAside = (book: Book, lineId: string): string | undefined => {
  const note = setAsideOf(book, lineId)?.extra['deliverRemark'];
  return note === undefined ? undefined : String(note);
};

const describe = (pieces: readonly Pieces[]) => pieces.map((one) => `${skuKey(one)}_${one.num}`).join();

interface SetAside {
  source: Bill;
  line: TrackedLine;
  pieces: readonly Pieces[];
  stockShopId: string;
  /** By default that of what was set aside before. */
  note?: string;
}

/** Sets pieces of an owed line aside, in place of what was set aside before. */
export function setAside(
  book: Book,
  { source, line, pieces, stockShopId, note }: SetAside,
  submission: Submission,
): void {
  const known = setAsideOf(book, line.id);
  const deliverRemark = note ?? noteOfSetAside(book, line.id);
  if (
    known &&
    describe(known.lines) === describe(pieces) &&
    known.stockShopId === stockShopId &&
    noteOfSetAside(book, line.id) === deliverRemark
  )
    return;
  endSetAside(book, line.id, submission);
  const { id: sourceId, shopId, partnerId, staffId } = source;
  const lines = pieces.map(({ num, colorId, sizeId }) => ({
    ...followingLine(source, line, num),
    colorId,
    sizeId,
  }));
  const places = { sourceId, shopId, partnerId, staffId, stockShopId };
  book.post(setAsideKind, { ...places, lines, extra: { deliverRemark } }, submission);
}

/** Ends what is set aside of an owed line, or only as many pieces as were delivered: first those of the same SKU. */
export function endSetAside(
  book: Book,
  lineId: string,
  submission: Submission,
  delivered?: readonly Pieces[],
): void {
  const bill = setAsideOf(book, lineId);
  if (!bill) return;
  const isSent = (line: Pieces) => Number(delivered?.some((sent) => skuKey(sent) === skuKey(line)));
  const inOrder = [...bill.lines].sort((a, b) => isSent(b) - isSent(a));
  const rest = delivered ? takeOff(inOrder, sumOf(delivered.map(({ num }) => num))) : [];
  if (rest.length) book.edit(bill.id, { lines: rest.map((line) => withNum(line, line.num)) }, submission);
  else book.disable(bill.id, submission);
}
