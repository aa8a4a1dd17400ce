/*
 * Loads where the stock of one style lies and binds its goods to other positions. initFetch has to
 * run first, because it keeps the props that later steps read. In warehouse mode the rows are the
 * details of the style itself; otherwise a second request fills them with the stock of the shop.
 * Positions are chosen in the stock selector and sent by bind, and the data is loaded again only
 * after a success.
 */
import { injectable } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { BoundSku, LocatedSku, LocatedStyle } from '@client/contract/goodsPositions';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import type { CurrentStockRow } from '@client/contract/stock';
import { LocationModel } from '@client/contract/warehouse';
import { alert } from '@client/vek-component/dialogs/kitAlert';
import { action, makeObservable, observable, runInAction } from 'mobx';
import type { LocationItem } from '@/components/stock-selector/locationLists';
import {
  canClickStyleLocationTag,
  canSetSkuLocation,
  resolveInitialData,
} from '@/components/stock-selector/locationRules';
import { showStockSelector } from '@/components/stock-selector/showStockSelector';
import { LocatOnApi } from '@/core/api/LocatOnApi';
import { BizParamsStore, isLocatOnNeedConfirm } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { locationMode } from '../locationStatus';
import { locationNamesOf } from './locationNames';

export interface SkuRef {
  colorId: Id;
  sizeId: Id;
}

export interface StorageDistributionProps {
  styleId: Id;
  /** The style, if the caller has it already. */
  info?: LocatedStyle;
  /** The colour and size to mark in the table. */
  hilightSku?: SkuRef;
  /** Called after the goods were bound to another position. */
  refresh?(): void;
}

/**
 * Both sets of figures are partial in DistributionRow, because a row comes from only one of the
 * two sources. Mind the spelling: invNum belongs to the warehouse and invnum to the shop.
 */
type WarehouseFigures = Pick<LocatedSku, 'invNum' | 'auditingNum' | 'lockNum'>;
type ShopFigures = Pick<
  CurrentStockRow,
  'invnum' | 'availStockNum' | 'ordernum' | 'purednum' | 'disNum' | 'availablePickNum'
>;

/** The stock of a colour and size: at a location of the warehouse, or in a shop with all its positions. */
export interface DistributionRow extends SkuRef, Partial<WarehouseFigures>, Partial<ShopFigures> {
  colorName: string;
  sizeName: string;
  locationName: string;
}

/** By what the table of a warehouse with locations is grouped. */
export type Grouping = 'colorSize' | 'location';

/** Where the stock of one style lies. */
@injectable()
export class StorageDistributionStore {
  @observable.ref info: Partial<LocatedStyle> = {};
  @observable.ref locationNames: string[] = [];
  @observable.ref rows: DistributionRow[] = [];
  @observable grouping: Grouping = 'colorSize';

  /**
   * Undefined until initFetch runs, in spite of its type. It is not observable, so a change of it
   * alone renders nothing again.
   */
  private props!: StorageDistributionProps;
  /**
   * Lets getSkuList drop an answer that a newer request has overtaken.
   */
  private readonly stockRequests = new LatestRequest();

