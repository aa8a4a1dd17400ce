import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isNumber } from '@client/base/storage/shapes';
import type { SyncType } from '@client/contract/baseData';
import type { GoodsListRow } from '@client/contract/goods';
import type { ServerResult } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import { GoodsSearchLabel } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { action, comparer, computed, makeObservable, observable, runInAction } from 'mobx';
import { withMask } from '@/components/color-size-table/dataAuthMask';
import { GoodsItemMode } from '@/components/goods-item-cell/GoodsItemCellV';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import type { BottomItem } from '@/components/scroll-bottom-view/ScrollBottomView';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { GoodsApi } from '@/core/api/GoodsApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { GoodsClassDao } from '@/core/database/dao/GoodsClassDao';
import { signedUrlsOf } from '@/core/documents/signedUrlsOf';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import { UserStore } from '@/core/session/UserStore';
import { GoodsListFilterStore } from './GoodsListFilterStore';
import {
  type BatchActionItem,
  type BatchActionKey,
  batchActionsOf,
  cornerLabels,
  searchTypesOf,
  smartSortItems,
} from './listOptions';
import { ALL_CLASSES, type ClassItem } from './showClassTreeSelect';

export type GoodsListItem = TableListCellItem<GoodsListRow>;

/** Values of a row's `flag`. */
export const StyleFlag = { enabled: '0', disabled: '1' } as const;

const SEARCH_LABEL_KEY = 'kLastGoodsListSearchLabel';

/** They depend on the list's shop and period, with which a single style is not requested. */
const figuresOf = ({ invnum, availableNum, saleNum, ordernum }: GoodsListRow) => ({
  invnum,
  availableNum,
  saleNum,
  ordernum,
});

export const idsOf = (rows: readonly GoodsListRow[]): string => rows.map(({ id }) => id).join(',');

interface GoodsQuestion extends ListQuestion {
  order: { sortField?: string; sortfieldOrder?: '0' | '1' };
}

/** The styles of the goods list, which of them are checked, and the batch operations on those. */
@injectable()
export class GoodsListStore extends PageTableBaseStore<GoodsListRow> {
  pageSize = 32;
  /** Restricts the list to these styles, joined by ",". */
  styleIds = '';
  readonly batchActionItems: readonly BatchActionItem[];
  readonly searchTypes: ReturnType<typeof searchTypesOf>;

  @observable searchTypeIndex = 0;
  @observable.ref smartSortData = { items: smartSortItems() };
  @observable.ref allCategoryData: { items: readonly ClassItem[]; selectItem?: ClassItem } = { items: [] };
  /** The days that the sort by sales looks back. */
  @observable timeRangeValue = 7;
  /** Rows can be checked while there is one. */
  @observable.ref checkedActionItem?: BatchActionItem;
  /** The search for which "select all" was pressed. */
  @observable.ref private allCheckedIn?: GoodsQuestion;

  private readonly actionHandlers = new Map<BatchActionKey, () => unknown>();

  constructor(
    private readonly api: GoodsApi,
    private readonly dbSvc: DBSyncSvc,
    private readonly goodsClassDao: GoodsClassDao,
    readonly userStore: UserStore,
    readonly filterStore: GoodsListFilterStore,
    private readonly permissionSvc: PermissionSvc,
    readonly bizParamsStore: BizParamsStore,
    private readonly sensitiveStore: SensitiveStore,
  ) {
    super();
    this.searchTypes = searchTypesOf(this.showMatCode());
    this.batchActionItems = batchActionsOf({
      isMallOpen: this.bizParamsStore.isOn('mall_open'),
      pricesAreByStyle: this.bizParamsStore.value('sc_enableSkuPrice') === '0',
      mayEdit: permissionSvc.hasPermission(permissionMap.goodsManage.edit.id),
      mayList: permissionSvc.hasPermission(permissionMap.cloudBill.id),
    });
    makeObservable(this);
    void this.readLastSearchLabel();
  }

  /** The form of the warehouse mode has no code and no name, so it can only change a style. */
  get mayAdd(): boolean {
    const { appStore } = this.userStore;
    return !appStore.isWms && this.permissionSvc.hasPermission(permissionMap.goodsManage.add.id);
  }

  /** The rows carry the price of the default price type. */
  get isPriceHidden(): boolean {
    const field = `stdprice${this.bizParamsStore.value('default_stdprice') ?? 1}`;
    const { bizParamsStore } = this;
    return !bizParamsStore.isShowMoney() || bizParamsStore.hasSensitiveFieldsPermission(field).val === '0';
  }

  // Search, sort and class. The caller reloads the list after a change.

  showMatCode(): boolean {
    return this.sensitiveStore.canUseMatCodeOffer;
  }

  get searchType() {
    return this.searchTypes[this.searchTypeIndex]!;
  }

