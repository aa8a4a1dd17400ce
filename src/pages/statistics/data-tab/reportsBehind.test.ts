/*
 * Checks that the figures of one shop and period agree with the totals of the reports behind them,
 * for sections on business, purchases, customers and goods. The card helper turns a section, a key
 * and a way to pick figures into a test case, whose open method loads the section and returns the
 * figures with the link's parameters. The test then loads the case's reports one after the other
 * with these parameters. Two further tests follow the filters from one report into the next and
 * into the exported parameters.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import type { ReportParams } from '@/components/report/ReportParams';
import type { ReportStore } from '@/components/report/ReportStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { pricedLine } from '../../../../local-server/book/lines';
import { shops } from '../../../../local-server/seed/organisation';
import { TestService } from '../../../../local-server/testing';
import { CustomerTotalCreditAllStatisticsStore } from '../balances/lines/CustomerTotalCreditAllStatisticsStore';
import { CustomerTotalCreditDetailsStore } from '../balances/lines/CustomerTotalCreditDetailsStore';
import { SaleSumBuCustomerMarketStore } from '../buying-analysis/SaleSumBuCustomerMarketStore';
import { ProfitStore } from '../profit/ProfitStore';
import { RankByProfitStore } from '../profit/RankByProfitStore';
import { PurchageByCodeStore } from '../purchases/PurchageByCodeStore';
import { PurchageSumByBrandStore } from '../purchases/PurchageSumByBrandStore';
import { PurchageSumByClassStore } from '../purchases/PurchageSumByClassStore';
import { PurchageSumByProviderReturnStore } from '../purchases/PurchageSumByProviderReturnStore';
import { PurchageSumByProviderStore } from '../purchases/PurchageSumByProviderStore';
import { PurchaseOrderByProvStore } from '../purchases/PurchaseOrderByProvStore';
import { PurchaseOrderByShopStore } from '../purchases/PurchaseOrderByShopStore';
import { PurchaseOrderByStyleStore } from '../purchases/PurchaseOrderByStyleStore';
import { SaleByReplenishmentByCodeStore } from '../repeat-sales/SaleByReplenishmentByCodeStore';
import { SaleByReplenishmentByCustomerStore } from '../repeat-sales/SaleByReplenishmentByCustomerStore';
import { SaleAnalysisFormStore } from '../sale-analysis/SaleAnalysisFormStore';
import { SaleOrderByCustomerStore } from '../sale-orders/SaleOrderByCustomerStore';
import { SaleOrderByProviderStore } from '../sale-orders/SaleOrderByProviderStore';
import { SaleOrderByShopStore } from '../sale-orders/SaleOrderByShopStore';
import { SaleOrderByStaffStore } from '../sale-orders/SaleOrderByStaffStore';
import { SaleOrderByStyleStore } from '../sale-orders/SaleOrderByStyleStore';
import { SaleReturnByCustomerStore } from '../sale-returns/SaleReturnByCustomerStore';
import { SaleReturnByShopStore } from '../sale-returns/SaleReturnByShopStore';
import { SaleReturnByStaffStore } from '../sale-returns/SaleReturnByStaffStore';
import { SaleReturnByStyleStore } from '../sale-returns/SaleReturnByStyleStore';
import { BusinessStatisticsStore } from './BusinessStatisticsStore';
import { CustomerSumStore } from './CustomerSumStore';
import type { CardItem } from './cardItems';
import { GoodsSumStore } from './GoodsSumStore';
import { PurchaseStatisticsStore } from './PurchaseStatisticsStore';
import type { SectionStore } from './SectionStore';

/** Not the user's own. */
const SHOP = '2';
const PROVIDER = '3001';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  const set = await startLoadedTestSession(service);
  // A search for the name of the chosen shop finds the user's own, too.
  const table = set.table(shops);
  // The user's own shop gets the chosen shop's name with a 2 behind it, so a report that filtered
  // by a part of the name would add up both shops and miss the expected totals.
  table.find('1')!.name = `${table.find(SHOP)!.name} 2`;
  // A negative quantity makes this a return: 2 pieces at 30 give an amount of 60.
  const lines = [
    pricedLine({ styleId: '10001', colorId: '1', sizeId: '1' }, { num: '-2', price: '30', cost: '30' }),
  ];
  // Posted straight into the book for the chosen shop, so that the card of returns to suppliers
  // has an amount above zero there.
  bookOf(set).post(purchaseKind, { shopId: SHOP, partnerId: PROVIDER, lines }, { operatorId: '101' });
});
afterAll(() => service.stop());

