/*
 * Exercises the store against a prepared book: bills are posted, the store is opened, and its
 * sections, tiles, shops and columns are compared with the expected figures. The local storage
 * keys for the last shop and the columns carry over between openings, which some cases use on
 * purpose, so they are removed after each test.
 */
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { localStorage } from '@client/base/storage/localStorage';
import { goodsStatisticOps, type ShopStockRow } from '@client/contract/goodsStatistics';
import type { ListResult } from '@client/contract/operation';
import { BLACK, M, S, WHITE } from '@/billing/goods/testGoods';
import { CHECKKEYS_LOCAL } from '@/components/color-size-table/stockStatistics';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { saleOrderKind } from '../../../../local-server/book/kinds/saleOrder';
import { setUpDetailTests } from '../detail/testDetailStore';
import { GoodsStatisticsCheckInvStore } from './GoodsStatisticsCheckInvStore';

const prepare = setUpDetailTests();
/**
 * Must equal the key inside the store, which is not exported; otherwise the cleanup and the
 * unknown-shop case would touch a different entry.
 */
const LAST_SHOP = 'goods_statistics_check_inv_last_shop_id';

// Without this, the "all shops" choice saved by one test would decide the starting shop of the
// next.
afterEach(() => Promise.all([LAST_SHOP, CHECKKEYS_LOCAL].map((key) => localStorage.remove({ key }))));

/**
 * `open` waits for the stock load, so callers can check the results immediately.
 */
async function openStock(styleid: string, isFromOwe = false) {
  const store = container.resolve(GoodsStatisticsCheckInvStore);
  await store.open(styleid, isFromOwe);
  return store;
}

test('the stock follows the bills, and a removed colour still shows its stock', async () => {
  // The style keeps only black, so the white stock received below belongs to a removed colour.
  const { goods, styleid, dwid } = await prepare({ style: { colorids: BLACK } });
  // The removal marks need the style record on the device; without it nothing is marked.
  await goods.sync();
  const received = [{ num: 10 }, { sku: `${BLACK}_${M}`, num: 4 }, { sku: `${WHITE}_${S}`, num: 7 }];
  goods.post(dwid, styleid, received, { kind: purchaseKind });
  goods.post(dwid, styleid, [{ num: 3 }]);
  // The sale order reserves goods without moving them. Black S has 10 - 3 = 7 in stock and 7 - 2 =
  // 5 available.
  goods.post(dwid, styleid, [{ num: 2 }], { kind: saleOrderKind });

  const store = await openStock(styleid, true);
  // Three rows exceed the limit of two, so the section starts collapsed. The black subtitle begins
  // with 7 + 4 = 11; white has a single size and gets no subtitle.
  const [section] = store.shopSections;
  expect(section).toMatchObject({
    id: '1',
    hasMore: true,
    colorGroups: [
      {
        delFlag: false,
        subTitle: expect.stringMatching(/^\(11\D/),
        children: [
          { sizeid: S, invnum: '7', ordernum: '2', availStockNum: '5', toltalnum: '3' },
          { invnum: '4' },
        ],
      },
      { delFlag: true, subTitle: undefined, children: [{ invnum: '7', delFlag: false }] },
    ],
  });
  // Stock is 7 + 4 + 7 = 18, available is 18 - 2 = 16, and 2 are still to be delivered.
  expect(store.figures(false).map(({ value }) => value)).toEqual(['18', '16', '2', '18']);
  expect(store.getSectionRow(section?.colorGroups ?? [])).toEqual([0, 1]);
  store.changeShowMore('1');
  expect(store.shopSections[0]).toMatchObject({ needMore: true, hasMore: false });
});

test('rows alone give the tiles, the names of the shops, and what is hidden from the user', async () => {
  const { goods, service, styleid, dwid } = await prepare();
  goods.post(dwid, styleid, [{ num: 10 }, { sku: `${BLACK}_${M}`, num: 4 }], { kind: purchaseKind });
  goods.post(dwid, styleid, [{ num: 2 }], { kind: saleOrderKind });
  // Removes the sums and shop names from the response and hides one field, so the store has to sum
  // the rows and look up the names itself.
  service.change<ListResult<ShopStockRow>>(goodsStatisticOps.stock, ({ dataList = [] }) => ({
    sumrow: undefined,
    dataList: dataList.map((row) => ({
      ...row,
      invname: undefined,
      fullyUnauthorizedFields: ['purednum'],
    })),
  }));
  const store = await openStock(styleid);
  expect(store.shopSections.map(({ name }) => name)).toEqual([store.currentShopName]);
  // 10 + 4 = 14 in stock, 14 - 2 = 12 available. The fourth tile is missing because the total over
  // all stock needs `sumrow`.
  expect(store.figures(false).map(({ value }) => Number(value))).toEqual([14, 12, 2]);
  // The masked `purednum` keeps its place as "***", while the three tiles that depend on `sumrow`
  // are gone.
  expect(store.figures(true).map(({ value }) => String(value))).toEqual(['14', '12', '2', '***', '0']);
});

test('a chosen shop is announced and remembered, unless it can no longer be viewed', async () => {
  const { styleid } = await prepare();
  const onChange = jest.fn();
  const subscription = DeviceEventEmitter.addListener(EventTypes.changeCurShop, onChange);
  const store = await openStock(styleid);
  expect(store.shopList.map(({ id }) => String(id))).toEqual(['0', '1', '2', '3']);
  // Index 0 is the added "all shops" entry, so the stock of three shops comes back.
  await store.chooseShop(0);
  subscription.remove();
  expect(onChange.mock.calls).toEqual([[{ shopId: '0' }]]);
  expect(store.shopSections.map(({ id }) => id)).toEqual(['1', '2', '3']);
  // A second opening reads the choice back from storage.
  expect((await openStock(styleid)).currentShopName).toBe('All shops');

  // No shop has this id, so opening falls back to the default shop.
  await localStorage.save({ key: LAST_SHOP, data: '77' });
  expect((await openStock(styleid)).currentShopId).toBe('1');
});

// The last row shows two rules: a saved `disNum` is dropped while allocations are off, and the
// figures follow the store's order instead of the saved one.
test.each([
  [undefined, '0', ['invnum', 'availStockNum', 'ordernum', 'purednum']],
  [undefined, '1', ['invnum', 'availStockNum', 'ordernum', 'purednum', 'disNum']],
  [['availSaleStockNum', 'disNum', 'toltalnum'], '0', ['toltalnum', 'availSaleStockNum']],
])('with the stored columns %j and allocations %s, the figures are %j', async (stored, shown, keys) => {
  const { styleid } = await prepare({ params: { sc_stock_show_dis_num: shown } });
  // Saved before opening, because the store reads the columns while it opens.
  if (stored) await localStorage.save({ key: CHECKKEYS_LOCAL, data: stored });
  const { tabData } = await openStock(styleid);
  expect(tabData.map(({ key }) => key)).toEqual(['propdresColorName', 'propdresSizeName', ...keys]);
});
