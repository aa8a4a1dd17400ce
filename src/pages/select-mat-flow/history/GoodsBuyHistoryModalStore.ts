import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { ServerBillType } from '@client/contract/bills';
import type { HistorySums } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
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

const PAGE_SIZE = 20;
const PURCHASE_TYPES = [ServerBillType.purchase, ServerBillType.purchaseOrder];

function serverTypeOf(billType: BillType | undefined): ServerBillType {
  if (billType === BillType.SaleOrder) return ServerBillType.saleOrder;
  if (billType === BillType.PurchaseOrder) return ServerBillType.purchaseOrder;
  return usesPurchasePrice(billType) ? ServerBillType.purchase : ServerBillType.sale;
}

/** A partner's earlier bills with one style. */
@injectable()
export class GoodsBuyHistoryModalStore {
  @observable refreshState = RefreshState.Idle;
  @observable hasLoaded = false;
  @observable.ref private query: HistoryQuery = { styleid: '' };
  @observable.ref private sums?: HistorySums;
  private readonly groups = observable.map<string, readonly HistoryRow[]>(undefined, { deep: false });
  private readonly rows = new Map<string, HistoryRow>();
  private readonly gate = createDragGate();
  private readonly requests = new LatestRequest();
  private pageNo = 0;

  constructor(
    private readonly api: SelectMatsApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  @computed get sections(): { date: string; data: readonly HistoryRow[] }[] {
    return [...this.groups].map(([date, data]) => ({ date, data }));
  }

  private get showsAmounts(): boolean {
    const { bizParamsStore } = this;
    const maySee = usesPurchasePrice(this.query.billType)
      ? bizParamsStore.isSensitivePurprice()
      : bizParamsStore.isSalesshowmoney();
    return bizParamsStore.isShowMoney() && maySee;
  }

  @computed get summary(): Figure[] {
    const table = this.query.billType === BillType.SaleOrder ? SALE_ORDER_TOP_ROW_DATA : TOP_ROW_DATA;
    return table(this.showsAmounts)
      .filter(({ hide }) => !hide)
      .map(({ title, value }) => ({ label: i18n.t(title), value: value(this.sums) }));
  }

  masksPrices(row: HistoryRow): boolean {
    return (
      !this.showsAmounts ||
      shouldMaskPurPrice(row.billType, PURCHASE_TYPES, this.bizParamsStore.isSensitivePurprice())
    );
  }

  @action open(query: HistoryQuery): Promise<void> {
    this.query = query;
    return this.load(1, RefreshState.Idle);
  }

  refresh(): Promise<void> {
    onHeaderRefreshStart(this.gate);
    return this.load(1, RefreshState.HeaderRefreshing);
  }

  noteDrag() {
    onUserDragBegin(this.gate);
  }

  /** Also the retry of a page that failed. */
  async loadMore(): Promise<void> {
    if (this.refreshState !== RefreshState.Failure && !shouldLoadMore(this.gate, this.refreshState)) return;
    await this.load(this.pageNo + 1, RefreshState.FooterRefreshing);
  }

  @action private setRefreshState(state: RefreshState) {
    this.refreshState = state;
  }

  private async load(curpageno: number, state: RefreshState) {
    const isLatest = this.requests.start();
    const { styleid, dwid, billType } = this.query;
    const jsonparam = { styleid, dwid, billType: serverTypeOf(billType) };
    this.setRefreshState(state);
    try {
      const { dataList = [], sumrow } = await this.api.fetchBuyHistory({
        curpageno,
        pagesize: PAGE_SIZE,
        jsonparam,
      });
      if (!isLatest()) return;
      runInAction(() => {
        if (curpageno === 1) {
          this.rows.clear();
          this.groups.clear();
          this.sums = sumrow;
        }
        groupRowsByDate(this.groups, mergeHistoryRows(this.rows, dataList));
        this.pageNo = curpageno;
        this.hasLoaded = true;
        this.refreshState = refreshStateAfterPage(dataList.length, PAGE_SIZE);
      });
    } catch (error) {
      if (!isLatest()) return;
      this.setRefreshState(RefreshState.Failure);
      toast.show(messageOf(error));
    }
  }
}
