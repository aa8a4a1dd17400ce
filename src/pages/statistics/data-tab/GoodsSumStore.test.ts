/*
 * Checks the goods section against a local test service, with a loaded session and a store
 * resolved before each test. The tests cover how figures are merged and hidden, which parameters
 * the two lists send, what happens to shown rows when the ranking changes or fails, and what the
 * link to the whole list carries.
 */
import { container } from '@client/base/container/storeContainer';
import { saleSumOps } from '@client/contract/saleSums';
import { statisticsOps } from '@client/contract/statistics';
import type { ReportParams } from '@/components/report/ReportParams';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { SaleWellTableStore } from '../sellers/SaleWellTableStore';
import { GoodsSumStore } from './GoodsSumStore';
import { getListStyleId } from './goodsDetail';

let service: TestService;
let store: GoodsSumStore;

beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  service.reset();
  await startLoadedTestSession(service);
  store = container.resolve(GoodsSumStore);
});
afterAll(() => service.stop());

/**
 * Looks through both groups of figures, so a test can name a key without knowing its group. An
 * unknown key throws.
 */
const shownValue = (key: string) =>
  [...store.goodsSaleData, ...store.goodsInvData].find((item) => item.key === key)!.value;

test('a missing figure keeps its value, and the stock value needs the right to see costs', async () => {
  await store.load();
  const sold = shownValue('saleNum');
  // The text "0" counts as a value and replaces the old one, while saleNum is absent and keeps
  // what the load gave it.
  store.resetGoodsData({ invNum: '0', invValue: '1200' });
  expect(['saleNum', 'invNum', 'invValue'].map(shownValue)).toEqual([sold, '0', '¥1,200']);
  container.resolve(BizParamsStore).updateSensitiveField('purprice', '0');
  // Even an empty response has to mask the amount, or the ¥1,200 from before would stay readable.
  store.resetGoodsData({});
  expect(shownValue('invValue')).toBe('***');
});

test('an error response without a message rejects with a default message', async () => {
  // A code other than 0 counts as a failure although the request itself went through. The empty
  // msg makes the store use its own text.
  service.change(statisticsOps.goods, { code: 3, msg: '' });
  await expect(store.load()).rejects.toThrow('could not be loaded');
});

test('for all shops, the best sellers are requested without a shop, and the slow sellers with "0"', async () => {
  // Reads the parameters of the latest call, so each check has to follow its own load.
  const asked = (operation: typeof saleSumOps.bestSellers | typeof saleSumOps.slowSellers) =>
    service.callsOf(operation).at(-1)?.params;
  await store.loadSaleGoodsList();
  expect(asked(saleSumOps.bestSellers)).toMatchObject({ groupByShop: '0', prodate1: store.startDate });
  expect(asked(saleSumOps.bestSellers)).not.toHaveProperty('invid');
  await store.loadSaleBadList();
  expect(asked(saleSumOps.slowSellers)).toMatchObject({ invid: '0' });
  expect(asked(saleSumOps.slowSellers)).not.toHaveProperty('prodate1');

  expect(store.saleGoodList[0]).toMatchObject([
    '1',
    { styleCode: store.saleGoodModels[0]!.code },
    {},
    {},
    {},
  ]);
  // Rows outside the list, here -1 and 99, give an empty id instead of throwing.
  expect([-1, 0, 99].map((row) => getListStyleId(store.saleGoodModels, row))).toEqual([
    '',
    store.saleGoodModels[0]!.styleid,
    '',
  ]);
  // A response without dataList counts as an empty list, not as a failure.
  service.change(saleSumOps.bestSellers, { dataList: undefined });
  await store.loadSaleGoodsList();
  expect(store.saleGoodList).toEqual([]);
});

test('a best seller has its name, but that of the shop in a ranking by shop', async () => {
  const shown = async (groupByShop: boolean) => {
    service.change(saleSumOps.bestSellers, { dataList: [{ code: 'A1', name: 'Coat', invname: 'Quay' }] });
    store.setGroupByShop(groupByShop);
    await store.loadSaleGoodsList();
    return store.saleGoodList[0]![1];
  };
  expect(await shown(false)).toMatchObject({ styleCode: 'A1', styleName: 'Coat' });
  expect(await shown(true)).toMatchObject({ styleCode: 'Quay', styleName: 'A1' });
});

test('the best sellers stay until those of each shop are there, but not if these fail to load', async () => {
  await store.loadSaleGoodsList();
  const rows = store.saleGoodModels;
  store.setGroupByShop(true);
  // toBe compares the reference: changing the switch alone must not touch the rows.
  expect(store.saleGoodModels).toBe(rows);
  service.fail(saleSumOps.bestSellers, { code: -1, msg: 'busy' });
  // The rows on show are not separated by shop but the switch now asks for that, so the failed
  // load has to remove them.
  await expect(store.loadSaleGoodsList()).rejects.toThrow();
  expect(store.saleGoodModels).toEqual([]);
});

test.each([false, true])('the whole list is separated by shop like the ranking: %s', (groupByShop) => {
  store.setGroupByShop(groupByShop);
  const page = container.resolve(SaleWellTableStore);
  // Feeds the payload of the section's link to the page that it opens, so the test fails if the
  // two disagree on the form of the parameters.
  page.setRouteParam(store.linkOf(store.configData.saleGood!).payLoad as ReportParams);
  expect(page.getFilterParam({ splitDate: true })).toMatchObject({
    groupByShop: groupByShop ? '1' : '0',
    prodate1: store.startDate,
  });
});
