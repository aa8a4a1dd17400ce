/*
 * Searches the goods of one warehouse, either by typed text or by a scanned code. A scan is
 * resolved to an id, which is kept in scanFilterParams and sent in place of the text; typing
 * clears it again. Filters, sorting and the chosen field join in requestGoods, and each answer
 * also renews the stock totals. The store also keeps the selected styles, offers the batch actions
 * that the user may run, and sends the chosen location for the whole selection.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { LocatedStockSums } from '@client/contract/goodsPositions';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import { ListFilterSaveKey, LocationModel } from '@client/contract/warehouse';
import type { FilterConfig } from '@client/vek-component/filter/filterConfig';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { LocationTypes } from '@client/vek-component/scan/localParseCode';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { LocatOnApi } from '@/core/api/LocatOnApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import { type ParsedCode, ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import { isAmbiguousHWLocation, shouldFallbackToGoodsCode } from '../locationCodes';
import { locationMode } from '../locationStatus';
import { type LocatedGoods, LocatedGoodsStore } from './LocatedGoodsStore';
import { goodsSearchFields, type SearchField } from './searchFields';

type ScanFilter = { locatId?: Id; styleId?: Id };

export interface BatchAction {
  title: string;
  key: 'printBarCode' | 'batchSetLocation';
  permission: string;
}

/**
 * Stands in until an answer brings totals, and again whenever an answer has none.
 */
const NO_STOCK: LocatedStockSums = { invNum: '0', lockNum: '0', availableNum: '0' };
const { searchGoods } = permissionMap.warehouse;

/** The goods of the user's warehouse with their locations. */
@injectable()
export class SearchGoodsByGoodsStore extends LocatedGoodsStore {
  @observable.ref stockSum = NO_STOCK;
  /** What was scanned last. It replaces the search text until the user types. */
  @observable.ref scanFilterParams: ScanFilter = {};
  /** The goods code that was scanned last, for which `searchKey` has the style's id. */
  @observable private scannedCode = '';

  /**
   * Assigned after super() returns, so the base constructor must not read it.
   */
  readonly searchFields: SearchField[] = goodsSearchFields();
  /**
   * Worked out once in the constructor; a later change of the parameters does not reach it.
   */
  readonly locationMode: number;

  constructor(
    private readonly api: LocatOnApi,
    private readonly bizParamsStore: BizParamsStore,
    private readonly scanDataSvc: ScanDataSvc,
    private readonly userStore: UserStore,
    private readonly permissionSvc: PermissionSvc,
    private readonly sensitiveStore: SensitiveStore,
  ) {
    super();
    // The base constructor registered just its own members; this call adds the ones decorated
    // here.
    makeObservable(this);
    this.locationMode = locationMode(bizParamsStore);
    const { t } = i18n;
    this.sortOptions = sortItemsOf([
      ['styleCode', t('styleNo')],
      ['invNum', t('stock')],
    ]);
  }

  protected override get savedFilterKey() {
    // Filters are kept for each warehouse: invid 12 gives a key that ends in "-filter-12".
    return `${ListFilterSaveKey.WMSSearchGoods}-filter-${this.userStore.user?.invid}`;
  }

  override get filterConfigs(): FilterConfig[] {
    const { t } = i18n;
    // The bar shows the chosen option without the field's label.
    const inUse = { id: 0, name: t('locationInUse') };
    // The extra hide property marks fields that depend on the user's settings. It is for this
    // method alone and is removed before the list is returned.
    const configs: (FilterConfig & { hide?: boolean })[] = [
      {
        name: 'hasStock',
        label: t('showOutOfStock'),
        type: 'switch',
        valueType: 'number',
        filterConfig: { showInMainList: true, order: 0 },
      },
      {
        name: 'styleFlag',
        label: t('goodsSearchDisabledFilter'),
        type: 'select',
        placeholder: t('selectStatus'),
        options: [{ id: 1, name: t('disabledStop') }, inUse],
        initialValue: inUse,
        filterConfig: { showInMainList: true, order: 1 },
      },
      {
        name: 'dwIds',
        label: t('provider'),
        type: 'custom',
        placeholder: t('_customer.chooseProvider'),
        // Two providers named A and B show as "A,B"; with none chosen the result is undefined.
        showValue: (value) => (value as { name: string }[] | undefined)?.map(({ name }) => name).join(),
        filterConfig: { showInMainList: false, order: 2 },
        hide: !this.bizParamsStore.isSensitiveProvide(),
      },
      {
        name: 'orgCodeLikeName',
        label: t('providerCode'),
        type: 'input',
        placeholder: t('enterSupplierStyleNo'),
        filterConfig: { showInMainList: false, order: 3 },
        hide: !this.sensitiveStore.canUseMatCodeOffer,
      },
    ];
    return configs.filter(({ hide }) => !hide).map(({ hide: _, ...config }) => config);
  }

  protected requestGoods(pageNo: number) {
    const sort = this.sortOptions.find(({ selected }) => selected);
    // An empty object means that the text was typed. A scan always sets one id in it.
    const isScanned = Object.keys(this.scanFilterParams).length > 0;
    // hasStock is taken out because it is sent inverted: a switch that is on has 1 and sends 0,
    // while off or unset sends 1.
    const { hasStock, ...filters } = this.filterParams;
    return this.api.findDresStyleList({
      pageNo,
      pageSize: this.pageSize,
      jsonParam: {
        searchType: 1,
        invId: this.userStore.user?.invid,
        orderBy: sort?.key,
        orderByDesc: sort?.sortMode === 1,
        ...filters,
        // Intended: the switch also shows what is out of stock.
        hasStock: hasStock === 1 ? 0 : 1,
        ...(isScanned ? this.scanFilterParams : { [this.searchField.key]: this.searchKey }),
      },
    });
  }

