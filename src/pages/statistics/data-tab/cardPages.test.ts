/*
 * Checks that the figures on a card reappear among the totals of the page that the card opens. One
 * test service is filled once and then used by two logins, for whom the whole table of cards is
 * run. A test loads the section, takes the route parameters from the section's own link and loads
 * the page with them, so a filter lost on the way shows up as a different total.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import type { ReportStore } from '@/components/report/ReportStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../../../local-server/seed/accounts';
import { shops } from '../../../../local-server/seed/organisation';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { PurchageSumByProviderReturnStore } from '../purchases/PurchageSumByProviderReturnStore';
import { PurchageSumByProviderStore } from '../purchases/PurchageSumByProviderStore';
import { PurchaseOrderByStyleStore } from '../purchases/PurchaseOrderByStyleStore';
import { SaleAnalysisFormStore } from '../sale-analysis/SaleAnalysisFormStore';
import { SaleOrderByStyleStore } from '../sale-orders/SaleOrderByStyleStore';
import { SaleReturnByStyleStore } from '../sale-returns/SaleReturnByStyleStore';
import { BusinessStatisticsStore } from './BusinessStatisticsStore';
import type { CardItem } from './cardItems';
import { PurchaseStatisticsStore } from './PurchaseStatisticsStore';

const MAIN_SHOP = '1';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  const set = await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  // A search for the name of the main shop finds both.
  set.table(shops).change('2', { name: 'Market Street 2' });
  // One bill with a negative quantity for either login: 2 pieces at 10 make 20, and 3 pieces make
  // 30. The different amounts let a mix-up of the two shops be noticed.
  for (const [login, num] of [
    [ENGLISH_LOGIN, -2],
    [SECOND_SHOP_LOGIN, -3],
  ] as const) {
    const sku = { mat_propdres_styleid: '10001', mat_propdres_colorid: '1', mat_propdres_sizeid: '1' };
    await testRequester(service, login)(purchaseBillOps.save, {
      jsonparam: { action: 'add', dwid: '9001', details: [{ ...sku, num, price: 10 }] },
    });
  }
});
afterAll(() => service.stop());

type Section = BusinessStatisticsStore | PurchaseStatisticsStore;
type Report = Pick<ReportStore<object>, 'setRouteParam' | 'load' | 'bottomItems'>;

/**
 * An item with data counts through its parts alone, and its own value is ignored. The recursion
 * ends at items without data.
 */
const valuesOf = (items: readonly CardItem[]): unknown[] =>
  items.flatMap(({ data, value }) => (data ? valuesOf(data) : value));

/**
 * The key finds the card in the section's data and its link in configData, so it has to exist in
 * both.
 */
const cards: [card: string, StoreClass<Section>, key: string, StoreClass<Report>][] = [
  ['sales', BusinessStatisticsStore, 'sale', SaleAnalysisFormStore],
  ['returns', BusinessStatisticsStore, 'back', SaleReturnByStyleStore],
  ['orders', BusinessStatisticsStore, 'order', SaleOrderByStyleStore],
  ['purchases', PurchaseStatisticsStore, 'purchase', PurchageSumByProviderStore],
  ['purchase orders', PurchaseStatisticsStore, 'order', PurchaseOrderByStyleStore],
  ['returns to suppliers', PurchaseStatisticsStore, 'back', PurchageSumByProviderReturnStore],
];

// The manager's case has no shop, so setShop is not called and the section loads with its own
// default.
describe.each([
  ['the owner, who has chosen a shop', ENGLISH_LOGIN, MAIN_SHOP],
  ['the manager of a shop', SECOND_SHOP_LOGIN, undefined],
])('%s', (_, mobile, shop) => {
  // Starts a new session on the same service, so the bills saved above are there for both logins.
  beforeAll(() => startLoadedTestSession(service, { mobile }));

  test.each(cards)(
    'finds the figures of the card on the page behind it: %s',
    async (_card, Cards, key, Page) => {
      const section = container.resolve(Cards);
      // Period and shop must be set before load, because the figures and the link are both read
      // afterwards and have to describe the same choice.
      section.setDateParam({
        startDate: dateUtil.transferDaySinceToday(40),
        endDate: dateUtil.currentDate(),
      });
      if (shop) section.setShop({ value: shop });
      await section.load();
      const page = container.resolve(Page);
      page.setRouteParam(section.linkOf(section.configData[key]!).payLoad as object);
      await page.load(true);
      const figures = valuesOf(section.data.find((card) => card.key === key)!.itemList);
      // The page may have more totals than the card, and in another order. The values are compared
      // as they are shown, so the formatting has to agree as well.
      expect(page.bottomItems.map(({ titleValue }) => titleValue)).toEqual(expect.arrayContaining(figures));
    },
  );
});
