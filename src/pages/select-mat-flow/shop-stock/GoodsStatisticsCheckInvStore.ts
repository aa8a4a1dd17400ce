/*
 * Loads the stock of one style and turns it into what a screen shows: a shop filter, table
 * columns, summary tiles and one section per shop. `open` settles the shop and the columns first,
 * because `load` puts the current shop into its request. The fetched rows get shop names, are
 * grouped into raw sections, and are then described with facts from the style record to give
 * `shopSections`. Overlapping loads share one `LatestRequest`, so an overtaken answer changes
 * nothing.
 */
import { injectable } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText, listOf } from '@client/base/storage/shapes';
import type { StockSums } from '@client/contract/goodsStatistics';
import type { Id, ShopEntry } from '@client/contract/session';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { SelectMatsApi } from '@/billing/goods/SelectMatsApi';
import { type GoodsUnit, toGoodsUnit, twoUnitText } from '@/billing/goods/twoUnitText';
import { type Amount, idsOf } from '@/billing/lines/billLine';
import type { TableColumn } from '@/components/color-size-table/ColorSizeTable';
import type { ColorGroup } from '@/components/color-size-table/colorGroups';
import { collectMaskedFields, DATA_AUTH_MASK, maskValue } from '@/components/color-size-table/dataAuthMask';
import {
  rowHasScmCuttingField,
  SCM_CUTTING_FIELD,
  scmCuttingTitle,
  withScmCuttingAvail,
} from '@/components/color-size-table/scmCutting';
import { CHECKKEYS_LOCAL } from '@/components/color-size-table/stockStatistics';
import type { Figure } from '@/components/figure-band/FigureBand';
import { GoodsStatisticApi } from '@/core/api/GoodsStatisticApi';
import { AppStore } from '@/core/app/AppStore';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import type { Spu } from '@/core/database/entities/Spu';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { messageOf } from '../messageOf';
import {
  describeGroup,
  type NamedStockRow,
  type ShopSection,
  shopSectionsOf,
  sumsOf,
  withShopNames,
} from './shopSections';

const LAST_SHOP_KEY = 'goods_statistics_check_inv_last_shop_id';
/**
 * Id of the extra "all shops" entry that `fetShop` builds; `load` turns it into an absent `invid`.
 */
const ALL_SHOPS = 0;
/**
 * A key listed here appears only while `figureColumns` offers it, so `disNum` can stay in the
 * defaults even where allocations are switched off.
 */
const DEFAULT_COLUMNS = ['invnum', 'availStockNum', 'ordernum', 'purednum', 'disNum', SCM_CUTTING_FIELD];

/** The stock of one style by shop, colour and size. */
@injectable()
export class GoodsStatisticsCheckInvStore {
  propdresStyleid: Id = '';
  /** Shop sections start collapsed to `maxNum` rows. */
  isFromOwe = false;
  /**
   * Set this before `open`: it is a plain field that `initCurShop` reads once on the way to the
   * first load.
   */
  startsWithAllShops = false;
  readonly maxNum = 2;

  /**
   * The `ref` observables notify only when the whole value is replaced, so build a new array or
   * object instead of changing one in place.
   */
  @observable.ref goods?: Spu;
  @observable.ref unitArray: readonly GoodsUnit[] = [];
  @observable.ref shopList: readonly ShopEntry[] = [];
  @observable currentShopId = '';
  @observable.ref shopSections: readonly ShopSection[] = [];
  @observable loadState: 'loading' | 'ready' | 'failed' = 'loading';
  /**
   * Sections as grouped from the rows, before removal marks and subtitles. They are kept apart so
   * that `getShopSectionWithNoDelete` can rebuild the displayed sections without a new request.
   */
  @observable.ref private orginShopSections: readonly ShopSection[] = [];
  @observable.ref private rows: readonly NamedStockRow[] = [];
  /** Absent where the service sends only the rows. */
  @observable.ref private sumrow?: StockSums;
  @observable.ref private columnKeys: readonly string[] = DEFAULT_COLUMNS;
  private readonly requests = new LatestRequest();