  async readLastSearchLabel(): Promise<void> {
    const label = await loadStored(SEARCH_LABEL_KEY, isNumber);
    const index = this.searchTypes.findIndex(({ type }) => type === label);
    if (index < 0) return;
    runInAction(() => {
      this.searchTypeIndex = index;
      this.searchText = '';
    });
  }

  @action chooseSearchType(index: number): void {
    this.searchTypeIndex = index;
    void localStorage.save({ key: SEARCH_LABEL_KEY, data: this.searchType.type });
  }

  @computed get checkedSmartSortItem() {
    return this.smartSortData.items.find(({ checked }) => checked)!;
  }

  @action chooseSort(index: number): void {
    const items = this.smartSortData.items.map((item, place) => ({ ...item, checked: place === index }));
    this.smartSortData = { items };
  }

  /** The sort by sales is on, so its period can be chosen. */
  get showDateRangeTiems(): boolean {
    return this.checkedSmartSortItem.sortField === 'saleNum';
  }

  @action setTimeRangeValue(days: number): void {
    this.timeRangeValue = days;
  }

  /** The sort field, if the cells show it in their corner. */
  get leftTopKey(): string | undefined {
    const { sortField = '' } = this.checkedSmartSortItem;
    return sortField in cornerLabels() ? sortField : undefined;
  }

  get leftTopName(): string | undefined {
    return cornerLabels()[this.leftTopKey ?? ''];
  }

  get leftTopHideZero(): boolean {
    return this.leftTopKey === 'ordernum';
  }

  async loadCategoryData(): Promise<void> {
    const items = await this.goodsClassDao.getAllGoodsClassItems();
    runInAction(() => {
      this.allCategoryData = { ...this.allCategoryData, items };
    });
  }

  @action chooseClass(selectItem: ClassItem | undefined): void {
    this.allCategoryData = { ...this.allCategoryData, selectItem };
  }

  // Loading

  protected getQuestion(): GoodsQuestion {
    const { searchText, filter, sort } = super.getQuestion();
    const { isGM, shopId } = this.userStore;
    const { sortField, sortfieldOrder } = this.checkedSmartSortItem;
    const searchLabel = this.searchType.type;
    const classid = this.allCategoryData.selectItem?.id ?? ALL_CLASSES;
    const textField = searchLabel === GoodsSearchLabel.styleName ? 'codeorname' : 'searchContent';
    return {
      sort,
      searchText,
      order: { sortField, sortfieldOrder },
      filter: {
        ...(!isGM && this.bizParamsStore.isOn('sales_dresstyle_byshop') && { shopId }),
        searchLabel,
        ...(searchText && { [textField]: searchText }),
        ...(this.styleIds && { ids: this.styleIds }),
        ...(classid !== ALL_CLASSES && { classid }),
        // The text "0" is a value; the number 0 is a picker's "none".
        ...Object.fromEntries(Object.entries(filter).filter(([, value]) => value)),
        ...(this.showDateRangeTiems && { dayFromNowForSaleNum: this.timeRangeValue, selectSaleNum: '1' }),
      },
    };
  }

  protected requestPage({ filter, order }: GoodsQuestion) {
    const paging = { curpageno: this.pageNo, pagesize: this.pageSize };
    return this.api.fetchGoodsList({ ...paging, ...order, jsonparam: filter, doc_sign: 1 });
  }

  protected onPageLoaded({ dataList = [] }: PageAnswer<GoodsListRow, object>): void {
    if (this.isAllChecked) for (const style of dataList) this.checkRow(this.getItemFormModel(style), true);
  }

  getItemFormModel(originData: GoodsListRow): GoodsListItem {
    return { key: originData.id, originData, urls: signedUrlsOf(originData.fileidSigned) };
  }

  protected getBottomItems(
    { invnum }: Partial<GoodsListRow>,
    { count }: PageAnswer<GoodsListRow, object>,
  ): BottomItem[] {
    return [
      { title: i18n.t('_goodsList.countSum'), titleValue: count },
      { title: i18n.t('stock'), titleValue: invnum },
    ];
  }

  @computed get sumRow() {
    const [count, invnum] = this.bottomItems.map(({ titleValue }) => titleValue);
    return { count, invnum };
  }

  /**
   * Reloads one style, and keeps the figures of its row. One that is new to the list goes to its top, where the user
   * looks for it. One that the status filter excludes, as after disabling it in its form, leaves the list.
   */
  async loadSingle(id: Id) {
    const result = await this.api.fetchGoodsList({ jsonparam: { id, shopId: this.userStore.shopId } });
    const [record] = result.dataList ?? [];
    if (!record) return result;
    const { flag } = this.filterStore.getFilterParam();
    runInAction(() => {
      if (flag && flag !== record.flag) return this.removeItemForKey(record.id);
      const row = this.rowsMap.get(record.id);
      const others = row ? [] : [...this.rowsMap];
      if (others.length) this.rowsMap.clear();
      const changed = this.getItemFormModel({ ...withMask(record), ...(row && figuresOf(row.originData)) });
      this.rowsMap.set(record.id, changed);
      if (this.isAllChecked) this.checkRow(changed, true);
      for (const [key, other] of others) this.rowsMap.set(key, other);
    });
    return result;
  }

