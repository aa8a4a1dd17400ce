import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { BillState } from '@client/contract/bills';
import type { CollectionRow } from '@client/contract/customers';
import { type OwedGroup, OwedGrouping } from '@client/contract/owedGoods';
import { permissionMap } from '@client/contract/permissions';
import type { SaleBillRow } from '@client/contract/saleBills';
import type { SaleOrderRow } from '@client/contract/saleOrders';
import { action, computed, makeObservable, observable } from 'mobx';
import { TicketBinding } from '@/components/customer-ticket/TicketBinding';
import { pressSortItem, type SortItem, sortItemsOf, sortParamsOf } from '@/components/sort-bar/sortItems';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { CustomerApi } from '@/core/api/CustomerApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { SaleOrderFlowApi } from '@/core/api/SaleOrderFlowApi';
import { UserApi } from '@/core/api/UserApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import {
  deliveryRowOf,
  type ParsedDeliveryRow,
  sizesOf,
} from '@/pages/bill-detail-view/deliveries/deliveryCard';
import { SALES_BILL } from '@/pages/sale-flow/sale-bill-list/SaleBillListStore';
import { saleBillRow } from '@/pages/sale-flow/sale-bill-list/saleBillRow';
import { saleOrderRow } from '@/pages/sale-flow/sale-order-list/saleOrderRow';
import { deviceTheme } from '@/theme/deviceTheme';
import { showLatest } from '../showLatest';
import { CustomerPageStore } from './CustomerPageStore';
import { HistorySearch } from './HistorySearch';
import { OwedStyle } from './OwedStyle';
import { PagedRows } from './PagedRows';
import { paymentRow } from './paymentRow';

const { t } = i18n;
const rights = permissionMap.basicMessage.customer;
const PAGE_SIZE = 20;
const ALL_RECORDS = 9999;
const DAYS_OWED = 'notDeliverDays';

/** A bill's row without actions, and without the customer's name. */
const historyRow = <Row extends { billno: string }>(row: TableListCellItem<Row>): TableListCellItem<Row> => ({
  ...row,
  header: { ...row.header, title: `#${row.originData.billno}` },
  optionHidden: true,
  moreActionShow: false,
});

