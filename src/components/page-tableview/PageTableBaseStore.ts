import type { Period } from '@client/base/date/periods';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { type Theme } from '@client/base/theme/theme';
import { searchTermOf } from '@client/base/util/appUtils';
import { pressSortItem, type SortItem, sortParamsOf } from '@client/vek-component/list/sortItems';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import type { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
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
  /** The page gets scanned codes instead of the field. */
  codesLeaveField?: boolean;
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
  /** The period that the search bar shows. */
  dates?: Period;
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
  dataList: dataList?.map(withMask),
  sumrow: sumrow && withMask(sumrow),
  data: data && {
    ...data,
    rows: data.rows?.map(withMask),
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
  /** The filters of the rows shown, each as "title: value". */
  @observable.struct appliedFilters: readonly string[] = [];
  @observable.ref bottomItems: readonly BottomItem[] = [];
  @observable.ref sortItems: readonly SortItem[] = [];
  /** Lists every row, even if its record has the id of another. */
  @observable useArray = false;
  /** With `useArray`, `rows` still lists each record only once. A list of such rows needs it if they can be checked. */
  @observable enableDeduplicate = false;
  /** The rows have check boxes. */
  @observable isSelectMode = false;

  /** The request parameter that `paramsOf` gives the search text. */
  protected searchParam?: string;
  protected readonly filterRules: FilterRules = PAGE_TABLE_RULES;

  protected readonly list = new PagedRows<TableListCellItem<Row>>({ keyOf: (row) => this.listKeyOf(row) });
  /** The rows with their check boxes. An unchanged row keeps its identity, so that its cell doesn't re-render. */
  private readonly checkableRows = new WeakMap<TableListCellItem<Row>, TableListCellItem<Row>>();
  private requested?: PageRequest;
  private readonly sumRequests = new LatestRequest();
  @observable.ref private question?: ListQuestion;
  private hasSums = false;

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
  protected isLastPage(records: readonly Row[], _page: PageRequest, _answer: PageAnswer<Row, Sums>): boolean {
    return records.length === 0;
  }

  /** In `requestPage` the page to request, and otherwise the last page shown. Starts at 1. */
  get pageNo(): number {
    return this.requested?.pageNo ?? Math.max(1, this.list.pageNo);
  }

  get refreshState(): RefreshState {
    return this.list.stateAfterAlert;
  }

  /** A first page has arrived. */
  get hasLoaded(): boolean {
    return this.list.pageNo > 0;
  }

  /** The page that failed last. Cleared on the next request. */
  get failedPage(): 'first' | 'next' | undefined {
    return this.list.failedPage;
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
   * Loads the first page if `refresh`, otherwise the next, and resolves with its records. See `PagedRows` for
   * superseded and failed loads. The sums stay and go with the rows.
   */
  async load(refresh = false): Promise<Row[]> {
    const { list } = this;
    list.pageSize = this.pageSize;
    const isFirst = refresh || (!list.pageNo && !list.isLoading);
    const rows = await (isFirst ? this.loadFirstPage() : list.loadNext());
    return rows.map(({ originData }) => originData);
  }

  /**
   * Loads all that is shown again, in one request and with the same search, sort and filter. The next page follows it.
   * A failure rejects, and leaves rows and paging as they were.
   */
  async reloadShown(): Promise<Row[]> {
    if (!this.list.wasRequested || this.moveDatesOn()) return this.load(true);
    this.sumRequests.start();
    return (await this.list.reloadShown()).map(({ originData }) => originData);
  }

  moveDatesOn(): boolean {
    const hasMoved = this.filterStore?.moveDatesOn() ?? false;
    return super.moveDatesOn() || hasMoved;
  }

  private async loadFirstPage() {
    this.moveDatesOn();
    const question = this.getQuestion();
    const filters = (this.filterStore ?? this).describeFilters();
    this.sumRequests.start();
    this.saveFilterToLocal(question.filter);
    try {
      const fetchPage = (page: PageRequest) => this.fetchPage(question, filters, page);
      return await this.list.load(true, fetchPage, question);
    } catch (error) {
      if (!this.hasLoaded) this.forgetAnswer(filters);
      throw error;
    }
  }

  private async fetchPage(question: ListQuestion, filters: readonly string[], page: PageRequest) {
    const answer = withMasks(await this.requestAt(question, page));
    const records = answer.dataList ?? answer.data?.rows ?? [];
    return {
      isLast: this.isLastPage(records, page, answer),
      rows: (isFirst: boolean) => {
        this.question = question;
        this.appliedFilters = filters;
        if (isFirst) {
          this.showSums(answer);
          this.hasSums = this.bottomItems.length > 0;
        }
        this.onPageLoaded(answer, isFirst);
        return records.map((record) => this.getItemFormModel(record));
      },
    };
  }

  /** `requestPage` must read `pageNo` and `pageSize` before it waits. */
  private requestAt(question: ListQuestion, page: PageRequest): Promise<PageAnswer<Row, Sums>> {
    const { pageSize } = this;
    this.requested = page;
    this.pageSize = page.pageSize;
    try {
      return this.requestPage(question);
    } finally {
      this.requested = undefined;
      this.pageSize = pageSize;
    }
  }

  /** Searches for a text if the list has rows with it. Resolves to whether it has. */
  async searchIfFound(searchText: string): Promise<boolean> {
    const question = { ...this.getQuestion(), searchText };
    const { dataList, data } = await this.requestAt(question, { pageNo: 1, pageSize: 1 });
    if (!(dataList ?? data?.rows)?.length) return false;
    this.setSearchText(searchText);
    await this.load(true);
    return true;
  }

  @action private forgetAnswer(filters: readonly string[]): void {
    this.showSums();
    this.question = undefined;
    this.appliedFilters = filters;
  }

  @action private showSums(answer?: PageAnswer<Row, Sums>): void {
    this.bottomItems = answer ? this.getBottomItems(answer.sumrow ?? answer.data?.sum ?? {}, answer) : [];
  }

  /** Requests the sums again and keeps the rows. Calls in one tick share a request; a new first page replaces it. */
  private async reloadSums(): Promise<void> {
    const isNewest = this.sumRequests.start();
    await this.list.whenIdle();
    const { question, pageSize } = this;
    if (!isNewest() || !question || !this.hasSums) return;
    const request = this.requestAt(question, { pageNo: 1, pageSize });
    // After a failure no sums are better than wrong ones.
    const answer = await request.then(withMasks).catch(() => undefined);
    if (isNewest()) this.showSums(answer);
  }

  /** The search text of the rows shown. */
  get appliedSearchText(): string {
    return this.question?.searchText ?? '';
  }

  /** The search bar's period of the rows shown. */
  get appliedPeriod(): Period | undefined {
    return this.searchConfig.showDate ? this.question?.dates : undefined;
  }

  private listKeyOf(row: TableListCellItem<Row>): RowKey | undefined {
    if (this.useArray) return this.enableDeduplicate ? identityOf(row) : undefined;
    return idOf(row.originData) ?? row.key ?? undefined;
  }

  /** The rows by the ids of their records. A row that has none, or with `useArray`, has another key. */
  get rowsMap(): Map<RowKey, TableListCellItem<Row>> {
    return this.list.byKey;
  }

  get rowsList(): readonly TableListCellItem<Row>[] {
    return this.list.rows;
  }

  /** Removes the rows and drops the response of a running request. */
  clearList(): void {
    this.list.clear();
  }

  @computed get rows(): TableListCellItem<Row>[] {
    const rows = this.rowsList.map((row) => this.presentRow(row));
    if (!this.enableDeduplicate || rows.length === this.rowIdsLength) return rows;
    const byIdentity = new Map<RowKey, TableListCellItem<Row>>();
    for (const row of rows) {
      const identity = identityOf(row);
      if (identity !== undefined) byIdentity.set(identity, row);
    }
    return [...byIdentity.values()];
  }

  private presentRow(row: TableListCellItem<Row>): TableListCellItem<Row> {
    if (!this.isSelectMode) return row;
    const checked = this.list.checked.has(row);
    const known = this.checkableRows.get(row);
    if (known?.checked === checked) return known;
    const shown = { ...row, selectMode: true, checked };
    this.checkableRows.set(row, shown);
    return shown;
  }

  /** The checked rows, in the order in which they were checked. They include those that a search does not list. */
  get selectItems(): readonly TableListCellItem<Row>[] {
    return this.list.checked.rows;
  }

  get selectCount(): number {
    return this.selectItems.length;
  }

  /** All rows that are listed are checked. */
  get isSelectAll(): boolean {
    return this.list.checked.isAll;
  }

  checkRow(row: TableListCellItem<Row>, checked: boolean): void {
    this.list.checked.set([row], checked);
  }

  /** Checks all rows that are listed, or unchecks all, also those that a search does not list. */
  doSelectAll(checked: boolean): void {
    if (checked) this.list.checked.setAll();
    else this.list.checked.clear();
  }

  /** Unchecks all rows, and shows or hides the check boxes. */
  @action setSelectMode(isSelectMode: boolean): void {
    this.isSelectMode = isSelectMode;
    this.doSelectAll(false);
  }

  /** The number of distinct records in the rows. */
  @computed get rowIdsLength(): number {
    return new Set(this.rowsList.map(identityOf).filter((identity) => identity !== undefined)).size;
  }

  @action removeItemForKey(key: RowKey): void {
    for (const [listKey, row] of this.rowsMap) if (hasKey(row.key, key)) this.list.remove(listKey);
    void this.reloadSums();
  }

  /** Replaces a row, so that its cell re-renders. If its record differs, the sums are reloaded. */
  @action updateItemPropsForItem(row: TableListCellItem<Row>): void {
    for (const listKey of this.placesOf(row)) {
      if (!comparer.structural(this.rowsMap.get(listKey)?.originData, row.originData)) void this.reloadSums();
      this.list.update(listKey, { ...row });
    }
  }

  /** Replaces the rows of records that were requested again. A record that is not listed is ignored. */
  @action protected showReloaded(records: readonly Row[] = []): void {
    for (const record of records) this.updateItemPropsForItem(this.getItemFormModel(withMask(record)));
  }

  /** Rows may share a key, so only a rebuilt row is found by it. */
  private placesOf({ key, originData }: TableListCellItem<Row>): RowKey[] {
    const id = this.useArray ? undefined : idOf(originData);
    if (id !== undefined && this.rowsMap.has(id)) return [id];
    const placesWhere = (isItsPlace: (other: TableListCellItem<Row>) => boolean) =>
      [...this.rowsMap].filter(([, other]) => isItsPlace(other)).map(([listKey]) => listKey);
    const own = placesWhere((other) => other.originData === originData);
    return own.length ? own : placesWhere((other) => hasKey(other.key, key));
  }

  @action setSearchText(text: string): void {
    this.searchText = text;
  }

  @action setRefreshState(state: RefreshState): void {
    this.list.refreshState = state;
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
      this.filterStore?.restoreFilters(values);
      this.restoreFilters(values);
    }
    return values;
  }

  private get savedFilterKeys(): SavedFilterKeys {
    return this.filterKeysShouldSaved().map((key) => [key, this.localKeyForFilterKey(key)]);
  }
}