  constructor(
    private readonly api: GoodsStatisticApi,
    private readonly goodsDao: GoodsDao,
    readonly bizParamsStore: BizParamsStore,
    private readonly userStore: UserStore,
    readonly permissionSvc: PermissionSvc,
    private readonly selectMatsApi: SelectMatsApi,
    private readonly appStore: AppStore,
  ) {
    // MobX 6 ignores the decorators above until this call runs in the constructor.
    makeObservable(this);
  }

  /** `units` are the host's; without them the store loads its own. Never rejects. */
  async open(styleId: Id, isFromOwe = false, units?: readonly GoodsUnit[]): Promise<void> {
    this.propdresStyleid = styleId;
    this.isFromOwe = isFromOwe;
    // Loading the units is not awaited, so the stock can appear first and switch to two-unit
    // figures later. A failure there only shows a toast.
    if (units) this.setUnits(units);
    else if (this.bizParamsStore.isUnitManger())
      this.loadUnits().catch((error) => toast.show(messageOf(error)));
    // Both must finish before `load`, which would otherwise send a shop that has not been settled
    // yet.
    await Promise.all([this.fetShop(), this.initTabData()]);
    await this.load();
  }

  // Shops

  get isShowShopFilter(): boolean {
    return this.shopList.length > 1;
  }

  get currentShopName(): string {
    return this.findShop(this.currentShopId)?.name ?? '';
  }

  private findShop(id: Id | undefined): ShopEntry | undefined {
    // Ids arrive as numbers or as text, so both sides are converted: the stored '0' finds the
    // entry whose id is 0.
    return id === undefined ? undefined : this.shopList.find((shop) => Number(shop.id) === Number(id));
  }

  async fetShop(): Promise<readonly ShopEntry[]> {
    // The extra entry is added only when there is something to combine: two shops give three
    // entries, while a single shop stays alone and leaves the filter hidden.
    const shops = this.userStore.invByStock;
    runInAction(() => {
      this.shopList =
        shops.length > 1 ? [{ name: i18n.t('allShops'), id: ALL_SHOPS, typeid: 0 }, ...shops] : shops;
    });
    // Runs after the list is filled, since the initial shop is searched for in it.
    await this.initCurShop();
    return shops;
  }

  async initCurShop(): Promise<void> {
    // An id that is no longer in the list finds nothing and leads to the default shop. The same
    // happens when all shops are requested but the user has just one, because entry 0 does not
    // exist then.
    const remembered = this.findShop(this.startsWithAllShops ? ALL_SHOPS : await this.loadLastSelectedShop());
    if (remembered) this.setCurrentShop(remembered);
    else this.setDefaultShop();
  }

  setDefaultShop() {
    const { shopDetailsMessage, invid } = this.userStore.user ?? {};
    // A missing binding becomes NaN, which is not above 0, so it is skipped just like a binding of
    // 0.
    const bound = Number(shopDetailsMessage?.bindinvid) > 0 ? shopDetailsMessage?.bindinvid : undefined;
    // The bound shop wins over the user's own `invid`, and the first list entry is the last
    // resort. With several shops that entry is "all shops"; with an empty list the current shop
    // stays unchanged.
    const shop = this.findShop(bound) ?? this.findShop(invid) ?? this.shopList[0];
    if (shop) this.setCurrentShop(shop);
  }

  @action private setCurrentShop({ id }: ShopEntry) {
    this.currentShopId = String(id);
  }

  loadLastSelectedShop(): Promise<string | undefined> {
    return loadStored(LAST_SHOP_KEY, isText);
  }

  saveLastSelectedShop(id: string) {
    localStorage.save({ key: LAST_SHOP_KEY, data: id });
  }

  /**
   * `index` counts in `shopList`, including the "all shops" entry. The action covers the code up
   * to the first await, so observers see the new shop and the loading state together.
   */
  @action async chooseShop(index: number): Promise<void> {
    const shop = this.shopList[index];
    if (!shop) return;
    this.setCurrentShop(shop);
    this.saveLastSelectedShop(this.currentShopId);
    // The load starts before the event goes out, so listeners run when the new request is already
    // under way; only its end is awaited.
    const loading = this.load();
    DeviceEventEmitter.emit(EventTypes.changeCurShop, { shopId: this.currentShopId });
    await loading;
  }

