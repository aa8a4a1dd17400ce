/*
 * Drives the delivery page's store against the local server and checks its requests, its counts
 * and the resulting stock. Most tests start with `openOwed`, which saves goods that Ann is owed,
 * opens the page for her and returns helpers to fill in quantities and to read the totals again.
 * Quantities then go out through `save`, or through `saveToWaitDeliver` and the store of the
 * waiting list. Other customers, purchases or a colleague's changes are put straight into the
 * server's book or saved through the API, so the page sees them only after a load.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { DeliverType } from '@client/contract/DeliverType';
import type { AnswerOf } from '@client/contract/operation';
import { owedGoodsOps, waitDeliverOps } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import { MORE_THAN_OWED, type OrderDeliveryBody, saleDeliveryOps } from '@client/contract/saleDeliveries';
import { selectMatOps } from '@client/contract/selectMats';
import { soundPlayer } from '@client/platform/sound/simulator';
import { when } from 'mobx';
import { BLACK, M, S } from '@/billing/goods/testGoods';
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { salesSession } from '@/pages/sale-flow/testSalesSession';
import type { BillKind } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { pricedLine } from '../../../../local-server/book/lines';
import { stockOf } from '../../../../local-server/book/stock';
import { sumRows } from '../../../../local-server/core/sums';
import { timeText } from '../../../../local-server/core/times';
import { skus } from '../../../../local-server/seed/goods';
import { shops } from '../../../../local-server/seed/organisation';
import { openOtherSkus } from './openOtherSkus';
import { isCharge } from './owedGroups';
import { SaleDeliverNewBillStore } from './SaleDeliverNewBillStore';
import { SaleWaitDeliverListStore } from './SaleWaitDeliverListStore';

const session = salesSession();
/**
 * `openOwed` compares its params with this very object, so a copy with the same settings would
 * create an order instead of a sales bill.
 */
const SEPARATE = { sales_deliver_separate_mode: '1', sales_show_distribute: '1' };

/** A page with what the customer Ann is owed. */
async function openOwed(
  lines: (line: (fields?: Partial<BillLine>, size?: string) => BillLine) => BillLine[],
  params: Record<string, string> = SEPARATE,
) {
  const started = await session.start(params);
  const { ann, line, goods, styleId } = started;
  const isSeparate = params === SEPARATE;
  if (isSeparate) {
    // Sales bills are saved through the same API that the app uses, while orders come from the
    // session's helper. Both hold the same lines, so a test can run on either kind of debt.
    const jsonparam = { action: 'add' as const, dwid: ann.id, details: lines(line) };
    await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
  } else await started.order({ details: lines(line) });
  const store = container.resolve(SaleDeliverNewBillStore);
  const customer = { id: ann.id, title: ann.name };
  await store.open(isSeparate ? DeliverType.Sale : DeliverType.SaleOrder, customer);
  // The sum of the style's stock rows, over all shops and sizes. A test that buys nothing starts
  // at 0, so each delivered piece shows as a negative number: 2 delivered pieces give -2.
  const stock = () => Number(sumRows(stockOf(bookOf(goods.set), { styleId }), 'num'));
  // Reads again before it looks, so the three numbers are those of the server: still owed, on the
  // wait-deliver list, and in stock.
  const owed = async () => {
    await store.reloadShown();
    return [store.totalOwingNum, store.disTotalNum, stock()];
  };
  // The quantities go by position in the shown lines. A 0 also unchecks its line, so `send(2, 0)`
  // delivers from the first line alone. Lines beyond the given quantities keep what they had.
  const send = (...quantities: number[]) => {
    for (const [index, quantity] of quantities.entries()) {
      const detail = store.choice.lines[index]!;
      store.choice.setQuantity(detail, quantity);
      store.choice.check([detail], quantity > 0);
    }
    return store.checkGroupData;
  };
  return { ...started, store, owed, send };
}

