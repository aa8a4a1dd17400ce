/*
 * Records a check of picked goods by reading the quantity and codes of each item and handing them,
 * keyed by picking line, to `checkPicked` together with the valid bill.
 */
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { bookOf } from '../../book/bookOf';
import { codesOf, readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { pickingBillKind } from '../../book/kinds/pickingBill';
import { checkPicked } from '../../book/picking/checkPicked';
import { answer } from '../../core/answer';
import { requireRight } from '../../core/rights';

export const pickingCheckAnswer = answer(
  pickingTaskOps.verify,
  ({ jsonParam: { pickingBillId, items } }, call) => {
    requireRight(call);
    const book = bookOf(call.set);
    const checks = items.map(({ pickingDetId, verifyNum, uniCodes }) => {
      const check = { num: readFigure(verifyNum), uniCodes: codesOf(uniCodes) };
      // Line ids become text to serve as keys. If a line is listed twice, its last entry counts.
      return [String(pickingDetId), check] as const;
    });
    checkPicked(book, book.getValid(pickingBillId, pickingBillKind), new Map(checks), authorOf(call));
    return {};
  },
);