  protected override onPageLoaded({ data }: { data?: { sum?: LocatedStockSums } }) {
    // Without a sum the totals go back to zero, so those of an earlier search do not remain.
    this.stockSum = data?.sum ?? NO_STOCK;
  }

  override get searchText(): string {
    // After a goods scan, searchKey holds the style's id, say 501, while the user should see the
    // code that was scanned. A location scan leaves scannedCode empty, so the location's name
    // shows.
    return this.scannedCode || this.searchKey;
  }

  @action override setSearchText(text: string) {
    // The scan is dropped before the text is set, so a request started by the new text no longer
    // carries the scanned id.
    this.scanFilterParams = {};
    this.scannedCode = '';
    super.setSearchText(text);
  }

  // Selection

  @computed get selectedStyleIds(): ReadonlySet<string> {
    // A set, so two rows of the same style count once in selectedCount.
    return new Set(this.getSelectedGoodsList().map(({ styleId }) => styleId));
  }
  get selectedCount(): number {
    return this.selectedStyleIds.size;
  }
  get isAllSelected(): boolean {
    return this.checked.isAll;
  }

  toggleSelectStyle(styleId: string) {
    // Adds the style if it is not selected and removes it if it is. The keys are style ids, as
    // keyOf returns them.
    this.checked.setKeys([styleId], !this.selectedStyleIds.has(styleId));
  }
  selectAll() {
    this.checked.setAll();
  }
  unselectAll() {
    this.checked.clear();
  }
  getSelectedGoodsList(): readonly LocatedGoods[] {
    return this.checked.rows;
  }

  @computed get batchActionItems(): BatchAction[] {
    const { t } = i18n;
    // Setting a location in bulk is offered just outside WMS mode and with the plain location
    // mode. The permissions are applied afterwards to both actions, so the list may be empty, and
    // the screen then hides its batch button.
    const isPlain = !this.bizParamsStore.isWmsMode() && this.locationMode === LocationModel.location;
    const print: BatchAction = {
      title: t('printBarcodes'),
      key: 'printBarCode',
      permission: searchGoods.print.id,
    };
    const setLocation: BatchAction = {
      title: t('wmsBatchSetLocation'),
      key: 'batchSetLocation',
      permission: searchGoods.setLocation.id,
    };
    return [print, ...(isPlain ? [setLocation] : [])].filter(({ permission }) =>
      this.permissionSvc.hasPermission(permission),
    );
  }

  /** Puts the selected styles on one position. */
  async setLocation(locationId: Id): Promise<void> {
    // Each selected style gets the same location. The list is built before the promise is handed
    // to the checked rows, so unchecking them cannot empty the request.
    const request = this.api.locationBatchPutOn({
      invId: this.userStore.user?.invid ?? '',
      skuInfos: this.getSelectedGoodsList().map(({ styleId }) => ({ locationId, styleId })),
    });
    await this.checked.uncheckAfter(request);
  }

  // Scanning

  /** Shows what a scanned location holds, or where scanned goods lie. Rejects with "goodsNotFound". */
  async scanGoodsCode(code: string): Promise<ParsedCode> {
    const parsed = await this.scanDataSvc.parseCode({ code });
    const { type } = parsed;
    if (LocationTypes.includes(type)) {
      // An ambiguous type may turn out to be a goods code, so the lookup is asked to stay silent
      // while the goods search can still follow.
      const silent = isAmbiguousHWLocation(type);
      const location = (await this.scanDataSvc.getLocInfoByCode(parsed, { silent }))?.data;
      if (shouldFallbackToGoodsCode({ type, locId: location?.id })) await this.searchGoodsByGoodsCode(code);
      // A location that was not found is reported already, and changes nothing.
      else if (isIdSet(location?.id)) {
        this.showScanned('locationLikeName', location.name ?? '', { locatId: location.id });
      }
    } else if (type === 'goodsCode') await this.searchGoodsByGoodsCode(code);
    // Returned for goods and locations alike, and also for a type that started no search, so the
    // caller can tell from it whether the code was usable.
    return parsed;
  }

  async searchGoodsByGoodsCode(code: string): Promise<void> {
    const sku = await this.scanDataSvc.loadStyleResultByCode(code);
    // The message is a key that the screen compares and translates, so both places must keep the
    // same word.
    if (!isIdSet(sku?.styleid)) throw new Error('goodsNotFound');
    // The filter takes the id as a number, while the search text keeps it as it came: "501" is
    // searched as styleId 501.
    this.showScanned('styleLikeName', sku.styleid, { styleId: Number(sku.styleid) }, code);
  }

  private showScanned(key: SearchField['key'], text: string, filter: ScanFilter, code = '') {
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    // Runs after an await, so the changes need an action of their own. The fields are set
    // directly, because setSearchText would clear the scan and setActiveItemIndex would start a
    // reload before the rest is set.
    runInAction(() => {
      this.activeItemIndex = this.searchFields.findIndex((field) => field.key === key);
      this.searchKey = text;
      this.scanFilterParams = filter;
      this.scannedCode = code;
    });
    // One reload, after all four values agree.
    void this.reloadChanged();
  }
}