// The same steps run for both kinds of debt, because the store saves them through different
// requests. They also lead to different history screens, which `listScreen` checks.
test.each([
  ['sales bills', SEPARATE, 'SaleDeliverHistory'],
  ['orders', { sales_order_deliver_mode: '7', sales_show_distribute: '1' }, 'BillCenter'],
])(
  'goods owed on %s are delivered, set aside, and delivered from the list',
  async (_, params, listScreen) => {
    const { store, owed, send, ann } = await openOwed(
      (line) => [line({ num: 5 }), line({ num: 3 }, M)],
      params,
    );
    // 5 and 3 pieces are owed, nothing is set aside and no stock has moved.
    expect(await owed()).toEqual([8, 0, 0]);
    store.setRemark(store.bills.rows[0]!, 'In two parts');
    const config = await store.save(send(2, 0));
    // An input without a value would keep the sent text.
    expect(store.remarkOf({ ...store.bills.rows[0]!, remark: undefined })).toBe('');
    expect(store.hasChanges).toBe(false);
    expect(config).toMatchObject({ listScreen, dwid: ann.id, customerName: 'Ann', title: 'Goods delivered' });
    // 2 of the 8 pieces have left the stock, so 6 are still owed.
    expect(await owed()).toEqual([6, 0, -2]);
    store.setRemark(store.bills.rows[0]!, 'Ring twice');
    await store.saveToWaitDeliver(send(3, 0));
    // Setting 3 pieces aside is no delivery yet: they still count among the 6 owed and the stock
    // stays at -2. Only the badge rises to 3.
    expect(await owed()).toEqual([6, 3, -2]);

    const waiting = container.resolve(SaleWaitDeliverListStore);
    waiting.setUp({ deliverType: store.pageMode, isFromNewOwe: true });
    await waiting.load();
    // The remark typed on the delivery page travels with the goods that are set aside. The next
    // steps replace it on the list.
    expect(waiting.remarkOf(waiting.items[0]!)).toBe('Ring twice');
    expect(store.hasChanges).toBe(false);
    waiting.updataRem(waiting.items[0]!, 'By bus');
    await waiting.save();
    // Saving the list delivers the 3 pieces: 6 - 3 = 3 are left, the badge is back at 0 and the
    // stock falls from -2 to -5.
    expect(await owed()).toEqual([3, 0, -5]);
    await waiting.load();
    expect(waiting.items).toEqual([]);
    // The bill that was posted last is the delivery from the list, so it carries the text typed
    // there and not the earlier "Ring twice".
    expect(bookOf(session.service.state.accountSet('7001')).validBills().at(-1)?.remark).toBe('By bus');
  },
);

test('the list and the total are asked for without a type, except for one that the page was opened with', async () => {
  const { store, ann } = await openOwed((line) => [line({ num: 5 })]);
  // The parameters of each request for the total so far. The tests look at the last one, since
  // opening and loading add to the calls.
  const totalTypes = () =>
    session.service.callsOf(waitDeliverOps.total).map(({ params }) => params['jsonParam'] as object);
  expect(totalTypes().at(-1)).toEqual({ deliverType: DeliverType.Sale });
  // Opening without a customer keeps the selection of Ann, which is why her id is still in the
  // filter at the end. Opening without a type drops the type from the total.
  await store.open();
  // Empty dates are left out of the request. Otherwise the default period would stand beside
  // `dwId` in the exact comparison below.
  store.filterStore.changeFilterParam('prodate', { start: '', end: '' });
  await store.load();
  expect(totalTypes().at(-1)).toEqual({});
  const { params } = session.service.callsOf(owedGoodsOps.bills).at(-1)!;
  // No order was stored, so the newest bills come first. The values are compared as text, in the
  // form in which the request carries them.
  expect(params).toMatchObject({ orderBy: 'optime', orderByDesc: 'true' });
  expect(params['jsonParam']).toEqual({ dwId: ann.id });
});

test('the badge follows the sums of the list, else the total, and stays without either', async () => {
  const { store } = await openOwed((line) => [line({ num: 5 })]);
  const badge = async (sum: object, total: object) => {
    // The rows stay as the server gave them and only the sums are replaced, so the badge is the
    // one thing that differs between the calls.
    session.service.change<AnswerOf<typeof owedGoodsOps.bills>>(owedGoodsOps.bills, ({ data }) => ({
      data: { ...data!, sum },
    }));
    session.service.change(waitDeliverOps.total, { data: total });
    await store.load();
    // Takes the changed answers away again, so that one case does not reach the next. The store
    // itself is kept, and with it the number of the badge.
    session.service.reset();
    return store.disTotalNum;
  };
  // The order of the cases matters, because each starts from the badge of the one before. The
  // sum's 7 wins over the total's 9, then the total gives 9, then neither answers and 9 stays. The
  // last case gives 0, since null is an answer and a missing field is none.
  expect([
    await badge({ disNum: '7' }, { disNum: 9 }),
    await badge({}, { disNum: 9 }),
    await badge({}, {}),
    // The sum of no rows.
    await badge({}, { disNum: null }),
  ]).toEqual([7, 9, 9, 0]);
});

