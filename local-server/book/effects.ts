import { PayState } from '@client/contract/bills';
import { magnitude, negated, times } from '../core/numbers';
import { sumRows } from '../core/sums';
import type { Bill, BillLine, Payment } from './Bill';
import type { Effects, ProgressChange, StockChange } from './entries';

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
export const stockChange = ({ id: lineId, styleId, colorId, sizeId, cost }: BillLine, num: string) => ({
  lineId,
  styleId,
  colorId,
  sizeId,
  num,
  cost: times(num, cost),
});

/** A payment by code counts only from the moment the customer has paid. */
export const paymentsMade = ({ payments, marks }: Bill): Payment[] =>
  payments.filter(({ way }) => way !== 'aggregate_pay' || marks.codePayment === PayState.paid);

export const amountPaid = (bill: Bill) => sumRows(paymentsMade(bill), 'amount');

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

/** Counts the pieces of the lines that have a source as delivered, terminated or reserved on that source. */
export const advance = (
  lines: BillLine[],
  outcome: 'delivered' | 'terminated' | 'reserved',
): ProgressChange[] =>
  lines.flatMap(({ source, num }) =>
    source
      ? {
          sourceId: source.billId,
          sourceLineId: source.lineId,
          delivered: '0',
          terminated: '0',
          reserved: '0',
          [outcome]: magnitude(num),
        }
      : [],
  );
