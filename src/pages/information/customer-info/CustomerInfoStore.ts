/*
 * Holds the state behind the customer page: the chosen tab, the rows, searches and rights of each
 * tab, and the totals shown beside them. Control runs from `open`, which sets the customer and the
 * tab, through `load`, which fetches the customer first and then the tabs in use. `loadTabData`
 * leads to one loader per tab, and each loader gives `PagedRows` a function that fetches one page
 * and turns it into rows. System parameters decide whether deliveries or orders are shown and
 * which service supplies the owed goods.
 */
import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { BillState } from '@client/contract/bills';
import type { CollectionRow } from '@client/contract/customers';
import { type OwedGroup, OwedGrouping } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRow } from '@client/contract/saleBills';
import type { SaleOrderRow } from '@client/contract/saleOrders';
import {
  pressSortItem,
  type SortItem,
  sortItemsOf,
  sortParamsOf,
} from '@client/vek-component/list/sortItems';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { action, computed, makeObservable, observable } from 'mobx';
import { withMask } from '@/components/color-size-table/dataAuthMask';
import { TicketBinding } from '@/components/customer-ticket/TicketBinding';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { CustomerApi } from '@/core/api/CustomerApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { UserApi } from '@/core/api/UserApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import {
  type DeliveryCardData,
  deliveryRowsOf,
  isDelivery,
  sizesOf,
} from '@/pages/bill-detail-view/deliveries/deliveryCard';
import { type LineColumn, type LineTable, lineColumns, lineTable } from '@/pages/sale-flow/lineTable';
import { SALES_BILL } from '@/pages/sale-flow/sale-bill-list/SaleBillListStore';
import { saleBillRow } from '@/pages/sale-flow/sale-bill-list/saleBillRow';
import { saleOrderRow } from '@/pages/sale-flow/sale-order-list/saleOrderRow';
import { deviceTheme } from '@/theme/deviceTheme';
import { CustomerPageStore } from './CustomerPageStore';
import { HistorySearch } from './HistorySearch';
import { OwedStyle } from './OwedStyle';
import { paymentRow } from './paymentRow';

const { t } = i18n;
const rights = permissionMap.basicMessage.customer;
/**
 * The page size for the collections, which are asked for in a single request.
 */
const ALL_RECORDS = 9999;
/**
 * Key of a sort item and also the field name sent to the order service. Separate mode has no such
 * field in its request and sorts by a time instead.
 */
const DAYS_OWED = 'notDeliverDays';

/** A bill's row without the customer's name. Its only action shows the bill's lines. */
const historyRow = <Row extends { billno: string }>(
  row: TableListCellItem<Row>,
  columns: readonly LineColumn[],
): TableListCellItem<Row> => ({
  ...row,
  header: { ...row.header, title: `#${row.originData.billno}` },
  expandHeaderItems: columns.map(({ title }) => title),
});

/**
 * Both history tabs identify a row by the bill's id, the same value that `loadLines` takes as
 * `pk`.
 */
const billId = ({ originData }: TableListCellItem<{ id: string }>) => originData.id;

/** The rights that each tab needs. */
const TAB_RIGHTS = {
  owe: [],
  bills: [permissionMap.billCenter.sale.byBill],
  proceeds: [rights.collections],
  delivery: [permissionMap.sendGoods.bill],
  orderingHistory: [rights.orderingHistory],
};

/**
 * A new tab also needs its entry in `tabs` and in the records that `loadTabData` and
 * `onSecondTabClick` index by this key.
 */
export type TabKey = keyof typeof TAB_RIGHTS;

/** The customer page's tabs. Each keeps its rows while another is shown. */
@injectable()
export class CustomerInfoStore extends CustomerPageStore {
  /** The colours of the rows. The screen sets its own. */
  theme = deviceTheme;
  readonly ticket: TicketBinding;

