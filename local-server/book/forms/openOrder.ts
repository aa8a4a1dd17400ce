import { PayState } from '@client/contract/bills';
import type { Call } from '../../core/answer';
import { negated } from '../../core/numbers';
import { sumRows } from '../../core/sums';
import { dayText } from '../../core/times';
import type { Bill, BillKind, LineInput } from '../Bill';
import { bookOf } from '../bookOf';
import { refuseNothingOpen } from '../openLine';
import { openOrders } from '../orderDelivery';
import { chargeRecord, lineRecord } from './billRecord';

/** The by-order forms count and send base units. */
function inBaseUnits(line: LineInput): LineInput {
  const { unitId: _id, unitName: _name, conversionNum: _factor, ...extra } = line.extra;
  return { ...line, extra };
}

/**
 * What an unsaved bill of `kind` has with the open quantities of an order, over the fields of the order's record, and
 * the order's charges unless an earlier bill has them.
 */
export function openOrderFields(call: Call, order: Bill, kind: BillKind) {
  const book = bookOf(call.set);
  const open = openOrders(book)(order);
  if (!open.lines.length) refuseNothingOpen(call.set, order);
  const lines = open.lines.map(inBaseUnits);
  const charges = open.charges.map((charge) => ({ ...charge, id: undefined }));
  return {
    type: kind.type,
    prodate: dayText(Date.now()),
    billid: order.id,
    details: [
      ...lines.map((line) => lineRecord(call, { ...line, open: line.num, delivered: '0' })),
      ...charges.map((charge) => chargeRecord(call.set, charge)),
    ],
    totalnum: sumRows(lines, 'num'),
    totalsum: open.total,
    finpay_paysum: '0',
    finpay_balance: negated(open.total),
    finpay_paystat: PayState.none,
  };
}
