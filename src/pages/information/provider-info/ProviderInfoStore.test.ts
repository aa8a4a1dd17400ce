/*
 * Runs the provider stores against a local test service shared by all tests here. The tests check
 * that separately requested figures agree with each other, that amounts are masked without the
 * right to them, that paging resumes after a failure, and that late responses are dropped. Each
 * test begins a new session through `newStore`, and `asked` reads back the parameters of the goods
 * requests that reached the service.
 */
import { container } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { providerOps } from '@client/contract/providers';
import { waitFor } from '@testing-library/react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { GoodsPurchaseDetailStore } from './GoodsPurchaseDetailStore';
import { ProviderInfoStore } from './ProviderInfoStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

async function newStore(mobile?: string) {
  await startLoadedTestSession(service, { mobile });
  const store = container.resolve(ProviderInfoStore);
  // The page normally sets the id, so a store resolved on its own needs it before the first load.
  store.id = '9001';
  return store;
}

const figure = ({ basicData }: ProviderInfoStore, key: string) =>
  basicData.find((each) => each.key === key)?.value;
/**
 * Decimal sums keep amounts exact, where adding floating point numbers could make equal totals
 * differ. The leading 0 gives an empty list a total as well.
 */
const total = (values: (string | number | undefined)[]) => String(decimalMath.plus(0, ...values));
const asked = () => service.callsOf(providerOps.purchaseDetails).map(({ params }) => params);

test('the figures, the classes, the goods and the purchases of a style agree', async () => {
  const store = await newStore();
  await Promise.all([
    store.loadStatisticsData(),
    store.loadPieClassData(),
    store.loadPurchaseGoodsData(true),
  ]);
  const goods = store.purchaseGoodsData;
  expect(goods.length).toBeGreaterThan(0);
  // Only the first page is loaded, so the sums agree as long as the sample goods fit on it.
  expect(total(goods.map(({ tableData }) => tableData.purchaseMoney))).toBe(figure(store, 'purchaseMoney'));
  // The classes are net of returned goods.
  const returned = `-${figure(store, 'backNum')}`;
  // With 10 pieces bought and 2 returned, the slices have to add up to 10 + -2 = 8.
  expect(total(store.pieData.map(({ sum }) => sum))).toBe(total([figure(store, 'purchaseNum'), returned]));
  // For all shops the goods request leaves `shopId` out, while the class request sends it empty.
  expect(asked()[0]).not.toHaveProperty('shopId');
  expect(service.callsOf(providerOps.classes)[0]?.params).toHaveProperty('shopId', '');

  const style = goods[0]!.originalData;
  const detail = container.resolve(GoodsPurchaseDetailStore);
  await detail.load({ ...style, scope: store.scope });
  // Bills with a negative total are left out, because the purchase amount of the style is compared
  // before returns are taken off.
  const taken = detail.bills.map((bill) => bill.total).filter((sum) => Number(sum) > 0);
  expect(total(taken)).toBe(style.purchaseMoney);
  expect(total(detail.colorGroups.flatMap(({ children }) => children.map(({ num }) => num)))).toBe(
    style.actualNum,
  );
});

// The first case signs in as another user, the second keeps the default user and changes a role
// parameter.
test.each([
  ['purchase prices', '13800000005', {}],
  ['amounts', undefined, { show_money: '0' }],
])('amounts are hidden without the right to %s', async (_, mobile, roleParams) => {
  await newStore(mobile);
  for (const [code, val] of Object.entries(roleParams)) {
    container.resolve(BizParamsStore).updateRoleParam(code, val);
  }
  // A second store is resolved after the parameters have changed, because the constructor already
  // reads the rights to choose its columns.
  const store = Object.assign(container.resolve(ProviderInfoStore), { id: '9001' });
  // The number 0 is stored as '0', the value for all shops.
  store.setShop({ value: 0, name: '' });
  await Promise.all([store.loadStatisticsData(), store.loadPurchaseGoodsData(true)]);
  expect(store.basicData.filter(({ showUnit }) => showUnit).map(({ value }) => value)).toEqual([
    '***',
    '***',
    '***',
  ]);
  expect(store.purchaseGoodsData[0]?.tableData.purchaseMoney).toBe('***');
});

test('a failed page is requested again with the order of the first page', async () => {
  const store = await newStore();
  store.onColSortItemClick({ dataIndex: 'purchaseNum' });
  await store.loadPurchaseGoodsData(true);
  service.fail(providerOps.purchaseDetails, { code: -1, msg: 'Refused' });
  await expect(store.loadPurchaseGoodsData()).rejects.toThrow('Refused');
  await store.loadPurchaseGoodsData();
  // Page 1 loads, page 2 is refused, and page 2 is asked for again instead of page 3. Matching an
  // array also compares its length, so this proves that there were exactly three requests.
  expect(asked()).toMatchObject(['1', '2', '2'].map((pageNo) => ({ pageNo, orderBy: 'purchaseNum' })));
});

test('responses for a period that was left are dropped', async () => {
  const store = await newStore();
  // Holding both operations keeps the first responses back until after the period has changed.
  const releases = [providerOps.purchaseFigures, providerOps.purchaseDetails].map((op) => service.hold(op));
  const load = () => Promise.all([store.loadStatisticsData(), store.loadPurchaseGoodsData(true)]);
  const late = load();
  // Both requests have to reach the service first, otherwise they might not be the ones held.
  await waitFor(() => expect([...asked(), ...service.callsOf(providerOps.purchaseFigures)]).toHaveLength(2));
  // The new period is expected to have no purchases, so anything but '0' and an empty list at the
  // end must come from the late responses.
  store.setPeriod({ start: '2001-01-01', end: '2001-01-02' });
  await load();
  for (const release of releases) release();
  await late;
  expect([figure(store, 'purchaseNum'), store.purchaseGoodsData]).toEqual(['0', []]);
});
