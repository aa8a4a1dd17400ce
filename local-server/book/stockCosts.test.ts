/*
 * Checks the moving average cost of goods against small histories of bills. Each case posts bills
 * to a fresh book through `Trade`, then compares the cost of the sold lines and the value of the
 * stock per shop. All bills move the same SKU, so they share one average, and their order decides
 * the results. Expected figures are totals, not prices per piece.
 */
import type { Bill, BillInput, BillKind, LineInput } from './Bill';
import { Book } from './Book';
import { countHandlingKind } from './kinds/countHandling';
import { openingStockKind } from './kinds/openingStock';
import { purchaseKind } from './kinds/purchase';
import { saleKind } from './kinds/sale';
import { transferInKind } from './kinds/transferIn';
import { transferOutKind } from './kinds/transferOut';
import { pricedLine } from './lines';
import { followingLine } from './progress';
import { valuedStock } from './stock';
import { salesLines } from './tradeLines';

const by = { operatorId: '101' };

/** A book with one SKU in two shops. Its purchase price is 9 while the lines are saved. */
class Trade {
  readonly book = new Book();

  /**
   * An arrow function in a field, like the ones below, so that cases can destructure it without
   * losing `this`.
   */
  line = (num: number, price: number): LineInput => {
    const sku = { styleId: '10001', colorId: '1', sizeId: '1' };
    return pricedLine(sku, { num: String(num), price: String(price), cost: '9' });
  };
  /**
   * `more` comes last, so it can replace the shop and the lines.
   */
  post = (kind: BillKind, num: number, price = 20, more: BillInput = {}): Bill =>
    this.book.post(kind, { shopId: '1', lines: [this.line(num, price)], ...more }, by);

  buy = (num: number, price: number, more?: BillInput) => this.post(purchaseKind, num, price, more);
  sell = (num: number, more?: BillInput) => this.post(saleKind, num, 20, more);

  /** Receives a transfer in the second shop. */
  receive({ id, lines }: Bill, num: number) {
    const [sent] = lines;
    const received = followingLine(this.book.get(id), sent!, String(num));
    this.post(transferInKind, num, 0, { shopId: '2', sourceId: id, lines: [received] });
  }
}

interface Case {
  name: string;
  trade: (trade: Trade) => void;
  /** Of each sold line. */
  costs: string[];
  /** Of the stock in each shop. */
  values: string[];
}

const cases: Case[] = [
  {
    name: 'a purchase changes the average of what is left, and not the cost of earlier sales',
    // The second purchase finds 6 pieces at 5: (6 × 5 + 3 × 8) / 9 = 6.
    trade({ post, buy, sell }) {
      post(openingStockKind, 10, 5);
      sell(4);
      buy(3, 8);
      sell(2);
      sell(-1);
    },
    costs: ['20', '12', '-6'],
    values: ['48'],
  },
  {
    name: 'goods that were sold before they came do not count in the average',
    // Stock is at -3 when the second purchase comes, so its price of 7 replaces the average.
    trade({ buy, sell }) {
      buy(1, 5);
      sell(4);
      buy(10, 7);
    },
    costs: ['20'],
    values: ['49'],
  },
  {
    name: 'goods that were never bought cost their purchase price, also where some are found',
    // The found pieces count at 9: (2 × 9 + 2 × 5) / 4 = 7.
    trade({ post, buy, sell }) {
      post(countHandlingKind, 4);
      sell(2);
      buy(2, 5);
    },
    costs: ['18'],
    values: ['28'],
  },
  {
    name: 'a corrected purchase changes the cost of what was sold later, and a voided one is left out',
    // The edited line keeps its id.
    trade({ book, line, buy, sell }) {
      const wrong = buy(2, 50);
      const voided = buy(2, 500);
      sell(1);
      book.edit(wrong.id, { lines: [{ ...line(2, 5), id: wrong.lines[0]!.id }] }, by);
      book.disable(voided.id);
    },
    costs: ['5'],
    values: ['5'],
  },
  {
    name: 'returns to a supplier and missing pieces leave at the average',
    // The average is 6, and the return's own price of 4 does not change it: 4 × 6 = 24.
    trade({ post, buy }) {
      buy(10, 5);
      buy(10, 7);
      buy(-15, 4);
      post(countHandlingKind, -1);
    },
    costs: [],
    values: ['24'],
  },
  {
    name: 'a transfer keeps the average, and goods on their way count in it until their receipt',
    // `receive` is a method that needs `this`, so `trade` is not destructured. The last purchase
    // makes the average (18 × 6 + 18 × 8) / 36 = 7, for 30 and 6 pieces.
    trade(trade) {
      trade.buy(10, 5);
      const transfer = trade.post(transferOutKind, 8);
      trade.buy(10, 7);
      trade.receive(transfer, 6);
      // 18 pieces at 6 are left, as 2 were lost on their way.
      trade.buy(18, 8);
    },
    costs: [],
    values: ['210', '42'],
  },
  {
    name: 'an older business date does not change the order, and a pending bill keeps its place',
    // Costed last, the sale would take 6, the average of both purchases.
    trade({ book, buy, sell }) {
      buy(1, 5);
      const pending = sell(1, { isPending: true });
      buy(1, 7, { prodate: '2020-01-01' });
      book.edit(pending.id, { isPending: false }, by);
    },
    costs: ['5'],
    values: ['7'],
  },
  {
    name: 'a credit for goods that were not delivered takes back the cost of their sale',
    // The average is 6 by the time of the credit, which still takes back 2 × 5.
    trade({ line, buy, sell, post }) {
      buy(4, 5);
      const { id: billId, lines } = sell(2, { deliversLater: true });
      buy(4, 7);
      const source = { billId, lineId: lines[0]!.id };
      post(saleKind, 0, 0, { lines: [{ ...line(-2, 20), source, extra: { capability: '4' } }] });
    },
    costs: ['10', '-10'],
    values: ['48'],
  },
];

test.each(cases)('$name', ({ trade, costs, values }) => {
  const shop = new Trade();
  trade(shop);
  expect(salesLines(shop.book).map(({ cost }) => cost)).toEqual(costs);
  expect(valuedStock(shop.book).map(({ cost }) => cost)).toEqual(values);
});
