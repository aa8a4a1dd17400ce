import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { groupBy } from '@client/base/util/groupBy';
import type { CurrentStockRow, SkuChange, StockFlowRow, StockFlowSums } from '@client/contract/stock';
import { type Page, PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { TableColumn } from '@/components/color-size-table/ColorSizeTable';
import { type ColorGroup, getShowNum } from '@/components/color-size-table/colorGroups';
import {
  detectScmCuttingEnabled,
  SCM_CUTTING_FIELD,
  SCM_CUTTING_PARAM,
  scmCuttingTitle,
  withScmCuttingAvail,
} from '@/components/color-size-table/scmCutting';
import type { Figure } from '@/components/figure-band/FigureBand';
import { InventoryApi } from '@/core/api/InventoryApi';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { Spu } from '@/core/database/entities/Spu';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { CurrentInventoryListFilterStore } from './CurrentInventoryListFilterStore';

const { t } = i18n;

export interface StyleStockParams {
  propdresStyleid: string;
  /** The shop. */
  invid: string;
  /** "1" for a disabled style. */
  propdresStyleFlag?: string;
}

type StockTab = 'invDetails' | 'invFlow';

type GoodsInfo = Partial<
  Pick<CurrentStockRow, 'stylefileid' | 'propdresStyleCode' | 'propdresStyleName' | 'inventoryName'>
>;

/** What a bill changed, by colour. */
export interface ColorChanges {
  colorName: string;
  children: readonly SkuChange[];
}

/** A bill may change the stock of a style several times. */
export const flowRowKey = ({ billId, optime, num, afterChangeNum }: StockFlowRow): string =>
  [billId, optime, num, afterChangeNum].join();

/** The stock of one style in one shop, by colour and size, and the bills that changed it. */
@injectable()
export class CurrentInventoryListStore {
  readonly title = t('someOneClear', { name: t('_list._inv.currentInv') });
  /** Those of the route. Set before the first load. */
  routeParam: StyleStockParams = { propdresStyleid: '', invid: '' };
  windowHeight = 1;

  @observable tabMode: StockTab = 'invDetails';
  @observable.ref goodsInfo: GoodsInfo = {};
  @observable.ref sumData: Partial<StockFlowSums> = {};
  @observable showScmCutting = false;
  @observable scmCuttingSumNum = '';
  @observable.ref private rows: readonly CurrentStockRow[] = [];
  /** The style in the local database. */
  @observable.ref private style?: Spu;
  /** How many colours the table shows. */
  @observable private shownColors = 0;
  private indexGap = 1;
  private readonly requests = new LatestRequest();

  readonly invFlow = new PagedRows<StockFlowRow>({ pageSize: 15, keyOf: flowRowKey });
  /** The unfolded bills of the flow. */
  readonly expandedBills = observable.set<string>();
  /** The lines of the bills that have been unfolded. */
  readonly skuInvData = observable.map<string, readonly ColorChanges[]>([], { deep: false });

  constructor(
    readonly filterStore: CurrentInventoryListFilterStore,
    private readonly bizParamsStore: BizParamsStore,
    private readonly api: InventoryApi,
    private readonly goodsDao: GoodsDao,
  ) {
    makeObservable(this);
  }

  /** The colours that the table shows so far. */
  @computed get dataList(): readonly ColorGroup<CurrentStockRow>[] {
    return this.dataListByColor.slice(0, this.shownColors);
  }

  @computed get tabData(): TableColumn[] {
    return [
      { key: 'propdresColorName', title: this.bizParamsStore.getColorName() },
      { key: 'propdresSizeName', title: this.bizParamsStore.getSizeName() },
      { key: 'invnum', title: t('stock') },
      { key: 'purednum', title: t('_list._inv.toReceive') },
      { key: 'ordernum', title: t('_list._inv.toDeliver') },
      { key: 'onroadnum', title: t('inventoryInTransit') },
      { key: 'availStockNum', title: t('_list._inv.availableInv') },
      { key: 'toltalnum', title: t('_list._inv.salesnum') },
      ...(this.showScmCutting ? [{ key: SCM_CUTTING_FIELD, title: scmCuttingTitle() }] : []),
    ];
  }

  @computed get figures(): Figure[] {
    const { invNum = '', inNum = '', outNum = '' } = this.sumData;
    return [
      { label: t('stock'), value: invNum },
      { label: t('totalStockIn'), value: inNum },
      { label: t('totalStockOut'), value: outNum },
      ...(this.showScmCutting ? [{ label: scmCuttingTitle(), value: this.scmCuttingSumNum }] : []),
    ];
  }

  get tabItems(): { key: StockTab; item: { title: string } }[] {
    return [
      { key: 'invDetails', item: { title: t('stock') } },
      { key: 'invFlow', item: { title: t('_home.stockFlow') } },
    ];
  }

  get tabIndex(): number {
    return this.tabItems.findIndex(({ key }) => key === this.tabMode);
  }

  @action setTabMode(mode: StockTab): void {
    this.tabMode = mode;
  }

  /** The shop whose stock is shown. */
  private get shopId() {
    return this.filterStore.getFilterParam()['invid'] ?? this.routeParam.invid;
  }

  getCommonParam() {
    return withScmCuttingAvail({
      pagesize: 0,
      search_sum: 1 as const,
      propdresStyleFlag: 0,
      ...this.routeParam,
      ...this.filterStore.getFilterParam(),
    });
  }

  /** Finds the colours and sizes that the style still has. During the first synchronisation this takes long. */
  async loadGoodsInfo(): Promise<void> {
    const style = await this.goodsDao.getGoodsWithID(this.routeParam.propdresStyleid);
    runInAction(() => {
      this.style = style;
    });
  }

  /** Loads the whole stock. The table shows it colour by colour. */
  async load(): Promise<void> {
    const isNewest = this.requests.start();
    const { dataList = [], sumrow } = await this.api.fetchCurrentInvList(this.getCommonParam());
    if (!isNewest()) return;
    const { val } = this.bizParamsStore.hasSystemParamPermission(SCM_CUTTING_PARAM);
    runInAction(() => {
      const [first] = dataList;
      this.showScmCutting = detectScmCuttingEnabled(dataList, val);
      this.scmCuttingSumNum = String(sumrow?.scmCuttingInProdNum ?? 0);
      if (first) this.goodsInfo = first;
      this.rows = dataList;
      this.indexGap = Math.max(1, getShowNum(this.windowHeight, this.dataListByColor));
      this.shownColors = this.indexGap;
    });
  }

  /**
   * The rows by the names of their colours. Colours and sizes that were removed from the style are marked, but none of a
   * style that the local database lacks.
   */
  @computed private get dataListByColor(): ColorGroup<CurrentStockRow>[] {
    const { style } = this;
    const isRemoved = (id: string | number, ids = '') =>
      style !== undefined && !ids.split(',').includes(String(id));
    return [...groupBy(this.rows, ({ propdresColorName }) => propdresColorName)].map(([name, children]) => ({
      propdresColorName: name,
      delFlag: isRemoved(children[0]!.colorid, style?.colorids),
      children: children.map((row) => ({ ...row, delFlag: isRemoved(row.sizeid, style?.sizeids) })),
    }));
  }

  /** Shows the next colours. */
  @action.bound getPartData(): void {
    this.shownColors = Math.min(this.shownColors + this.indexGap, this.dataListByColor.length);
  }

  loadInvFlow(refresh: boolean): Promise<unknown> {
    const jsonParam = { styleId: this.routeParam.propdresStyleid, invId: String(this.shopId) };
    const fetchPage = async (page: PageRequest): Promise<Page<StockFlowRow>> => {
      const { data } = await this.api.fetchInvFlow({ ...page, jsonParam });
      return {
        rows: data?.rows,
        show: (isFirst) => {
          if (data?.sum) this.sumData = data.sum;
          if (!isFirst) return;
          this.expandedBills.clear();
          this.skuInvData.clear();
        },
      };
    };
    return this.invFlow.load(refresh, fetchPage, jsonParam);
  }

  /** Unfolds or folds a bill. Its lines are requested when it is first unfolded. */
  async onExpandClick(billId: string): Promise<void> {
    const isExpanded = this.expandedBills.has(billId);
    if (!isExpanded && !this.skuInvData.has(billId)) {
      const lines = await this.loadSkuFlowInvData(billId);
      runInAction(() => this.skuInvData.set(billId, lines));
    }
    runInAction(() => {
      if (isExpanded) this.expandedBills.delete(billId);
      else this.expandedBills.add(billId);
    });
  }

  private async loadSkuFlowInvData(billId: string): Promise<ColorChanges[]> {
    const { data } = await this.api.fetchSkuInvFlowData({
      jsonParam: { styleId: this.routeParam.propdresStyleid, invId: String(this.shopId), billId },
    });
    return [...groupBy(data?.rows ?? [], ({ colorName }) => colorName)].map(([colorName, children]) => ({
      colorName,
      children,
    }));
  }
}
