import { MORE_THAN_OWED } from '@client/contract/saleDeliveries';
import { minus } from '../core/numbers';
import { refuseUnlessSkipped } from '../core/refuseUnlessSkipped';
import { sumRows } from '../core/sums';
import type { Wording } from '../core/wording';
import type { Bill, LineInput } from './Bill';
import type { Book } from './Book';
import { setAsideKind } from './kinds/setAside';
import { trackedLines } from './progress';

/**
 * Returns a check of `num` more pieces that a delivery takes from a line of `source`. It results in a warning if some of
 * them are being picked: their picking bill can't be sent afterwards. What is set aside waits for a delivery like this.
 */
export function pickedGoodsWarning(book: Book) {
  const linesOf = trackedLines(book, ({ billId }) => book.get(billId).kind !== setAsideKind);
  return (source: Bill, lineId: string, num: string): Wording[] => {
    const { open, reserved } = linesOf(source).find(({ id }) => id === lineId)!;
    if (reserved === '0' || Number(num) <= Number(minus(open, reserved))) return [];
    return [
      [
        `${source.billno}未发货的${open}件中有${reserved}件在拣货单中，发货后该拣货单不能再发货`,
        `${source.billno} has ${open} still to deliver. Of these, ${reserved} are on a picking list, which can't be sent after this delivery.`,
      ],
    ];
  };
}

interface Delivery {
  source: Bill;
  lines: readonly LineInput[];
  /** The lines of the saved bill that is edited. */
  before?: readonly LineInput[];
}

/** Asks the user to confirm a whole bill that delivers `source` if it takes goods that are being picked. */
export function warnOfPickedGoods(book: Book, { source, lines, before = [] }: Delivery, skipMsgIds?: string) {
  const warningOf = pickedGoodsWarning(book);
  const warnings = source.lines.flatMap(({ id }) => {
    const numIn = (all: readonly LineInput[]) => sumRows(all, 'num', (line) => line.source?.lineId === id);
    return warningOf(source, id, minus(numIn(lines), numIn(before)));
  });
  refuseUnlessSkipped(skipMsgIds, MORE_THAN_OWED, ...warnings);
}
