import { searchTermOf } from '@client/base/util/appUtils';
import { hasSameMembers } from '@client/base/util/hasSameMembers';
import type { Id } from '@client/contract/session';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { pressSortItem, type SortItem } from '@client/vek-component/list/sortItems';
import { PagedRows, type PageRequest, type RowKey } from '@client/vek-component/refresh-list/PagedRows';
import type { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, makeObservable, observable } from 'mobx';
import type { StyleProp, TextStyle } from 'react-native';
import type { EmptySearch } from '@/core/database/newRecords';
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

/** A `pageSize` of 0 asks for all rows. */
export interface PickerQuery extends PageRequest {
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
  /** False when `fetchPage` returns all records at once. */
  isPaged = true;
  /** Listed first in an unfiltered single pick. */
  noneRow?: PickerRow<Entity>;
  /** A search offers to add an entity with the searched name. */
  hasFastAdd = false;

  /** For stores that search the local database: an empty search fetches what other devices have added. */
  protected readonly emptySearch?: EmptySearch;

  protected routeParam: Partial<Params> = {};

  @observable.ref private userSortItems?: readonly SortItem[];
  private readonly paged = new PagedRows<PickerRow<Entity>>({
    keyOf: ({ id }) => id,
    keepsRows: true,
    // The rows are low: after a shorter page the list would ask for the next one as soon as it opens.
    pageSize: 40,
  });
  /** Kept apart from `rowsMap`, which every search replaces. A preselected key has no row until it is loaded. */
  private readonly chosen = new Map<string, PickerRow<Entity> | undefined>();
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

  /** The last page that was loaded. */
  get pageNo(): number {
    return this.paged.pageNo;
  }

  get hasLoaded(): boolean {
    return this.pageNo > 0;
  }

  get refreshState(): RefreshState {
    return this.paged.stateAfterAlert;
  }

  /** Which page failed, until the next load starts. */
  get failedPage(): 'first' | 'next' | undefined {
    return this.paged.failedPage;
  }

  get rowsMap(): Map<RowKey, PickerRow<Entity>> {
    return this.paged.byKey;
  }

  get showsConfirmBar(): boolean {
    return this.canMultiple;
  }

  get rows(): readonly PickerRow<Entity>[] {
    return this.paged.rows;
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

  /** Loads the first page or the next one. A failure rejects and leaves the rows and the page number as they were. */
  async load(refresh = false, sortItem = this.shownSortItems.find(({ selected }) => selected)) {
    const search = { searchText: searchTermOf(this.searchText), sortItem };
    await this.paged.load(refresh, (page) => this.fetchRows({ ...search, ...page }), search);
  }

  private async fetchRows(query: PickerQuery) {
    if (this.isStale) {
      this.isStale = false;
      await this.refreshSource();
    }
    const records = await this.fetchPage(query);
    if (query.pageNo === 1) void this.searchAgain(query.searchText, records);
    const preselected = this.hasLoaded ? [] : await this.loadPreselected(records);
    const startsWithNone = query.pageNo === 1 && !this.canMultiple && !query.searchText && records.length > 0;
    return {
      isLast: !this.isPaged || !records.length,
      rows: () => {
        for (const entity of preselected) this.trackRow(entity);
        const rows = records.map((entity) => this.trackRow(entity));
        return this.noneRow && startsWithNone ? [this.noneRow, ...rows] : rows;
      },
    };
  }

  /** The list shows what this device has, and doesn't wait for new records. */
  private async searchAgain(text: string, found: readonly Entity[]) {
    const mayFindMore = await this.emptySearch?.mayFindMore(text, found);
    if (mayFindMore && searchTermOf(this.searchText) === text) await this.load(true).catch(() => {});
  }

  private async loadPreselected(firstPage: Entity[]): Promise<Entity[]> {
    const loaded = new Set(firstPage.map((entity) => this.keyOf(this.toRow(entity))));
    const missing = [...this.chosen.keys()].filter((key) => !loaded.has(key));
    if (!this.canMultiple || !missing.length) return [];
    return (await this.findPreselected(missing)).filter((entity) => entity !== undefined);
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
    this.paged.update(row.id, changed);
  }

  /** The user has checked or unchecked rows of a multiple choice. */
  get hasChanges(): boolean {
    return this.canMultiple && !hasSameMembers(this.chosen.keys(), splitIds(this.routeParam.selectIds));
  }

  /** The chosen rows in the order of choosing. Preselected keys that match no entity are left out. */
  getSelectItems(): PickerRow<Entity>[] {
    return [...this.chosen.values()].filter((row) => row !== undefined);
  }

  @action setRefreshState(state: RefreshState): void {
    this.paged.refreshState = state;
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
