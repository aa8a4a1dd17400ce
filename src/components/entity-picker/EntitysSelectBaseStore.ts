import { LatestRequest } from '@client/base/request/LatestRequest';
import { searchTermOf } from '@client/base/util/appUtils';
import type { Id } from '@client/contract/session';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { pressSortItem, type SortItem } from '@client/vek-component/list/sortItems';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable } from 'mobx';
import type { StyleProp, TextStyle } from 'react-native';
import type { PickerParams } from './PickerParams';
import { namedRow, type PickerRow, splitIds } from './pickerRow';

export interface PickerEntity {
  id: Id;
  name: string;
  sid?: Id;
}

export interface NavRightItem {
  key: string;
  title: string;
  /** The route to push; without it a press calls `onClick`. */
  screen?: 'CustomerAdd' | 'ProviderAdd' | 'SellerAdd' | 'BrandEdit' | 'UnitEdit';
  onClick?(): void;
  hide?: boolean;
  imageSource?: GlyphName;
  titleStyle?: StyleProp<TextStyle>;
}

export interface PickerSearchConfig {
  placeholder?: string;
  hidden?: boolean;
  autoFocus?: boolean;
}

export interface PickerQuery {
  /** Starts at 1. */
  pageNo: number;
  /** 0 asks for all rows. */
  pageSize: number;
  searchText: string;
  sortItem?: SortItem;
}

type PickerConfig<Entity extends PickerEntity> = Partial<
  Pick<
    EntitysSelectBaseStore<Entity>,
    | 'title'
    | 'navRightItems'
    | 'emptyHidden'
    | 'type'
    | 'searchConfig'
    | 'defaultSortItems'
    | 'isPaged'
    | 'noneRow'
    | 'hasFastAdd'
  >
>;

const PAGE_SIZE = 20;

/**
 * Search, paging and selection of a picker. A subclass describes its page in `reset`, which it calls at the end of
 * its constructor, and fetches records in `fetchPage`.
 */
export abstract class EntitysSelectBaseStore<
  Entity extends PickerEntity = PickerEntity,
  Params extends PickerParams<Entity> = PickerParams<Entity>,
