/*
 * Loads one partner's earlier bills of a style page by page and prepares them for display. Opening
 * sets the query and loads the first page; later pages are appended to the same list once the user
 * has scrolled. Sections, summary and refresh state are derived from that list, the query and the
 * sums of the first page. The user's rights decide whether amounts appear in the summary and
 * whether row prices are masked.
 */
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ServerBillType } from '@client/contract/bills';
import type { HistorySums } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable } from 'mobx';
import { BillType } from '@/billing/BillType';
import { usesPurchasePrice } from '@/billing/goods/billKinds';
import { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import type { Figure } from '@/components/figure-band/FigureBand';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { messageOf } from '../messageOf';
import {
  createDragGate,
  groupRowsByDate,
  type HistoryRow,
  mergeHistoryRows,
  onHeaderRefreshStart,
  onUserDragBegin,
  refreshStateAfterPage,
  SALE_ORDER_TOP_ROW_DATA,
  shouldLoadMore,
  shouldMaskPurPrice,
  TOP_ROW_DATA,
} from './historyRows';

export interface HistoryQuery {
  styleid: Id;
  dwid?: Id;
  /** The kind of the bill that the style is being picked for. */
  billType?: BillType;
}

/**
 * Bills whose prices are purchase prices, and so are masked for users without that right.
 */
const PURCHASE_TYPES = [ServerBillType.purchase, ServerBillType.purchaseOrder];

/**
 * The fallback can only give a plain purchase or sale, so the two order kinds have to be matched
 * first.
 */
function serverTypeOf(billType: BillType | undefined): ServerBillType {
  if (billType === BillType.SaleOrder) return ServerBillType.saleOrder;
  if (billType === BillType.PurchaseOrder) return ServerBillType.purchaseOrder;
  return usesPurchasePrice(billType) ? ServerBillType.purchase : ServerBillType.sale;
}

/** A partner's earlier bills with one style. */
@injectable()
export class GoodsBuyHistoryModalStore {
  @observable.ref private query: HistoryQuery = { styleid: '' };
  @observable.ref private sums?: HistorySums;
  private readonly list = new PagedRows<HistoryRow>({ keyOf: ({ key }) => key });
  /**
   * Not observable: it is read when a further page is asked for and does not affect rendering.
   */
  private readonly gate = createDragGate();

  constructor(
    private readonly api: SelectMatsApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  @computed get sections(): { date: string; data: readonly HistoryRow[] }[] {
    // A Map keeps insertion order, so the dates stand in the order in which the rows first mention
    // them.
    const groups = new Map<string, readonly HistoryRow[]>();
    groupRowsByDate(groups, this.list.rows);
    return [...groups].map(([date, data]) => ({ date, data }));
  }

  get hasLoaded(): boolean {
    return this.list.pageNo > 0;
  }

  get refreshState(): RefreshState {
    // Checked before hasLoaded, so that a failed first page shows as a failure and not as idle.
    if (this.list.failedPage) return RefreshState.Failure;
    return this.hasLoaded ? this.list.refreshState : RefreshState.Idle;
  }

  private get showsAmounts(): boolean {
    const { bizParamsStore } = this;
    // Purchase-like bills depend on the right to purchase prices, others on the right to sales
    // amounts. The general money switch must be on as well.
    const maySee = usesPurchasePrice(this.query.billType)
      ? bizParamsStore.isSensitivePurprice()
      : bizParamsStore.isSalesshowmoney();
    return bizParamsStore.isShowMoney() && maySee;
  }

  @computed get summary(): Figure[] {
    const table = this.query.billType === BillType.SaleOrder ? SALE_ORDER_TOP_ROW_DATA : TOP_ROW_DATA;
    // Before the first page arrives the sums are undefined and the figures read 0.
    return table(this.showsAmounts)
      .filter(({ hide }) => !hide)
      .map(({ title, value }) => ({ label: i18n.t(title), value: value(this.sums) }));
  }

  masksPrices(row: HistoryRow): boolean {
    // The second test works row by row: a purchase bill stays masked for a user without the
    // purchase right even where amounts are shown in general.
    return (
      !this.showsAmounts ||
      shouldMaskPurPrice(row.billType, PURCHASE_TYPES, this.bizParamsStore.isSensitivePurprice())
    );
  }

  @action open(query: HistoryQuery): Promise<void> {
    // Must precede the load, which reads the query from this field.
    this.query = query;
    return this.load(true);
  }

  refresh(): Promise<void> {
    // Closes the gate again, so that the second page waits for a new scroll after the reload.
    onHeaderRefreshStart(this.gate);
    return this.load(true);
  }

  noteDrag() {
    onUserDragBegin(this.gate);
  }

  /** Also the retry of a page that failed. */
  async loadMore(): Promise<void> {
    // A failed page may be retried without a new drag. Otherwise the gate must be open and the
    // state idle, which holds back requests during a load or after the last page.
    if (this.refreshState !== RefreshState.Failure && !shouldLoadMore(this.gate, this.refreshState)) return;
    await this.load(false);
  }

  private async load(refresh: boolean) {
    const { styleid, dwid, billType } = this.query;
    const jsonparam = { styleid, dwid, billType: serverTypeOf(billType) };
    const fetchPage = async ({ pageNo: curpageno, pageSize: pagesize }: PageRequest) => {
      const { dataList = [], sumrow } = await this.api.fetchBuyHistory({ curpageno, pagesize, jsonparam });
      return {
        // Rows come from the cache where possible, so a bill that shifted onto another page keeps
        // its row object.
        rows: () => mergeHistoryRows(this.list.byKey, dataList),
        isLast: refreshStateAfterPage(dataList.length, pagesize) === RefreshState.NoMoreData,
        show: (isFirst: boolean) => {
          // The summary stays that of the first page; sums sent with later pages are ignored.
          if (isFirst) this.sums = sumrow;
        },
      };
    };
    // A failure ends in a toast, so the returned promise resolves all the same. Callers must look
    // at refreshState to learn whether the page arrived.
    await this.list.load(refresh, fetchPage, jsonparam).catch((error) => toast.show(messageOf(error)));
  }
}
