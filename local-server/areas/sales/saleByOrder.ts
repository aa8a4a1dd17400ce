import { PayState } from '@client/contract/bills';
import type { SaleByOrderRecord } from '@client/contract/saleBills';
import { type Bill, type LineInput, skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { chargeRecord, lineRecord } from '../../book/forms/billRecord';
import { saleKind } from '../../book/kinds/sale';
import { followingLine, nothingOpen, trackedLines } from '../../book/progress';
import type { Call } from '../../core/answer';
import { amount, minus, negated } from '../../core/numbers';
import { sumRows } from '../../core/sums';
import { dayText } from '../../core/times';
import { saleRecord } from './saleRecord';

/** The by-order form counts and sends base units. */
function inBaseUnits(line: LineInput): LineInput {
  const { unitId: _id, unitName: _name, conversionNum: _factor, ...extra } = line.extra;
  return { ...line, extra };
}

/** An unsaved sales bill with the open quantities of an order. The first one also has the order's charges. */
export function saleByOrderRecord(call: Call, order: Bill): SaleByOrderRecord {
  const book = bookOf(call.set);
  const lines = trackedLines(book)(order)
    .filter(({ open }) => open !== '0')
    .map((line) => inBaseUnits(followingLine(order, line, line.open)));
  if (!lines.length) throw nothingOpen();
  const isFirst = !book.validBills(saleKind).some(({ sourceId }) => sourceId === order.id);
  const charges = isFirst ? order.charges.map((charge) => ({ ...charge, id: undefined })) : [];
  const totalsum = amount(sumRows([...lines, ...charges], 'total'));
  const details = [
    ...lines.map((line) => lineRecord(call, { ...line, open: line.num, delivered: '0' })),
    ...charges.map((charge) => chargeRecord(call.set, charge)),
  ];
  return {
    ...saleRecord(call, { ...order, payments: [], verifications: [] }),
    type: saleKind.type,
    prodate: dayText(Date.now()),
    billid: order.id,
    details: details.map((line) => ({ ...line, originNum: line.num, locationNames: '[]' })),
    totalnum: sumRows(lines, 'num'),
    totalsum,
    finpay_balance: negated(totalsum),
    finpay_paystat: PayState.none,
  };
}

/**
 * Points each line at the order line that it delivers: the one that its `billid` names, else the first of the
 * same SKU with pieces open. Goods that were not ordered deliver nothing.
 */
export function linkToOrder(book: Book, order: Bill, lines: LineInput[], ownId?: string): LineInput[] {
  const ordered = trackedLines(book, ({ billId }) => billId !== ownId)(order);
  return lines.map((line) => {
    const hasSign = (num: string) => Number(num) * Number(line.num) > 0;
    const sameSku = ordered.filter((one) => skuKey(one) === skuKey(line) && hasSign(one.num));
    const source =
      sameSku.find(({ id }) => id === line.extra['billid']) ??
      sameSku.find(({ open }) => hasSign(open)) ??
      sameSku[0];
    if (!source) return line;
    source.open = minus(source.open, line.num);
    return { ...line, source: { billId: order.id, lineId: source.id } };
  });
}