  @observable activeSecondTabIndex = 0;
  @observable showsData = false;
  @observable showMoreButton = false;
  @observable totalRestNum = '0';
  @observable totalRestSpuNum = '0';
  @observable totalProceed = '0';
  /**
   * Observed by reference: a change counts only when a new array is assigned, as `pressSortItem`
   * results are here.
   */
  @observable.ref oweSortBarItems: readonly SortItem[];

  /**
   * Owed goods and collections have no search, so look-ups by tab key must allow for undefined.
   * The values are the same objects as the private fields below.
   */
  readonly searches: Partial<Record<TabKey, HistorySearch>>;
  private readonly billsSearch = new HistorySearch('CustomerGoodsListBillSearchLabel');
  private readonly deliverySearch = new HistorySearch();
  private readonly orderingSearch = new HistorySearch('CustomerGoodsListOrderingSearchLabel');

  readonly tabs = {
    owe: new PagedRows<OwedStyle>({ keyOf: ({ data }) => data.styleId }),
    bills: new PagedRows<TableListCellItem<SaleBillRow>>({ keyOf: billId }),
    proceeds: new PagedRows<TableListCellItem<CollectionRow>>(),
    delivery: new PagedRows<DeliveryCardData>({ keyOf: ({ id }) => id }),
    orderingHistory: new PagedRows<TableListCellItem<SaleOrderRow>>({ keyOf: billId }),
  };

  constructor(
    api: CustomerApi,
    private readonly salesApi: SaleFlowApi,
    private readonly saleOrderApi: SaleOrderFlowApi,
    userApi: UserApi,
    bizParamsStore: BizParamsStore,
    permissionSvc: PermissionSvc,
    userStore: UserStore,
  ) {
    super(api, userStore, userApi, bizParamsStore, permissionSvc, {
      docSign: 1,
      hasClasses: true,
    });
    this.ticket = new TicketBinding(api, userStore, bizParamsStore);
    this.searches = {
      bills: this.billsSearch,
      delivery: this.deliverySearch,
      orderingHistory: this.orderingSearch,
    };
    const sorts = sortItemsOf([
      ['restNum', t('oweNum')],
      [DAYS_OWED, t('oweTime')],
    ]);
    // Starts with the owed quantity as the chosen order, so `sortParamsOf` has a pressed item
    // before the user touches the bar.
    this.oweSortBarItems = pressSortItem(sorts, { key: 'restNum' });
    // MobX ignores the decorators of this class without this call. It belongs at the end of the
    // constructor, after `super` and the first assignments.
    makeObservable(this);
  }

  /**
   * Positions matter, because routes and the page refer to tabs by index. Index 3 is either the
   * deliveries or the orders, never both, and changes with the system parameter while the page is
   * open.
   */
  @computed get secondTabData(): { key: TabKey; title: string; number?: number }[] {
    return [
      { key: 'owe', title: t('_statistics.owe'), number: Number(this.totalRestNum) },
      { key: 'bills', title: t('_customer.saleHistory') },
      { key: 'proceeds', title: t('collectRecord') },
      this.bizParamsStore.isSeparateMode
        ? { key: 'delivery', title: t('_customer.sendGoodsHistory') }
        : { key: 'orderingHistory', title: t('_customer.orderingHistory') },
    ];
  }

  /**
   * An index without a tab counts as the owed goods, so callers get a valid key in any case.
   */
  get activeKey(): TabKey {
    return this.secondTabData[this.activeSecondTabIndex]?.key ?? 'owe';
  }

  /**
   * The delivery tab may hold sale orders instead of deliveries; those are left out before the
   * sizes are collected.
   */
  @computed get allSizes() {
    return sizesOf(this.tabs.delivery.rows.filter(isDelivery));
  }

  /**
   * Every listed right is needed. An empty list passes, which is why the owed goods are open to
   * everybody who reaches the page.
   */
  maySee(key: TabKey): boolean {
    return TAB_RIGHTS[key].every((right) => this.may(right));
  }

