/*
 * Tests the purchase reports against a local test service and a loaded session. The first table
 * checks which filters come out of the parameters a page is opened with. The second follows a row
 * of each purchase order list to its details and compares the two. The last test looks at the
 * request that reached the service.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { purchaseSumOps } from '@client/contract/purchaseSums';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { PurchageByCodeStore } from './PurchageByCodeStore';
import { PurchageSumByProviderReturnStore } from './PurchageSumByProviderReturnStore';
import { PurchageSumByProviderStore } from './PurchageSumByProviderStore';
import { PurchaseOrderByProvStore } from './PurchaseOrderByProvStore';
import { PurchaseOrderByShopStore } from './PurchaseOrderByShopStore';
import { PurchaseOrderByStyleStore } from './PurchaseOrderByStyleStore';
import type { PurchaseOrderDetailParams } from './PurchaseOrderDetailParams';
import { PurchaseOrderDetailStore } from './PurchaseOrderDetailStore';

/**
 * Shared by all tests of this file, so the calls it has recorded may stem from an earlier test.
 */
let service: TestService;
beforeAll(async () => {
  // The service has to run before the session starts, because the session is loaded from it.
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

/**
 * The period expected wherever a page does not take over dates.
 */
const today = { prodate1: dateUtil.currentDate(), prodate2: dateUtil.currentDate() };
const january = { prodate1: '2026-01-01', prodate2: '2026-01-31' };
const shop = { shopId: '2', shopName: 'Station Road' };

// Each entry holds a store, the parameters it is opened with and the filters expected. The two
// entries for PurchageSumByProviderStore belong together: with isFromStatistics January is taken
// over, without it the report stays on today. The purchase orders by style and the returns take
// January without that flag. The shop arrives as invid for orders and as shopid for the others.
test.each([
  [PurchaseOrderByStyleStore, { ...january, ...shop }, { ...january, invid: '2' }],
  [PurchageSumByProviderStore, { ...january, ...shop, isFromStatistics: true }, { ...january, shopid: '2' }],
  [PurchageSumByProviderStore, january, today],
  [PurchageByCodeStore, { ...january, ...shop, isFromStatistics: true }, { ...january, shopid: '2' }],
  [PurchageSumByProviderReturnStore, { ...january, ...shop }, { ...january, shopid: '2' }],
  [
    PurchageSumByProviderReturnStore,
    { filterParams: { maindwid: { value: 'Mill', paramValue: '9001' } } },
    { ...today, maindwid: '9001' },
  ],
])('%p opened with %j filters by %j', (Store, params, filters) => {
  // The type names just the two methods used, as the stores in the table have different row types.
  const store = container.resolve<{ setRouteParam(params: object): void; getPdfParam(): object }>(Store);
  store.setRouteParam(params);
  expect(store.getPdfParam()).toEqual(filters);
});

// Each entry holds a list, the id parameter its link must carry and the detail field that this id
// makes the same on all lines.
test.each([
  [PurchaseOrderByStyleStore, 'styleid', 'mat_code'],
  [PurchaseOrderByProvStore, 'dwid', 'providername'],
  [PurchaseOrderByShopStore, 'shopid', 'shopname'],
])(
  'the lines behind a row of %p have its sums, and no order by what they share',
  async (Store, param, shared) => {
    const store = container.resolve<PurchaseOrderByStyleStore>(Store);
    store.setRouteParam();
    await store.load(true);
    // The assertions rely on the test data having at least one row, with an id that can be opened.
    const { screen, payLoad } = store.linkOf(store.rows[0]!)!;
    // Exactly one id may be passed on. A filter named like another id would show up here as a
    // second key.
    expect([screen, Object.keys(payLoad!).filter((key) => /^(styleid|dwid|shopid)$/.test(key))]).toEqual([
      'PurchaseOrderDetail',
      [param],
    ]);

    // The details are opened with the link's own payload, so that both ends of the link are tested
    // together.
    const details = container.resolve(PurchaseOrderDetailStore);
    details.setRouteParam(payLoad as PurchaseOrderDetailParams);
    await details.load(true);
    const { num, restnum } = store.rows[0]!.originData;
    expect(details.bottomItems.map(({ titleValue }) => titleValue)).toEqual(
      expect.arrayContaining([num, restnum]),
    );
    // For the list by provider the payload has dwid, so providername must be gone from the sort
    // choices.
    expect(details.sortItems.map(({ key }) => key)).not.toContain(shared);
  },
);

// Goes through load, so it covers the way from the changed filter to the parameters sent.
test('a typed style name is sent as a filter', async () => {
  const store = container.resolve(PurchageByCodeStore);
  store.setRouteParam();
  store.changeFilterParam('stylename', 'coat');
  await store.load(true);
  // Takes the last recorded call, which is the one made by the load above.
  expect(service.callsOf(purchaseSumOps.byCode).at(-1)!.params).toMatchObject({
    stylename: 'coat',
    ...today,
  });
});
