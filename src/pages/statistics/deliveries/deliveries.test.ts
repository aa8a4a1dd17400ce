/*
 * Runs the delivery reports against a local test service and checks what they show and what they
 * send. The service and the session are started once for the file, and the service is reset after
 * each test. Many tests follow the user's path: choose a tab and filters, load, then open a row or
 * ask for the export. Requests are checked through the calls that the service has recorded.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { deliveryAnalysisOps, type OwedRecord } from '@client/contract/deliveryAnalysis';
import { documentOps } from '@client/contract/documents';
import { owedGoodsOps } from '@client/contract/owedGoods';
import type { ReportStore } from '@/components/report/ReportStore';
import { BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { SaleDeliverAnalyseDetailsListStore } from './SaleDeliverAnalyseDetailsListStore';
import { SaleDeliverAnalyseTableStore } from './SaleDeliverAnalyseTableStore';
import { SaleDeliverNewAnalyseDetailsListStore } from './SaleDeliverNewAnalyseDetailsListStore';
import { SaleDeliverNewAnalyseTableStore } from './SaleDeliverNewAnalyseTableStore';
import { SaleDeliverOweAnalyseStore } from './SaleDeliverOweAnalyseStore';

/**
 * The part of `ReportStore` that the table-driven tests use, so that stores with different record
 * types fit into one table.
 */
type Report = Pick<
  ReportStore<object>,
  | 'setRouteParam'
  | 'setDate'
  | 'changeFilterParam'
  | 'setSearchText'
  | 'setTabMode'
  | 'tabItems'
  | 'getPdfParam'
  | 'load'
  | 'rows'
  | 'linkOf'
  | 'bottomItems'
>;

let service: TestService;

// The service has to run before the session starts, as the session loads its data from it.
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: SEPARATE_DELIVERY_LOGIN });
});
afterAll(() => service.stop());
// Clears the service between tests, so that checks of recorded calls count only those of their own
// test.
afterEach(() => service.reset());

const titles = (items: readonly { title?: string }[] = []) => items.map(({ title }) => title);

test.each<[string, StoreClass<Report>, StoreClass<Report>]>([
  ['byStyleCode', SaleDeliverAnalyseTableStore, SaleDeliverAnalyseDetailsListStore],
  ['byCustomer', SaleDeliverAnalyseTableStore, SaleDeliverAnalyseDetailsListStore],
  ['byProvder', SaleDeliverAnalyseTableStore, SaleDeliverAnalyseDetailsListStore],
  ['byStyleCode', SaleDeliverOweAnalyseStore, SaleDeliverAnalyseDetailsListStore],
  ['byCustomer', SaleDeliverOweAnalyseStore, SaleDeliverAnalyseDetailsListStore],
  ['byStyleCode', SaleDeliverNewAnalyseTableStore, SaleDeliverNewAnalyseDetailsListStore],
  ['byCustomer', SaleDeliverNewAnalyseTableStore, SaleDeliverNewAnalyseDetailsListStore],
])('the details of a row have its sum, in a filtered list: %s of %p', async (mode, List, Details) => {
  // The tab is chosen before loading, since each one has its own request. All dates are chosen, so
  // that the period can't empty the list.
  const list = container.resolve(List);
  list.setTabMode(mode);
  list.setDate('', '');
  list.changeFilterParam('shopid', '1');
  list.changeFilterParam('stylename', '0');
  // The customer tab is searched by a customer's name, the others by style.
  list.setSearchText(mode === 'byCustomer' ? 'a' : '0');
  await list.load(true);
  const row = list.rows[0]!;
  const details = container.resolve(Details);
  // The payload of the real link is used, so the test fails if a filter gets lost on the way from
  // `linkOf` through `detailsParams`.
  details.setRouteParam(list.linkOf(row)!.payLoad as object);
  await details.load(true);
  const figure = row.contentItems!.find(({ isFigure }) => isFigure)!;
  // The figure must contain a digit other than 0; otherwise two empty lists would agree as well.
  expect(figure.titleValue).toMatch(/[1-9]/);
  // Both are compared as displayed, so their formatting has to match, too.
  expect(details.bottomItems[0]!.titleValue).toBe(figure.titleValue);
});