  /** Call it once, before the first load. */
  @action open(id: string, secondTabIndex = 0): void {
    this.id = id;
    // An index outside the tabs falls back to the first: with four tabs, 4 becomes 0 while 3 is
    // kept.
    this.activeSecondTabIndex = this.secondTabData[secondTabIndex] ? secondTabIndex : 0;
    // The remembered search kinds are read in the background; opening does not wait for them.
    void this.billsSearch.readLastSearchLabel();
    void this.orderingSearch.readLastSearchLabel();
  }

  /** Loads the customer, then the owed goods, the active tab and every tab that was shown before. */
  async load(): Promise<void> {
    // Awaited alone and first: if there is no customer and the request fails, the error ends
    // `load` here and no tab is requested.
    await this.loadCustomer();
    // The tabs are started but not awaited, so `load` is done as soon as the customer is there. A
    // tab that was never shown stays unloaded until it is clicked.
    for (const { key } of this.secondTabData) {
      if (key === 'owe' || key === this.activeKey || this.tabs[key].wasRequested) void this.loadTabData(key);
    }
    if (this.showsData) void this.loadSituation();
  }

  /** Never rejects: a tab shows its own failure. */
  async loadTabData(key: TabKey, refresh = true): Promise<void> {
    if (!this.id) return;
    // Only a refresh moves the dates. Later pages must keep the period of the first, or they would
    // continue a different list.
    if (refresh) this.searches[key]?.moveDatesOn();
    // A record of functions, so that just the loader of the chosen tab runs.
    const load = {
      owe: () => this.loadOweGoods(refresh),
      bills: () => this.loadBills(refresh),
      // The collections come in one response.
      proceeds: async () => refresh && this.loadProceeds(),
      delivery: () => this.loadDeliveryBillList(refresh),
      orderingHistory: () => this.loadOrderingHistoryList(refresh),
    }[key];
    // Callers start this without waiting, so a rejection would go unhandled. The tab shows the
    // error that `PagedRows` keeps in `error`; here it is merely logged.
    await load().catch((error) => kwlog(`customer tab ${key}: ${error}`));
  }

  @action updateSecondActiveIndex(index: number): void {
    this.activeSecondTabIndex = index;
  }

  onSecondTabClick(index: number): Promise<void> {
    this.updateSecondActiveIndex(index);
    const key = this.activeKey;
    // Owed goods are covered by `load`, while deliveries and orders are fetched afresh on each
    // click. The collections are judged by their total: '0' loads again, but a hidden total,
    // '***', becomes NaN, differs from 0 and counts as loaded.
    const isLoaded = {
      owe: true,
      bills: this.tabs.bills.rows.length > 0,
      proceeds: Number(this.totalProceed) !== 0,
      delivery: false,
      orderingHistory: false,
    }[key];
    return isLoaded ? Promise.resolve() : this.loadTabData(key);
  }

  @action sortOweGoods(item: Pick<SortItem, 'key'>): Promise<void> {
    this.oweSortBarItems = pressSortItem(this.oweSortBarItems, item);
    // A new order affects every page, so the list starts again from the first.
    return this.loadTabData('owe');
  }

  @action toggleData(): void {
    this.showsData = !this.showsData;
    // The extra actions close on each switch, so they do not stay open over the other view.
    this.showMoreButton = false;
    if (this.showsData) void this.loadSituation();
  }

  @action setShowMore(isShown: boolean): void {
    this.showMoreButton = isShown;
  }

  /** The table of a sales bill's or an order's lines, for a row of the history tabs. */
  async loadLines(tab: 'bills' | 'orderingHistory', pk: string): Promise<LineTable> {
    const params = { jsonparam: { pk }, pagesize: 0 } as const;
    const isSale = tab === 'bills';
    const { details } = await (isSale
      ? this.salesApi.fetchSalesBillForm(params)
      : this.saleOrderApi.fetchSaleOrderForm(params));
    // Orders use the brief columns, as in `loadOrderingHistoryList`, and bills the full ones, as
    // in `loadBills`. The choice must match there and here, or the cells would not fit the headers
    // that `historyRow` gives the row.
    return lineTable(lineColumns(this.bizParamsStore, { isBrief: !isSale }), details);
  }

