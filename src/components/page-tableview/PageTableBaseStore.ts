import { LatestRequest } from '@client/base/request/LatestRequest';
import { type Theme } from '@client/base/theme/theme';
import { searchTermOf } from '@client/base/util/appUtils';
import { pressSortItem, type SortItem, sortParamsOf } from '@client/vek-component/list/sortItems';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, comparer, computed, makeObservable, observable } from 'mobx';
import { withMask } from '@/components/color-size-table/dataAuthMask';
import { defaultListRows } from '@/components/list-filter/exampleRows';
import { FilterRowsStore } from '@/components/list-filter/FilterRowsStore';
import { type FilterRules, PAGE_TABLE_RULES } from '@/components/list-filter/FilterRules';
import type { FilterDefaults, FilterParams } from '@/components/list-filter/filterRow';
import type { BottomItem } from '@/components/scroll-bottom-view/ScrollBottomView';
import type { RowKey, TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { deviceTheme } from '@/theme/deviceTheme';
import { loadSavedFilters, type SavedFilterKeys, saveFilters } from './savedFilters';

export interface SearchConfig {
  hidden?: boolean;
  placeholder?: string;
  /** Hides the field for the search text, but not the search bar's other controls. */
  fieldHidden?: boolean;
  /** Hides the filter button in the search bar. */
  filterHidden?: boolean;
  /** Hides the filter button in the sort bar. By default it is shown if the search bar has none. */
  sortFilterHidden?: boolean;
  /** Shows a date range in the search bar, including "all dates". */
  showDate?: boolean;
  showAllDate?: boolean;
  filterTypeProps?: { selectedIndex: number; options: readonly string[]; onSelect(index: number): void };
}

/** A list's query: search text, sort and filter. Later pages reuse the first page's query. */
export interface ListQuestion {
  sort: { sortField?: string; sortfieldOrder?: 0 | 1 };
  searchText: string;
  filter: FilterParams;
}

/** One page of a response, in either of the service's formats. */
export interface PageAnswer<Row, Sums> {
  /** Total number of rows in all pages. */
  count?: number;
  dataList?: Row[];
  sumrow?: Sums;
  data?: { rows?: Row[]; sum?: Sums; count?: number };
}

/** The response with the mask in the fields that the user may not see. */
const withMasks = <Row extends object, Sums extends object>({
  dataList,
  sumrow,
  data,
  ...rest
}: PageAnswer<Row, Sums>): PageAnswer<Row, Sums> => ({
  ...rest,
  dataList: dataList?.filter(Boolean).map(withMask),
  sumrow: sumrow && withMask(sumrow),
  data: data && {
    ...data,
    rows: data.rows?.filter(Boolean).map(withMask),
    sum: data.sum && withMask(data.sum),
  },
});

const idOf = (record: object) => (record as { id?: RowKey }).id;

function identityOf({ key, originData }: TableListCellItem): RowKey | undefined {
  return key || idOf(originData) || (originData as { mainid?: RowKey }).mainid || undefined;
}

const hasKey = (key: TableListCellItem['key'], other: TableListCellItem['key']) =>
  String(key ?? '') !== '' && String(key) === String(other);

/**
 * Base class of paged list stores. A subclass provides the request (`requestPage`), the mapping from record
 * to row (`getItemFormModel`) and, optionally, filter rows, sort items and sums. This class handles `load`
 * and out-of-order responses.
 */
export abstract class PageTableBaseStore<
  Row extends object = object,
  Sums extends object = Partial<Row>,
> extends FilterRowsStore {
  /** The last page shown, starting at 1. */
  pageNo = 1;
  pageSize = 20;
  /** False for a page that triggers the first load itself. */
  autoLoadEnable = true;
  /** Shown in the page's header. */
  title = '';
  /** Replaces the default text of an empty list without filters. */
  emptyText?: string;
  routeParam: object = {};
  /** A separate filter store, used instead of the list's own filter rows. */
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
  /** The page that failed last. Cleared on the next request. */
  @observable failedPage?: 'first' | 'next';
  /** The filters of the rows shown, each as "title: value". */
  @observable.ref appliedFilters: readonly string[] = [];
  @observable.ref bottomItems: readonly BottomItem[] = [];
  @observable.ref sortItems: readonly SortItem[] = [];
  /** Keeps rows in `rowsList`, which allows duplicates, instead of in `rowsMap` by id. */
  @observable useArray = false;
  @observable.shallow rowsList: TableListCellItem<Row>[] = [];
  readonly rowsMap: Map<RowKey, TableListCellItem<Row>> = observable.map([], { deep: false });
  @observable enableDeduplicate = false;

  /** The request parameter that `paramsOf` gives the search text. */
  protected searchParam?: string;
  protected readonly filterRules: FilterRules = PAGE_TABLE_RULES;

  private readonly requests = new LatestRequest();
  private readonly sumRequests = new LatestRequest();
  /** The page number of the rows shown. */
  private shownPage = 1;
  /** Rows were removed since the last page loaded, so later rows have shifted into that page on the server. */
  private hasMovedUp = false;
  @observable.ref private question?: ListQuestion;
  private hasSums = false;
  private latest?: Promise<Row[]>;
  private isLoading = false;

  constructor() {
    super();
    makeObservable(this);
  }

  /** Requests page `pageNo`. */
  protected abstract requestPage(question: ListQuestion): Promise<PageAnswer<Row, Sums>>;

  abstract getItemFormModel(record: Row): TableListCellItem<Row>;

  /** The sums of a first page, for the bottom bar. */
  protected getBottomItems(_sums: Partial<Sums>, _answer: PageAnswer<Row, Sums>): BottomItem[] {
    return [];
  }

  /** Override to read other fields of the response. Runs in the same action, before the rows are built. */
  protected onPageLoaded(_answer: PageAnswer<Row, Sums>, _isFirst: boolean): void {}

  /** Whether no page follows the one with these records. */
  protected isLastPage(records: readonly Row[], isFirst: boolean): boolean {
    return !isFirst && records.length === 0;
  }

  getCommonParam(): Record<string, unknown> {
    return { curpageno: this.pageNo, pagesize: this.pageSize, search_sum: 1 };
  }

  setUpFilterSearchData(defaults: Record<string, unknown> = {}): void {
    this.setFilterRows(defaultListRows(defaults));
  }

  protected getQuestion(): ListQuestion {
    return {
      sort: sortParamsOf(this.sortItems),
      searchText: searchTermOf(this.searchText),
      filter: (this.filterStore ?? this).getFilterParam(),
    };
  }

  /** The query as flat request parameters, without paging. */
  protected paramsOf({ sort, searchText, filter }: ListQuestion): Record<string, unknown> {
    const { searchParam } = this;
    return { ...sort, ...(searchParam && searchText && { [searchParam]: searchText }), ...filter };
  }

  /** The parameters of an export. */
  getPdfParam(): Record<string, unknown> {
    return this.paramsOf(this.getQuestion());
  }

  /**
   * Loads the first page if `refresh`, otherwise the next. Of concurrent first pages only the newest is shown, and
   * all their callers wait for it. A failure rejects; the rows and sums stay, unless they belong to another search,
   * sort or filter than the one that failed.
   */
  load(refresh = false): Promise<Row[]> {
    if (!refresh && this.isLoading && this.latest) return this.latest;
    this.latest = this.loadPage(refresh || !this.question);
    return this.latest;
  }

  /**
   * Loads all that is shown again, in one request and with the same search, sort and filter. The next page follows it.
   * A failure rejects, and leaves rows and paging as they were.
   */
  reloadShown(): Promise<Row[]> {
    const isSearching = this.isLoading && this.refreshState === RefreshState.HeaderRefreshing;
    this.latest = this.loadPage(true, isSearching ? undefined : this.question);
    return this.latest;
  }

  /** With `shown`, the query of the rows shown, a first page is as long as all of them. */
  private async loadPage(isFirst: boolean, shown?: ListQuestion): Promise<Row[]> {
    const isNewest = this.requests.start();
    const isNewQuery = isFirst && !shown;
    const question = isNewQuery ? this.getQuestion() : (shown ?? this.question!);
    const filters = isNewQuery ? (this.filterStore ?? this).describeFilters() : this.appliedFilters;
    const pages = shown ? this.shownPage : 1;
    if (isFirst) this.sumRequests.start();
    this.isLoading = true;
    this.pageNo = isFirst ? 1 : this.shownPage + (this.hasMovedUp ? 0 : 1);
    this.showLoading(isFirst);
    try {
      if (isNewQuery) this.saveFilterToLocal(question.filter);
      const answer = withMasks(await this.requestPages(question, pages));
      if (!isNewest()) return await this.latestRows();
      if (shown) this.pageNo = pages;
      return this.showPage(answer, isFirst, question, filters);
    } catch (error) {
      if (!isNewest()) return this.latestRows();
      this.giveUp(isFirst, question, filters);
      throw error;
    }
  }

  /** Requests a page that is as long as this many. `requestPage` must read `pageSize` before it waits. */
  private requestPages(question: ListQuestion, pages: number): Promise<PageAnswer<Row, Sums>> {
    const { pageSize } = this;
    this.pageSize = pageSize * pages;
    try {
      return this.requestPage(question);
    } finally {
      this.pageSize = pageSize;
    }
  }

  /** The result for a superseded request. Only the caller of the newest request sees its failure. */
  private latestRows(): Promise<Row[]> {
    return this.latest!.catch(() => []);
  }

  @action private showLoading(isFirst: boolean): void {
    this.failedPage = undefined;
    this.refreshState = isFirst ? RefreshState.HeaderRefreshing : RefreshState.FooterRefreshing;
  }

  @action private showPage(
    answer: PageAnswer<Row, Sums>,
    isFirst: boolean,
    question: ListQuestion,
    filters: readonly string[],
  ): Row[] {
    const records = answer.dataList ?? answer.data?.rows ?? [];
    this.isLoading = false;
    this.hasLoaded = true;
    this.question = question;
    this.appliedFilters = filters;
    this.shownPage = this.pageNo;
    this.hasMovedUp = false;
    if (isFirst) {
      this.clearList();
      this.showSums(answer);
      this.hasSums = this.bottomItems.length > 0;
    }
    this.onPageLoaded(answer, isFirst);
    for (const record of records) this.addRow(this.getItemFormModel(record));
    this.refreshState = this.isLastPage(records, isFirst) ? RefreshState.NoMoreData : RefreshState.Idle;
    return records;
  }

  @action private giveUp(isFirst: boolean, question: ListQuestion, filters: readonly string[]): void {
    if (!comparer.structural(question, this.question)) {
      this.clearList();
      this.showSums();
      this.question = undefined;
      this.appliedFilters = filters;
      this.hasLoaded = false;
      this.shownPage = 1;
    }
    this.isLoading = false;
    this.pageNo = this.shownPage;
    this.failedPage = isFirst ? 'first' : 'next';
    this.refreshState = RefreshState.Idle;
  }

  @action private showSums(answer?: PageAnswer<Row, Sums>): void {
    this.bottomItems = answer ? this.getBottomItems(answer.sumrow ?? answer.data?.sum ?? {}, answer) : [];
  }

  /** Requests the sums again and keeps the rows. Calls in one tick share a request; a new first page replaces it. */
  private async reloadSums(): Promise<void> {
    const isNewest = this.sumRequests.start();
    await this.latest?.catch(() => {});
    const { question, pageNo } = this;
    if (!isNewest() || !question || !this.hasSums) return;
    this.pageNo = 1;
    const request = this.requestPage(question);
    this.pageNo = pageNo;
    // After a failure no sums are better than wrong ones.
    const answer = await request.then(withMasks).catch(() => undefined);
    if (isNewest()) this.showSums(answer);
  }

  /** The search text of the rows shown. */
  get appliedSearchText(): string {
    return this.question?.searchText ?? '';
  }

  private addRow(row: TableListCellItem<Row>): void {
    if (this.useArray) this.rowsList.push(row);
    else this.rowsMap.set(idOf(row.originData) ?? row.key ?? this.rowsMap.size, row);
  }

  @action clearList(): void {
    this.rowsMap.clear();
    this.rowsList = [];
  }

  @computed get rows(): TableListCellItem<Row>[] {
    const rows = this.allRows.map((row) => this.presentRow(row));
    if (!this.enableDeduplicate || rows.length === this.rowIdsLength) return rows;
    const byIdentity = new Map<RowKey, TableListCellItem<Row>>();
    for (const row of rows) {
      const identity = identityOf(row);
      if (identity !== undefined) byIdentity.set(identity, row);
    }
    return [...byIdentity.values()];
  }

  /** Override to add state of the whole list to each of `rows`. */
  protected presentRow(row: TableListCellItem<Row>): TableListCellItem<Row> {
    return row;
  }

  /** The number of distinct records in the rows. */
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
    void this.reloadSums();
  }

  /** Replaces a row, so that its cell re-renders. If its record differs, the sums are reloaded. */
  @action updateItemPropsForItem(row: TableListCellItem<Row>): void {
    const changed = { ...row };
    const id = idOf(row.originData);
    const replace = (old: TableListCellItem<Row>) => {
      if (!comparer.structural(old.originData, row.originData)) void this.reloadSums();
      return changed;
    };
    const sameId = id === undefined ? undefined : this.rowsMap.get(id);
    if (id !== undefined && sameId) {
      this.rowsMap.set(id, replace(sameId));
      return;
    }
    const hasItsRecord = ({ originData }: TableListCellItem<Row>) => originData === row.originData;
    // Rows may share a key, so match by key only for a rebuilt row.
    const isItsPlace = this.allRows.some(hasItsRecord)
      ? hasItsRecord
      : ({ key }: TableListCellItem<Row>) => hasKey(key, row.key);
    for (const [key, other] of this.rowsMap) if (isItsPlace(other)) this.rowsMap.set(key, replace(other));
    this.rowsList = this.rowsList.map((other) => (isItsPlace(other) ? replace(other) : other));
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

  /** Sets the sort order. The caller must reload the list. */
  @action onSortItemClick(item: Pick<SortItem, 'key'>): void {
    this.sortItems = pressSortItem(this.sortItems, item);
  }

  /** Stores the page's theme, whose colours are used to build the rows. */
  saveTheme(theme: Theme): void {
    this.theme = theme;
  }

  getTheme(): Theme {
    return this.theme;
  }

  /** Request parameters whose values are restored on the next visit. */
  filterKeysShouldSaved(): readonly string[] {
    return [];
  }

  /** The storage key of a saved filter. Both ends of the date range share one key. */
  localKeyForFilterKey(key: string): string {
    if (!this.pageKey) throw new Error('A list that keeps its filters needs a pageKey');
    return `listFilter_${this.pageKey}_${key.replace(/^(prodate)[12]$/, '$1')}`;
  }

  /** Saves the chosen filters for the next visit. `load` calls it for each first page. */
  saveFilterToLocal(params?: FilterParams): void {
    const { filterRowsMap } = this.filterStore ?? this;
    if (params) saveFilters(this.savedFilterKeys, params, (key) => filterRowsMap.get(key)?.value);
  }

  /** Restores the filters of the last visit. Call it before the first load. */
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
