import { LatestRequest } from '@client/base/request/LatestRequest';
import { type Theme } from '@client/base/theme/theme';
import { action, computed, makeObservable, observable } from 'mobx';
import { customerRow, dateRow } from '@/components/list-filter/exampleRows';
import { FilterRowsStore } from '@/components/list-filter/FilterRowsStore';
import { type FilterRules, PAGE_TABLE_RULES } from '@/components/list-filter/FilterRules';
import type { FilterDefaults, FilterParams } from '@/components/list-filter/filterRow';
import { RefreshState } from '@/components/refresh-list/RefreshState';
import type { BottomItem } from '@/components/scroll-bottom-view/ScrollBottomView';
import { pressSortItem, type SortItem, sortParamsOf } from '@/components/sort-bar/sortItems';
import type { RowKey, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { deviceTheme } from '@/theme/deviceTheme';
import { loadSavedFilters, type SavedFilterKeys, saveFilters } from './savedFilters';

export interface SearchConfig {
  hidden?: boolean;
  placeholder?: string;
  /** No filter button in the search bar. */
  filterHidden?: boolean;
  /** None at the end of the sort bar. Unless told, it is there when the search bar has none. */
  sortFilterHidden?: boolean;
  /** A range of days in the search bar, with the choice of all days. */
  showDate?: boolean;
  showAllDate?: boolean;
  filterTypeProps?: { selectedIndex: number; options: readonly string[]; onSelect(index: number): void };
}

/** What the user asks a list for. Later pages repeat the question of the first one. */
export interface ListQuestion {
  sort: { sortField?: string; sortfieldOrder?: 0 | 1 };
  searchText: string;
  filter: FilterParams;
}

/** One page of an answer, in either form that the service gives it. */
export interface PageAnswer<Row, Sums> {
  /** Rows in all pages together. */
  count?: number;
  dataList?: Row[];
  sumrow?: Sums;
  data?: { rows?: Row[]; sum?: Sums; count?: number };
}

const idOf = (record: object) => (record as { id?: RowKey }).id;

function identityOf({ key, originData }: TableListCellItem): RowKey | undefined {
  return key || idOf(originData) || (originData as { mainid?: RowKey }).mainid || undefined;
}

const hasKey = (key: TableListCellItem['key'], other: TableListCellItem['key']) =>
  String(key ?? '') !== '' && String(key) === String(other);

/**
 * The store of a list that loads page by page. A list says what it asks the service for (`requestPage`), how a record
 * becomes a row (`getItemFormModel`), and as it needs them its filter rows, sort items and sums. `load` and the order
 * of answers are the business of this class.
 */
export abstract class PageTableBaseStore<
  Row extends object = object,
  Sums extends object = Partial<Row>,
> extends FilterRowsStore {
  /** The page last shown, from 1 on. */
  pageNo = 1;
  pageSize = 20;
  /** False for a page that makes the first load itself. */
  autoLoadEnable = true;
  /** Stands in the page's header. */
  title = '';
  routeParam: object = {};
  /** A filter that takes the place of the list's own rows. */
  filterStore?: FilterRowsStore;
  theme: Theme = deviceTheme;

  /** Rows can't be pressed. */
  @observable disabled = false;
  @observable bottomDataHidden = false;
  @observable fastAddBtnHidden = false;
  /** Shows the page's goods above the list: `goodsHeader`. */
  @observable topStyleCodeHidden = false;
  @observable.ref goodsHeader?: TableListCellItem;
  @observable searchText = '';
  @observable.ref searchConfig: SearchConfig = {};
  @observable refreshState = RefreshState.Idle;
  /** A first page has arrived. */
  @observable hasLoaded = false;
  /** Which page failed last, until one is asked for again. */
  @observable failedPage?: 'first' | 'next';
  @observable.ref bottomItems: readonly BottomItem[] = [];
  @observable.ref sortItems: readonly SortItem[] = [];
  /** Rows stand in `rowsList`, where a record may come twice, and not in `rowsMap` by id. */
  @observable useArray = false;
  @observable.shallow rowsList: TableListCellItem<Row>[] = [];
  readonly rowsMap: Map<RowKey, TableListCellItem<Row>> = observable.map([], { deep: false });
  @observable enableDeduplicate = false;

  protected readonly filterRules: FilterRules = PAGE_TABLE_RULES;

  private readonly requests = new LatestRequest();
  /** Of the rows that are shown. */
  private shownPage = 1;
  /** Rows were taken off since the last page came: the service's next rows have moved up into that page. */
  private hasMovedUp = false;
  private question?: ListQuestion;
  private latest?: Promise<Row[]>;
  private isLoading = false;

  constructor() {
    super();
    makeObservable(this);
  }

  /** Asks the service for page `pageNo`. */
  protected abstract requestPage(question: ListQuestion): Promise<PageAnswer<Row, Sums>>;

  abstract getItemFormModel(record: Row): TableListCellItem<Row>;

  /** What a first page sums up. */
  protected getBottomItems(_sums: Partial<Sums>, _answer: PageAnswer<Row, Sums>): BottomItem[] {
    return [];
  }

  /** For what a page keeps of an answer besides rows and sums; runs in the same step, before its rows are built. */
  protected onPageLoaded(_answer: PageAnswer<Row, Sums>, _isFirst: boolean): void {}

  getCommonParam(): Record<string, unknown> {
    return { curpageno: this.pageNo, pagesize: this.pageSize, search_sum: 1 };
  }

  setUpFilterSearchData(defaults: Record<string, unknown> = {}): void {
    this.setFilterRows([dateRow(defaults), customerRow()]);
  }

  protected getQuestion(): ListQuestion {
    return {
      sort: sortParamsOf(this.sortItems),
      searchText: this.searchText,
      filter: (this.filterStore ?? this).getFilterParam(),
    };
  }

  /**
   * Loads the first page, or the next one. Of several first pages only the one asked for last is shown; all their
   * callers wait for it. A failure rejects and leaves rows, sums and page as they were.
   */
  load(refresh = false): Promise<Row[]> {
    if (!refresh && this.isLoading && this.latest) return this.latest;
    this.latest = this.loadPage(refresh || !this.question);
    return this.latest;
  }

  private async loadPage(isFirst: boolean): Promise<Row[]> {
    const isNewest = this.requests.start();
    const question = isFirst ? this.getQuestion() : this.question!;
    this.isLoading = true;
    this.pageNo = isFirst ? 1 : this.shownPage + (this.hasMovedUp ? 0 : 1);
    this.showLoading(isFirst);
    try {
      if (isFirst) this.saveFilterToLocal(question.filter);
      const answer = await this.requestPage(question);
      if (!isNewest()) return await this.latestRows();
      this.question = question;
      return this.showPage(answer, isFirst);
    } catch (error) {
      if (!isNewest()) return this.latestRows();
      this.giveUp(isFirst);
      throw error;
    }
  }

  /** What an overtaken request answers: whoever waits for the newest one hears of its failure. */
  private latestRows(): Promise<Row[]> {
    return this.latest!.catch(() => []);
  }

  @action private showLoading(isFirst: boolean): void {
    this.failedPage = undefined;
    this.refreshState = isFirst ? RefreshState.HeaderRefreshing : RefreshState.FooterRefreshing;
  }

  @action private showPage(answer: PageAnswer<Row, Sums>, isFirst: boolean): Row[] {
    const records = answer.dataList ?? answer.data?.rows ?? [];
    this.isLoading = false;
    this.hasLoaded = true;
    this.shownPage = this.pageNo;
    this.hasMovedUp = false;
    if (isFirst) {
      this.clearList();
      this.bottomItems = this.getBottomItems(answer.sumrow ?? answer.data?.sum ?? {}, answer);
    }
    this.onPageLoaded(answer, isFirst);
    for (const record of records) this.addRow(this.getItemFormModel(record));
    this.refreshState = isFirst || records.length ? RefreshState.Idle : RefreshState.NoMoreData;
    return records;
  }

  @action private giveUp(isFirst: boolean): void {
    this.isLoading = false;
    this.pageNo = this.shownPage;
    this.failedPage = isFirst ? 'first' : 'next';
    this.refreshState = RefreshState.Idle;
  }

  private addRow(row: TableListCellItem<Row>): void {
    if (this.useArray) this.rowsList.push(row);
    else this.rowsMap.set(idOf(row.originData) ?? row.key ?? this.rowsMap.size, row);
  }

  @action clearList(): void {
    this.rowsMap.clear();
    this.rowsList = [];
  }

  /** The rows to show. */
  @computed get rows(): TableListCellItem<Row>[] {
    const rows = this.allRows;
    if (!this.enableDeduplicate || rows.length === this.rowIdsLength) return rows;
    const byIdentity = new Map<RowKey, TableListCellItem<Row>>();
    for (const row of rows) {
      const identity = identityOf(row);
      if (identity !== undefined) byIdentity.set(identity, row);
    }
    return [...byIdentity.values()];
  }

  /** How many different records the rows show. */
  @computed get rowIdsLength(): number {
    return new Set(this.allRows.map(identityOf).filter((identity) => identity !== undefined)).size;
  }

  private get allRows(): TableListCellItem<Row>[] {
    return this.useArray ? [...this.rowsList] : [...this.rowsMap.values()];
  }

  @action removeItemForKey(key: RowKey): void {
    const isRemoved = (row: TableListCellItem<Row>) => hasKey(row.key, key);
    for (const [id, row] of this.rowsMap) {
      if (isRemoved(row)) this.hasMovedUp = this.rowsMap.delete(id);
    }
    this.rowsList = this.rowsList.filter((row) => !isRemoved(row));
  }

  /** Puts a changed row, or one made anew, into its place, so that it is drawn again. */
  @action updateItemPropsForItem(row: TableListCellItem<Row>): void {
    const changed = { ...row };
    const id = idOf(row.originData);
    if (id !== undefined && this.rowsMap.has(id)) {
      this.rowsMap.set(id, changed);
      return;
    }
    const hasItsRecord = ({ originData }: TableListCellItem<Row>) => originData === row.originData;
    // Rows may share a key: only one that was made anew is found by it.
    const isItsPlace = this.allRows.some(hasItsRecord)
      ? hasItsRecord
      : ({ key }: TableListCellItem<Row>) => hasKey(key, row.key);
    for (const [key, other] of this.rowsMap) if (isItsPlace(other)) this.rowsMap.set(key, changed);
    this.rowsList = this.rowsList.map((other) => (isItsPlace(other) ? changed : other));
  }

  @action setSearchText(text: string): void {
    this.searchText = text;
  }

  @action setRefreshState(state: RefreshState): void {
    this.refreshState = state;
  }

  @action updateSearchConfig(config: Partial<SearchConfig>): void {
    this.searchConfig = { ...this.searchConfig, ...config };
  }

  /** Chooses the order; the list is to be loaded anew then. */
  @action onSortItemClick(item: Pick<SortItem, 'key'>): void {
    this.sortItems = pressSortItem(this.sortItems, item);
  }

  /** The theme of the page, whose colours the rows are built with. */
  saveTheme(theme: Theme): void {
    this.theme = theme;
  }

  getTheme(): Theme {
    return this.theme;
  }

  /** Request parameters whose values come back on the next visit. */
  filterKeysShouldSaved(): readonly string[] {
    return [];
  }

  /** Where such a value is kept; both ends of the date range stand under one key. */
  localKeyForFilterKey(key: string): string {
    if (!this.pageKey) throw new Error('A list that keeps its filters needs a pageKey');
    return `listFilter_${this.pageKey}_${key.replace(/^(prodate)[12]$/, '$1')}`;
  }

  /** Keeps the chosen filters for the next visit; `load` does so for each first page. */
  saveFilterToLocal(params?: FilterParams): void {
    const { filterRowsMap } = this.filterStore ?? this;
    if (params) saveFilters(this.savedFilterKeys, params, (key) => filterRowsMap.get(key)?.value);
  }

  /** Brings back the filters of the last visit. Call it before the first load. */
  async loadLastFilter(apply = true): Promise<FilterDefaults | undefined> {
    if (!this.filterKeysShouldSaved().length) return undefined;
    const values = await loadSavedFilters(this.savedFilterKeys);
    if (apply) {
      this.filterStore?.defaultFilterUpdate(values);
      this.defaultFilterUpdate(values);
    }
    return values;
  }

  private get savedFilterKeys(): SavedFilterKeys {
    return this.filterKeysShouldSaved().map((key) => [key, this.localKeyForFilterKey(key)]);
  }
}