/**
 * Makes differently formatted amounts comparable: "¥1,234" and "1234" both become 1234. A missing
 * value would become NaN, so the test filters those out first.
 */
const amountOf = (text: unknown) => Number(String(text).replace(/[¥,]/g, ''));
/**
 * Collects the value of an item and those of its parts at any depth. An item that merely groups
 * others adds an undefined, which is dropped later.
 */
const valuesIn = (items: readonly CardItem[]): unknown[] =>
  items.flatMap(({ value, data = [] }) => [value, ...valuesIn(data)]);

/**
 * An item with its own navigateKey is counted under that key instead of its card's. The profit
 * item inside the card income is thus found as "profit" and is left out of "income".
 */
const business =
  (card: string) =>
  ({ data }: BusinessStatisticsStore) =>
    valuesIn(
      data.flatMap(({ key, itemList }) => itemList.filter((item) => (item.navigateKey ?? key) === card)),
    );
/**
 * Takes the whole card, without regard to a navigateKey of single items.
 */
const purchases =
  (card: string) =>
  ({ data }: PurchaseStatisticsStore) =>
    valuesIn(data.find(({ key }) => key === card)!.itemList);
/**
 * Picks the second figure of the card, so the order of the data in CustomerSumStore matters here.
 */
const customers =
  (card: string) =>
  ({ custAmountData }: CustomerSumStore) => [custAmountData.find(({ key }) => key === card)!.data[1]!.value];

type Report = StoreClass<Pick<ReportStore<object>, 'setRouteParam' | 'load' | 'bottomItems'>>;

/**
 * The key is limited to the entries of the store's configData, so a misspelt one fails to compile.
 * The rest parameter allows several reports for one card, as tabs of a page may show the same
 * totals in different groupings.
 */
const card = <Store extends SectionStore>(
  Section: StoreClass<Store>,
  key: keyof Store['configData'] & string,
  figuresOf: (store: Store) => unknown[],
  ...Reports: Report[]
) => ({
  name: `${Section.name} ${key}`,
  Reports,
  async open() {
    const section = container.resolve(Section);
    // Shop and period come before load, and the link is read after it, so that figures and
    // parameters belong to the same choice.
    section.setShop({ value: SHOP });
    section.setDateParam({ startDate: dateUtil.transferDaySinceToday(200), endDate: dateUtil.currentDate() });
    await section.load();
    // The parameters come from the link that a press would follow, not from values written for the
    // test, so the link itself is tested as well.
    const { payLoad } = section.linkOf(section.configData[key]!);
    return { figures: figuresOf(section), params: payLoad as ReportParams };
  },
});