test('a style without a list of its owed colours and sizes has no lines', async () => {
  const { store } = await openOwed((line) => [line({ num: 5 })]);
  // The style has an id and a code but no list of skus. Its group is still shown, and reading its
  // lines must give an empty list and not throw.
  const rows = [{ id: '7', dwId: '1', spuDetails: [{ id: '2', code: 'A' }] }];
  session.service.change(owedGoodsOps.bills, { data: { rows } });
  await store.load();
  expect([store.groups.length, store.choice.lines]).toEqual([1, []]);
});

test('after a lost response, other goods are delivered as well, also from the list of what is set aside', async () => {
  const { store, owed, send } = await openOwed((line) => [line({ num: 5 }), line({ num: 3 }, M)]);
  // The server carries out the delivery but its answer does not arrive, so the save fails on the
  // page although the goods are gone. The reset lets the next attempt get its answer.
  const loseAnswer = async (save: () => Promise<unknown>) => {
    session.service.loseAnswer(saleDeliveryOps.deliverSales, 20);
    await expect(save()).rejects.toThrow();
    session.service.reset();
  };
  await loseAnswer(() => store.save(send(2, 0)));
  // Another line is sent now, so the attempt must count as a new delivery. If it were taken for a
  // repeat of the lost one, the result would be undefined and this piece would stay owed.
  expect(await store.save(send(0, 1))).toBeDefined();
  // Both deliveries count: 8 - 2 - 1 = 5 are owed and 3 pieces have left the stock.
  expect(await owed()).toEqual([5, 0, -3]);

  await store.saveToWaitDeliver(send(1, 1));
  const waiting = container.resolve(SaleWaitDeliverListStore);
  waiting.setUp({ deliverType: store.pageMode, isFromNewOwe: true });
  await waiting.load();
  const [first, second] = waiting.choice.lines;
  // The lines of the list start checked, as the first test delivers them without checking any. The
  // second is unchecked here so that the lost attempt holds the first one alone.
  waiting.choice.check([second!], false);
  await loseAnswer(() => waiting.save());
  waiting.choice.check([first!], false);
  waiting.choice.check([second!], true);
  expect(await waiting.save()).toBeDefined();
  // Each line on the list had 1 piece. Both have gone out once, so 5 - 2 = 3 are owed and the
  // stock is at -5.
  expect(await owed()).toEqual([3, 0, -5]);
});

test('a bill that comes again on the next page, because a newer one was saved, is delivered once', async () => {
  const { store } = await openOwed((line) => [line({ num: 5 })]);
  const [bill] = store.bills.rows;
  // The next page answers with the bill that is already listed, as happens when a newer bill moves
  // the others down by one place.
  session.service.change(owedGoodsOps.bills, { data: { rows: [bill] } });
  await store.load(false);
  store.updateCountBySale();
  store.choice.check(store.choice.lines, true);
  // The bill is listed once, so its 5 pieces are not counted as 10.
  expect([store.bills.rows.length, store.checkedTotalNum]).toEqual([1, 5]);
});

test.each([
  ['sales bills', SEPARATE],
  ['orders', { sales_order_deliver_mode: '7' }],
])(
  'what goes out in another size for goods owed on %s is as much as the line shows, also after it was set aside',
  async (_, params) => {
    // 4 pieces are owed in one size, and all that leaves the stock below is size M of the same
    // colour.
    const { store, goods, styleId } = await openOwed((line) => [line({ num: 4 })], params);
    const [detail] = store.choice.lines;
    const other = { colorId: detail!.sku.colorId, sizeId: M, colorName: 'Black', sizeName: 'M' };
    // Picks 3 pieces of size M and then types how many go out. The typed number is what counts:
    // after typing 1, a single M is sent although 3 were picked.
    const chooseOther = (num: string) => {
      store.setOtherSkus(store.choice.lines[0]!, [{ ...other, chooseNum: 3 }]);
      store.choice.type([detail!], num);
      return store.checkGroupData;
    };
    // Movements by size. A piece that left in the owed size would show up as a second row.
    const moved = () => stockOf(bookOf(goods.set), { styleId }).map(({ sizeId, num }) => [sizeId, num]);
    chooseOther('3');
    expect(store.checkedTotalNum).toBe(3);
    // The line shows 3 and a step would make it 4. That is refused even though 4 are owed, because
    // only 3 pieces were picked in the other size.
    expect(store.choice.step([detail!], 1).tooHigh).toEqual([detail]);

    await store.saveToWaitDeliver(chooseOther('1'));
    const waiting = container.resolve(SaleWaitDeliverListStore);
    waiting.setUp({ deliverType: store.pageMode, isFromNewOwe: true });
    await waiting.load();
    // The list names the size that goes out, not the one that is owed, and has the typed 1 and not
    // the picked 3.
    expect(waiting.choice.lines).toMatchObject([{ sizeId: M, size: 'M', disNum: '1' }]);
    await waiting.save();
    expect(moved()).toEqual([[M, '-1']]);

    await store.reloadShown();
    await store.save(chooseOther('2'));
    // The 2 pieces delivered directly join the 1 from the list, so M stands at -3 and 4 - 3 = 1
    // piece is still owed.
    expect(moved()).toEqual([[M, '-3']]);

    // Another device has delivered some of the pieces since the other size was chosen.
    store.setOtherSkus(store.choice.lines[0]!, [{ ...other, chooseNum: 2 }]);
    await store.reloadShown();
    // 2 pieces were picked while the page still showed the old debt. After the reload 1 is owed,
    // and the picked quantity is cut down to it.
    expect(store.checkedTotalNum).toBe(1);
  },
);

