/*
 * Supplies the shop picker with rows taken from the session instead of a paged request. fetchPage
 * picks the shops that the route parameters allow, puts them in the saved order, appends separate
 * stores if asked for, and filters by search text; the computed lists then split the rows between
 * the two tabs. In sort mode a dragged order lies over the master rows until saveSort merges it
 * into device storage. Title, search field and sort button are computed in reset, which must run
 * again whenever the tab or sort mode changes.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText, listOf } from '@client/base/storage/shapes';
import { containsText } from '@client/base/util/containsText';
import { sameId } from '@client/base/util/sameId';
import type { ShopEntry } from '@client/contract/session';
import { StorageType } from '@client/contract/values';
import { action, computed, makeObservable, observable } from 'mobx';
import { EntitysSelectBaseStore, type PickerQuery } from '@/components/entity-picker/EntitysSelectBaseStore';
import type { ShopSelectParams } from '@/components/entity-picker/PickerParams';
import { NONE_ROW, type PickerRow, splitIds } from '@/components/entity-picker/pickerRow';
import { UserStore } from '@/core/session/UserStore';
import { applyOrder, mergeOrder } from './shopOrder';

export type ShopTab = 'master' | 'separate';

/**
 * A row without originData, such as the "none" row, gives NaN here and so counts as a master row.
 */
const isSeparate = (shop?: ShopEntry) => Number(shop?.typeid) === StorageType.defective_storage;

/** Lists the shops of the session's basic parameters, in the order that the user saved on this device. */
@injectable()
export class ShopSelectStore extends EntitysSelectBaseStore<ShopEntry, ShopSelectParams> {
  @observable activeTab: ShopTab = 'master';
  @observable sortable = false;
  /** The master rows in the dragged order; empty until the first drag. */
  @observable.ref sortItems: PickerRow<ShopEntry>[] = [];

  constructor(private readonly userStore: UserStore) {
    super();
    makeObservable(this);
    // reset reads fields of this class, which are initialised only after super() has returned, so
    // it cannot run any earlier.
    this.reset();
  }

  reset(): void {
    const { canSort = true, options } = this.routeParam;
    const sortButton = {
      key: 'sort',
      title: i18n.t(this.sortable ? 'cancelSorting' : 'sortShops'),
      imageSource: 'sort' as const,
      titleStyle: { color: '#222222' },
      hide: this.activeTab !== 'master',
      onClick: () => this.setSortable(!this.sortable),
    };
    this.configure({
      title: i18n.t('selectTitle', { name: i18n.t('shop') }),
      searchConfig: { placeholder: i18n.t('searchName'), hidden: this.isSorting },
      navRightItems: canSort ? [sortButton] : [],
      isPaged: false,
      noneRow: options?.disableTopBlank ? undefined : NONE_ROW,
    });
  }

  /** The tab bar appears with the first rows. */
  get pageState(): boolean {
    return this.hasLoaded;
  }

  get isSorting(): boolean {
    return this.sortable && this.activeTab === 'master';
  }

  /**
   * Sort mode has its own bar with a save button, so the confirm bar gives way to it.
   */
  get showsConfirmBar(): boolean {
    return this.canMultiple && !this.isSorting;
  }

  @computed get shopData(): PickerRow<ShopEntry>[] {
    return this.rows.filter(({ originData }) => !isSeparate(originData));
  }

  @computed get sepStoreData(): PickerRow<ShopEntry>[] {
    return this.rows.filter(({ originData }) => isSeparate(originData));
  }

  /** The master rows as sort mode shows them. Shops that a reload added since the last drag come last. */
  @computed get sortedShopData(): PickerRow<ShopEntry>[] {
    return applyOrder(
      this.shopData,
      this.sortItems.map(({ id }) => id),
    );
  }

  /**
   * Leaves sortable and the dragged order alone: sorting pauses on the separate tab and resumes on
   * return to the shops.
   */
  @action setActiveTab(tab: ShopTab): void {
    this.activeTab = tab;
    this.reset();
  }