  // Units

  async loadUnits(): Promise<void> {
    const { data } = await this.selectMatsApi.fetchMultipleUnit({ styleId: this.propdresStyleid });
    this.setUnits((data?.rows ?? []).map(toGoodsUnit));
  }

  @action private setUnits(units: readonly GoodsUnit[]) {
    this.unitArray = units;
  }

  getMutipleInvnum(quantity: Amount): Amount {
    return twoUnitText(quantity, this.unitArray);
  }

  // Columns and summary

  /** The figures that the user may choose from. */
  @computed get figureColumns(): TableColumn[] {
    const { t } = i18n;
    // Only the first row of the first section is examined, and it stands for the whole response.
    // With no rows the helper receives undefined.
    const hasCutting = rowHasScmCuttingField(this.orginShopSections[0]?.colorGroups[0]?.children[0]);
    return [
      { key: 'invnum', title: t('stock') },
      { key: 'availStockNum', title: t('_list._inv.availableInv') },
      { key: 'ordernum', title: t('_list._inv.toDeliver') },
      { key: 'purednum', title: t('toBeStocked') },
      { key: 'onroadnum', title: t('_list._inv.transfersInTransit') },
      { key: 'toltalnum', title: t('_list._inv.salesnum') },
      { key: 'purchaseToltalnum', title: t('_list._inv.purnum') },
      ...(this.bizParamsStore.showMatDisNum() ? [{ key: 'disNum', title: t('allocatedQuantity') }] : []),
      { key: 'availSaleStockNum', title: t('sellableStock') },
      ...(hasCutting ? [{ key: SCM_CUTTING_FIELD, title: scmCuttingTitle() }] : []),
    ];
  }

  /**
   * Filtering `figureColumns` keeps its order, not the order of the saved keys: saved
   * `availSaleStockNum`, `toltalnum` come out as `toltalnum`, `availSaleStockNum`.
   */
  @computed get tabData(): TableColumn[] {
    return [
      { key: 'propdresColorName', title: this.bizParamsStore.getColorName() },
      { key: 'propdresSizeName', title: this.bizParamsStore.getSizeName() },
      ...this.figureColumns.filter(({ key }) => this.columnKeys.includes(key)),
    ];
  }

  async initTabData(): Promise<void> {
    // `??` lets an empty list through, which leaves just the colour and size columns.
    this.updateTabData((await loadStored(CHECKKEYS_LOCAL, listOf(isText))) ?? DEFAULT_COLUMNS);
  }

  @action updateTabData(keys: readonly string[]) {
    this.columnKeys = keys;
  }

  @computed get invData() {
    const { t } = i18n;
    const { bizParamsStore, rows, sumrow } = this;
    const sums = sumrow ?? sumsOf(rows);
    // A masked field keeps its tile and shows the mask instead of a number; `hide` removes the
    // tile altogether.
    const masked = collectMaskedFields(rows, sumrow);
    const tile = (
      label: string,
      field: Exclude<keyof StockSums, 'fullyUnauthorizedFields'>,
      hide = false,
    ) => ({ label, value: maskValue(masked, field, sums[field] ?? 0), hide });
    // Hidden unless the service sent sums and the app is VEK. `sumsOf` adds up neither this field
    // nor `allInvnum` and `warehouseInvnum`, so without `sumrow` those would show a false 0.
    const value = tile(t('_statistics.invValue'), 'invValue', !(sumrow && this.appStore.isVEK));
    // Both settings are needed to see the stock value; if one is missing, the mask replaces it
    // even when the service sent a number.
    const maySeeCost = bizParamsStore.isShowMoney() && bizParamsStore.isSensitivePurprice();
    return {
      currentInv: tile(t('_list._inv.currentInv'), 'invnum'),
      invValue: { ...value, value: maySeeCost ? value.value : DATA_AUTH_MASK },
      availableInv: tile(t('_list._inv.availableInv'), 'availStockNum'),
      inv: tile(t('allStock'), 'allInvnum', !sumrow),
      splitWarehouseInv: tile(t('stockByWarehouse'), 'warehouseInvnum', !sumrow),
      waitingDelivery: tile(
        t(bizParamsStore.getUseSaleSeparate() ? '_statistics.owe' : '_statistics.committed'),
        'ordernum',
      ),
      purednum: tile(t('_list._inv.toReceive'), 'purednum'),
      transfersInTransit: tile(t('_list._inv.transfersInTransit'), 'onroadnum'),
    };
  }