  constructor(
    private readonly api: LocatOnApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  get isWmsMode(): boolean {
    return this.bizParamsStore.isWmsMode();
  }

  /** Whether put-aways wait for an audit, so that their goods have a column. */
  get showsAuditing(): boolean {
    return isLocatOnNeedConfirm(this.bizParamsStore.hasSystemParamPermission('wms_locat_on_need_confirm'));
  }

  /**
   * Built anew at each read, so that both rights below are judged by the current parameters and
   * permissions.
   */
  private get rules() {
    const right = permissionMap.warehouse.searchGoods.setLocation.id;
    return {
      isWmsMode: this.isWmsMode,
      locationMode: this.bizParamsStore.locationMode(),
      hasSetLocationPermission: this.permissionSvc.hasPermission(right),
    };
  }
  get canSetForStyle(): boolean {
    return canClickStyleLocationTag(this.rules);
  }
  get canSetForSku(): boolean {
    return canSetSkuLocation(this.rules);
  }

  isHighlighted({ colorId, sizeId }: SkuRef): boolean {
    const { hilightSku } = this.props;
    // Both ids must match, so the other sizes of the same colour stay unmarked.
    return sameId(hilightSku?.colorId, colorId) && sameId(hilightSku?.sizeId, sizeId);
  }

  @action setGrouping(grouping: Grouping) {
    this.grouping = grouping;
  }

  async initFetch(props: StorageDistributionProps): Promise<void> {
    // Has to come before the request, because fetchStyle takes the style id from here.
    this.props = props;
    try {
      this.setInfo(await resolveInitialData({ propsInfo: props.info, fetchDetail: this.fetchStyle }));
    } catch (error) {
      // The error ends here, so a shop still loads its stock below, which needs the style id of
      // the props and not the loaded style.
      alert((error as Error).message);
    }
    // In warehouse mode setInfo has already filled the rows. In a shop the stock comes second, so
    // that its location names replace those of the style.
    if (!this.isWmsMode) await this.getSkuList();
  }

  /**
   * An arrow function, because it is handed to resolveInitialData and must keep its this.
   */
  private readonly fetchStyle = () =>
    this.api.findDresStyleList({
      jsonParam: { searchType: 1, invId: this.userStore.user?.invid, styleId: this.props.styleId },
      pageNo: 1,
      pageSize: 1,
    });

  @action private setInfo(info: Partial<LocatedStyle>) {
    // The info may be empty, as after a reload that finds no style; the details then count as an
    // empty list.
    const { details = [] } = info;
    this.info = info;
    this.locationNames = locationNamesOf(details.map(({ locationNames }) => locationNames));
    // In a shop the rows belong to getSkuList, so a new info leaves them alone.
    if (this.isWmsMode) this.rows = details;
  }

  /** The stock of a shop without warehouse mode. */
  async getSkuList(): Promise<void> {
    // If two calls overlap and the first one answers last, its isLatest gives false and its rows
    // are dropped.
    const isLatest = this.stockRequests.start();
    await runWithLoading(
      async () => {
        const { dataList = [] } = await this.api.fetchSkuInvList({
          propdresStyleid: this.props.styleId,
          invid: this.userStore.user?.invid,
          curpageno: 0,
          pagesize: 0,
        });
        if (isLatest()) this.setShopRows(dataList);
      },
      { failure: ({ message }) => alert(message) },
    );
  }

  @action private setShopRows(stock: CurrentStockRow[]) {
    // Stock rows spell their ids and names differently. They are copied to the names of the
    // warehouse rows, so that columns, marks and binding work with one shape; locationName comes
    // with the spread.
    this.rows = stock.map((row) => ({
      ...row,
      colorId: row.colorid,
      colorName: row.propdresColorName,
      sizeId: row.sizeid,
      sizeName: row.propdresSizeName,
    }));
    const names = locationNamesOf(stock.map(({ locationName }) => locationName));
    // If the stock yields no location name, the names taken from the style stay.
    if (names.length > 0) this.locationNames = names;
  }

  // Binding the goods to positions

  /** Lets the user choose the positions of the whole style. */
  handleLocationTagClick(): void {
    if (!this.canSetForStyle) return;
    // In this mode the user picks one position and the selector starts without a value. In the
    // other modes several can be picked, and the current ones are passed in.
    const isSingle = locationMode(this.bizParamsStore) === LocationModel.location;
    showStockSelector({
      multiSelect: !isSingle,
      value: isSingle ? [] : this.currentLocations(),
      onChange: async (locations) => {
        // Intended: without a choice the style keeps its positions.
        if (locations.length === 0 || !(await this.bind(locations, {}))) return;
        // The order matters: setInfo writes the names of the style first, and the names from the
        // stock then replace them.
        await this.reloadInfo();
        await this.getSkuList();
      },
    });
  }

  /** Lets the user choose the position of a colour, or of a colour and size. */
  chooseSkuLocation({ colorId, sizeId }: SkuRef): void {
    if (!this.canSetForSku) return;
    const isPerSku = locationMode(this.bizParamsStore) === LocationModel.sku;
    showStockSelector({
      onChange: async (locations) => {
        // With colour 3 and size 5 the sku mode sends both ids, while the other modes send colour
        // 3 alone. Spreading false adds no field.
        if (await this.bind(locations, { colorId, ...(isPerSku && { sizeId }) })) await this.getSkuList();
      },
    });
  }

  private currentLocations(): LocationItem[] {
    const { details = [] } = this.info;
    // Several details can share a location, and the map keeps one entry per id: details at 7, 7
    // and 9 give two items. Details without a set id are left out.
    const names = new Map(
      details.flatMap(({ locationId, locationName }) =>
        isIdSet(locationId) ? [[locationId, locationName ?? ''] as const] : [],
      ),
    );
    return [...names].map(([id, name]) => ({ id, name }));
  }

  /**
   * Sends one entry per location, each with the style and the same sku part, so two locations with
   * an empty sku make two entries for the whole style. The result tells the callers whether to
   * load again.
   */
  private async bind(locations: readonly LocationItem[], sku: Omit<BoundSku, 'styleId'>): Promise<boolean> {
    // Not the id of the loaded style, which is missing after a failed load.
    const { styleId, refresh } = this.props;
    const { ok } = await runWithLoading(
      () =>
        this.api.locationBatchPutOn({
          invId: this.userStore.user?.invid ?? '',
          skuInfos: locations.map(({ id }) => ({ locationId: id, styleId, ...sku })),
        }),
      { success: i18n.t('warehouseChangesSaved'), failure: ({ message }) => alert(message) },
    );
    // The caller hears of the change before the sheet loads its own data again, and not at all
    // after a failure.
    if (ok) refresh?.();
    return ok;
  }

  private async reloadInfo(): Promise<void> {
    try {
      const { data } = await this.fetchStyle();
      // If no style comes back, an empty info replaces the old one.
      runInAction(() => this.setInfo(data?.rows[0] ?? {}));
    } catch (error) {
      // After a failure the old info stays, and handleLocationTagClick still goes on to load the
      // stock.
      alert((error as Error).message);
    }
  }
}
