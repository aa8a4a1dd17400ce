import { MORE_THAN_OWED } from '@client/contract/saleDeliveries';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { setAsideKind } from '../../book/kinds/setAside';
import { trackedLines } from '../../book/progress';
import { minus } from '../../core/numbers';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';

/**
 * Returns a check of `num` more pieces that a delivery takes from a line of `source`. The user must confirm it if some of
 * them are being picked: their picking bill can't be sent afterwards. What is set aside waits for a delivery like this.
 */
export function pickedGoodsWarning(book: Book, skipMsgIds: string | undefined) {
  const linesOf = trackedLines(book, ({ billId }) => book.get(billId).kind !== setAsideKind);
  return (source: Bill, lineId: string, num: string): void => {
    const { open, reserved } = linesOf(source).find(({ id }) => id === lineId)!;
    if (reserved === '0' || Number(num) <= Number(minus(open, reserved))) return;
    refuseUnlessSkipped(skipMsgIds, MORE_THAN_OWED, [
      `${source.billno}未发货的${open}件中有${reserved}件在拣货单中，发货后该拣货单不能再发货`,
      `${source.billno} still owes ${open}. Of these, ${reserved} are on a picking list, which can't be sent after this delivery.`,
    ]);
  };
}
