import { type BillRecord, CHARGE_LINE } from '@client/contract/bills';
import type { CheckedBill } from '@client/contract/checkGoods';
import type { SaveResult } from '@client/contract/operation';
import type { Id } from '@client/contract/session';
import type { Call } from '../../core/answer';
import { requireRight } from '../../core/rights';
import { timeText } from '../../core/times';
import type { Bill, BillKind } from '../Bill';
import { flagOf } from '../billRows';
import { bookOf } from '../bookOf';
import { authorOf } from '../journal';
import { refuseOutdated } from '../refuseOutdated';
import { readFigure } from './readLines';

/** For a loaded bill whose goods can be checked: the goods without other charges, with the counts if there are any. */
export const checkFields = ({ marks: { checked } }: Bill, { details }: BillRecord) => ({
  invdisflag: flagOf(Boolean(checked)),
  details: details
    .filter(({ flag }) => flag !== CHARGE_LINE)
    .map((line) => ({ ...line, recvnum: checked?.nums[String(line.pk)] ?? '0' })),
});

/** Marks a bill as checked by the user, with the counted quantities. */
export function saveCheck(
  call: Call,
  { pk, details, version }: { version?: Id } & Pick<CheckedBill['jsonparam'], 'pk' | 'details'>,
  kind: BillKind,
): SaveResult & { version: string } {
  requireRight(call);
  const book = bookOf(call.set);
  const bill = book.getValid(pk, kind);
  refuseOutdated(call.set, bill, version);
  const nums = Object.fromEntries(details.map((line) => [String(line.pk), readFigure(line.recvnum)]));
  const author = authorOf(call);
  const checked = { staffId: author.operatorId, time: timeText(Date.now()), nums };
  const { id } = book.mark(bill.id, { checked }, author);
  return { pk: id, val: id, version: String(bill.version) };
}