  @action removeModelForID(ids: Id): void {
    for (const id of String(ids).split(',')) {
      this.removeItemForKey(id);
      // It may be checked, but not listed.
      this.list.remove(id);
    }
  }

  // Checking rows

  get pageMode(): GoodsItemMode {
    return this.checkedActionItem ? GoodsItemMode.check : GoodsItemMode.normal;
  }

  @computed get checkedRows(): GoodsListRow[] {
    return this.selectItems.map(({ originData }) => originData);
  }

  /** Starts checking rows for an action, or stops without one. Changing the action keeps the checks. */
  @action chooseAction(item: BatchActionItem | undefined): void {
    this.checkedActionItem = item;
    this.isSelectMode = Boolean(item);
    if (!item) this.checkAll(false);
  }

  /** All rows are checked, also those of later pages when they arrive. A new search ends it. */
  @computed get isAllChecked(): boolean {
    return Boolean(this.allCheckedIn) && comparer.structural(this.allCheckedIn, this.getQuestion());
  }

  @action checkedModelForID(id: string): void {
    const row = this.rowsMap.get(id);
    if (!row) return;
    this.list.checked.toggle(row);
    if (!this.isSelectAll) this.allCheckedIn = undefined;
  }

  @action checkAll(checked: boolean): void {
    this.allCheckedIn = checked ? this.getQuestion() : undefined;
    this.doSelectAll(checked);
  }

  /** Unchecks the styles of an action once it has succeeded. Ends "select all", which would check them again. */
  async uncheckAfter<Result>(action: Promise<Result>, ids: string): Promise<Result> {
    const result = await this.list.checked.uncheckAfter(action, ids.split(','));
    runInAction(() => {
      this.allCheckedIn = undefined;
    });
    return result;
  }

  // Batch operations

  setActionItemHanlerForKey(key: BatchActionKey, handler: () => unknown): void {
    this.actionHandlers.set(key, handler);
  }

  runAction(key: BatchActionKey): unknown {
    return this.actionHandlers.get(key)?.();
  }

  /** With `needCloudBillUp` the shop has a catalogue, in which the caller may offer to list the styles. */
  async enableBatch(pks: string): Promise<ServerResult & { needCloudBillUp?: true; pks?: string }> {
    const result = await this.uncheckAfter(this.api.enableGoods({ pk: pks }), pks);
    this.onFlagChanged(pks, StyleFlag.enabled);
    const isOpen = await this.filterStore.fetchCloudBillOpenStatus();
    return isOpen ? { ...result, needCloudBillUp: true, pks } : result;
  }

  async disableBatch(pks: string) {
    const result = await this.uncheckAfter(this.api.disableGoods({ pk: pks }), pks);
    this.onFlagChanged(pks, StyleFlag.disabled);
    return result;
  }

  async marketGoodsToCloudBill(up: boolean, ids = idsOf(this.checkedRows)) {
    if (!ids) throw new Error(i18n.t('selectGoodsForBatch'));
    const params = { jsonParam: { styleIds: ids, shopId: this.userStore.shopId ?? '' } };
    const { marketGoodsToCloudBill, unmarketGoodsToCloudBill } = this.api;
    const request = (up ? marketGoodsToCloudBill : unmarketGoodsToCloudBill)(params);
    const result = await this.uncheckAfter(request, ids);
    EventBus.emit(EventTypes.CatalogueChanged);
    return result;
  }

  async batchResetBarCode() {
    const styleIds = idsOf(this.checkedRows);
    if (!styleIds) throw new Error(i18n.t('selectGoodsForBatch'));
    const request = this.api.batchResetBarcode({ jsonParam: { styleIds } });
    const result = await this.uncheckAfter(request, styleIds);
    this.syncInBackground('dres_style_detail');
    return result;
  }

  async goodsSyncToMicroMall() {
    const pk = idsOf(this.checkedRows);
    if (!pk) throw new Error(i18n.t('selectedHintPrefixSomeOne', { name: i18n.t('goods') }));
    return this.uncheckAfter(this.api.goodsSyncToMicroMall({ pk }), pk);
  }

  /** Bills read styles and barcodes from the local copy. */
  private syncInBackground(...tables: SyncType[]): void {
    this.dbSvc.syncDataWithTypes(tables).catch((error) => kwlog(`sync of ${tables} failed: ${error}`));
  }

  @action private onFlagChanged(ids: string, flag: string): void {
    const changed = new Set(ids.split(','));
    for (const row of [...this.rowsList, ...this.selectItems]) {
      const { id } = row.originData;
      if (changed.has(id)) this.list.update(id, { ...row, originData: { ...row.originData, flag } });
    }
    this.syncInBackground('dres_style');
    EventBus.emit(EventTypes.CatalogueChanged);
  }
}