// The figures are picked by a function of their own because a key of configData need not have a
// card of that name: takeGoods is compared with the amount of the customers' card "sale". For the
// goods, the first two items of goodsSaleData are taken.
test.each([
  card(BusinessStatisticsStore, 'sale', business('sale'), SaleAnalysisFormStore),
  card(
    BusinessStatisticsStore,
    'back',
    business('back'),
    ...[SaleReturnByShopStore, SaleReturnByStyleStore, SaleReturnByCustomerStore, SaleReturnByStaffStore],
  ),
  card(
    BusinessStatisticsStore,
    'order',
    business('order'),
    ...[SaleOrderByStyleStore, SaleOrderByCustomerStore, SaleOrderByStaffStore],
    ...[SaleOrderByProviderStore, SaleOrderByShopStore],
  ),
  card(BusinessStatisticsStore, 'profit', business('profit'), RankByProfitStore),
  card(
    PurchaseStatisticsStore,
    'purchase',
    purchases('purchase'),
    ...[PurchageSumByProviderStore, PurchageByCodeStore, PurchageSumByClassStore, PurchageSumByBrandStore],
  ),
  card(
    PurchaseStatisticsStore,
    'order',
    purchases('order'),
    ...[PurchaseOrderByStyleStore, PurchaseOrderByProvStore, PurchaseOrderByShopStore],
  ),
  card(PurchaseStatisticsStore, 'back', purchases('back'), PurchageSumByProviderReturnStore),
  card(CustomerSumStore, 'sale', customers('sale'), SaleAnalysisFormStore),
  card(CustomerSumStore, 'takeGoods', customers('sale'), SaleSumBuCustomerMarketStore),
  card(CustomerSumStore, 'back', customers('back'), SaleReturnByCustomerStore),
  card(
    CustomerSumStore,
    'replenish',
    customers('replenish'),
    ...[SaleByReplenishmentByCustomerStore, SaleByReplenishmentByCodeStore],
  ),
  card(
    GoodsSumStore,
    'sale',
    ({ goodsSaleData }) => valuesIn(goodsSaleData.slice(0, 2)),
    SaleAnalysisFormStore,
  ),
])(
  '$name: the figures of one shop and period are those of the reports behind them',
  async ({ open, Reports }) => {
    const { figures, params } = await open();
    const amounts = figures.filter((text) => text !== undefined).map(amountOf);
    // Guards against an empty comparison: zeros on both sides would agree even if the shop or the
    // period were ignored. An empty list fails here as well, since its maximum is minus infinity.
    expect(Math.max(...amounts)).toBeGreaterThan(0);
    for (const Report of Reports) {
      // The same parameters go to the reports in turn, and they must be set before load to take
      // effect in the request.
      const report = container.resolve(Report);
      report.setRouteParam(params);
      await report.load(true);
      const sums = report.bottomItems.map(({ titleValue }) => amountOf(titleValue));
      // The name stands on both sides so that a failure tells which report of the case differs. A
      // report may have more totals than the card, in whatever order.
      expect({ report: Report.name, sums }).toEqual({
        report: Report.name,
        sums: expect.arrayContaining(amounts),
      });
    }
  },
);

// Nothing is loaded here. The parameters go from one store to the other by reportParams and are
// read back from getPdfParam, so the test covers the handover alone.
test('the ranking of profits starts with the shop and the period of the profits', async () => {
  const profits = container.resolve(ProfitStore);
  profits.setRouteParam({ prodate1: '2026-01-01', prodate2: '2026-01-31', shopId: SHOP });
  const ranking = container.resolve(RankByProfitStore);
  ranking.setRouteParam(profits.reportParams);
  expect(ranking.getPdfParam()).toMatchObject({
    prodate1: '2026-01-01',
    prodate2: '2026-01-31',
    shopId: SHOP,
  });
});

test('the export of a statement has the chosen shop, and the list of all bills also the period', () => {
  const statement = container.resolve(CustomerTotalCreditDetailsStore);
  statement.setRouteParam({ dwid: '7', title: 'Ann' });
  // Shop and dates are changed after the route parameters, as a user would do on the open page,
  // and must be kept next to them.
  statement.changeFilterParam('shopid', SHOP, 'West Street');
  statement.setDate('2026-01-01', '2026-01-31');
  // An exact comparison: the dates set just above must not appear in the export of the statement.
  expect(statement.exportedParams).toEqual({ dwid: '7', title: 'Ann', shopid: SHOP });
  const all = container.resolve(CustomerTotalCreditAllStatisticsStore);
  // shownParams, unlike exportedParams, carries the period along, which the list of all bills then
  // needs for its own export.
  all.setRouteParam(statement.shownParams);
  expect(all.getPdfParam()).toMatchObject({
    dwid: '7',
    shopid: SHOP,
    prodate1: '2026-01-01',
    prodate2: '2026-01-31',
  });
});