  /** All tiles, or the four that matter while goods are picked. */
  figures(showDetail: boolean): Figure[] {
    const { currentInv, availableInv, waitingDelivery, inv } = this.invData;
    // `Object.values` follows the order in which `invData` lists its tiles, so reordering them
    // there reorders the band. In the short form `inv` drops out when there is no `sumrow`,
    // leaving three tiles.
    const tiles = showDetail ? Object.values(this.invData) : [currentInv, availableInv, waitingDelivery, inv];
    return tiles.filter(({ hide }) => !hide);
  }

  // Stock

  /** Never rejects. */
  async load(): Promise<void> {
    // Taken before the first await. If shop A is chosen and then B, A's token is outdated as soon
    // as B's load starts, so a late answer for A cannot overwrite B.
    const isLatest = this.requests.start();
    const styleid = this.propdresStyleid;
    const invid = Number(this.currentShopId) === ALL_SHOPS ? undefined : this.currentShopId;
    this.setLoadState('loading');
    try {
      const [{ dataList = [], sumrow }, goods] = await Promise.all([
        this.api.fetchGoodsStock(withScmCuttingAvail({ styleid, invid })),
        this.goodsDao.getGoodsWithID(styleid),
      ]);
      if (!isLatest()) return;
      // One action for all fields, so no observer sees new rows beside old sections. The sections
      // are described last because that step reads `goods` and `orginShopSections`.
      runInAction(() => {
        this.goods = goods;
        this.rows = withShopNames(dataList, this.userStore.basicDictModel);
        this.sumrow = sumrow;
        this.orginShopSections = shopSectionsOf(this.rows);
        this.getShopSectionWithNoDelete();
        this.loadState = 'ready';
      });
    } catch (error) {
      // An overtaken request also fails silently, since the newer one now owns `loadState`.
      if (!isLatest()) return;
      this.setLoadState('failed');
      toast.show(messageOf(error));
    }
  }

  @action private setLoadState(state: GoodsStatisticsCheckInvStore['loadState']) {
    this.loadState = state;
  }

  /**
   * Rebuilding resets each section to its initial state, so a section that the user expanded is
   * collapsed again after a reload.
   */
  @action getShopSectionWithNoDelete() {
    const { goods, bizParamsStore } = this;
    const facts = {
      colorIds: goods && idsOf(goods.colorids),
      sizeIds: goods && idsOf(goods.sizeids),
      unit: bizParamsStore.getUnit(goods?.unit),
      sumsAvailable: bizParamsStore.showGoodsColorSumAvailInvNum(),
    };
    this.shopSections = this.orginShopSections.map((section) => {
      // Rows are counted across colours: two sizes of one colour and one of another make 3, which
      // is above 2, so the section can collapse. Outside the `isFromOwe` case sections are shown
      // in full.
      const needMore =
        this.isFromOwe && section.colorGroups.flatMap(({ children }) => children).length > this.maxNum;
      const colorGroups = section.colorGroups.map((group) => describeGroup(group, facts));
      return { ...section, colorGroups, needMore, hasMore: needMore };
    });
  }

  /** The group and row index of the last row of a collapsed section. */
  getSectionRow(colorGroups: readonly ColorGroup<unknown>[]): [group?: number, row?: number] {
    // Flattens the groups into positions. Groups of 1 and 3 rows give [0,0], [1,0], [1,1], [1,2],
    // and with `maxNum` 2 the second one, [1,0], is the last visible row. Fewer than two rows give
    // an empty pair.
    const positions = colorGroups.flatMap(({ children }, group) =>
      children.map((_, row): [number, number] => [group, row]),
    );
    return positions[this.maxNum - 1] ?? [];
  }

  @action changeShowMore(shopId: string) {
    this.shopSections = this.shopSections.map((section) =>
      section.id === shopId ? { ...section, hasMore: !section.hasMore } : section,
    );
  }
}