test('a delivery of more than is owed needs a consent', async () => {
  const { store, send, owed } = await openOwed((line) => [line({ num: 2 })], {
    sales_order_deliver_mode: '7',
    delver_mode7_allow_over_deliver: '1',
  });
  // The refusal carries `enableSkip`, which tells that the same request may be sent again with the
  // warning passed over. 3 pieces are sent here against 2 owed.
  await expect(store.save(send(3))).rejects.toMatchObject({ enableSkip: 1 });
  await store.save(send(3), { skipMsgIds: MORE_THAN_OWED });
  // The surplus piece leaves the stock, but the debt ends at 0 and does not become -1.
  expect(await owed()).toEqual([0, 0, -3]);
});

test('a repeated delivery is not called changed because the first one had passed over a warning', async () => {
  const { store, send, owed } = await openOwed((line) => [line({ num: 2 })]);
  // The answers stay lost until the reset, however often the request is sent again. The save
  // therefore ends in an error although the server has delivered the goods.
  session.service.loseAnswer(saleDeliveryOps.deliverSales, Number.POSITIVE_INFINITY);
  await expect(store.save(send(2), { skipMsgIds: MORE_THAN_OWED })).rejects.toThrow();
  session.service.reset();
  const alert = jest.spyOn(alertHelper, 'alert');
  // The goods are the same as in the lost attempt, so nothing is delivered twice and the result is
  // undefined. The first request had `skipMsgIds` and this one has not. That difference alone must
  // not count as changed input.
  expect(await store.save(send(2))).toBeUndefined();
  // Exactly one message is shown, and it is not the one about changed input.
  expect(alert.mock.calls.map(([error]) => String(error))).toEqual([
    expect.not.stringContaining('changed since'),
  ]);
  expect(await owed()).toEqual([0, 0, -2]);
});

test('the stock is shared out over the lines, the oldest bill first', async () => {
  // The first two lines are the same colour and size and differ in their remark, so they draw on
  // one stock. The third is another size and has a stock of its own.
  const { store } = await openOwed((line) => [
    line({ num: 3 }),
    line({ num: 3, rem: 'b' }),
    line({ num: 1 }, M),
  ]);
  const quantities = () => store.choice.lines.map((line) => store.choice.quantityOf(line));
  // Each line reports the 5 pieces of its own sku. The bill loses its creation time, so the
  // sharing must also cope with a bill that has none.
  for (const { bill, sku } of store.choice.lines) {
    sku.invNum = '5';
    bill.createoptime = undefined;
  }
  store.updateCountByStock();
  // The first line takes 3 of the 5 pieces and leaves 2 for the second. Size M has its own 5 and
  // needs 1.
  expect(quantities()).toEqual([3, 2, 1]);
  store.clearCount();
  expect(quantities()).toEqual([0, 0, 0]);
  store.updateCountBySale();
  // Filling in by debt ignores the stock, so the second line gets its full 3.
  expect(quantities()).toEqual([3, 3, 1]);
});

