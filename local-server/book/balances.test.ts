/*
 * Posts bills into a new book and checks what `openBalances` then finds open on them; negative
 * means still owed. One test takes an order with a deposit through two part deliveries. The other
 * takes bills without partner entries, whose open amount comes from the bill itself and its later
 * payments.
 */
import type { Bill, BillInput, BillKind } from './Bill';
import { Book } from './Book';
import { openBalances } from './balances';
import { collectionKind } from './kinds/collection';
import { purchaseKind } from './kinds/purchase';
import { purchaseOrderKind } from './kinds/purchaseOrder';
import { saleKind } from './kinds/sale';
import { saleOrderKind } from './kinds/saleOrder';
import { pricedLine } from './lines';
import { followingLine } from './progress';

const sku = { styleId: '10001', colorId: '1', sizeId: '1' };

/** A book in which every bill is of the same shop, and by default of the same partner. */
function openBook() {
  const book = new Book();
  // `input` is spread last, so a test can replace the defaults, such as the partner with '' for a
  // sale without a customer.
  const post = (kind: BillKind, { paid = 0, ...input }: BillInput & { paid?: number }) =>
    book.post(
      kind,
      {
        shopId: '1',
        partnerId: '2001',
        payments: paid ? [{ way: 'finpay_cash', accountId: '1', amount: String(paid) }] : [],
        ...input,
      },
      { operatorId: '101' },
    );
  const goods = (num: number) => [
    pricedLine(sku, { num: String(num), price: '10', discount: '1', cost: '5' }),
  ];
  // Gets the bill by its id on each call, so a test can check it again after later posts.
  const open = (bill: Bill) => Number(openBalances(book)(book.get(bill.id)));
  return { post, goods, open };
}

test.each([
  [saleOrderKind, saleKind],
  [purchaseOrderKind, purchaseKind],
])('an order owes what is still to come, less what is left of its deposit', (orderKind, kind) => {
  const { post, goods, open } = openBook();
  const order = post(orderKind, { lines: goods(10), total: '99', paid: 30 });
  expect(open(order)).toBe(-69);
  const [line] = order.lines;
  const verifications = [{ billId: order.id, partnerId: '2001', amount: '30' }];
  const part = post(kind, { lines: [followingLine(order, line!, '6')], sourceId: order.id, verifications });
  // The verification uses up the deposit, so the order owes 4 × 10 = 40 for the rest, not 99 − 60
  // = 39. The part owes 60 − 30 = 30.
  expect([order, part].map(open)).toEqual([-40, -30]);
  const rest = post(kind, { lines: [followingLine(order, line!, '4')], sourceId: order.id, paid: 40 });
  expect([order, part, rest].map(open)).toEqual([0, -30, 0]);
});

test('a bill that changes no balance has open what was not paid of it', () => {
  const { post, goods, open } = openBook();
  const held = post(saleKind, { lines: goods(3), paid: 10, isPending: true });
  const walkIn = post(saleKind, { lines: goods(2), paid: 5, partnerId: '' });
  expect([held, walkIn].map(open)).toEqual([-20, -15]);
  // Without a partner, this payment is found by its `sourceId`: 20 − 5 − 12 leaves 3 owed.
  post(collectionKind, { partnerId: '', sourceId: walkIn.id, paid: 12, total: '0' });
  expect(open(walkIn)).toBe(-3);
});
