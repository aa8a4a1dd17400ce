/*
 * Runs stock counts from entry to the update of the stock against a local service, with the real
 * form and handling stores. Several stores opened on the same count play the part of several
 * people, and sales posted straight to the service's book play goods that move meanwhile. The
 * service and its book are shared by the tests, so counts saved earlier are still there later, and
 * the handling tests have to untick them.
 */
import { container } from '@client/base/container/storeContainer';
import { inventoryOps, type StockTakeBody } from '@client/contract/inventory';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { stockTakeKind } from '../../../../local-server/book/kinds/stockTake';
import { pricedLine } from '../../../../local-server/book/lines';
import { skuStock } from '../../../../local-server/book/stock';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestShop } from '../../../../local-server/TestShop';
import { TestService } from '../../../../local-server/testing';
import { InventoryFormStore } from '../handling/InventoryFormStore';
import { InventoryHandleListStore } from '../handling/InventoryHandleListStore';
import { fInventoryFormStore } from './fInventoryFormStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
});
afterAll(() => service.stop());

/**
 * An empty id starts a new count, any other id loads the stored one. The tests with two people
 * need a separate store from each call, as each store stands for one open form.
 */
async function open(id = '') {
  const store = container.resolve(fInventoryFormStore);
  store.setID(id);
  if (id) await store.loadForm();
  else store.setModel(null);
  return store;
}

/**
 * Follows the way of "Save mine": the first save has to be refused, because the version and
 * settledByOthers come from its error. saveOver then takes up the stored count, and the second
 * save sends the result.
 */
async function saveMine(form: fInventoryFormStore) {
  const { extErrorInfo } = await form.save().catch((error) => error);
  await form.saveOver(extErrorInfo.version, extErrorInfo.settledByOthers);
  await form.save();
}

const shownTotal = (store: fInventoryFormStore) => store.fromItemsMap.get('totalNum')?.value;

test('a count in boxes is saved in pieces, and keeps its unit, codes and zeros in the next save', async () => {
  const form = await open();
  // Two boxes of 12 make the total of 24 pieces; the line with 0 adds nothing but has to stay in
  // the count.
  const boxes = { conversionUnit: '7', show_conversionUnit: 'box', conversionCoefficient: '12' };
  await form.setSkus([
    testLine({ sku: '10003_1_1', num: 2, ...boxes, _fromUniCode: 'A1' }),
    testLine({ sku: '10004_1_1', num: 0 }),
  ]);
  expect(shownTotal(form)).toBe(24);
  const { pk } = await form.save();

  const saved = await open(pk);
  expect(saved.skus).toMatchObject([{ num: 2, ...boxes }, { num: '0' }]);
  expect(shownTotal(saved)).toBe(24);
  expect(saved.fromItemsMap.get('deliver')?.value).toBe(form.usertStore.user?.name);
  expect(saved.billHasSameUniCodeSku('A1')).toBe(true);
  expect(saved.getAutoBackEnable().canBack).toBe(true);
  await saved.save();

  // Takes the first two saves that the service has recorded, so no earlier test may save a count.
  const [first, second] = service
    .callsOf(inventoryOps.saveStockTake)
    .map(({ params }) => params['jsonparam'] as StockTakeBody);
  expect([first, second]).toMatchObject([{ action: 'add' }, { action: 'edit', pk }]);
  // The number may arrive as text, hence the plus sign. Both saves must send 24: if the loaded
  // line came back as 24 boxes, the second save would send 288.
  const sent = ({ details }: StockTakeBody) =>
    details.map(({ num, unitId, uniCodes }) => [+num, unitId, uniCodes]);
  expect(sent(first!)).toEqual([
    [24, '7', 'A1'],
    [0, undefined, undefined],
  ]);
  expect(sent(second!)).toEqual(sent(first!));
});