test('bills that load later share the rest of the stock, and another shop shares its own, until a quantity is typed', async () => {
  // Without counting by scans, lines that load later get a quantity of their own accord and do not
  // start at 0.
  jest.spyOn(UserStore.prototype, 'RFIDBill', 'get').mockReturnValue(false);
  const { store, goods, ann, styleId } = await openOwed((line) => [line({ num: 5 })]);
  // The first and the third shop of the seed data. The test depends on that order.
  const [own, , warehouse] = goods.set.table(shops).all();
  const post = (kind: BillKind, shopId: string, num: string) => {
    const sku = { styleId, colorId: BLACK, sizeId: S };
    const lines = [pricedLine(sku, { num, price: '100', cost: '40' })];
    const partnerId = kind === saleKind ? ann.id : '';
    // A minute in the past, so these bills are older than the one from `openOwed` and the sale
    // comes after it in the list.
    const earlier = { operatorId: '101', time: timeText(Date.now() - 60_000) };
    bookOf(goods.set).post(kind, { shopId, partnerId, lines, deliversLater: kind === saleKind }, earlier);
  };
  post(saleKind, own!.id, '5');
  post(purchaseKind, own!.id, '6');
  post(purchaseKind, warehouse!.id, '8');
  const quantities = () => store.choice.lines.map((detail) => store.choice.quantityOf(detail));
  // One bill a page: the newer bill loads first and the older one comes with the second page.
  store.bills.pageSize = 1;
  await store.load();
  store.updateCountByStock();
  store.choice.checkAll();
  expect(quantities()).toEqual([5]);
  await store.load(false);
  // The shop has 6 pieces. The bill of the first page already holds 5 of them, so the bill that
  // loads later gets the last one, although it is older.
  expect(quantities()).toEqual([5, 1]);

  store.setDeliveShop({ id: warehouse!.id, name: 'Warehouse' });
  await store.reloadShown();
  // The older bill comes first.
  expect(quantities()).toEqual([3, 5]);
  // A typed quantity ends the sharing. The first shop has only 6 pieces, fewer than 2 + 5, and yet
  // both quantities stay as they are after the change of shop.
  store.choice.type([store.choice.lines[0]!], '2');
  store.setDeliveShop({ id: own!.id, name: 'Shop' });
  await store.reloadShown();
  expect(quantities()).toEqual([2, 5]);
});

test('filling in quantities leaves the checked goods of an earlier search as they are', async () => {
  const { store, goods } = await openOwed((line) => [line({ num: 2 })]);
  store.updateCountBySale();
  store.choice.checkAll();
  // Bob is owed nothing, so the list becomes empty while Ann's checked line stays chosen out of
  // sight. `clearCount` works on the listed lines and must not set her 2 pieces to 0.
  store.setSelection({ type: 'customer', items: [{ id: goods.addPartner({ name: 'Bob' }), name: 'Bob' }] });
  await store.load();
  store.clearCount();
  expect([store.choice.lines.length, store.checkedTotalNum]).toEqual([0, 2]);
});

test('goods that were checked in an earlier search have taken their stock, also from an older bill', async () => {
  const { store, goods, ann, styleId } = await openOwed((line) => [line({ num: 5 })]);
  const bob = { id: goods.addPartner({ name: 'Bob' }), name: 'Bob' };
  const sku = pricedLine({ styleId, colorId: BLACK, sizeId: S }, { num: '5', price: '100', cost: '40' });
  const book = bookOf(goods.set);
  const earlier = { operatorId: '101', time: timeText(Date.now() - 60_000) };
  // 5 pieces in stock for two debts of 5. Bob's bill is the older one, but Ann is searched for
  // first.
  book.post(purchaseKind, { shopId: '1', lines: [sku] }, earlier);
  book.post(saleKind, { shopId: '1', partnerId: bob.id, lines: [sku], deliversLater: true }, earlier);
  for (const customer of [ann, bob]) {
    store.setSelection({ type: 'customer', items: [customer] });
    await store.load();
    store.updateCountByStock();
    store.choice.checkAll(true);
  }
  // Ann's checked line holds all 5 pieces while it is hidden, so nothing is left for Bob. Going by
  // the age of the bills alone would promise the same pieces to both. The listed line stands
  // before the hidden one.
  expect(store.choice.chosen.map(({ line, quantity }) => [line.bill.dwName, quantity])).toEqual([
    ['Bob', 0],
    ['Ann', 5],
  ]);
});

test('checked goods that a search hides are left out once a colleague has delivered them', async () => {
  const { store, goods } = await openOwed((line) => [line({ num: 2 }), line({ num: 3 }, M)]);
  store.choice.checkAll(true);
  const [group] = store.checkGroupData;
  store.setSelection({ type: 'customer', items: [{ id: goods.addPartner({ name: 'Bob' }), name: 'Bob' }] });
  await store.load();
  // A store of its own plays the colleague and delivers the first line with its 2 pieces. The page
  // under test learns of it only when it reloads the bills it keeps out of sight.
  await container.resolve(SaleDeliverNewBillStore).save([{ ...group!, lines: group!.lines.slice(0, 1) }]);
  await store.reloadShown();
  // The delivered line drops out of the selection and the other one keeps its 3 pieces.
  expect(store.checkedTotalNum).toBe(3);
});

