/*
 * Runs bills through a `Book` and checks at which storage location the goods end up. Each test
 * builds a fresh book, posts a few bills of one SKU and compares the quantity per location with an
 * exact object of decimal strings. Location `-1` is the default one and `-2` holds returned goods,
 * while `13` and `14` act as shelves. Later steps in a test build on the stock that earlier ones
 * left, so their order matters.
 */
import type { BillKind, LineInput } from './Bill';
import { Book } from './Book';
import { locationCountKind } from './kinds/locationCount';
import { locationMoveKind } from './kinds/locationMove';
import { pickingBillKind } from './kinds/pickingBill';
import { purchaseKind } from './kinds/purchase';
import { putAwayKind } from './kinds/putAway';
import { saleKind } from './kinds/sale';
import { pricedLine } from './lines';
import { locationStockOf } from './stock';

const WAREHOUSE = '3';
/**
 * Its stock is that of the warehouse, so a sale here takes goods from the warehouse's locations.
 */
const BOUND_SHOP = '1';
const OTHER_SHOP = '2';
/**
 * Has no `hashkey`, so a test can post the same bill twice without being refused.
 */
const by = { operatorId: '101' };
const sku = { styleId: '10001', colorId: '1', sizeId: '1' };

/**
 * With no location the key is left out of `extra`, so that of the bill applies, then the default.
 */
const line = (num: number, wmsLocatId?: string): LineInput => ({
  ...pricedLine(sku, { num: String(num), price: '20', cost: '7' }),
  extra: wmsLocatId ? { wmsLocatId } : {},
});

function startBook() {
  const book = new Book({
    stockShopOf: (shopId) => (shopId === BOUND_SHOP ? WAREHOUSE : shopId),
    isWarehouse: (shopId) => shopId === WAREHOUSE,
  });
  return {
    book,
    post: (kind: BillKind, shopId: string, lines: LineInput[], extra = {}) =>
      book.post(kind, { shopId, lines, extra }, by),
    stock: (shopId = WAREHOUSE) =>
      Object.fromEntries(locationStockOf(book, { shopId }).map(({ locationId, num }) => [locationId, num])),
  };
}

// A negative quantity on a sale is a return, so its 2 pieces come in. Only a warehouse puts them
// at `-2`.
test.each([
  { goods: 'a purchase, at the location of its line', kind: purchaseKind, added: line(2, '13'), at: '13' },
  {
    goods: 'a purchase, at the location of the bill',
    kind: purchaseKind,
    added: line(2),
    head: '14',
    at: '14',
  },
  { goods: 'a purchase without a location', kind: purchaseKind, added: line(2), at: '-1' },
  { goods: 'a return to a warehouse', kind: saleKind, added: line(-2), at: '-2' },
  { goods: 'a return that is put on a shelf', kind: saleKind, added: line(-2, '13'), at: '13' },
  { goods: 'a return to a shop', kind: saleKind, shopId: OTHER_SHOP, added: line(-2), at: '-1' },
])('$goods comes in at $at', ({ kind, shopId = WAREHOUSE, added, head, at }) => {
  const { post, stock } = startBook();
  post(kind, shopId, [added], head ? { wmsLocatId: head } : {});
  expect(stock(shopId)).toEqual({ [at]: '2' });
});

test('goods leave the shelves first and returned goods last, and stay taken from there', () => {
  const { book, post, stock } = startBook();
  post(purchaseKind, WAREHOUSE, [line(3, '13'), line(4)]);
  post(saleKind, WAREHOUSE, [line(-2)]);
  // The first line takes 2 of the 3 pieces on `13`. The second needs 6: the last 1 there, all 4 at
  // `-1` and 1 of the returned 2.
  const sale = post(saleKind, BOUND_SHOP, [line(2), line(6)]);
  expect(sale.lines.map(({ locations }) => locations)).toEqual([
    [{ locationId: '13', num: '-2' }],
    [
      { locationId: '13', num: '-1' },
      { locationId: '-1', num: '-4' },
      { locationId: '-2', num: '-1' },
    ],
  ]);
  expect(stock()).toEqual({ '13': '0', '-1': '0', '-2': '1' });
  expect(stock(BOUND_SHOP)).toEqual({});

  // Gives the sale a fuller shelf to choose. The mark and the edit below book it again, and must
  // keep to the locations stored on its lines.
  post(purchaseKind, WAREHOUSE, [line(10, '14')]);
  const taken = stock();
  book.mark(sale.id, { printCount: 1 });
  book.edit(sale.id, { remark: 'urgent', lines: sale.lines }, by);
  expect(stock()).toEqual(taken);

  // The line keeps its 2 pieces from `13` and needs 2 more: the third one there, then 1 from `14`.
  // The dropped line gives back its 6.
  book.edit(sale.id, { lines: [{ ...sale.lines[0]!, num: '4' }] }, by);
  expect(stock()).toEqual({ '13': '0', '-1': '4', '-2': '2', '14': '9' });
  // Locations belong to one shop, so the move drops them. The other shop has no shelves, and all 4
  // go missing at its default location.
  book.edit(sale.id, { shopId: OTHER_SHOP }, by);
  expect([stock(), stock(OTHER_SHOP)]).toEqual([
    { '13': '3', '-1': '4', '-2': '2', '14': '10' },
    { '-1': '-4' },
  ]);
  book.disable(sale.id);
  expect(stock(OTHER_SHOP)).toEqual({});
});

