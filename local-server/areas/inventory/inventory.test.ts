/*
 * Runs the stock count, handling and adjustment requests against a started test service and checks
 * the stock that results. Before each test the book is emptied and given 10 small and 4 large
 * coats, and most expectations are the pair of stocks in that order. Requests go through `send`,
 * while sales are posted straight to the book. The order of the calls matters, because a count is
 * compared with the stock at the time it was entered, not at the time it is handled.
 */
import {
  countHandlingOps,
  inventoryOps,
  type StockTakeBody,
  stockAdjustmentOps,
} from '@client/contract/inventory';
import { RoleTree } from '@client/contract/roles';
import type { SkuIds } from '../../book/Bill';
import { bookOf, emptyBookOf } from '../../book/bookOf';
import { openingStockKind } from '../../book/kinds/openingStock';
import { saleKind } from '../../book/kinds/sale';
import { pricedLine } from '../../book/lines';
import { skuStock } from '../../book/stock';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { postRights, staff } from '../../seed/organisation';
import { COAT, TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

const SHOP = '1';
const BY = { operatorId: '101' };
/**
 * All goods here are one coat in one colour, so the size alone tells the SKUs apart.
 */
const sku = (sizeId: string): SkuIds => ({ styleId: COAT, colorId: '1', sizeId });
const [SMALL, LARGE] = [sku('1'), sku('2')];

let service: TestService;
let shop: TestShop;
/**
 * `count` and `handle` read this variable when they are called, so a test can switch to another
 * user by assigning a new requester.
 */
let send: ReturnType<typeof testRequester>;

const line = (of: SkuIds, num: number) => pricedLine(of, { num: String(num), price: '100', cost: '100' });
/**
 * Read afresh on each call, as [small, large].
 */
const stock = () => [SMALL, LARGE].map((of) => Number(skuStock(shop.book, SHOP, of)));
/**
 * Sells small coats only. A pending sale leaves the stock alone until an edit clears the flag.
 */
const sell = (num: number, isPending = false) =>
  shop.book.post(saleKind, { shopId: SHOP, isPending, lines: [line(SMALL, num)] }, BY);

beforeEach(async () => {
  service = await TestService.start();
  shop = new TestShop(service);
  send = testRequester(service, ENGLISH_LOGIN);
  emptyBookOf(shop.set);
  const lines = [line(SMALL, 10), line(LARGE, 4)];
  // The early time puts the opening stock before any moment at which a test claims to have opened
  // its form.
  bookOf(shop.set).post(openingStockKind, { shopId: SHOP, lines }, { ...BY, time: '2020-01-01 08:00:00' });
});
afterEach(() => service.stop());

/**
 * Builds the body of a new count. Tests of edits spread it and replace `action`, adding the key of
 * the count.
 */
const bodyOf = (counts: [SkuIds, number][]): StockTakeBody => ({
  action: 'add',
  invid: SHOP,
  details: counts.map(([{ styleId, colorId, sizeId }, num]) => ({
    styleid: styleId,
    colorid: colorId,
    sizeid: sizeId,
    num,
  })),
});

const count = async (...counts: [SkuIds, number][]) =>
  (await send(inventoryOps.saveStockTake, { jsonparam: bodyOf(counts) })).pk;
/**
 * Clear flag 1 also sets goods to zero that were not counted. By default they are left alone.
 */
const handle = async (billids: string, clearflag: 0 | 1 = 0) =>
  (await send(countHandlingOps.save, { jsonparam: { billids, clearflag } })).pk;

test('a handling books the differences at the time of the count, and can be taken back', async () => {
  const id = await count([SMALL, 8], [LARGE, 0]);
  // The sale comes after the count, so it must not be taken for a missing piece. The count found 8
  // of 10 and 0 of 4, differences of -2 and -4. Applied to 9 and 4, they give 7 and 0.
  sell(1);
  expect(stock()).toEqual([9, 4]);
  const handling = await handle(id);
  expect(stock()).toEqual([7, 0]);
  const { dataList } = await send(countHandlingOps.list, {});
  expect(dataList).toMatchObject([{ id: handling, surplusnum: '0', missingnum: '6' }]);

  // While the handling stands, its count can be neither handled again nor edited. Taking the
  // handling back restores 9 and 4 and lists the count as open again.
  await expect(handle(id)).rejects.toThrow('already been updated');
  const edit = { ...bodyOf([[SMALL, 9]]), action: 'edit' as const, pk: id };
  await expect(send(inventoryOps.saveStockTake, { jsonparam: edit })).rejects.toThrow('no longer change');

  await send(countHandlingOps.remove, { pk: handling });
  expect(stock()).toEqual([9, 4]);
  const open = await send(inventoryOps.stockTakes, { jsonparam: { handleflag: '0' } });
  expect(open.dataList).toMatchObject([{ id }]);
});

test('counts of the same goods add up, and a later sale of a pending bill is no difference', async () => {
  // The pending sale exists before the counts, but its 2 pieces leave the stock only with the
  // later edit. The counts of 6 and 4 add up to the 10 pieces of that time, so there is no
  // difference, and the stock ends at 10 - 2 = 8.
  const pending = sell(2, true);
  const ids = [await count([SMALL, 6]), await count([SMALL, 4])];
  shop.book.edit(pending.id, { isPending: false }, BY);
  await handle(ids.join());
  expect(stock()).toEqual([8, 4]);
});

test.each([
  ['older', 0],
  ['newer', 1],
])(
  'missing pieces that two counts found are booked once, when the %s one is handled first',
  async (_, first) => {
    // Both counts found 8 of 10. Booking each difference on its own would take off 2 twice and
    // leave 6, so the second handling has to see what the first has corrected.
    const ids = [await count([SMALL, 8]), await count([SMALL, 8])];
    const handling = await handle(ids[first]!);
    await handle(ids[1 - first]!);
    expect(stock()).toEqual([8, 4]);
    // The second handling builds on the first.
    if (first === 0)
      await expect(send(countHandlingOps.remove, { pk: handling })).rejects.toThrow('Count handling');
  },
);

test.each([
  ['nobody has counted go to 0 on request', false, 0],
  ['another count of the day has stay as they are', true, 4],
])('goods that %s', async (_, isCounted, expected) => {
  const id = await count([SMALL, 9]);
  // The second count is saved but never handled. That it exists is enough to keep the large coats
  // at 4 instead of clearing them, and its quantity of 1 isn't booked.
  if (isCounted) await count([LARGE, 1]);
  await handle(id, 1);
  expect(stock()).toEqual([9, expected]);
});

test('a recount still corrects its goods after an older count was handled with one of other goods', async () => {
  const first = await count([SMALL, 8]);
  const recount = await count([SMALL, 9]);
  // This handling contains a count newer than the recount, but of large coats only. The small ones
  // were handled by the older count alone, so the recount still applies to them and takes their
  // stock from 8 to 9.
  await handle([first, await count([LARGE, 4])].join());
  await handle(recount);
  expect(stock()).toEqual([9, 4]);
});

test('goods that were adjusted after a count stay as they are, and are corrected by a later count', async () => {
  const adjust = (num: number) =>
    send(stockAdjustmentOps.save, {
      jsonparam: { hashkey: '', styleid: COAT, invid: SHOP, details: [{ colorid: '1', sizeid: '1', num }] },
    });
  const early = await count([SMALL, 15], [LARGE, 3]);
  // The adjustment already brings the small coats from 10 to 15. Booking the early count's
  // difference of 5 as well would make 20, so they are skipped, while the large ones go from 4 to
  // 3. The later count of 14 was made after the adjustment and corrects them again.
  await adjust(5);
  await handle(early, 1);
  expect(stock()).toEqual([15, 3]);
  await handle(await count([SMALL, 14]));
  expect(stock()).toEqual([14, 3]);
});

test('a quantity that an edit changes was counted then, and the others when they were saved', async () => {
  const id = await count([SMALL, 10], [LARGE, 4]);
  const other = await count([SMALL, 9]);
  // The sale leaves 8 and 3. The edit enters 8 small coats anew, which matches the stock after the
  // sale, while the unchanged 4 large ones still match the stock before it. Neither differs, so
  // handling changes nothing. With one time for both quantities, one of them would be corrected
  // wrongly.
  shop.book.post(saleKind, { shopId: SHOP, lines: [line(SMALL, 2), line(LARGE, 1)] }, BY);
  const jsonparam = {
    ...bodyOf([
      [SMALL, 8],
      [LARGE, 4],
    ]),
    action: 'edit' as const,
    pk: id,
  };
  await send(inventoryOps.saveStockTake, { jsonparam });
  await handle(id);
  expect(stock()).toEqual([8, 3]);
  // It was counted before the edit.
  await handle(other);
  expect(stock()).toEqual([8, 3]);
});

test('a count is only saved after a question if its goods have moved since the form was opened', async () => {
  const save = (counts: [SkuIds, number][], fields: Partial<StockTakeBody> = {}) =>
    send(inventoryOps.saveStockTake, { jsonparam: { ...bodyOf(counts), openSeconds: 60, ...fields } });
  // Sold just now, while the form claims to have been open for 60 seconds, so the sale falls
  // within the count.
  sell(1);
  // The refusal is caught and kept as a value, because its `msgId` is needed to confirm the
  // question in the next save.
  const question = await save([
    [SMALL, 10],
    [LARGE, 4],
  ]).catch((refusal) => refusal);
  expect(question).toMatchObject({
    enableSkip: 1,
    message: expect.stringMatching(/still right\?\n.*: 9 \(was 10\)$/),
  });
  const { pk } = await save(
    [
      [SMALL, 9],
      [LARGE, 4],
    ],
    { skipMsgIds: question.msgId },
  );
  // What an edit leaves as it was is not asked about again.
  await save(
    [
      [SMALL, 9],
      [LARGE, 3],
    ],
    { action: 'edit', pk },
  );
  await handle(pk);
  expect(stock()).toEqual([9, 3]);
});

test('a quantity is only corrected after a question if its goods have moved since it was entered', async () => {
  const pk = await count([SMALL, 9], [LARGE, 4]);
  // The sale falls between the first entry of 9 and its correction. Although the form opens only
  // now, with `openSeconds` 0, the question looks back to that first entry and reports 8, formerly
  // 10.
  sell(2);
  const correct = (num: number, fields: Partial<StockTakeBody> = {}) => {
    const counts = bodyOf([
      [SMALL, num],
      [LARGE, 4],
    ]);
    const jsonparam = { ...counts, action: 'edit' as const, pk, openSeconds: 0, ...fields };
    return send(inventoryOps.saveStockTake, { jsonparam });
  };
  const question = await correct(10).catch((refusal) => refusal);
  expect(question).toMatchObject({ enableSkip: 1, message: expect.stringMatching(/: 8 \(was 10\)$/) });
  await correct(8, { skipMsgIds: question.msgId });
  // No question this time: the 8 that it replaces was entered after the sale, and nothing has
  // moved since.
  await correct(7);
  await handle(pk);
  expect(stock()).toEqual([7, 4]);
});

// The quantity sent is a difference, not a new stock: 4 large coats and 2 more make 6. The same
// `hashkey` sent twice is refused, so a repeated request can't add the pieces again.
test('an adjustment changes the stock by its difference, once', async () => {
  const details = [{ colorid: '1', sizeid: '2', num: 2 }];
  const jsonparam = { hashkey: 'adjustment-1', styleid: COAT, invid: SHOP, details };
  await send(stockAdjustmentOps.save, { jsonparam });
  await expect(send(stockAdjustmentOps.save, { jsonparam })).rejects.toThrow('already been saved');
  expect(stock()).toEqual([10, 6]);
  const { dataList } = await send(stockAdjustmentOps.list, { styleid: COAT });
  expect(dataList).toMatchObject([{ num: '2', beforenum: '4', afternum: '6' }]);
});

test('only staff of the warehouse applications enter and process counts without a right', async () => {
  // Gives the role of staff member 105 an empty menu, so the request is refused for lack of
  // permission. The later change of `loginMode` alone lifts that, with the role still empty.
  shop.set.table(postRights).add({
    id: shop.set.table(staff).get('105').roleids,
    trees: { [RoleTree.menu]: [] },
    columns: {},
    params: {},
    dataRights: {},
  });
  send = testRequester(service, SECOND_SHOP_LOGIN);
  await expect(count([SMALL, 8])).rejects.toThrow('permission');
  shop.set.table(staff).change('105', { loginMode: '0,1' });
  await handle(await count([SMALL, 8]));
  expect(stock()).toEqual([8, 4]);
});