test('opened for a customer, the page shows all that he is owed, whatever it was limited to before', async () => {
  const { store, goods, ann, styleId } = await openOwed((line) => [line({ num: 2 })]);
  const { filterStore } = store;
  const today = dateUtil.currentDate();
  filterStore.changeFilterParam('prodate', { start: today, end: today });
  // The limit to today is stored, so a page that is opened later starts with it.
  await filterStore.remember(filterStore.filterSections);
  const sku = pricedLine({ styleId, colorId: BLACK, sizeId: S }, { num: '3', price: '100', cost: '40' });
  const old = { partnerId: ann.id, shopId: '1', lines: [sku], deliversLater: true, prodate: '2020-01-02' };
  bookOf(goods.set).post(saleKind, old, { operatorId: '101' });
  const open = async (customer?: { id: string; title: string }) => {
    const next = container.resolve(SaleDeliverNewBillStore);
    await next.open(DeliverType.Sale, customer);
    return next.filterStore.describeFilters().length > 0 ? 'limited' : next.totalOwingNum;
  };
  // For Ann the stored limit is passed over and the old bill counts too: 2 + 3 = 5. The second
  // opening shows that the limit was only passed over and is still stored.
  expect([await open({ id: ann.id, title: 'Ann' }), await open()]).toEqual([5, 'limited']);
});

test('each shop has its own stock to share out, and shops with one warehouse share theirs', async () => {
  const { store, goods, ann, styleId } = await openOwed((line) => [line({ num: 3 })]);
  const book = bookOf(goods.set);
  const sku = pricedLine({ styleId, colorId: BLACK, sizeId: S }, { num: '4', price: '100', cost: '40' });
  const by = { operatorId: '101' };
  // The first and the third shop of the seed data. Only the third gets stock, 4 pieces.
  const [shopId, , warehouseId] = goods.set
    .table(shops)
    .all()
    .map(({ id }) => id) as [string, string, string];
  book.post(purchaseKind, { shopId: warehouseId, lines: [sku] }, by);
  // Two bills draw on the warehouse and one on the shop, each for 4 pieces. Mixing their order
  // shows that the stock goes by the shop of each bill and not by neighbouring lines.
  for (const stockShopId of [warehouseId, shopId, warehouseId])
    book.post(saleKind, { shopId, stockShopId, partnerId: ann.id, lines: [sku], deliversLater: true }, by);
  await store.load();
  const fromWarehouse = store.choice.lines.find(({ bill }) => bill.deliverInvId === warehouseId)!;
  await openOtherSkus(store, fromWarehouse);
  // No shop is chosen for the page yet, so the stock of the other sizes is asked for in the shop
  // of the bill itself.
  expect(session.service.callsOf(selectMatOps.stock).at(-1)?.params).toMatchObject({ invid: warehouseId });
  store.updateCountByStock();
  store.choice.checkAll();
  // The warehouse's 4 pieces go out once over its two bills. The lines of the shop, which has no
  // stock, add nothing.
  expect(store.checkedTotalNum).toBe(4);
  store.setDeliveShop({ id: warehouseId, name: 'Warehouse' });
  await store.load();
  store.updateCountByStock();
  // With the warehouse chosen, all the bills draw on it, and together they still get no more than
  // its 4 pieces.
  expect(store.checkedTotalNum).toBe(4);
});

