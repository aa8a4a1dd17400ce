/*
 * Checks the filter store against a local test service: which parameters a search sends, and what
 * stays listed when a load fails. One service and one set of goods are started for the whole run,
 * and the tests read the recorded goods requests to see what was sent.
 */
import { container } from '@client/base/container/storeContainer';
import { selectMatOps } from '@client/contract/selectMats';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { BillType } from '@/billing/BillType';
import type { BillContext } from '@/billing/goods/pickingParams';
import { TestGoods } from '@/billing/goods/testGoods';
import { dictionaryRow, inputRow, yearRow } from '@/components/list-filter/rowMakers';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../../local-server/testing';
import { FilterSelectStore } from './FilterSelectStore';

let service: TestService;
let goods: TestGoods;
beforeAll(async () => {
  service = await TestService.start();
  goods = await TestGoods.start(service, { default_stdprice: '1' });
});
afterAll(() => service.stop());

/**
 * Sets the store up without loading, so a test can still change choices first. The price row is
 * there because its key is handled apart, and `brandid` because it gets an option list.
 */
function open(bill: BillContext = { billType: BillType.Sale }) {
  const store = container.resolve(FilterSelectStore);
  store.setup(
    bill,
    ['price', 'designer', 'brandid'].map((key) => inputRow(key, key)),
  );
  return store;
}

/**
 * Undefined until a goods request was made, hence the optional chaining in the expectations.
 */
const lastRequest = () => service.callsOf(selectMatOps.goods).at(-1)?.params;

test("the prices are the bill's, else the customer's, else the default ones; a purchase has its own", async () => {
  const [dwid, untyped] = [goods.addPartner({ pricetype: '2' }), goods.addPartner({ pricetype: '9' })];
  await goods.sync();
  // The bill's '3' beats the customer's '2'; a bill type of '0' counts as unset, so '2' is sent;
  // the customer's '9' gives way to the default '1'. The purchase order ignores its customer and
  // sends '0'.
  const cases: [BillContext, object][] = [
    [{ dwid, priceTypeSid: '3' }, { stdpricetype: '3' }],
    [{ dwid, priceTypeSid: '0' }, { stdpricetype: '2' }],
    [{ dwid: untyped }, { stdpricetype: '1' }],
    [
      { dwid, billType: BillType.PurchaseOrder },
      { stdpricetype: '0', purchaseFlag: 1 },
    ],
  ];
  for (const [bill, sent] of cases) {
    // The case is spread last, so its own bill type replaces the sale.
    await open({ billType: BillType.Sale, ...bill }).loadFirstPage();
    expect(lastRequest()?.['jsonparam']).toMatchObject(sent);
  }
});

test.each([
  ['an id', { id: '7' }],
  ['a sid', { sid: '7' }],
])('a year with %s only is sent by it', (_, ids) => {
  const userStore = container.resolve(UserStore);
  const sql_year = [{ ...ids, name: '2026' }];
  // Must be set before `open()`, since `setup` copies the years into the store.
  userStore.basicDictModel = { ...userStore.basicDictModel, sql_year };
  expect(dictionaryRow('year1', 'Year', sql_year).data?.map(({ paramValue }) => paramValue)).toEqual([
    '',
    '7',
  ]);
  expect(yearRow('year').dropDownDatas).toEqual([{ name: '2026', paramValue: '7' }]);
  expect(open().yearList).toEqual([{ id: '7', name: '2026' }]);
});

test('a price is sent as both bounds, and a choice without an id is not sent', async () => {
  const store = open();
  store.updateParamValueWithKey('99', '99', 'price');
  // The id 0 is not blank, so the name is not sent in its place, and being falsy it is then
  // dropped.
  store.updateParamValueWithKey('Nobody', 0, 'designer');
  await store.loadFirstPage();
  expect(lastRequest()?.['jsonparam']).toMatchObject({ priceGte: '99', priceLte: '99' });
  expect(lastRequest()?.['jsonparam']).not.toHaveProperty('designer');
});

test('a failed search leaves the listed rows, and is repeated at their end', async () => {
  const store = open();
  await store.loadFirstPage();
  // Holds the array listed before the failure, to compare with afterwards.
  const { goodsList } = store;
  store.setSearchText('S8001');
  service.fail(selectMatOps.goods, { code: -1, msg: 'Busy' });
  await store.loadFirstPage();
  expect([store.refreshState, store.goodsList]).toEqual([RefreshState.Failure, goodsList]);
  // The first page was the one that failed, so this call asks for it again, now with the new
  // search text.
  await store.loadNextPage();
  expect(store.goodsList).toMatchObject([{ code: 'S8001' }]);
});

test('a failed page is repeated, with the search of the listed rows', async () => {
  const store = open();
  await store.loadFirstPage();
  store.setSearchText('not confirmed');
  service.fail(selectMatOps.goods, { code: -1, msg: 'Busy' });
  await store.loadNextPage();
  expect([store.refreshState, store.goodsList.length]).toEqual([RefreshState.Failure, 20]);
  await store.loadNextPage();
  expect(lastRequest()).toMatchObject({ curpageno: '2' });
  // Two pages of 20 with 40 different ids: the second page was added once and repeats no row of
  // the first.
  expect(new Set(store.goodsList.map(({ id }) => id)).size).toBe(40);
});