  // The tabs' loaders

  /** Alerts its own failure. */
  async loadOweGoods(refresh = true): Promise<void> {
    const { isSeparateMode } = this.bizParamsStore;
    const { sortField, sortfieldOrder } = sortParamsOf(this.oweSortBarItems);
    // Both directions are prepared below and one is used. Pressing days owed gives
    // `sortfieldOrder` '1', so separate mode asks for `orderByDesc` 0, the earliest time first;
    // the order service gets the '1' as it is.
    const isByDays = sortField === DAYS_OWED;
    const order = { orderBy: sortField, orderByDesc: sortfieldOrder };
    // The most days owed is the earliest time.
    const earliest = { orderBy: 'earliestOwingTime', orderByDesc: sortfieldOrder ? 0 : 1 } as const;
    const dwid = this.id;
    // Both services have a function of this name. It is picked once and handed to each style,
    // which later loads its own lines through it, detached from its service object.
    const { fetchSaleDeliverDetail } = isSeparateMode ? this.salesApi : this.saleOrderApi;
    const styleOf = (row: OwedGroup) => new OwedStyle(dwid, row, fetchSaleDeliverDetail);

    // The two services want different shapes. Separate mode takes the page as it is and any sort
    // inside `jsonParam`. The order service takes renamed page fields, the sort by days at the top
    // level and the sort by quantity inside `jsonParam`.
    const fetchPage = async (page: PageRequest) => {
      const { data } = await (isSeparateMode
        ? this.salesApi.fetchSaleDeliverSumByGroup({
            ...page,
            doc_sign: 1,
            jsonParam: { dwid, disType: OwedGrouping.style, ...(isByDays ? earliest : order) },
          })
        : this.saleOrderApi.fetchSaleDeliverAnalyseListByCode({
            ...paging(page),
            doc_sign: 1,
            ...(isByDays && { sortField, sortfieldOrder }),
            jsonParam: { dwid, ...(!isByDays && order) },
          }));
      // Handed to `PagedRows` along with the rows instead of being run here, so the totals are not
      // changed by the mere arrival of a response. Missing sums show as '0'.
      const show = () => {
        this.totalRestNum = data?.sum?.restNum ?? '0';
        this.totalRestSpuNum = data?.sum?.restSpuNum ?? '0';
      };
      return { rows: data?.rows?.map(styleOf), show };
    };
    // Caught here with an alert, so `loadTabData` sees no failure and does not log it a second
    // time.
    await this.tabs.owe.load(refresh, fetchPage, { dwid, ...order }).catch(alertHelper.alert);
  }

  async loadBills(refresh = true): Promise<void> {
    // Checked before anything is sent, so callers may ask for the tab whatever the user's rights
    // are; the promise simply resolves.
    if (!this.maySee('bills')) return;
    const columns = lineColumns(this.bizParamsStore);
    // Built once per call and used twice: sent with the page and given to `PagedRows` as the
    // description of the request.
    const jsonparam = {
      invalidflag: BillState.valid,
      dwid: this.id,
      returnDresCountFlag: '1',
      ...this.billsSearch.filter,
    };
    const fetchPage = async (page: PageRequest) => {
      const { dataList } = await this.salesApi.fetchSalesList({
        ...paging(page),
        invalidflag: '0,1,9',
        type: SALES_BILL,
        jsonparam,
      });
      // The mask comes first, so the row is built from amounts that are already hidden and cannot
      // show a real one.
      return { rows: dataList?.map((bill) => historyRow(saleBillRow(withMask(bill), this), columns)) };
    };
    await this.tabs.bills.load(refresh, fetchPage, jsonparam);
  }

