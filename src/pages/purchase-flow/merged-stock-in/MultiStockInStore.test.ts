/*
 * Runs MultiStockInStore against a local test service to pin down which checked and entered
 * quantities survive when the list changes. A test sets the answer of the list request, loads,
 * enters or checks something, then changes the answer and loads again. As the store names a SKU by
 * its joined detIds, another set of orders gives the same goods a new id, and the input has to
 * move to it. Results are mostly read through checkedDetails(), the order lines that a save would
 * send.
 */
import { container } from '@client/base/container/storeContainer';
import { sumField } from '@client/base/math/sumField';
import { mergedReceiptOps, type StyleToReceive } from '@client/contract/mergedReceipts';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { MultiStockInStore } from './MultiStockInStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * Builds one style with one SKU. By default its only order line is the id plus "1" with 5 to come,
 * so style('2') has the detId "21". The skus are JSON text because the store parses them, and the
 * style has no restNum of its own, so the store sums it from the SKUs.
 */
const style = (id: string, details = [{ detId: `${id}1`, restNum: '5' }]): Partial<StyleToReceive> => ({
  id,
  skus: JSON.stringify([{ styleId: id, restNum: sumField(details, 'restNum'), details }]),
});

test('quantities that were entered stay when further pages load', async () => {
  startTestSession(service);
  const store = container.resolve(MultiStockInStore);
  service.change(mergedReceiptOps.list, { dataList: [style('1')] });
  await store.load(true);
  // Enters 2 of the 5 without a check mark.
  store.changeDetails(store.choice.lines[0]!, [2]);
  service.change(mergedReceiptOps.list, { dataList: [style('1'), style('2')] });
  await store.load(false);
  const quantities = () => store.choice.lines.map((line) => store.choice.quantityOf(line));
  // The 2 was entered; the 5 is the start value of the newly loaded SKU, its restNum.
  expect(quantities()).toEqual([2, 5]);
});

test('check marks and quantities stay when a colleague has received the first of the orders', async () => {
  startTestSession(service);
  const store = container.resolve(MultiStockInStore);
  const orders = [
    { detId: '1', restNum: '5' },
    { detId: '2', restNum: '4' },
  ];
  service.change(mergedReceiptOps.list, { dataList: [style('1', orders)] });
  await store.load(true);
  // Nothing of the first order and 3 of the second, so the SKU's quantity is 3 of 9.
  store.changeDetails(store.choice.lines[0]!, [0, 3]);
  store.choice.checkAll();
  // Without order "1" the SKU's id changes from "1_2" to "2", so its input must be found again by
  // detId.
  service.change(mergedReceiptOps.list, { dataList: [style('1', orders.slice(1))] });
  await store.list.reloadShown();
  expect(store.checkedDetails()).toMatchObject([{ detId: '2', num: 3 }]);
});

test('goods that are not received with the others stay checked, with their quantities', async () => {
  startTestSession(service);
  const store = container.resolve(MultiStockInStore);
  service.change(mergedReceiptOps.list, { dataList: [style('1'), style('2')] });
  await store.load(true);
  for (const sku of store.choice.lines) store.changeDetails(sku, [2]);
  store.choice.checkAll();
  service.change(mergedReceiptOps.list, { dataList: [style('2')] });
  store.setSearchText('2');
  await store.load(true);
  service.change(mergedReceiptOps.save, { code: 0 });
  // Only the listed goods, here style 2, are passed on. The save then forgets the input of listed
  // and passed lines, and style 1 is neither.
  await store.save(store.choice.chosenOf(store.choice.lines));
  expect(store.checkedDetails()).toMatchObject([{ detId: '11', num: 2 }]);
});

test.each([
  ['received one order', ['1', '2'], ['2']],
  ['received the other order', ['1', '2'], ['1']],
  ['ordered more', ['1'], ['1', '2']],
])('a quantity that was entered before the check mark stays when a colleague has %s', async (_, ...ids) => {
  startTestSession(service);
  const store = container.resolve(MultiStockInStore);
  // The first list of detIds becomes the answer before the colleague's change, the second the one
  // after it.
  const [before, after] = ids.map((detIds) => ({
    dataList: [
      style(
        '1',
        detIds.map((detId) => ({ detId, restNum: '5' })),
      ),
    ],
  }));
  service.change(mergedReceiptOps.list, before!);
  await store.load(true);
  store.choice.type(store.choice.lines, '3');
  service.change(mergedReceiptOps.list, after!);
  await store.list.reloadShown();
  // The 3 has moved to the SKU's new id, but moving an entered quantity must not check it.
  expect(store.checkedDetails()).toEqual([]);
  store.choice.checkAll();
  expect(store.checkedDetails()).toMatchObject([{ num: 3 }]);
});