/** The rights that each tab needs. */
const TAB_RIGHTS = {
  owe: [],
  bills: [permissionMap.billCenter.sale.byBill],
  proceeds: [rights.collections],
  delivery: [permissionMap.sendGoods.bill],
  orderingHistory: [rights.orderingHistory],
};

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
  /** The quantity owed in the shop and period of the figures. */
  @observable restNum?: string;
  @observable totalRestNum = '0';
  @observable totalRestSpuNum = '0';
  @observable totalProceed = '0';
  @observable.ref oweSortBarItems: readonly SortItem[];

  readonly searches: Partial<Record<TabKey, HistorySearch>>;
  private readonly billsSearch = new HistorySearch('CustomerGoodsListBillSearchLabel');
  private readonly deliverySearch = new HistorySearch();
  private readonly orderingSearch = new HistorySearch('CustomerGoodsListOrderingSearchLabel');
  private readonly restRequests = new LatestRequest();

  readonly tabs = {
    owe: new PagedRows<OwedStyle>(() => this.oweQuery()),
    bills: new PagedRows<TableListCellItem<SaleBillRow>>(() => this.ifAllowed('bills', this.billsQuery())),
    proceeds: new PagedRows<TableListCellItem<CollectionRow>>(() =>
      this.ifAllowed('proceeds', () => this.fetchProceeds()),
    ),
    delivery: new PagedRows<ParsedDeliveryRow>(() => this.ifAllowed('delivery', this.deliveryQuery())),
    orderingHistory: new PagedRows<TableListCellItem<SaleOrderRow>>(() =>
      this.ifAllowed('orderingHistory', this.orderingQuery()),
    ),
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
    super(api, userStore, userApi, bizParamsStore, permissionSvc, { docSign: 1, hasClasses: true });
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
    this.oweSortBarItems = pressSortItem(sorts, { key: 'restNum' });
    makeObservable(this);
  }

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

  get activeKey(): TabKey {
    return this.secondTabData[this.activeSecondTabIndex]?.key ?? 'owe';
  }

  @computed get allSizes() {
    return sizesOf(this.tabs.delivery.rows);
  }

  maySee(key: TabKey): boolean {
    return TAB_RIGHTS[key].every((right) => this.may(right));
  }

  /** Call it once, before the first load. */
  @action open(id: string, secondTabIndex = 0): void {
    this.id = id;
    this.activeSecondTabIndex = this.secondTabData[secondTabIndex] ? secondTabIndex : 0;
    void this.billsSearch.readLastSearchLabel();
    void this.orderingSearch.readLastSearchLabel();
  }

  /** Loads the customer, then the owed goods, the active tab and every tab that was shown before. */
  async load(): Promise<void> {
    await this.loadCustomer();
    this.loadRestNum().catch((error) => kwlog(`loadRestNum: ${error}`));
    for (const { key } of this.secondTabData) {
      if (key === 'owe' || key === this.activeKey || this.tabs[key].wasRequested) void this.loadTab(key);
    }
    if (this.showsData) void this.loadSituation();
  }

  /** Never rejects. A tab shows its own failure; that of the owed goods is also alerted. */
  async loadTab(key: TabKey, refresh = true): Promise<void> {
    // The collections come in one response.
    if (!this.id || (key === 'proceeds' && !refresh)) return;
    await this.tabs[key].load(refresh).catch((error: Error) => {
      if (key === 'owe') alertHelper.alert(error);
    });
  }

  @action onSecondTabClick(index: number): Promise<void> {
    this.activeSecondTabIndex = index;
    const key = this.activeKey;
    const isLoaded = {
      owe: true,
      bills: this.tabs.bills.rows.length > 0,
      proceeds: Number(this.totalProceed) !== 0,
      delivery: false,
      orderingHistory: false,
    }[key];
    return isLoaded ? Promise.resolve() : this.loadTab(key);
  }

  @action sortOweGoods(item: Pick<SortItem, 'key'>): Promise<void> {
    this.oweSortBarItems = pressSortItem(this.oweSortBarItems, item);
    return this.loadTab('owe');
  }

  @action toggleData(): void {
    this.showsData = !this.showsData;
    this.showMoreButton = false;
    if (this.showsData) void this.loadSituation();
  }

  @action setShowMore(isShown: boolean): void {
    this.showMoreButton = isShown;
  }

  private loadRestNum(): Promise<void> {
    const { shopId, startDate, endDate } = this.situation.scope;
    const jsonParam = { dwId: this.id, shopId: shopId || undefined, startDate, endDate };
    return showLatest(this.restRequests, this.api.clientDetailAnalysis({ jsonParam }), ({ data }) => {
      this.restNum = data?.restNum ?? '0';
    });
  }

  // Requests

  private ifAllowed<Query>(key: TabKey, query: Query): Query | undefined {
    return this.maySee(key) ? query : undefined;
  }

  private oweQuery() {
    const { isSeparateMode } = this.bizParamsStore;
    const { sortField, sortfieldOrder } = sortParamsOf(this.oweSortBarItems);
    const isByDays = sortField === DAYS_OWED;
    const order = { orderBy: sortField, orderByDesc: sortfieldOrder };
    // The most days owed is the earliest time.
    const earliest = { orderBy: 'earliestOwingTime', orderByDesc: sortfieldOrder ? 0 : 1 } as const;
    const dwid = this.id;
    const { fetchSaleDeliverDetail } = isSeparateMode ? this.salesApi : this.saleOrderApi;
    const styleOf = (row: OwedGroup) => new OwedStyle(dwid, row, fetchSaleDeliverDetail);

    return async (pageNo: number) => {
      const { data } = await (isSeparateMode
        ? this.salesApi.fetchSaleDeliverSumByGroup({
            pageNo,
            pageSize: PAGE_SIZE,
            doc_sign: 1,
            jsonParam: { dwid, disType: OwedGrouping.style, ...(isByDays ? earliest : order) },
          })
        : this.saleOrderApi.fetchSaleDeliverAnalyseListByCode({
            ...paging(pageNo),
            doc_sign: 1,
            ...(isByDays && { sortField, sortfieldOrder }),
            jsonParam: { dwid, ...(!isByDays && order) },
          }));
      const show = () => {
        this.totalRestNum = data?.sum?.restNum ?? '0';
        this.totalRestSpuNum = data?.sum?.restSpuNum ?? '0';
      };
      return { rows: data?.rows?.map(styleOf), show };
    };
  }

  private billsQuery() {
    const jsonparam = {
      invalidflag: BillState.valid,
      dwid: this.id,
      returnDresCountFlag: '1',
      ...this.billsSearch.filter,
    };
    return async (pageNo: number) => {
      const { dataList } = await this.salesApi.fetchSalesList({
        ...paging(pageNo),
        invalidflag: '0,1,9',
        type: SALES_BILL,
        jsonparam,
      });
      return { rows: dataList?.map((bill) => historyRow(saleBillRow(bill, this))) };
    };
  }

  private async fetchProceeds() {
    const { data } = await this.api.customerProceedsList({ pagesize: ALL_RECORDS, dwid: this.id });
    const show = () => {
      this.totalProceed = data?.sum?.actualpay ?? '0';
    };
    return { rows: data?.rows?.map(paymentRow), show };
  }

  private deliveryQuery() {
    const { period, term } = this.deliverySearch;
    const filter = {
      invalidflag: BillState.valid,
      clientId: this.id,
      returnDresCountFlag: '1',
      styleName: term,
      ...period,
    };
    return async (pageNo: number) => {
      const { dataList } = await this.salesApi.fetchSaleDeliverHistoryList({
        ...paging(pageNo),
        doc_sign: 1,
        jsonparam: { ...filter, withDetailsFlag: 1 },
      });
      return {
        rows: dataList
          ?.filter(({ invalidFlag }) => String(invalidFlag) !== BillState.disabled)
          .map(deliveryRowOf),
      };
    };
  }

  private orderingQuery() {
    const jsonparam = { invalidflag: BillState.valid, clientid: this.id, ...this.orderingSearch.filter };
    return async (pageNo: number) => {
      const { dataList } = await this.saleOrderApi.fetchList({ ...paging(pageNo), jsonparam });
      return { rows: dataList?.map((order) => historyRow(saleOrderRow(order, this))) };
    };
  }
}

const paging = (curpageno: number) => ({ curpageno, pagesize: PAGE_SIZE });