test('a sale leaves the pieces that a picker was sent for, as long as others are free', () => {
  const { book, post, stock } = startBook();
  post(purchaseKind, WAREHOUSE, [line(3, '13'), line(4)]);
  const picking = post(pickingBillKind, WAREHOUSE, [line(2, '13')]);
  // Of the 3 pieces on `13`, 2 are reserved, so the sale takes 1 there and 2 at `-1`.
  post(saleKind, BOUND_SHOP, [line(3)]);
  expect(stock()).toEqual({ '13': '2', '-1': '2' });
  // Only 2 unreserved pieces are left, at `-1`, so the third is taken from the picker's.
  post(saleKind, BOUND_SHOP, [line(3)]);
  expect(stock()).toEqual({ '13': '1', '-1': '0' });
  book.disable(picking.id);
});

test('goods that are corrected after they were put away leave their shelf', () => {
  const { book, post, stock } = startBook();
  const purchase = post(purchaseKind, WAREHOUSE, [line(10)]);
  post(putAwayKind, WAREHOUSE, [line(3)], { onLocatId: '14' });
  post(putAwayKind, WAREHOUSE, [line(7)], { onLocatId: '13' });
  post(pickingBillKind, WAREHOUSE, [line(6, '13')]);
  // Those that a picker was sent for stay longest.
  book.edit(purchase.id, { lines: [{ ...purchase.lines[0]!, num: '8' }] }, by);
  expect(stock()).toEqual({ '-1': '0', '13': '6', '14': '2' });
  // Now 7 are missing: the 2 free ones on `14` go first, then 5 of the reserved 6.
  book.edit(purchase.id, { lines: [{ ...purchase.lines[0]!, num: '1' }] }, by);
  expect(stock()).toEqual({ '-1': '0', '13': '1', '14': '0' });
  book.disable(purchase.id, by);
  expect(stock()).toEqual({ '-1': '0', '13': '0', '14': '0' });
  // Each of the three corrections books one move, under the operator who made it.
  expect(book.bills(locationMoveKind).map(({ operatorId }) => operatorId)).toEqual(['101', '101', '101']);
});

test('goods that are corrected leave the shelf that they were put on, not another with the same goods', () => {
  const { book, post, stock } = startBook();
  post(purchaseKind, WAREHOUSE, [line(3, '13')]);
  const purchase = post(purchaseKind, WAREHOUSE, [line(10)]);
  post(putAwayKind, WAREHOUSE, [line(10)], { onLocatId: '14' });
  // Shelf `13` was stocked directly, not from the default location, so it ranks behind `14`.
  book.edit(purchase.id, { lines: [{ ...purchase.lines[0]!, num: '8' }] }, by);
  expect(stock()).toEqual({ '-1': '0', '13': '3', '14': '8' });
});

test('what no location holds stays missing where it was taken', () => {
  const { book, post, stock } = startBook();
  const purchase = post(purchaseKind, WAREHOUSE, [line(5)]);
  post(putAwayKind, WAREHOUSE, [line(5)], { onLocatId: '13' });
  post(saleKind, WAREHOUSE, [line(4)]);
  // After the sale `13` holds 1 piece. It covers one of the 5 missing, and the other 4 stay below
  // 0.
  book.disable(purchase.id, by);
  expect(stock()).toEqual({ '-1': '-4', '13': '0' });
});

test.each([
  { kind: putAwayKind, moved: line(3), head: { onLocatId: '13' }, expected: { '13': '8', '-1': '1' } },
  {
    kind: locationMoveKind,
    moved: line(2),
    head: { offLocatId: '13', onLocatId: '14' },
    expected: { '13': '3', '14': '2', '-1': '4' },
  },
  { kind: locationCountKind, moved: line(-1, '-1'), head: {}, expected: { '13': '5', '-1': '3' } },
])('a bill of type $kind.type changes the locations that it names', ({ kind, moved, head, expected }) => {
  const { book, post, stock } = startBook();
  post(purchaseKind, WAREHOUSE, [line(5, '13'), line(4)]);
  const before = stock();
  const bill = post(kind, WAREHOUSE, [moved], head);
  expect(stock()).toEqual(expected);
  book.disable(bill.id);
  // In the second case this also needs `14` to disappear, as a `'0'` there would differ from
  // `before`.
  expect(stock()).toEqual(before);

  // A pending bill writes no entries, so nothing moves.
  book.post(kind, { shopId: WAREHOUSE, lines: [moved], extra: head, isPending: true }, by);
  expect(stock()).toEqual(before);
});