test('a saved count is corrected, even if the service does not return its id', async () => {
  const form = await open();
  await form.setSkus([testLine({ sku: '10003_1_1', num: 2 })]);
  const { pk } = await form.save();
  // Takes the id and its companions out of the loaded answer. The save must still be an edit with
  // the pk that was asked for, as an add would leave two counts.
  const unnamed = { pk: undefined, billno: undefined, version: undefined, handleflag: undefined };
  service.change(inventoryOps.loadStockTake, unnamed);
  const saved = await open(pk);
  saved.skuDidChnagedAtIndex({ num: 3 }, 0, '10003');
  await saved.save();
  const { jsonparam } = service.callsOf(inventoryOps.saveStockTake).at(-1)!.params;
  expect(jsonparam).toMatchObject({ action: 'edit', pk });
});

test('the draft of a count keeps the moment from which moved goods are asked about', async () => {
  const { book } = new TestShop(service);
  const sku = { styleId: '10003', colorId: '1', sizeId: '1' };
  const form = await open();
  await form.setSkus([testLine({ sku: '10003_1_1', num: 5 })]);
  // The draft is taken before the sale is posted, so the goods move after the moment that the
  // draft carries.
  const draft = form.buildDraft();
  const lines = [pricedLine(sku, { num: '1', price: '9', cost: '9' })];
  book.post(saleKind, { shopId: '1', lines }, { operatorId: '101' });

  const restored = await open();
  // The time since opening is sent in whole seconds, and the test itself may take less than one.
  // Moving the opening back by 60 000 ms puts the sale clearly after it.
  const openedEarlier = { ...draft, openedAt: draft.openedAt! - 60_000 };
  restored.restoreDraft(openedEarlier);
  const question = await restored.save().catch((error) => error);
  expect(question.message).toMatch(/still right/);
  // Sending the id of the question back counts as the answer, and the save goes through.
  await restored.save({ skipMsgIds: question.msgId });
});

test('two people who count one room keep what each of them has counted', async () => {
  const first = await open();
  await first.setSkus([testLine({ sku: '10003_1_1', num: 12 }), testLine({ sku: '10004_1_1', num: 5 })]);
  const { pk } = await first.save();
  // Both open the same version before either saves, so the later save meets a count that has
  // changed.
  const [mine, colleague] = [await open(pk), await open(pk)];
  colleague.skuDidChnagedAtIndex({ num: 17 }, 0, '10003');
  await colleague.save();
  // The index counts lines within the style, so 0 is the first line of 10004. The result 17 and 6
  // shows that neither old number, 12 or 5, came back with the other person's save.
  mine.skuDidChnagedAtIndex({ num: 6 }, 0, '10004');
  await saveMine(mine);
  const saved = await open(pk);
  expect(saved.skus.map(({ num }) => Number(num))).toEqual([17, 6]);
});

test('a count whose save had no response does not replace the correction of a colleague', async () => {
  const mine = await open();
  await mine.setSkus([testLine({ sku: '10003_1_1', num: 12 }), testLine({ sku: '10004_1_1', num: 5 })]);
  // The save is carried out but its answer is lost, so the form knows no id while the book already
  // holds the count.
  service.loseAnswer(inventoryOps.saveStockTake, 3);
  await expect(mine.save()).rejects.toThrow();
  // The form got no id, so it is read from the newest count in the book.
  const { id } = new TestShop(service).book.validBills(stockTakeKind).at(-1)!;
  const colleague = await open(id);
  colleague.skuDidChnagedAtIndex({ num: 17 }, 0, '10003');
  await colleague.save();
  mine.skuDidChnagedAtIndex({ num: 6 }, 0, '10004');
  await expect(mine.save()).rejects.toThrow(/save again/);
  await saveMine(mine);
  expect((await open(id)).skus.map(({ num }) => Number(num))).toEqual([17, 6]);
});

test('"Save mine" still asks about goods that have moved during the count', async () => {
  const { book } = new TestShop(service);
  const sku = { styleId: '10004', colorId: '1', sizeId: '1' };
  const first = await open();
  await first.setSkus([testLine({ sku: '10004_1_1', num: 5 })]);
  const { pk } = await first.save();

  // The real function is kept before the spy is set, since the replacement would otherwise call
  // itself without end.
  const { now } = Date;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() - 60_000);
  // Opened with the clock a minute back, so the sale below falls into the time of this count. The
  // clock is put right before the colleague opens his.
  const mine = await open(pk);
  clock.mockRestore();
  const colleague = await open(pk);
  const count = (form: fInventoryFormStore, num: number) =>
    form.skuDidChnagedAtIndex({ num }, 0, sku.styleId);
  count(colleague, 6);
  await colleague.save();
  const lines = [pricedLine(sku, { num: '1', price: '9', cost: '9' })];
  book.post(saleKind, { shopId: '1', lines }, { operatorId: '101' });
  count(mine, 7);
  // The save after saveOver has to ask too. If the opening time restarted with the stored count,
  // the sale would lie before it and pass unnoticed.
  await expect(saveMine(mine)).rejects.toThrow(/still right/);
});