test("a supplier's owed goods are listed by style at first", () => {
  const details = container.resolve(SaleDeliverAnalyseDetailsListStore);
  // The order of `sortItemKeys` decides: the first key is selected. The provider mode of
  // `owedModes` sends the same two keys.
  details.setRouteParam({ providerId: '9001', sortItemKeys: ['byStyle', 'byStyleCode'] } as object);
  expect(details.sortItems.map(({ key, selected }) => [key, selected])).toEqual([
    ['byStyle', true],
    ['byStyleCode', false],
  ]);
});

test('a colour and size unfolds into the customers who are owed it, whatever the filters are', async () => {
  const list = container.resolve(SaleDeliverAnalyseTableStore);
  list.setTabMode('byStyleCodeDetails');
  list.setDate('', '');
  list.changeFilterParam('hasRestSumOnly', '1');
  await list.load(true);
  // Opened, closed and opened again: the row ends up unfolded. The single recorded call below
  // shows that the lines are kept after the first time and not fetched again.
  await list.toggleLines(list.rows[0]!);
  await list.toggleLines(list.rows[0]!);
  await list.toggleLines(list.rows[0]!);
  const { originData, expandContentItems = [], isExpand } = list.rows[0]!;
  expect(isExpand).toBe(true);
  const calls = service.callsOf(deliveryAnalysisOps.owedByCustomer);
  // Only `matId` is sent, although `hasRestSumOnly` is set in the list.
  expect(calls.map(({ params }) => params['jsonParam'])).toEqual([{ matId: originData.matId }]);
  // Cell 3 is `restNum`, after the customer, `totalNum` and `deliverNum`. Lines of the other
  // shape, which have `data`, are skipped.
  const owed = expandContentItems.flatMap((line) => ('data' in line ? [] : Number(line[3]!.value)));
  // This holds only while the customers fit on the one page of 20 that the lines load.
  expect(owed.reduce((sum, one) => sum + one, 0)).toBe(Number(originData.restNum));
});

test('the owed total stays in the first tab, and an empty search text is sent', async () => {
  const list = container.resolve(SaleDeliverOweAnalyseStore);
  list.setDate('', '');
  await list.load(true);
  const total = list.bottomItems[0]!.titleValue;
  // The total at the bottom has thousands separators and the tab has not, so "1,234" is compared
  // as "1234".
  expect(titles(list.tabItems.map(({ item }) => item))[0]).toBe(
    `Owed goods (${String(total).replace(/,/g, '')})`,
  );
  // Loading the customer tab must not clear the sum that the first tab shows.
  list.setTabMode('byCustomer');
  await list.load(true);
  expect(titles(list.tabItems.map(({ item }) => item))[0]).toContain('(');
  const sent = service.callsOf(owedGoodsOps.saleGroups).map(({ params }) => params['jsonParam']);
  // One request per tab, in the order of loading; both go to the same operation and differ in
  // `disType` and in the name of the search parameter.
  expect(sent).toMatchObject([
    { styleName: '', disType: 3, allFlag: 1 },
    { dwname: '', disType: 2, showDwxxBalance: 1 },
  ]);
  // All dates are chosen.
  expect(sent[0]).not.toHaveProperty('prodate1');

  // Providers can't be searched.
  expect(list.searchConfig.fieldHidden).toBe(false);
  list.setTabMode('byProvder');
  // The bar itself stays, because it also holds the period; only its text field goes.
  expect(list.searchConfig).toMatchObject({ hidden: false, fieldHidden: true });
});

test.each([
  ['byStyleCode', 'puredNum', 'To receive'],
  ['byCustomer', 'dwBalance', 'Balance'],
] as const)(
  'owed goods %s show a %s of 0, but none that the service leaves out',
  async (mode, field, title) => {
    const list = container.resolve(SaleDeliverOweAnalyseStore);
    list.setTabMode(mode);
    await list.load(true);
    // Formats a record that has just one field, without asking the service, and looks for a
    // visible item with the given title.
    const isShown = (record: Partial<OwedRecord>) => {
      const { contentItems = [] } = list.getItemFormModel(record as OwedRecord);
      return contentItems.some((item) => item.title === title && !item.hide);
    };
    // A "0" that was sent is a real value and is shown, whereas a missing field must not appear as
    // if it were 0.
    expect([isShown({ [field]: '0' }), isShown({})]).toEqual([true, false]);
  },
);

