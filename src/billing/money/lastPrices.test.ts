import { container } from '@client/base/container/storeContainer';
import { selectMatOps } from '@client/contract/selectMats';
import { stockOps } from '@client/contract/stock';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { BLACK, M, S } from '../goods/testGoods';
import { markSecondSales } from '../lines/secondSale';
import { testLine } from '../lines/testLines';
import { priceScannedLine } from '../scan/configSku';
import { billSession, chooseCustomer, payments } from '../testBillSession';
import type { ModifyType } from '../tools/batch/batchActions';
import { ModifyPriceModalStore } from '../tools/batch/ModifyPriceModalStore';
import { findMissingLastPriceSpus, loadLastPrices, refreshLastPrice } from './lastPrices';

const session = billSession();

/** A bill with black S and black M of one style at 10. The customer last bought S at half of `price`. */
async function setUp(params?: Record<string, string>, skuPriceFlag = '0', price = 300) {
  const store = await session.open(params);
  const { goods } = session;
  const styleId = goods.addStyle({ skuPriceFlag, special: '0' });
  for (const size of [S, M]) goods.addSku(styleId, BLACK, size);
  const [customerId, otherId] = [goods.addPartner(), goods.addPartner()];
  goods.post(customerId, styleId, [{ num: 1, price, discount: 0.5 }]);
  await goods.sync();
  await chooseCustomer(store, customerId);
  await store.setSkus([S, M].map((size) => testLine({ sku: `${styleId}_${BLACK}_${size}` })));
  await store.loadMatsModels();
  return { store, styleId, otherId, prices: () => store.skus.map(({ realprice }) => realprice) };
}

test.each<[string, Record<string, string>, string, number[]]>([
  ['style', {}, '0', [150, 150]],
  ['SKU', { sc_enableSkuPrice: '1' }, '1', [150, 10]],
  ['style with discounts by goods', { sales_discount_mode: '3' }, '0', [150, 150]],
])('last prices per %s', async (_, params, skuPriceFlag, expected) => {
  const { store, prices } = await setUp(params, skuPriceFlag);
  await loadLastPrices(store, store.spus);
  expect(prices()).toEqual(expected);
  expect(payments(store)).toEqual({ cash: expected[0]! + expected[1]! });
});

test.each([
  [{}, '0'],
  [{ sc_enableSkuPrice: '1' }, '1'],
])('goods that the customer once got for nothing keep their price (%j)', async (params, skuPriceFlag) => {
  const { store, prices } = await setUp(params, skuPriceFlag, 0);
  await loadLastPrices(store, store.spus);
  expect([prices(), findMissingLastPriceSpus(store.spus)]).toEqual([[10, 10], []]);
});

test.each([
  ['last', {}, selectMatOps.lastSalePrice, 300],
  ['fixed', { sales_fix_discount: '1' }, selectMatOps.fixedPriceBatch, 170],
] as const)(
  'lines of a style that are priced together ask for its %s price once',
  async (_, params, op, price) => {
    const { store, styleId } = await setUp(params);
    session.service.reset();
    session.service.change(selectMatOps.fixedPriceBatch, {
      dataList: [{ styleId, originalPrice: 200, price: 170 }],
    });
    const { pricing, spus } = store;
    const priced = store.skus.map((line) => priceScannedLine(line, spus[0]!.matModel!, pricing));
    expect((await Promise.all(priced)).map((line) => line.price)).toEqual([price, price]);
    expect(session.service.callsOf(op)).toHaveLength(1);
  },
);

test('the fixed-discount mode takes fixed prices instead, and special prices are exempt', async () => {
  const { store, styleId, prices } = await setUp({ sales_fix_discount: '1' });
  store.skuDidChnagedAtIndex({ specialpriceflag: 1 }, 1, styleId);
  session.service.change(selectMatOps.fixedPriceBatch, {
    dataList: [{ styleId, originalPrice: 200, price: 170 }],
  });
  await loadLastPrices(store, store.spus);
  expect([prices(), store.skus[0]?.originalPrice]).toEqual([[170, 10], '200']);
});

test('a failed batch leaves the prices, and the retry fetches them', async () => {
  const { store, prices } = await setUp();
  session.service.fail(selectMatOps.lastPriceBatch, { code: -1, msg: 'busy' });
  await loadLastPrices(store, store.spus);
  expect([prices(), findMissingLastPriceSpus(store.spus).length]).toEqual([[10, 10], 1]);
  await refreshLastPrice(store);
  await refreshLastPrice(store);
  expect(prices()).toEqual([150, 150]);
  expect(session.service.callsOf(selectMatOps.lastPriceBatch)).toHaveLength(2);
});