test('scans count on lines with room, and say why not', async () => {
  const sample = () => session.service.state.accountSet('7001').table(skus).all();
  const { styleid, colorid, sizeid, barcode } = sample()[1]!;
  // Both lines owe 1 piece of the same goods, so the second scan has to move on to the second
  // line.
  const owed = (rem: string) => testLine({ sku: `${styleid}_${colorid}_${sizeid}`, num: 1, rem });
  // A phone with a Bluetooth scanner, where the lines start with what is owed.
  jest.spyOn(UserStore.prototype, 'RFIDBill', 'get').mockReturnValue(false);
  const { store } = await openOwed(() => [owed('a'), owed('b')]);
  const show = jest.spyOn(toast, 'show');
  // Three scans of the owed goods against 2 owed pieces, then goods that nobody is owed, then a
  // code that belongs to no goods.
  for (const code of [barcode, barcode, barcode, sample()[2]!.barcode, 'nothing'])
    await store.handleGoodsCodeScan({ code });
  // The lines already show 1 each. The first scan on a line counts from the beginning and is not
  // added to that number, or there would be no room for any scan.
  expect(store.checkedTotalNum).toBe(2);
  expect(soundPlayer.played.slice(-5)).toEqual([
    'add_mat_success.mp3',
    'add_mat_success.mp3',
    'count_out.mp3',
    'add_mat_failure.mp3',
    'add_mat_failure.mp3',
  ]);
  // The last three scans explain themselves in words. The part after the colon is cut off, since
  // it depends on the goods.
  expect(show.mock.calls.slice(-3).map(([text]) => String(text).split(':')[0])).toEqual([
    'More than what is owed',
    'Nobody is owed these goods',
    'No goods found for this code',
  ]);
});

test.each([
  ['starts with 0 where pieces are counted by scanning', true, 0],
  ['shows what it owes elsewhere', false, 3],
])(
  'a bill that loads after "Fill in" %s, and its first scanned piece is counted',
  async (_, countsScans, start) => {
    jest.spyOn(UserStore.prototype, 'RFIDBill', 'get').mockReturnValue(countsScans);
    const { styleid, colorid, sizeid, barcode } = session.service.state
      .accountSet('7001')
      .table(skus)
      .all()[1]!;
    const details = [testLine({ sku: `${styleid}_${colorid}_${sizeid}`, num: 3 })];
    const { store, goods } = await openOwed(() => details);
    // Fills in what is listed now and also sets how bills that load later start, which is what the
    // test is about.
    store.updateCountBySale();
    expect(store.choice.quantityOf(store.choice.lines[0]!)).toBe(3);
    const bob = { id: goods.addPartner({ name: 'Bob' }), name: 'Bob' };
    const jsonparam = { action: 'add' as const, dwid: bob.id, details };
    await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
    store.setSelection({ type: 'customer', items: [bob] });
    await store.load();
    expect(store.choice.quantityOf(store.choice.lines[0]!)).toBe(start);
    await store.handleGoodsCodeScan({ code: barcode });
    // The first scan counts as piece 1 in both cases: it follows a 0, or it replaces the 3 that
    // the line only showed. Ann's line was filled in but not checked, so it adds nothing.
    expect(store.checkedTotalNum).toBe(1);
  },
);

test('tags count once, also for another customer, and a refused read changes nothing', async () => {
  const { store, goods } = await openOwed((line) => [line({ num: 4 })]);
  const [detail] = store.choice.lines;
  const tags = (sizeId: string, ...codes: string[]) => ({
    mat_propdres_styleid: detail!.style.id,
    mat_propdres_colorid: detail!.sku.colorId,
    mat_propdres_sizeid: sizeId,
    num: codes.length,
    bindRfidList: codes,
  });
  store.choice.setQuantity(detail!, 2);
  // Nobody is owed size M, so the read is refused as a whole. Tag "a" is not remembered either, as
  // the next read shows by counting it.
  expect(store.handleRfidScan([tags(S, 'a'), tags(M, 'x')])).toMatchObject([{ failType: 'notFind' }]);
  expect(store.handleRfidScan([tags(S, 'a')])).toEqual([]);
  // Tag "a" is known and brings nothing. From 2 + 1 = 3, one of the two new tags fills the line to
  // the 4 owed pieces and the other is 1 too many.
  expect(store.handleRfidScan([tags(S, 'a', 'b', 'c')])).toMatchObject([{ failType: 'overCount', num: 1 }]);
  expect(store.choice.quantityOf(detail!)).toBe(4);

  const bob = { id: goods.addPartner({ name: 'Bob' }), name: 'Bob' };
  const { id: styleId } = detail!.style;
  const details = [testLine({ sku: `${styleId}_${detail!.sku.colorId}_${S}`, num: 3 })];
  const jsonparam = { action: 'add' as const, dwid: bob.id, details };
  await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
  store.setSelection({ type: 'customer', items: [bob] });
  await store.load();
  expect(store.choice.lines).toHaveLength(1);
  // Bob is owed 3 pieces, but "a" was already counted for Ann. The total stays at her 4 pieces,
  // which are still checked while hidden.
  store.handleRfidScan([tags(S, 'a')]);
  expect(store.checkedTotalNum).toBe(4);
});