test.each<[StoreClass<Report>, isDelivered: boolean]>([
  [SaleDeliverAnalyseTableStore, false],
  [SaleDeliverOweAnalyseStore, false],
  [SaleDeliverNewAnalyseTableStore, true],
])('the service exports each grouping of %p with its filters', async (List, isDelivered) => {
  // Sends the export parameters to the service with the same login, so that they are checked by
  // the receiving side as well.
  const send = testRequester(service, SEPARATE_DELIVERY_LOGIN);
  const list = container.resolve(List);
  for (const { key } of list.tabItems) {
    list.setTabMode(key);
    // The filters are set again after each switch, so the test doesn't depend on whether a tab
    // keeps them.
    list.changeFilterParam('shopid', '1');
    list.changeFilterParam('dwname', 'A & B');
    const params = list.getPdfParam();
    // Only the list of deliveries marks its exports this way; the templates are shared with owed
    // goods.
    expect('isDelivered' in params).toBe(isDelivered);
    // The parameters of the list come last, so the `target` of the current grouping is the one
    // that is sent.
    const { pdfUrl } = await send(documentOps.sharePdf, { exportPdf: 1, target: '', ...params });
    expect(pdfUrl).toMatch(/\.pdf$/);
  }
});

test('the period of deliveries is sent under both names, also for the details of a row', async () => {
  const period = { prodate1: '2026-01-01', prodate2: '2026-01-31' };
  const list = container.resolve(SaleDeliverNewAnalyseTableStore);
  list.setParam(period.prodate1, period.prodate2);
  await list.load(true);
  const details = container.resolve(SaleDeliverNewAnalyseDetailsListStore);
  details.setRouteParam({ ...period, tabHidden: true } as object);
  await details.load(true);
  // The list opens on styles and the details on colour and size, hence these two operations. The
  // last call of each is the one that was made with the period.
  for (const operation of [deliveryAnalysisOps.deliveredByStyle, deliveryAnalysisOps.deliveredBySku]) {
    expect(service.callsOf(operation).at(-1)!.params['jsonParam']).toMatchObject({
      ...period,
      ...{ proDateGte: period.prodate1, proDateLte: period.prodate2 },
    });
  }
});

test("an export encodes the customer's name", () => {
  const list = container.resolve(SaleDeliverAnalyseTableStore);
  list.changeFilterParam('dwname', 'A & B');
  // The space becomes `%20` and the ampersand `%26`. No load is needed, as the export depends on
  // filters alone.
  expect(list.getPdfParam()).toMatchObject({ target: '1447011', dwname: 'A%20%26%20B' });
});

test('without the right to see providers there are three groupings', () => {
  // The provider mode asks `BizParamsStore` whether it is offered, so changing the right there is
  // enough to remove its tab.
  container.resolve(BizParamsStore).updateSensitiveField('styleproviderid', '0');
  const { tabItems } = container.resolve(SaleDeliverAnalyseTableStore);
  expect(tabItems.map(({ key }) => key)).toEqual(['byStyleCode', 'byCustomer', 'byStyleCodeDetails']);
});

test('without the right to see amounts, those of the lines of a day are masked, too', async () => {
  container.resolve(BizParamsStore).updateRoleParam('show_money', '0');
  const details = container.resolve(SaleDeliverNewAnalyseDetailsListStore);
  details.setRouteParam({});
  // Only the grouping by day has lines to unfold.
  details.setTabMode('byDay');
  await details.load(true);
  const [line] = await details.loadLines(details.rows[0]!);
  // The lines don't use the report's fields, so the mask has to be checked separately from that of
  // the rows.
  expect(line).toEqual(expect.arrayContaining([{ key: 'deliverMoney', value: HIDDEN_MONEY }]));
});