test('a typed price stays when last prices arrive later', async () => {
  const { store, styleId, prices } = await setUp();
  const type = (index: number, price: number) =>
    store.skuDidChnagedAtIndex({ price, discount: 1, realprice: price }, index, styleId);
  session.service.fail(selectMatOps.lastPriceBatch, { code: -1, msg: 'busy' });
  await loadLastPrices(store, store.spus);
  type(0, 8);
  await refreshLastPrice(store);
  expect(prices()).toEqual([8, 150]);

  const release = session.service.hold(selectMatOps.lastPriceBatch);
  const late = loadLastPrices(store, store.spus);
  type(1, 7);
  release();
  await late;
  expect(prices()).toEqual([150, 7]);
});

test.each<[ModifyType, (batch: ModifyPriceModalStore) => void, number]>([
  ['modifyPrice', (batch) => batch.batchModifyPrice({ isReplace: true, num: 8 }), 8],
  ['modifyNum', (batch) => batch.batchModifyNum({ isReplace: true, num: 2 }), 150],
])(
  'last prices that arrive during or after a batch (%s) replace only prices that it has not set',
  async (modifyType, apply, price) => {
    const { store, styleId, prices } = await setUp();
    const other = session.goods.addStyle({ special: '0', skuPriceFlag: '0' });
    await session.goods.sync();
    session.goods.post(store.customerItemValue, other, [{ num: 1, price: 300, discount: 0.5 }]);
    await store.setSkus([
      testLine({ sku: `${styleId}_${BLACK}_${S}` }),
      testLine({ sku: `${other}_${BLACK}_${S}` }),
    ]);
    const release = session.service.hold(selectMatOps.lastPriceBatch);
    const late = loadLastPrices(store, store.spus);
    const batch = container.resolve(ModifyPriceModalStore);
    const open = () => {
      batch.setParams({ billFormStore: store, modifyType });
      batch.copySpuList(store.spus);
      batch.updateItemCheckStatus(0);
      apply(batch);
    };
    open();
    release();
    await late;
    batch.passValue();
    expect(prices()).toEqual([price, 150]);

    session.service.fail(selectMatOps.lastPriceBatch, { code: -1, msg: 'busy' });
    await loadLastPrices(store, store.spus);
    open();
    batch.passValue();
    await refreshLastPrice(store);
    expect(prices()).toEqual([price, 150]);
  },
);

test('an editor that was opened before the last price arrived does not make the old one final', async () => {
  const { store, styleId } = await setUp();
  const release = session.service.hold(selectMatOps.lastPriceBatch);
  const late = loadLastPrices(store, store.spus);
  const edited = store.getNewSku(store.skus[0]!);
  release();
  await late;
  store.skuDidChnagedAtIndex({ ...edited, num: 2 }, 0, styleId);
  expect(findMissingLastPriceSpus(store.spus)).toHaveLength(1);
  await refreshLastPrice(store);
  expect(store.totalsum).toBe(450);
});

test("second-sale marks follow the customer, and the previous customer's responses are dropped", async () => {
  const { store, otherId, prices } = await setUp();
  const marks = () => store.skus.map(({ repFlag }) => repFlag);
  await markSecondSales(store);
  expect(marks()[0]).toBe('1');

  const releases = [selectMatOps.lastPriceBatch, selectMatOps.secondSale].map((op) =>
    session.service.hold(op),
  );
  const late = [loadLastPrices(store, store.spus), markSecondSales(store)];
  await chooseCustomer(store, otherId);
  store.updateLines((line) => ({ ...line, repFlag: '0' }));
  for (const release of releases) release();
  await Promise.all(late);
  expect([prices(), marks()]).toEqual([
    [10, 10],
    ['0', '0'],
  ]);
});

test('findNoneInvSkus finds the taken lines without stock, and nothing when the request fails', async () => {
  const { store, styleId, otherId } = await setUp();
  session.goods.post(otherId, styleId, [{ sku: `${BLACK}_${M}`, num: 2 }], { kind: purchaseKind });
  const lines = [...store.skus, { ...store.skus[0]!, num: -1 }];
  expect(await store.findNoneInvSkus(lines)).toEqual([store.skus[0]]);
  session.service.fail(stockOps.current, { code: -1, msg: 'busy' });
  expect(await store.findNoneInvSkus(lines)).toEqual([]);
});