test('what was received without a response is not received on another order', async () => {
  startTestSession(service);
  const store = container.resolve(MultiStockInStore);
  const orders = ['1', '2'].map((detId) => ({ detId, restNum: '5' }));
  service.change(mergedReceiptOps.list, { dataList: [style('1', orders)] });
  await store.load(true);
  store.choice.type(store.choice.lines, '5');
  store.choice.checkAll();
  // The save rejects, so it never gets to forgetInput() and the store still holds the 5 as
  // checked.
  service.loseAnswer(mergedReceiptOps.save, 20);
  await expect(store.save()).rejects.toThrow();
  service.reset();
  service.change(mergedReceiptOps.list, { dataList: [style('1', orders.slice(0, 1))] });
  await store.load(true);
  // The 5 must not pass to order "1", which is still listed with 5 to come; otherwise the same
  // goods would be received twice.
  expect(store.checkedDetails()).toEqual([]);
});

const TODAY = { detId: '1', restNum: '5' };
const OLDER = { detId: '2', restNum: '7' };

// Columns: typed before the first check, typed after the older order appears, and the total
// expected of style 1. Merely checked, the carried 5 grows to 5 + 7 = 12. A typed 3 stays 3, and a
// 5 typed later stays 5 although it equals the carried quantity.
test.each([
  ['all of it, if it was only checked', undefined, undefined, 12],
  ['what was entered', 3, undefined, 3],
  ['what was entered later, also if that is what was checked', undefined, 5, 5],
])(
  '"Select all" receives of a style whose other orders were not listed before %s',
  async (_, entered, enteredLater, total) => {
    startTestSession(service);
    const store = container.resolve(MultiStockInStore);
    const show = async (dataList: Partial<StyleToReceive>[]) => {
      service.change(mergedReceiptOps.list, { dataList });
      await store.load(true);
    };
    await show([style('1', [TODAY])]);
    if (entered) store.choice.type(store.choice.lines, String(entered));
    store.choice.checkAll();
    await show([style('1', [OLDER, TODAY]), style('2')]);
    if (enteredLater) store.choice.type(store.choice.lines.slice(0, 1), String(enteredLater));
    store.handleClickCheckAll();
    // The added 5 is style 2, which is listed later and taken whole.
    expect(sumField(store.checkedDetails(), 'num')).toBe(total + 5);
  },
);

// The last column is whether the SKU is checked under the other date, and its quantity. With
// "fewer", 12 are checked; the listed SKU shows 5 and the other 7 stay with the former one. With
// "others" no order is shared, so the SKU is unchecked and shows its own 7.
test.each([
  ['older ones, too', [TODAY], [OLDER, TODAY], [true, 5]],
  ['fewer', [OLDER, TODAY], [TODAY], [true, 5]],
  ['others', [TODAY], [OLDER], [false, 7]],
])(
  'what was checked is received, neither more nor less, if other dates list %s',
  async (_, orders, others, shown) => {
    startTestSession(service);
    const store = container.resolve(MultiStockInStore);
    const show = async (details: typeof orders, date: string) => {
      service.change(mergedReceiptOps.list, { dataList: [style('1', details)] });
      store.setDate(date, date);
      await store.load(true);
    };
    // Sorted by detId, since moving lines between SKUs may change their order but not what is
    // received.
    const received = () => store.checkedDetails().sort((one, other) => one.detId.localeCompare(other.detId));
    await show(orders, '2026-03-02');
    store.choice.checkAll();
    const checked = received();
    await show(others, '2026-03-03');
    const [sku] = store.choice.lines;
    expect([store.choice.isChecked(sku!), store.choice.quantityOf(sku!)]).toEqual(shown);
    expect(received()).toEqual(checked);
    await show(orders, '2026-03-02');
    // Back on the first date, everything has returned to the listed SKU and no hidden remainder is
    // left.
    expect([store.choice.hidden, received()]).toEqual([[], checked]);
  },
);