> {
  @observable title = '';
  /** Header buttons from right to left. The first one names the add page. */
  @observable.ref navRightItems: readonly NavRightItem[] = [];
  /** An empty list shows no placeholder, unless a search emptied it. */
  @observable emptyHidden = false;
  @observable canMultiple = false;
  @observable type?: 'customer' | 'unit';
  @observable searchText = '';
  @observable.ref searchConfig: PickerSearchConfig = {};
  @observable.ref defaultSortItems: readonly SortItem[] = [];
  @observable refreshState = RefreshState.Idle;
  /** The last page that was loaded. */
  @observable pageNo = 0;
  /** Which page failed, until the next load starts. */
  @observable failedPage?: 'first' | 'next';
  /** False when `fetchPage` returns all records at once. */
  isPaged = true;
  /** Listed first in an unfiltered single pick. */
  noneRow?: PickerRow<Entity>;
  /** A search offers to add an entity with the searched name. */
  hasFastAdd = false;
  readonly rowsMap: Map<string, PickerRow<Entity>> = observable.map([], { deep: false });

  protected routeParam: Partial<Params> = {};

  @observable.ref private userSortItems?: readonly SortItem[];
  /** Kept apart from `rowsMap`, which every search replaces. A preselected key has no row until it is loaded. */
  private readonly chosen = new Map<string, PickerRow<Entity> | undefined>();
  private readonly requests = new LatestRequest();
  private query?: PickerQuery;
  private isStale = false;

  constructor() {
    makeObservable(this);
  }

  abstract reset(): void;

  protected abstract fetchPage(query: PickerQuery): Promise<Entity[]>;

  protected toRow(entity: Entity): PickerRow<Entity> {
    return namedRow(entity);
  }

  /** Finds preselected entities that are not on the first page. Further records in the result are ignored. */
  protected async findPreselected(_keys: string[]): Promise<(Entity | undefined)[]> {
    return this.isPaged ? this.fetchPage({ pageNo: 1, pageSize: 0, searchText: '' }) : [];
  }

  /** Updates the local copy that `fetchPage` reads, for stores that have one. */
  protected async refreshSource(): Promise<unknown> {
    return undefined;
  }

  @action protected configure(config: PickerConfig<Entity>): void {
    Object.assign(this, config);
  }

  @action setRouteParam(params: Partial<Params> = {}): void {
    this.routeParam = params;
    this.canMultiple = params.canMultiple ?? false;
    this.chosen.clear();
    for (const key of splitIds(params.selectIds)) this.chosen.set(key, undefined);
    this.reset();
  }

  get hasLoaded(): boolean {
    return this.pageNo > 0;
  }

  get showsConfirmBar(): boolean {
    return this.canMultiple;
  }

  @computed get rows(): PickerRow<Entity>[] {
    return [...this.rowsMap.values()];
  }

  get shownSortItems(): readonly SortItem[] {
    return this.userSortItems ?? this.defaultSortItems;
  }

  /** The header button that adds an entity, if the user may use it. */
  get addItem(): NavRightItem | undefined {
    const [first] = this.navRightItems;
    return first?.screen && !first.hide ? first : undefined;
  }

  /** Makes the next first-page load update the local copy before reading it. */
  markStale(): void {
    this.isStale = true;
  }

  /**
   * Loads the first page or the next one. A superseded load resolves with no records and changes nothing. A failure
   * rejects and leaves the rows and the page number as they were.
   */
  async load(refresh = false, sortItem = this.shownSortItems.find(({ selected }) => selected)) {
    const previous = refresh ? undefined : this.query;
    if (previous && this.refreshState !== RefreshState.Idle) return [];
    const query = previous
      ? { ...previous, pageNo: previous.pageNo + 1 }
      : { pageNo: 1, pageSize: PAGE_SIZE, searchText: searchTermOf(this.searchText), sortItem };
    const isNewest = this.requests.start();
    this.startLoading(query);
    try {
      if (this.isStale) {
        this.isStale = false;
        await this.refreshSource();
      }
      const records = await this.fetchPage(query);
      const preselected = this.hasLoaded ? [] : await this.loadPreselected(records);
      if (!isNewest()) return [];
      this.showPage(query, records, preselected);
      return records;
    } catch (error) {
      if (!isNewest()) return [];
      this.showFailure(query);
      throw error;
    }
  }

  private async loadPreselected(firstPage: Entity[]): Promise<Entity[]> {
    const loaded = new Set(firstPage.map((entity) => this.keyOf(this.toRow(entity))));
    const missing = [...this.chosen.keys()].filter((key) => !loaded.has(key));
    if (!this.canMultiple || !missing.length) return [];
    return (await this.findPreselected(missing)).filter((entity) => entity !== undefined);
  }

  @action private startLoading({ pageNo }: PickerQuery): void {
    this.failedPage = undefined;
    this.refreshState = pageNo === 1 ? RefreshState.HeaderRefreshing : RefreshState.FooterRefreshing;
  }

  @action private showPage(query: PickerQuery, records: Entity[], preselected: Entity[]): void {
    this.query = query;
    this.pageNo = query.pageNo;
    if (query.pageNo === 1) {
      this.rowsMap.clear();
      if (this.noneRow && !this.canMultiple && !query.searchText && records.length) {
        this.rowsMap.set(this.noneRow.id, this.noneRow);
      }
    }
    for (const entity of preselected) this.trackRow(entity);
    for (const row of records.map((entity) => this.trackRow(entity))) this.rowsMap.set(row.id, row);
    this.refreshState = this.isPaged && records.length ? RefreshState.Idle : RefreshState.NoMoreData;
  }

  @action private showFailure({ pageNo }: PickerQuery): void {
    this.failedPage = pageNo === 1 ? 'first' : 'next';
    this.refreshState = RefreshState.Idle;
  }

  /** Builds an entity's row and, if the entity is chosen, keeps that row for the result. */
  private trackRow(entity: Entity): PickerRow<Entity> {
    const plain = this.toRow(entity);
    const key = this.keyOf(plain);
    const row = { ...plain, checked: this.chosen.has(key) };
    if (row.checked) this.chosen.set(key, row);
    return row;
  }

  private keyOf({ id, originData }: PickerRow<Entity>): string {
    const { selectedKey } = this.routeParam;
    return selectedKey ? String(originData?.[selectedKey]) : id;
  }

  @action updateSelectItem(row: PickerRow<Entity>): void {
    const key = this.keyOf(row);
    const changed = { ...row, checked: !this.chosen.has(key) };
    if (changed.checked) this.chosen.set(key, changed);
    else this.chosen.delete(key);
    if (this.rowsMap.has(row.id)) this.rowsMap.set(row.id, changed);
  }

  /** The chosen rows in the order of choosing. Preselected keys that match no entity are left out. */
  getSelectItems(): PickerRow<Entity>[] {
    return [...this.chosen.values()].filter((row) => row !== undefined);
  }

  @action setRefreshState(state: RefreshState): void {
    this.refreshState = state;
  }

  @action setSearchText(text: string): void {
    this.searchText = text;
  }

  @action updateSearchConfig(config: PickerSearchConfig): void {
    this.searchConfig = { ...this.searchConfig, ...config };
  }

  @action onSortItemClick(item: SortItem): void {
    this.userSortItems = pressSortItem(this.shownSortItems, item);
  }

  /** Returns to the default order, in which an entity that was just saved comes first. */
  @action resetQuery(): void {
    this.searchText = '';
    this.userSortItems = undefined;
  }
}