test('a bill that a colleague has locked is left out', async () => {
  const { store, goods, owed } = await openOwed((line) => [line({ num: 2 })]);
  const [bill] = store.bills.rows;
  expect(await store.toggleLock(bill!)).toBeUndefined();
  store.updateCountBySale();
  store.choice.checkAll();
  // The user's own lock does not keep him from delivering.
  expect(store.checkedTotalNum).toBe(2);
  // The server's book now names someone else as the holder of the lock. The page finds out through
  // the reload in `owed`.
  bookOf(goods.set).mark(bill!.id, { lockedBy: '103' });
  await owed();
  expect(store.checkGroupData).toEqual([]);
  // The store tries to take the lock off, and the server answers with a reason instead. The text
  // may be in either language.
  expect(await store.toggleLock(store.bills.rows[0]!)).toMatch(/locked|锁定/);
});

test('without its right the success page offers no print', async () => {
  const { store, send } = await openOwed((line) => [line({ num: 2 })]);
  const rights = container.resolve(PermissionSvc);
  // The rights load on their own. Taking one away before they have arrived would be undone by the
  // answer.
  await when(() => rights.permissionIds.length > 0);
  const { id } = permissionMap.sendGoods.bill.print;
  rights.permissionIds = rights.permissionIds.filter((one) => one !== id);
  expect((await store.save(send(1)))?.bottomItems?.map(({ type }) => type)).toEqual(['billAgain']);
});

test('a scanned bill is shown until something is searched for, and its customer is left out while his goods are at 0', async () => {
  const { store, goods, ann, line, styleId, owed } = await openOwed((ofStyle) => [ofStyle({ num: 2 })]);
  const jsonparam = {
    action: 'add' as const,
    dwid: goods.addPartner({ name: 'Bob' }),
    details: [line({ num: 3 })],
  };
  const { pk } = await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
  store.setBillId({ billId: pk });
  await store.load();
  // The page was opened for Ann, but the scanned bill overrides that and shows Bob's.
  expect(store.bills.rows).toMatchObject([{ id: pk, dwName: 'Bob' }]);

  // Searching for goods drops both the scanned bill and the customer, so the bills of Ann and Bob
  // are listed together.
  store.setSelection({ type: 'goods', items: [{ id: styleId, name: 'Style' }] });
  await store.load();
  store.updateCountBySale();
  store.choice.checkAll();
  store.choice.setQuantity(store.choice.lines.find(({ bill }) => bill.id === pk)!, 0);
  // Bob's line stays checked at 0. The success page names Ann alone, as he gets nothing.
  expect(await store.save(store.checkGroupData)).toMatchObject({ dwid: ann.id, customerName: 'Ann' });
  expect(await owed()).toEqual([3, 0, -2]);
  // Bob's 0 was left out on purpose and must not count as unsaved input afterwards.
  expect(store.hasChanges).toBe(false);
});

test.each(['Ann', 'Bob'])(
  'charges and address of an order of %s wait for its goods while those of another order are delivered',
  async (name) => {
    const { store, ann, goods, line, order } = await openOwed((ofStyle) => [ofStyle({ num: 2 })], {
      sales_order_deliver_mode: '7',
    });
    const [first] = store.bills.rows;
    const freight = testLine({ sku: '901_0_0', price: 8, flag: '2' });
    // With Ann the second order falls into the same customer group as the first, with Bob it forms
    // a group of its own. The charges must wait in both cases.
    const clientid = name === 'Ann' ? ann.id : goods.addPartner({ name });
    await order({ clientid, addr: 'Pier 2', details: [line({ num: 3 }), freight] });
    store.setSelection({ type: 'customer', items: [] });
    await store.load();
    store.updateCountBySale();
    store.choice.checkAll();
    const ofOthers = store.choice.lines.filter(({ bill }) => bill.id !== first!.id);
    // The goods of the second order go to 0 while its freight keeps its quantity. That leftover
    // charge is what could wrongly bring the order into the delivery.
    for (const detail of ofOthers) if (!isCharge(detail)) store.choice.setQuantity(detail, 0);
    const { addr } = first!;
    // The address is that of the first order. "Pier 2" would appear if a line of the waiting order
    // were still in the group.
    expect(await store.save(store.checkGroupData)).toMatchObject({ dwid: ann.id, customerName: 'Ann', addr });
    const [sent] = session.service.callsOf(saleDeliveryOps.deliverOrders).at(-1)!.params['jsonParam'] as [
      OrderDeliveryBody,
    ];
    expect(sent.billList.map(({ id }) => id)).toEqual([first!.id]);
  },
);