test('a day that the user has chosen for the update of the stock stays when another shop is chosen', async () => {
  const handling = container.resolve(InventoryFormStore);
  await handling.load();
  // The day is chosen before the shop, so a change of shop that reset it would show up after the
  // next load.
  handling.setDate('2026-05-04');
  handling.setShop('2', 'Riverside Arcade');
  await handling.load();
  expect(handling.date).toBe('2026-05-04');
});

test('a whole count of two people sets the stock to what they have counted, and back', async () => {
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  const { book } = new TestShop(service);
  const stock = (styleId: string, sizeId: string) =>
    Number(skuStock(book, '1', { styleId, colorId: '1', sizeId }));
  // Four cases: counted on both shelves, corrected to 0, deleted from its count, and never
  // counted.
  const stocks = () => [stock('10003', '1'), stock('10003', '2'), stock('10004', '1'), stock('10005', '1')];
  const before = stocks();

  const shelf = await open();
  await shelf.setSkus([
    testLine({ sku: '10003_1_1', num: 7 }),
    testLine({ sku: '10003_1_2', num: 4 }),
    testLine({ sku: '10004_1_1', num: 9 }),
  ]);
  const { pk } = await shelf.save();
  const secondShelf = await open();
  await secondShelf.setSkus([testLine({ sku: '10003_1_1', num: 5 })]);
  const { pk: secondPk } = await secondShelf.save();
  const corrected = await open(pk);
  // Index 1 is the second line of 10003, size 2. A count of 0 and a deleted line differ: the first
  // sets the stock to 0, the second leaves the stock alone.
  corrected.skuDidChnagedAtIndex({ num: 0 }, 1, '10003');
  corrected.deleteSKU('10004', 0);
  await corrected.save();

  const handling = container.resolve(InventoryFormStore);
  await handling.load();
  // Counts come ticked from the load, so toggling the others leaves just these two.
  for (const { id } of handling.counts) if (id !== pk && id !== secondPk) handling.toggle(id);
  // Either shelf may come first, so both orders of the sum are accepted.
  expect(await handling.findCountedTwice()).toEqual([expect.stringMatching(/: (7 \+ 5|5 \+ 7)$/)]);
  await handling.handle();
  // 7 + 5 gives 12 and the corrected size gives 0, while the last two keep their stock because
  // uncounted goods are not cleared here.
  expect(stocks()).toEqual([12, 0, before[2], before[3]]);

  const handled = container.resolve(InventoryHandleListStore);
  const [latest] = await handled.load(true);
  // Deleting the update has to undo it completely, including the stock that was set to 0.
  await handled.deleteInventory(latest!.id);
  expect(stocks()).toEqual(before);
});

test('goods with several lines in one count are not named as counted twice', async () => {
  const first = await open();
  // The same goods stand on two lines because their codes differ. Counted twice means in two
  // counts, so these lines must not raise the question.
  await first.setSkus([
    testLine({ sku: '10003_1_1', num: 1, _fromUniCode: 'B1' }),
    testLine({ sku: '10003_1_1', num: 1, _fromUniCode: 'B2' }),
  ]);
  const second = await open();
  await second.setSkus([testLine({ sku: '10004_1_1', num: 2 })]);
  const saved = [(await first.save()).pk, (await second.save()).pk];
  const handling = container.resolve(InventoryFormStore);
  await handling.load();
  for (const { id } of handling.counts) if (!saved.includes(id)) handling.toggle(id);
  expect([handling.checkedIds.size, await handling.findCountedTwice()]).toEqual([2, []]);
});
