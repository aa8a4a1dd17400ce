import { PayState } from '@client/contract/bills';
import { magnitude, negated } from '../core/numbers';
import { Refusal } from '../core/Refusal';
import { sumRows } from '../core/sums';
import type { Bill, BillLine, Payment } from './Bill';
import type { Effects, ProgressChange, StockChange } from './entries';
import { DEFAULT_LOCATION } from './LocationStock';

/** Building blocks for the `effects` of a bill kind. */

type Direction = 'in' | 'out';

const signed = (value: string, direction: Direction) => (direction === 'in' ? value : negated(value));

/** Moves the goods of all lines, or of the given ones, into or out of the bill's stock. */
export const moveGoods = (
  { stockShopId, lines }: Bill,
  direction: Direction,
  moved: BillLine[] = lines,
): StockChange[] =>
  moved.map((line) => ({ shopId: stockShopId, ...stockChange(line, signed(line.num, direction)) }));

/** `num` pieces of a line's goods. */
export const stockChange = ({ id: lineId, styleId, colorId, sizeId }: BillLine, num: string) => ({
  lineId,
  styleId,
  colorId,
  sizeId,
  num,
});

/** A payment by code counts only from the moment the customer has paid. */
export const paymentsMade = ({ payments, marks }: Bill): Payment[] =>
  payments.filter(({ way }) => way !== 'aggregate_pay' || marks.codePayment === PayState.paid);

export const amountPaid = (bill: Bill) => sumRows(paymentsMade(bill), 'amount');

/** Call it before a bill is disabled: the refund starts from the bill. */
export function refuseUnrefunded({ marks }: Bill) {
  if (marks.codePayment !== PayState.paid) return;
  throw new Refusal(['该单据已聚合支付，请先退款', 'This bill has been paid by code. Refund it first.']);
}

/** Charges `due` to the bill's partner, and books the bill's payments and verifications. */
export function settle(bill: Bill, due: string, money: Direction): Pick<Effects, 'partners' | 'accounts'> {
  const own = (amount: string) => ({ partnerId: bill.partnerId, openBillId: bill.id, amount });
  const partners = [
    own(negated(due)),
    own(amountPaid(bill)),
    ...bill.verifications.flatMap(({ billId, partnerId, amount }) => [
      { partnerId, openBillId: billId, amount: negated(amount) },
      own(amount),
    ]),
  ];
  return {
    partners: partners.filter(({ partnerId, amount }) => partnerId && amount !== '0'),
    accounts: paymentsMade(bill)
      .filter(({ accountId }) => accountId)
      .map(({ accountId, way, amount }) => ({ accountId, way, amount: signed(amount, money) })),
  };
}

const progressOf = ({ billId, lineId }: { billId: string; lineId: string }) => ({
  sourceId: billId,
  sourceLineId: lineId,
  delivered: '0',
  terminated: '0',
  reserved: '0',
});

/**
 * Counts the pieces of the lines that have a source as delivered, terminated or reserved there. Picked goods also
 * count as delivered on their picking bill.
 */
export const advance = (
  lines: BillLine[],
  outcome: 'delivered' | 'terminated' | 'reserved',
): ProgressChange[] =>
  lines.flatMap(({ source, picked = [], num }) => [
    ...(source
      ? [{ ...progressOf(source), reserved: negated(sumRows(picked, 'num')), [outcome]: magnitude(num) }]
      : []),
    ...picked.map((one) => ({ ...progressOf(one), delivered: one.num })),
  ]);

/** The storage location that a line, or else its bill, names in `field`. */
export const locationIn = (field: string, bill: Bill, line: BillLine): string =>
  String(line.extra[field] ?? bill.extra[field] ?? DEFAULT_LOCATION);

/** Moves the goods of all lines from the location `offLocatId` to `onLocatId`. */
export const moveBetweenLocations = (bill: Bill): StockChange[] =>
  bill.lines.flatMap((line) =>
    [
      { locationId: locationIn('offLocatId', bill, line), num: negated(line.num) },
      { locationId: locationIn('onLocatId', bill, line), num: line.num },
    ].map(({ locationId, num }) => ({ shopId: bill.stockShopId, locationId, ...stockChange(line, num) })),
  );