  async loadProceeds(): Promise<void> {
    if (!this.maySee('proceeds')) return;
    const dwid = this.id;
    const fetchAll = async () => {
      const { data } = await this.api.customerProceedsList({ pagesize: ALL_RECORDS, dwid });
      // The total passes through the same mask as the rows; otherwise it would reveal what they
      // hide. A user without the right gets '***', and a response without a sum gives '0'.
      const show = () => {
        this.totalProceed = withMask(data?.sum ?? {}).actualpay ?? '0';
      };
      return { rows: data?.rows?.map((row) => paymentRow(withMask(row))), show };
    };
    await this.tabs.proceeds.load(true, fetchAll, dwid);
  }

  /** Without separate deliveries, goods are delivered against sale orders. */
  loadDeliveryBillList(refresh = true): Promise<void> {
    return this.bizParamsStore.isSeparateMode
      ? this.loadDeliveryBills(refresh)
      : this.loadSaleOrderBills(refresh);
  }

  private async loadDeliveryBills(refresh: boolean): Promise<void> {
    if (!this.maySee('delivery')) return;
    const filter = { ...this.deliveryFilter, clientId: this.id, styleName: this.deliverySearch.term };
    const fetchPage = async (page: PageRequest) => {
      const { dataList = [] } = await this.salesApi.fetchSaleDeliverHistoryList({
        ...paging(page),
        doc_sign: 1,
        jsonparam: { ...filter, withDetailsFlag: 1 },
      });
      // Disabled deliveries are dropped after the response, so a page can end up with fewer rows
      // than the service sent, or none. The end is therefore judged by the unfiltered list: 20
      // disabled deliveries give 0 rows, but `isLast` stays false and the next page is still
      // requested. The flag is turned into text first, so a number compares as well.
      return {
        rows: await deliveryRowsOf(
          dataList.filter(({ invalidFlag }) => String(invalidFlag) !== BillState.disabled),
        ),
        isLast: dataList.length === 0,
      };
    };
    await this.tabs.delivery.load(refresh, fetchPage, filter);
  }

  private async loadSaleOrderBills(refresh: boolean): Promise<void> {
    // These are orders in the delivery tab, so the right to sale orders counts and not the one
    // that `maySee` checks for deliveries.
    if (!this.may(permissionMap.billCenter.saleOrder.byBill)) return;
    const jsonparam = {
      ...this.deliveryFilter,
      clientid: this.id,
      billNoOrClientName: this.deliverySearch.term,
    };
    const fetchPage = async (page: PageRequest) => {
      const { dataList } = await this.saleOrderApi.fetchList({ ...paging(page), doc_sign: 1, jsonparam });
      return { rows: dataList };
    };
    await this.tabs.delivery.load(refresh, fetchPage, jsonparam);
  }

  /**
   * Read anew by each loader, after `loadTabData` has moved the dates on, so a refresh uses the
   * current period. The search term is added by the loaders, because each service names it
   * differently.
   */
  private get deliveryFilter() {
    return { invalidflag: BillState.valid, returnDresCountFlag: '1', ...this.deliverySearch.period };
  }

  async loadOrderingHistoryList(refresh = true): Promise<void> {
    if (!this.maySee('orderingHistory')) return;
    const columns = lineColumns(this.bizParamsStore, { isBrief: true });
    // Unlike the delivery tab, this one takes the whole filter from its search, so the chosen
    // kind, by bill or by style, is part of it.
    const jsonparam = { invalidflag: BillState.valid, clientid: this.id, ...this.orderingSearch.filter };
    const fetchPage = async (page: PageRequest) => {
      const { dataList } = await this.saleOrderApi.fetchList({ ...paging(page), jsonparam });
      return { rows: dataList?.map((order) => historyRow(saleOrderRow(withMask(order), this), columns)) };
    };
    await this.tabs.orderingHistory.load(refresh, fetchPage, jsonparam);
  }
}

/**
 * Translates the page into the field names of the list requests. The owed goods of separate mode
 * do without it.
 */
const paging = ({ pageNo, pageSize }: PageRequest) => ({ curpageno: pageNo, pagesize: pageSize });
