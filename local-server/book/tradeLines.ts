import Decimal from 'decimal.js';
import { amount, minus, negated, quotient } from '../core/numbers';
import { sumRows } from '../core/sums';
import type { Bill, BillKind } from './Bill';
import { type Book, originOf } from './Book';
import type { Origin } from './entries';
import { purchaseKind } from './kinds/purchase';
import { saleKind } from './kinds/sale';
import { paidOnBills } from './money';
import { trackedLines } from './progress';
import { stockCosts, worthOf } from './stockCosts';

/**
 * A line of a valid sales or purchase bill. The charges and the rounding of a bill together are one more line,
 * without a style, quantity or cost.
 */
export interface TradeLine extends Origin {
  bill: Bill;
  partnerId: string;
  staffId: string;
  /** Empty for charges and rounding. */
  styleId: string;
  colorId: string;
  sizeId: string;
  /** What one piece was sold for, after the discount. */
  price: string;
  /** The `sid` of the price type that the line was priced by, if its form sent one. */
  priceType: string;
  /** Goods that left with the customer or came from the provider, and charges. */
  takenNum: string;
  takenSum: string;
  /** Returned goods, as positive figures. */
  backNum: string;
  backSum: string;
  /** Taken less returned. */
  num: string;
  total: string;
  cost: string;
  profit: string;
  /** The amount of the goods that have been delivered. */
  delivered: string;
  /** The line's share of the money that was paid with its bill. */
  paid: string;
}

const NO_GOODS = {
  ...{ styleId: '', colorId: '', sizeId: '', price: '0', priceType: '' },
  ...{ takenNum: '0', backNum: '0', backSum: '0', num: '0', cost: '0', delivered: '0' },
};

function shareOf(value: string, part: string, whole: string): string {
  if (part === whole) return value;
  return Number(whole) && Number(part) ? amount(new Decimal(value).times(part).dividedBy(whole)) : '0';
}

const linesOf =
  (kind: BillKind) =>
  (book: Book): TradeLine[] => {
    const progressOf = trackedLines(book);
    const paidOn = paidOnBills(book);
    const { ofLines } = book.cached(stockCosts);
    return book.validBills(kind).flatMap((bill) => {
      const head = { ...originOf(bill), bill, partnerId: bill.partnerId, staffId: bill.staffId };
      // Several times faster than a spread, which matters for thousands of lines.
      const lineOf = (figures: Omit<TradeLine, keyof typeof head>): TradeLine =>
        Object.assign({}, head, figures);
      const paid = paidOn(bill);
      const costs = ofLines(bill);
      const goods = progressOf(bill).map((line, index) => {
        const { styleId, colorId, sizeId, num, total } = line;
        const cost = worthOf(num, costs[index]);
        const isReturn = Number(num) < 0;
        return lineOf({
          styleId,
          colorId,
          sizeId,
          price: line.realprice,
          priceType: String(line.extra['stdpricetype'] ?? ''),
          takenNum: isReturn ? '0' : num,
          takenSum: isReturn ? '0' : total,
          backNum: isReturn ? negated(num) : '0',
          backSum: isReturn ? negated(total) : '0',
          num,
          total,
          cost,
          profit: minus(total, cost),
          delivered: shareOf(total, line.delivered, num),
          paid: shareOf(total, paid, bill.total),
        });
      });
      const charges = minus(bill.total, sumRows(goods, 'total'));
      const unassigned = minus(paid, sumRows(goods, 'paid'));
      if (charges === '0' && unassigned === '0') return goods;
      return [
        ...goods,
        lineOf({ ...NO_GOODS, takenSum: charges, total: charges, profit: charges, paid: unassigned }),
      ];
    });
  };

const linesOfSales = linesOf(saleKind);
const linesOfPurchases = linesOf(purchaseKind);

export const salesLines = (book: Book) => book.cached(linesOfSales);
export const purchaseLines = (book: Book) => book.cached(linesOfPurchases);

/** Whether a line is one of goods, and not the charges and rounding of a bill. */
export const isGoods = ({ styleId }: TradeLine) => styleId !== '';

/** Whether goods left with the customer or came from the provider. */
export const isTaken = ({ takenNum }: TradeLine) => Number(takenNum) > 0;

/** How many bills brought goods. Those with returns alone don't count. */
export const purchaseCount = (lines: readonly TradeLine[]): string =>
  String(new Set(lines.filter(isTaken).map(({ billId }) => billId)).size);

/** The amount sold per purchase. */
export const averageSale = (lines: readonly TradeLine[]): string =>
  amount(quotient(sumRows(lines, 'takenSum'), purchaseCount(lines)));
