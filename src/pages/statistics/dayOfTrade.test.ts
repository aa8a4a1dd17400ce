/*
 * Posts one day of trade to a local test service and checks that the pages which report on it
 * agree on its figures. The places table pairs a way of opening each page with the figures
 * expected there, and both tests walk through it. Openers load the real stores, read their figures
 * as text and, for lists, run the exports, whose tables are caught in mockExported before a file
 * is made. The first test compares figures and exports. The second opens everything again under
 * two logins and searches what came back for cost amounts.
 */
import '@/app/start-up/catalogues';
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { ExportExcelApi } from '@client/vek-component/excel-export/ExportExcelApi';
import { excelExportModal } from '@client/vek-component/excel-export/excelExportModal';
import { type ExportItem, exportList, pdfAndExcel } from '@/components/page-tableview/ExportMenu';
import type { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { Navigation } from '@/core/navigation/Navigation';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { BillCenterCollectListStore } from '@/pages/bill-center/collection/BillCenterCollectListStore';
import { BillCenterPurchageByBillsStore } from '@/pages/bill-center/purchase/BillCenterPurchageByBillsStore';
import { BillCenterPurchageOrderByBillsStore } from '@/pages/bill-center/purchase-order/BillCenterPurchageOrderByBillsStore';
import { BillCenterSaleDetailsListStore } from '@/pages/bill-center/sale/BillCenterSaleDetailsListStore';
import { BillCenterSaleListStore } from '@/pages/bill-center/sale/BillCenterSaleListStore';
import { BillCenterSaleOrderListStore } from '@/pages/bill-center/sale-order/BillCenterSaleOrderListStore';
import { GoodsAnalysisStore } from '@/pages/goods-flow/analysis/GoodsAnalysisStore';
import { GoodsStatisticStore } from '@/pages/goods-flow/statistics/GoodsStatisticStore';
import { figureText } from '@/pages/home/home-content/figureText';
import { HomeStore } from '@/pages/home/home-content/HomeStore';
import { CustomerAccountStore } from '@/pages/information/customer-account/CustomerAccountStore';
import { CustomerBillFlowStore } from '@/pages/information/customer-bill-flow/CustomerBillFlowStore';
import { CustomerInfoStore } from '@/pages/information/customer-info/CustomerInfoStore';
import { CustomerStore } from '@/pages/information/customer-list/CustomerStore';
import { ProviderInfoStore } from '@/pages/information/provider-info/ProviderInfoStore';
import { ProviderStore } from '@/pages/information/provider-list/ProviderStore';
import { SelectedType, StatementsStore } from '@/pages/information/statements/StatementsStore';
import { StatementsType } from '@/pages/information/statements/StatementsType';
import { AccountBalanceStore } from '@/pages/mine/finance/accounts/AccountBalanceStore';
import { IncomeExpenseFlowStore } from '@/pages/mine/income-expense/flow/IncomeExpenseFlowStore';
import { IncomeExpenseType } from '@/pages/mine/income-expense/IncomeExpenseType';
import { RevenueExpenditureStore } from '@/pages/mine/income-expense/overview/RevenueExpenditureStore';
import { TransferOutListStore } from '@/pages/transfer-flow/transfer-lists/TransferOutListStore';
import { TransferPurchaseListStore } from '@/pages/transfer-flow/transfer-lists/TransferPurchaseListStore';
import { sumOf } from '../../../local-server/core/numbers';
import { postDayOfTrade } from '../../../local-server/dayOfTrade';
import type { ExportTable } from '../../../local-server/exports/ExportTarget';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { TestService } from '../../../local-server/testing';
import { CustomerOpenSheetStore } from './balances/CustomerOpenSheetStore';
import { CustomerShopCreditStore } from './balances/CustomerShopCreditStore';
import { CustomerTotalCreditListStore } from './balances/CustomerTotalCreditListStore';
import { CustomerTotalCreditAllStatisticsStore } from './balances/lines/CustomerTotalCreditAllStatisticsStore';
import { CustomerTotalCreditDetailsStore } from './balances/lines/CustomerTotalCreditDetailsStore';
import { ProviderTotalCreditDetailsStore } from './balances/lines/ProviderTotalCreditDetailsStore';
import { ProviderTotalCreditListStore } from './balances/ProviderTotalCreditListStore';
import { CollectionDetailsStore } from './collections/CollectionDetailsStore';
import { BusinessStatisticsStore } from './data-tab/BusinessStatisticsStore';
import { CustomerSumStore } from './data-tab/CustomerSumStore';
import type { CardGroup, CardItem } from './data-tab/cardItems';
import { GoodsSumStore } from './data-tab/GoodsSumStore';
import { PurchaseStatisticsStore } from './data-tab/PurchaseStatisticsStore';
import { SellerListSumStore } from './data-tab/SellerListSumStore';
import { SaleDeliverOweAnalyseStore } from './deliveries/SaleDeliverOweAnalyseStore';
import { IncomeTableByOrderStore } from './payments/IncomeTableByOrderStore';
import { SaleSumByMoneyStore } from './payments/SaleSumByMoneyStore';
import { ProfitStore } from './profit/ProfitStore';
import { RankByProfitStore } from './profit/RankByProfitStore';
import { PurchageBillDetailsListStore } from './purchases/PurchageBillDetailsListStore';
import { PurchageByCodeStore } from './purchases/PurchageByCodeStore';
import { PurchageSumByProviderStore } from './purchases/PurchageSumByProviderStore';
import { SaleAnalysisFormStore } from './sale-analysis/SaleAnalysisFormStore';
import { SaleReturnByCustomerStore } from './sale-returns/SaleReturnByCustomerStore';
import { SaleReturnByStyleStore } from './sale-returns/SaleReturnByStyleStore';
import { SaleWellTableStore } from './sellers/SaleWellTableStore';
import { StaffSumDetailStore } from './staff-sum/StaffSumDetailStore';
import { CheckProfitLossListStore } from './stock/CheckProfitLossListStore';
import { CurrentSPUInvListStore } from './stock/CurrentSPUInvListStore';
import { currentStockExports } from './stock/currentStockExports';
import { InvValueListStore } from './stock/InvValueListStore';
import { PurchaseSaleStockStore } from './stock/PurchaseSaleStockStore';

/** The content of the exported files. */
const mockExported: ExportTable[] = [];
/**
 * Stands in for both file writers and keeps the table itself, so the tests can compare cells
 * without parsing a PDF or a workbook.
 */
const mockWrite = async (table: ExportTable) => {
  mockExported.push(table);
  return { type: 'text/plain', bytes: Buffer.from('') };
};
// Jest moves this call above the imports and lets the factory use outer variables only if their
// names start with "mock". The arrow function delays reading mockWrite until an export runs; the
// factory itself may run while that constant is still uninitialised.
jest.mock('../../../local-server/exports/writePdf', () => ({
  writePdf: (table: ExportTable) => mockWrite(table),
}));
// Takes the same path as the PDF writer, so a table lands in mockExported whichever format is
// exported.
jest.mock('../../../local-server/exports/writeWorkbook', () => ({
  writeWorkbook: (table: ExportTable) => mockWrite(table),
}));

/**
 * Values are text, so comparisons are exact: '8' matches, the number 8 does not.
 */
type Figures = Record<string, string>;

/**
 * Set in beforeAll. Code that runs while the module loads, such as the building of the places
 * table, must not read it.
 */
let service: TestService;
/**
 * Holds the ids that the posting created, such as those of Ann, the provider and the style. It is
 * still undefined when the places table is built, so openers may read it only inside their
 * functions.
 */
let day: Awaited<ReturnType<typeof postDayOfTrade>>;

/**
 * Caps the rows of an export before they are compared with the first page of its list, so it must
 * equal the page length of the lists.
 */
const PAGE_SIZE = 20;
/**
 * Read once when the module loads, so the lists and pages that filter by it ask for the same day.
 */
const today = dateUtil.currentDate();
const period = { prodate1: today, prodate2: today };
/** Totals of sales are rounded to whole amounts. */
const logIn = (mobile: string) =>
  startLoadedTestSession(service, { mobile, params: { sales_need_roundoff: '1' } });

// The order matters: logging in needs the running service, and the trade is posted only once a
// session exists. The first test then reads its figures under this same login.
beforeAll(async () => {
  service = await TestService.start();
  await logIn(ENGLISH_LOGIN);
  day = await postDayOfTrade(service);
});
afterAll(() => service.stop());

/** Figures by title, without currency signs and separators. */
const titled = (items: Iterable<readonly [title: unknown, value: unknown]>): Figures =>
  Object.fromEntries([...items].map(([title, value]) => [title, String(value).replace(/[¥,]/g, '')]));

/**
 * For stores that name their figures with title and value. An item without a title lands under the
 * key 'undefined', which no expectation asks for.
 */
const valued = (items: readonly { title?: string; value?: unknown }[]) =>
  titled(items.map(({ title, value }) => [title, value]));

const labelled = (items: readonly { label: string; value: unknown }[]) =>
  titled(items.map(({ label, value }) => [label, value]));

/**
 * Puts the group's title before the item's, because titles repeat between groups: 'Purchase:
 * Quantity' is 28 and 'Purchase order: Quantity' is 40. Without the prefix the later one would
 * overwrite the earlier.
 */
const cards = (groups: readonly Pick<CardGroup, 'title' | 'itemList'>[]) => {
  // An item with data of its own is a container: its children, at whatever depth, take its place,
  // and its own value is dropped.
  const itemsOf = (items: readonly CardItem[]): CardItem[] =>
    items.flatMap((item) => (item.data ? itemsOf(item.data) : item));
  return titled(
    groups.flatMap(({ title, itemList }) =>
      itemsOf(itemList).map((item) => [`${title}: ${item.title}`, item.value] as const),
    ),
  );
};

/** Exports a list as its page does, and returns the content of the file. */
async function exported(store: PageTableBaseStore, item: ExportItem): Promise<ExportTable> {
  // Empties the array in place, because mockWrite pushes to this same array. Tables of an earlier
  // export would otherwise come first and be returned below.
  mockExported.length = 0;
  // Keeps the dialog from opening but records what it would have been given.
  const show = jest.spyOn(excelExportModal, 'show').mockReturnValue();
  await exportList(store, item, { navigate: jest.fn() } as unknown as Navigation);
  // Does the dialog's work by generating the workbook from the recorded parameters. A format that
  // doesn't use the dialog leaves no calls, and the loop does nothing.
  for (const [params] of show.mock.calls) await container.resolve(ExportExcelApi).generateXlsx(params);
  // Must come after the loop, since restoring the spy also clears its recorded calls.
  show.mockRestore();
  // Undefined if the export wrote nothing; the test then fails when it takes the table apart.
  return mockExported[0]!;
}

/**
 * What each opener returns, whatever the kind of page. A page without rowCount and files is
 * checked by its figures alone.
 */
interface Opened {
  figures: Figures;
  /** The length of the first page, for a list. */
  rowCount?: number;
  files?: ExportTable[];
}

/** Opens a page whose figures are no list. */
const page =
  <Store extends { load(): Promise<unknown> }>(
    Class: StoreClass<Store>,
    figuresOf: (store: Store) => Figures,
    prepare?: (store: Store) => void,
  ) =>
  async (): Promise<Opened> => {
    // The order is fixed: prepare sets what the request depends on, such as the clerk's id and
    // period, then the store loads, and only then are the figures read.
    const store = container.resolve(Class);
    prepare?.(store);
    await store.load();
    return { figures: figuresOf(store) };
  };

/**
 * The optional members exist on some list stores only. They let one helper open them all, at the
 * price of the cast in list.
 */
type AnyList = PageTableBaseStore & {
  setTabMode?(mode: string): void;
  setDate?(start: string, end: string): void;
  view?: { exports?: readonly ExportItem[] };
};

interface ListOptions {
  mode?: string;
  /** The export formats, unless the report has them. */
  exports?: () => ExportItem[];
}

/** Opens the list of the day. */
const list =
  (Store: StoreClass<object>, { mode, exports }: ListOptions = {}) =>
  async (): Promise<Opened> => {
    const store = container.resolve(Store) as AnyList;
    // A store without setTabMode ignores the mode silently, so give a mode only to reports that
    // have tabs.
    if (mode) store.setTabMode?.(mode);
    // Stores with their own setDate get the day through it; the others get it as the prodate
    // filter. Either way it is set before loading, so that the request covers today alone.
    if (store.setDate) store.setDate(today, today);
    else store.changeFilterParam('prodate', { startDate: today, endDate: today });
    await store.load(true);
    // The figures are the totals at the bottom of the list, not sums over the loaded rows.
    const figures = titled(store.bottomItems.map(({ title, titleValue }) => [title, titleValue]));
    const files: ExportTable[] = [];
    // Formats given in the options win over those of the report's view, and a list with neither
    // exports nothing. They run one after another because every export empties and fills the same
    // mockExported.
    for (const item of exports?.() ?? store.view?.exports ?? []) {
      if (item.format !== 'print') files.push(await exported(store, item));
    }
    return { figures, rowCount: store.rows.length, files };
  };

/**
 * Opens the goods page on the style that the day traded. The tab picks both what is opened and
 * which summary is read; its keys are the field names, such as saleNum, not translated titles.
 */
const stylePage = (tab: 'sale' | 'purchase') => async (): Promise<Opened> => {
  const store = container.resolve(GoodsStatisticStore);
  store.open(day.styleId, tab);
  store.setPeriod(today, today);
  await store.refresh();
  const { summary } = tab === 'sale' ? store.saleInfoData : store.purchaseInfoData;
  return { figures: titled(Object.entries(summary)) };
};

/** The pieces and their value in each shop. */
async function valueByShop(): Promise<Opened> {
  // Number and value are joined into one text per shop, so that they are compared as a pair. 15
  // for 151.5 and 3 for 30.3 add up to the 18 pieces worth 181.8 of the stock value list.
  const store = container.resolve(InvValueListStore);
  await store.load(true);
  return {
    figures: titled(store.rows.map(({ originData: row }) => [row.invname, `${row.invnum} for ${row.total}`])),
  };
}

/** The sums of a partner's statement, as a PDF by bill or with the goods. */
const statement =
  (statementsType: StatementsType, partner: 'ann' | 'provider', byDetail = false) =>
  async () => {
    // The partner is passed as a key of day and looked up only here, because day has no value yet
    // when statement is called for the places table. The id and type are set before setup runs.
    const store = Object.assign(container.resolve(StatementsStore), { id: day[partner], statementsType });
    await store.setup();
    store.selectType(byDetail ? SelectedType.byDetail : SelectedType.byBill);
    // This path does not go through exported, so it has to clear the tables of earlier exports
    // itself.
    mockExported.length = 0;
    await store.onShowStatementsbill();
    // The table has the statement's columns, its rows and a row of sums. The sums are matched to
    // the column names by position.
    const { columns, rows, sumRow = [] } = mockExported[0]!;
    // Gives -1 for a statement without an Amount column. The Goods figure then has no meaning, and
    // only the statement with goods expects one.
    const amounts = columns.findIndex(({ name }) => name === 'Amount');
    return {
      figures: {
        ...titled(columns.map(({ name }, index) => [name, sumRow[index]])),
        Goods: sumOf(rows.map((cells) => cells[amounts])),
      },
    };
  };

// The sales of the day: 187 for 10 pieces, of which 2 came back for 36.91.
const NET = { 'Net quantity': '8', 'Net sales': '150.09' };
/**
 * Added to the net figures, these give the gross sales: 8 + 2 = 10 pieces and 150.09 + 36.91 =
 * 187.
 */
const RETURNED = { 'Return quantity': '2', 'Amount returned': '36.91' };
/**
 * The 8 net pieces cost 10.1 each, which makes 80.8, and 150.09 - 80.8 = 69.29.
 */
const PROFIT = { Cost: '80.8', Profit: '69.29' };
/** Freight and rounding are part of the amounts by shop, customer, clerk and day, but not of those by goods. */
const NET_OF_GOODS = { 'Net quantity': '8', 'Net sales': '137.88' };
/**
 * The cost is the same, but the profit is counted from the amount by goods: 137.88 - 80.8 = 57.08.
 * The gap of 12.21 to the other profit is the freight and rounding.
 */
const PROFIT_OF_GOODS = { Cost: '80.8', Profit: '57.08' };
/** The money that came in, with the deposit of an order. */
const RECEIVED = { Received: '109', Cash: '88.8', Card: '20.2' };
/** What was paid on the sales bills. Their customers also used the deposit. */
const RECEIVED_ON_BILLS = '88.8';
/**
 * Net of what went back to the provider: 30 - 2 = 28 pieces and 303 - 20.2 = 282.8.
 */
const BOUGHT = { Quantity: '28', Amount: '282.8' };
/** What Ann and Bob owe. Balances are lower by the 5 that Cleo has overpaid. */
const DEBTS = '45.34';
/**
 * A customer's debt is shown as a negative balance: -45.34 + 5 = -40.34.
 */
const BALANCE = { Balance: '-40.34' };
/**
 * Negative here means money still owed to the provider: 286.1 due less 150 paid leaves 136.1.
 */
const PROVIDER_BALANCE = { Balance: '-136.1' };

/**
 * Each entry has a name for the test's title, an opener and the figures it must show. Openers are
 * functions because the service and the posted day exist only once beforeAll has run. Expected
 * figures may be a part of what the page shows; further ones are not compared.
 */
const places: [name: string, open: () => Promise<Opened>, figures: Figures][] = [
  [
    'home',
    async () => {
      // Each field of the loaded data passes through figureText, so the text made for the page is
      // compared and not the raw value.
      const store = container.resolve(HomeStore);
      await store.loadHomePageData();
      const fields = Object.keys(store.homePageData) as (keyof typeof store.homePageData)[];
      return { figures: titled(fields.map((field) => [field, figureText(store, field)])) };
    },
    {
      ...{ salesNum: '8', salesMoney: '150.09', paidMoney: '109', debtMoney: DEBTS, debtCustomCount: '2' },
      ...{ purinNum: '28', purinMoney: '282.8', stockNum: '18', stockMoney: '181.8', onRoadNum: '0' },
      ...{ orderNum: '4', unDeliverNum: '1', unPuredNum: '10' },
    },
  ],
  [
    'data tab: business',
    page(BusinessStatisticsStore, ({ data }) => cards(data)),
    {
      ...{ 'Sales: Net quantity': '8', 'Sales: Net sales': '150.09' },
      ...{ 'Return: Return quantity': '2', 'Return: Amount returned': '36.91' },
      ...{ 'Order: Ordered': '4', 'Order: Delivered': '3', 'Order: To deliver': '1' },
      ...{ 'Income: Received': '109', 'Income: Unpaid': DEBTS },
      ...{ 'Income: Profit': '69.29', 'Income: Cost': '80.8' },
    },
  ],
  [
    'data tab: goods',
    page(GoodsSumStore, ({ goodsSaleData, goodsInvData }) => valued([...goodsSaleData, ...goodsInvData])),
    { ...NET, 'Return quantity': '2', Stock: '18', 'Stock value': '181.8' },
  ],
  [
    'data tab: customers',
    page(CustomerSumStore, ({ custAmountData }) => valued(custAmountData.flatMap(({ data }) => data))),
    { 'Amount bought': '150.09', 'Amount returned': '36.91', 'Amount owed': DEBTS },
  ],
  [
    'data tab: purchases',
    page(PurchaseStatisticsStore, ({ data }) => cards(data)),
    {
      ...{ 'Purchase: Quantity': '28', 'Purchase: Amount': '282.8' },
      ...{ 'Purchase order: Quantity': '40', 'Purchase order: Amount': '404' },
      ...{ 'Return to supplier: Quantity': '2', 'Return to supplier: Amount': '20.2' },
    },
  ],
  [
    'data tab: clerks',
    page(SellerListSumStore, ({ headerFigures }) => labelled(headerFigures)),
    { ...NET, 'Return quantity': '2' },
  ],
  [
    'a clerk',
    page(
      StaffSumDetailStore,
      ({ saleStatic, payInfoData }) => labelled([...saleStatic, ...payInfoData]),
      (store) => store.setRouteParam({ ...period, staffId: '101', staffName: '' }),
    ),
    {
      ...{ ...NET, ...RETURNED, 'Sales profit': '69.29', Payment: RECEIVED_ON_BILLS },
      // 187 for 3 purchases.
      'Average sale': '62.33',
    },
  ],

  ['sales by shop', list(SaleAnalysisFormStore, { mode: 'byShop' }), { ...NET, ...RETURNED }],
  ['sales by day', list(SaleAnalysisFormStore, { mode: 'byDate' }), { ...NET, ...RETURNED }],
  [
    'sales by customer',
    list(SaleAnalysisFormStore, { mode: 'byCustomer' }),
    { ...NET, ...RETURNED, Payment: RECEIVED_ON_BILLS },
  ],
  ['sales by clerk', list(SaleAnalysisFormStore, { mode: 'byStaff' }), { ...NET, ...RETURNED }],
  ['sales by style', list(SaleAnalysisFormStore, { mode: 'bySpu' }), NET_OF_GOODS],
  ['sales by provider', list(SaleAnalysisFormStore, { mode: 'byProvider' }), NET_OF_GOODS],
  ['best sellers', list(SaleWellTableStore), { 'Sales quantity': '8', 'Sales amount': '137.88' }],
  ['returns by customer', list(SaleReturnByCustomerStore), { ...RETURNED, 'Amount bought': '187' }],
  ['returns by style', list(SaleReturnByStyleStore), { ...RETURNED, 'Sales amount': '174.79' }],
  [
    'sales bills',
    list(BillCenterSaleListStore, { exports: () => pdfAndExcel('142206') }),
    { 'Sales quantity': '8', 'Sales amount': '150.09', Received: RECEIVED_ON_BILLS },
  ],
  [
    'sale orders',
    list(BillCenterSaleOrderListStore),
    { 'Total quantity': '4', 'Total amount': '72', 'Delivered quantity': '3', 'Total paid': '20.2' },
  ],
  ['payments received later', list(BillCenterCollectListStore), { Received: '-1.2', Cash: '-1.2' }],
  ['sales lines', list(BillCenterSaleDetailsListStore), { Quantity: '8', Amount: '137.88' }],
  ['goods owed', list(SaleDeliverOweAnalyseStore), { 'Owed quantity': '0' }],

  [
    'income by bill',
    list(IncomeTableByOrderStore),
    { ...PROFIT, 'Sales amount': '150.09', Received: RECEIVED_ON_BILLS },
  ],
  ['profit by day', page(ProfitStore, ({ headerFigures }) => labelled(headerFigures)), { ...NET, ...PROFIT }],
  ['profit by customer', list(RankByProfitStore, { mode: 'dwxx' }), { ...NET, ...PROFIT }],
  ['profit by style', list(RankByProfitStore, { mode: 'spu' }), { ...NET_OF_GOODS, ...PROFIT_OF_GOODS }],

  [
    'takings',
    list(SaleSumByMoneyStore),
    { ...NET, Cash: '88.8', Card: '20.2', 'Purchase quantity': '28', 'Purchase amount': '282.8' },
  ],
  ['collections', page(CollectionDetailsStore, ({ data }) => valued(data)), { ...RECEIVED, Deposit: '20.2' }],
  ['billing by customer', list(CustomerOpenSheetStore), { ...NET, ...RECEIVED }],

  ['purchases by provider', list(PurchageSumByProviderStore), { ...BOUGHT, 'Return quantity': '2' }],
  ['purchases by colour and size', list(PurchageByCodeStore), { ...BOUGHT, 'Return quantity': '2' }],
  ['purchase lines', list(PurchageBillDetailsListStore), BOUGHT],
  [
    'purchase bills',
    list(BillCenterPurchageByBillsStore),
    { 'Total quantity': '28', 'Total amount': '282.8', Paid: '100', Unpaid: '132.8' },
  ],

  [
    'purchase orders',
    list(BillCenterPurchageOrderByBillsStore),
    { 'Total quantity': '40', 'Total amount': '404', 'Received quantity': '30' },
  ],

  ['customers', list(CustomerStore), BALANCE],
  ['customer balances', list(CustomerTotalCreditListStore), BALANCE],
  ['customer balances by shop', list(CustomerShopCreditStore), BALANCE],
  [
    'bills behind the balances',
    list(CustomerTotalCreditAllStatisticsStore),
    { Balance: '-45.34', 'Amount due': '154.34', Received: '109' },
  ],
  [
    'open bills behind the balances',
    list(CustomerTotalCreditDetailsStore),
    { Balance: '-45.34', 'Amount due': '154.34', Received: '109' },
  ],
  [
    "a customer's account",
    async () => {
      // The customer's id has to be on the store before load, which takes no id of its own.
      const store = Object.assign(container.resolve(CustomerAccountStore), { dwid: day.ann });
      await store.load(true);
      return { figures: titled(store.bottomItems.map(({ title, titleValue }) => [title, titleValue])) };
    },
    { Balance: '-30.14', 'Total paid': '35', Cash: '35' },
  ],
  [
    'a customer',
    async () => {
      // All three loads depend on the id, so it is assigned first.
      const store = Object.assign(container.resolve(CustomerInfoStore), { id: day.ann });
      // The figures below come from different loads, so all of them must have finished before any
      // is read.
      await Promise.all([store.loadCustomer(), store.loadProceeds(), store.situation.loadFigures()]);
      const { basicData } = store.situation;
      return {
        figures: { ...valued(basicData), Balance: store.getLastBalance(), Paid: store.totalProceed },
      };
    },
    { Balance: '-30.14', Paid: '35', 'Average sale': '84.79', ...RETURNED },
  ],
  [
    "a customer's bills",
    page(
      CustomerBillFlowStore,
      ({ summary }) => titled(Object.entries(summary ?? {})),
      (store) => Object.assign(store, { dwId: day.ann, date: { start: new Date(), end: new Date() } }),
    ),
    { closingBalance: '-30.14', receivable: '65.14', received: '35' },
  ],
  [
    "a customer's statement",
    statement(StatementsType.StatementsTypeCustomer, 'ann'),
    { Balance: '-30.14', Due: '65.14', Paid: '35', Qty: '3' },
  ],
  [
    "a customer's statement with goods",
    statement(StatementsType.StatementsTypeCustomer, 'ann', true),
    // The amounts of the goods, the freight and the rounding add up to her net sales.
    { Balance: '-30.14', Due: '65.14', Paid: '35', Goods: '60.09' },
  ],

  ['providers', list(ProviderStore), { Balance: '-136.1' }],
  ['provider balances', list(ProviderTotalCreditListStore), PROVIDER_BALANCE],
  [
    'bills behind the provider balances',
    list(ProviderTotalCreditDetailsStore),
    { ...PROVIDER_BALANCE, Due: '286.1', Paid: '150' },
  ],
  [
    "a provider's statement",
    statement(StatementsType.StatementsTypeProvider, 'provider'),
    { ...PROVIDER_BALANCE, Due: '286.1', Paid: '150', Qty: '28' },
  ],
  [
    'a provider',
    async () => {
      // As for a customer, the id is set before the statistics are loaded.
      const store = Object.assign(container.resolve(ProviderInfoStore), { id: day.provider });
      await store.loadStatisticsData();
      return { figures: valued(store.basicData) };
    },
    {
      'Purchase quantity': '30',
      'Purchase amount': '303',
      'Quantity returned': '2',
      'Amount returned': '20.2',
    },
  ],

  [
    'accounts',
    async () => {
      const store = container.resolve(RevenueExpenditureStore);
      // Sets the start date and the shop before both loads.
      Object.assign(store, { startDate: today, shopId: '1' });
      await Promise.all([store.load(), store.loadInOutBill(`${IncomeExpenseType.expense}`)]);
      // Totals, accounts and kinds of expense are merged into one record, so their names must
      // differ. An account is written as income - expense. The accounts add up to the totals:
      // 184.05 + 20.2 = 204.25 came in and 1065.5 + 100 = 1165.5 went out.
      const { accountInOutData, outExpandList, sumrowData } = store;
      return {
        figures: titled([
          ...Object.entries(sumrowData),
          ...accountInOutData.map((one) => [one.name, `${one.inTotalMoney} - ${one.outTotalMoney}`] as const),
          ...outExpandList.map(({ name, money }) => [name, money] as const),
        ]),
      };
    },
    {
      ...{ inTotalMoney: '204.25', outTotalMoney: '1165.5', Rent: '1000.5' },
      // The received cash and another income; the refund, the deposit for the provider and the rent.
      'Cash drawer': '184.05 - 1065.5',
      'City Bank 8866': '20.2 - 0',
      'Trade Bank 3021': '0 - 100',
    },
  ],
  [
    'account flow',
    list(IncomeExpenseFlowStore, { exports: () => pdfAndExcel('13521') }),
    { 'Total income': '204.25', 'Total expenses': '1165.5' },
  ],
  // With the 25 that Cleo paid the day before.
  ['account balances', list(AccountBalanceStore), { 'Account balances': '-936.25' }],

  [
    'the sales of a style',
    stylePage('sale'),
    { saleNum: '8', saleSum: '137.88', cost: '80.8', profit: '57.08' },
  ],
  [
    'the purchases of a style',
    stylePage('purchase'),
    { purchaseNum: '28', purchaseSum: '282.8', orderNum: '40' },
  ],
  [
    'goods by brand',
    list(GoodsAnalysisStore),
    { Sold: '8', 'Sales amount': '137.88', Purchased: '28', Stock: '18' },
  ],
  ['stock', list(CurrentSPUInvListStore, { exports: currentStockExports }), { Stock: '18', Purchased: '28' }],
  ['stock value', list(InvValueListStore), { Quantity: '18', Amount: '181.8' }],
  ['stock value by shop', valueByShop, { 'Market Street': '15 for 151.5', 'Riverside Arcade': '3 for 30.3' }],
  [
    'purchases, sales and stock',
    list(PurchaseSaleStockStore),
    {
      ...{ Stock: '18', Purchased: '28', Sold: '8', 'Count difference': '-1' },
      ...{ 'Transferred in': '3', 'Transferred out': '3' },
    },
  ],
  ['transfers', list(TransferOutListStore), { 'Total quantity': '3', 'Total amount': '30.3' }],
  ['received transfers', list(TransferPurchaseListStore), { 'Total quantity': '3', 'Total amount': '30.3' }],
  [
    'count differences',
    list(CheckProfitLossListStore),
    { 'Count difference': '-1', 'Difference amount': '-10.1' },
  ],
];

// Runs once for each place. Files default to an empty list, so a page without exports passes on
// its figures.
test.each(places)('%s has the figures of the day, and so have its exports', async (_, open, expected) => {
  const { figures, rowCount, files = [] } = await open();
  // Checks only the expected titles, so a page may show more figures than the table names.
  expect(figures).toMatchObject(expected);
  for (const { title, rows, sumRow } of files) {
    // Each figure on the page must occur somewhere in the file's row of sums, as the same text.
    // The order is free and the file may have more sums. The title stands on both sides only so
    // that a failure tells which file it was.
    expect([title, sumRow]).toEqual([title, expect.arrayContaining(Object.values(figures))]);
    // The page holds its first rows and the file may hold them all, so the file's count is capped:
    // 25 rows count as 20, while 3 stay 3.
    expect([title, rows.slice(0, PAGE_SIZE).length]).toEqual([title, rowCount]);
  }
});

/** Every response and exported file that a user gets from opening all places. */
async function receivedBy(mobile: string): Promise<string> {
  // Logging in comes before the spy, so the responses to the login are not collected. The session
  // stays in place afterwards: a test added below the last one would start as the clerk.
  await logIn(mobile);
  const received: string[] = [];
  // The real function is kept before it is replaced. Calling globalThis.fetch inside the spy would
  // call the spy again without end.
  const request = globalThis.fetch;
  const spy = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...args) => {
    const response = await request(...args);
    // A body can be read only once, so a clone is read here and the store gets the untouched
    // response.
    received.push(await response.clone().text());
    return response;
  });
  // Goes through the same table as the first test, so a place added there is covered here too.
  for (const [, open] of places) {
    // Some lists are refused as a whole.
    const { files } = await open().catch(() => ({ files: [] }) as Partial<Opened>);
    // Cells that are text keep their quotes in JSON, which the search for costs relies on. A page
    // without files gives undefined here, which join turns into nothing.
    received.push(JSON.stringify(files));
  }
  spy.mockRestore();
  return received.join();
}

test('without the right to purchase prices, no response and no export has a cost, a profit or a stock value', async () => {
  // The cost of one piece, then amounts that would give it away. 80.8, 181.8, 282.8, 303 and 404
  // are 10.1 times 8, 18, 28, 30 and 40 pieces; 69.29 and 57.08 are the two profits.
  const costs = ['10.1', '80.8', '69.29', '57.08', '181.8', '282.8', '303', '404'];
  // The quotes make a cost match only as a whole text value, so 10.1 is not found within "110.15".
  const costsIn = (text: string) => costs.filter((cost) => text.includes(`"${cost}"`));
  // Shows that the search works: with the right, every cost turns up, in the order of the list.
  // Without this, the empty result expected for the clerk would prove nothing.
  expect(costsIn(await receivedBy(ENGLISH_LOGIN))).toEqual(costs);
  expect(costsIn(await receivedBy(day.clerk))).toEqual([]);
});