  @action setSortable(sortable: boolean): void {
    this.sortable = sortable;
    // Cleared on entering and on leaving, so an abandoned drag does not reappear next time.
    this.sortItems = [];
    this.reset();
    if (!sortable) return;
    this.userStore.buryingPointSvc.buyingPoint('enterShopSortView');
    // The search field is hidden while sorting, so a remaining search could not be undone and
    // would keep some shops out of the order. It is cleared and the full list loaded.
    if (!this.searchText) return;
    this.searchText = '';
    this.load(true);
  }

  @action setSortOrder(ids: string[]): void {
    this.sortItems = applyOrder(this.shopData, ids);
  }

  /**
   * The order of steps matters: the order is stored first so that the reload already applies it,
   * and sort mode ends last because that discards the dragged order. The "none" row is dropped by
   * its empty id. Merging keeps stored shops that this picker does not list. If storing or loading
   * fails, sort mode stays on with the drag intact.
   */
  async saveSort(): Promise<void> {
    const sorted = this.sortedShopData.map(({ id }) => id).filter(Boolean);
    await localStorage.save({ key: this.orderKey, data: mergeOrder(await this.loadOrder(), sorted) });
    await this.load(true);
    this.setSortable(false);
  }

  /**
   * The saved order applies to the shops only; separate stores follow behind them. Ids are
   * compared as text with the withheld ones.
   */
  protected async fetchPage({ searchText }: PickerQuery) {
    const shops = this.offeredShops();
    const separate = this.routeParam.options?.showSepStoreData ? this.separateStoresOf(shops) : [];
    const withheld = splitIds(this.routeParam.filterIDs);
    return [...applyOrder(shops, await this.loadOrder()), ...separate].filter(
      ({ id, name }) => containsText(name, searchText) && !withheld.includes(String(id)),
    );
  }

  /** A preselected shop stays chosen even if this picker does not offer it. */
  protected async findPreselected() {
    return this.allShops;
  }

  /**
   * fetchPage reads the session's parameters, so a refresh has to reload those.
   */
  protected refreshSource() {
    return this.userStore.loadBasicParamData();
  }

  private get allShops(): ShopEntry[] {
    return this.userStore.basicDictModel.inv ?? [];
  }

  /**
   * The direct parameter wins even when it is false; the one in options counts only if the first
   * is null or undefined.
   */
  private get showsAllShops(): boolean {
    return Boolean(this.routeParam.isShowAllInv ?? this.routeParam.options?.isShowAllInv);
  }

  private isOwn = ({ id }: ShopEntry) => sameId(id, this.userStore.user?.invid);

  /**
   * filterOtherShop is decided first and makes the other switches irrelevant. After that, showing
   * all shops takes precedence over isInvByStock.
   */
  private offeredShops(): ShopEntry[] {
    const { filterOtherShop, options } = this.routeParam;
    if (filterOtherShop) return this.allShops.filter(this.isOwn);
    const usersShops = options?.isInvByStock ? this.userStore.invByStock : this.userStore.showShopData;
    // The id 0 is the service's "all shops" entry.
    return (this.showsAllShops ? this.allShops : usersShops).filter(
      (shop) => String(shop.id) !== '0' && !isSeparate(shop),
    );
  }

  /** Goods can be transferred to any shop, but only to the separate stores of the user's own. */
  private separateStoresOf(shops: ShopEntry[]): ShopEntry[] {
    // With shops 1, 2, 3 and own shop 1, the stores 11 under shop 1 and 12 under shop 2 are both
    // offered normally, but only 11 when all shops are shown.
    const parents = (this.showsAllShops ? shops.filter(this.isOwn) : shops).map(({ id }) => String(id));
    return this.allShops.filter((shop) => isSeparate(shop) && parents.includes(String(shop.parentId)));
  }

  /**
   * The key contains the user's identifier, so users who share a device keep separate orders.
   */
  private get orderKey(): string {
    return `${this.userStore.getUserIdentifier()}-shopSortOrder`;
  }

  private loadOrder(): Promise<string[]> {
    return loadStored(this.orderKey, listOf(isText)).then((ids) => ids ?? []);
  }
}
