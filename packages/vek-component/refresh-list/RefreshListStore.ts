import { dateUtil } from '@client/base/date/dateUtil';
import { namedDays, type Period, type TimeRangeValue, valueOfPeriod } from '@client/base/date/periods';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { FilterConfig } from '../filter/filterConfig';
import { getFilterParams } from '../filter/getFilterParams';
import { loadFilters, saveFilters } from '../filter/savedFilters';
import type { FormValues } from '../form/formSnapshot';
import type { SortItem } from '../list/sortItems';
import type { CheckedRows } from './CheckedRows';
import { PagedRows, type PageRequest, type RowKey } from './PagedRows';
import type { RowParts } from './rowParts';
import { type Pagination, paginationOf } from './usePaging';

const TYPING_PAUSE = 500;

interface RowsResult<Row> {
  data?: { rows?: readonly Row[] };
  /** Whether a page follows. By default one does if this page is full. */
  hasMore?: boolean;
}

/** The state and the loading of a list that a `RefreshList` shows. A subclass makes the request. */
export abstract class RefreshListStore<Row, Result extends RowsResult<Row> = RowsResult<Row>> {
  @observable searchKey = '';
  @observable.ref private dates?: Period;
  /** The name of the dates on the day on which they were set. */
  private dateName?: TimeRangeValue;
  @observable.ref sortOptions: readonly SortItem[] = [];
  @observable.ref private chosenFilters: FormValues = {};

  readonly pageSize: number = 20;
  private readonly paged = new PagedRows<Row>({
    endsOnShortPage: true,
    keyOf: (row) => this.keyOf(row),
    parts: () => this.parts,
    loadUnlisted: (rows) => this.loadUnlisted(rows),
  });
  private typing?: ReturnType<typeof setTimeout>;
  /** A search has been typed, but not requested yet. */
  @observable private isTyping = false;
  /** Counts the changes of what is listed. */
  private version = 0;
  /** Counts the searches, filters and orders, each of which starts at the top of the list. */
  @observable private searches = 0;
  private filterRestored?: Promise<void>;

  constructor() {
    makeObservable(this);
  }

  /** `pageSize` differs from the store's only during `reloadShown`. */
  protected abstract requestPage(pageNo: number, pageSize: number): Promise<Result>;

  /** Reads other fields of a response, such as sums. Not called for responses that came too late. */
  protected onPageLoaded(_result: Result): void {}

  /** The key by which a later page finds the rows that are listed already. Rows without one are all listed. */
  protected keyOf(row: Row): RowKey | undefined {
    return (row as { id?: RowKey }).id;
  }

  /** Override if the user chooses parts of the rows. */
  protected get parts(): RowParts<Row> | undefined {
    return undefined;
  }

  /** Loads rows of `unlisted` as they are now. By default they stay as they were listed last. */
  protected async loadUnlisted(rows: readonly Row[]): Promise<readonly Row[]> {
    return rows;
  }

  get list(): readonly Row[] {
    return this.paged.rows;
  }

  /** The chosen rows, or parts of rows, that the newest search does not list. */
  get unlisted(): readonly Row[] {
    return this.paged.unlisted;
  }

  get checked(): CheckedRows<Row> {
    return this.paged.checked;
  }

  protected set list(rows: readonly Row[]) {
    this.paged.setRows(rows);
  }

  @computed get pagination(): Pagination {
    const pagination = paginationOf(this.paged, (pageNo) => this.load(pageNo));
    return {
      ...pagination,
      loading: pagination.loading || this.isTyping,
      version: this.searches,
      onUnmount: () => this.stop(),
    };
  }

  /** Without a start, the list shows all days. A period with a name, such as "today", moves on with the days. */
  get date(): Period | undefined {
    return this.dates;
  }

  set date(date: Period | undefined) {
    runInAction(() => {
      this.dates = date;
    });
    this.dateName = date && valueOfPeriod(date);
  }

  get filterConfigs(): readonly FilterConfig[] {
    return [];
  }

  /** The key under which the chosen filter values are stored for the next visit. By default they are not. */
  protected get savedFilterKey(): string | undefined {
    return undefined;
  }

  /** The values of the filter's fields, at first their initial values. */
  @computed get filterValue(): FormValues {
    const initial = this.filterConfigs.filter(({ initialValue }) => initialValue !== undefined);
    return {
      ...Object.fromEntries(initial.map(({ name, initialValue }) => [name, initialValue])),
      ...this.chosenFilters,
    };
  }

  /** The search, order, period and filter, under the names that most lists of the server take. */
  protected get query() {
    const sort = this.sortOptions.find(({ selected }) => selected);
    return {
      keyWord: this.searchKey,
      orderBy: sort?.key,
      orderByDesc: sort?.sortMode === 1,
      ...(this.date?.start && {
        timeStart: dateUtil.stringFromDate(this.date.start),
        timeEnd: dateUtil.stringFromDate(this.date.end),
      }),
      ...this.filterParams,
    };
  }

  protected get filterParams(): FormValues {
    return getFilterParams({ values: this.filterValue, configs: this.filterConfigs });
  }

  /** Searches once no further change has come for half a second. */
  @action setSearchKey(text: string) {
    this.searchKey = text;
    this.version += 1;
    this.searches += 1;
    this.paged.cancel();
    this.isTyping = true;
    clearTimeout(this.typing);
    this.typing = setTimeout(() => this.reload(), TYPING_PAUSE);
  }

  @action setFilterValue(values: FormValues) {
    this.chosenFilters = { ...this.chosenFilters, ...values };
    if (this.savedFilterKey) saveFilters(this.savedFilterKey, this.chosenFilters);
    void this.reloadChanged();
  }

  /** Sets filter values of an earlier visit. Call it before the first load. */
  @action protected restoreFilter(values: FormValues) {
    this.chosenFilters = { ...this.chosenFilters, ...values };
  }

  /** Sets the stored filter values, once. Every load waits for them. */
  protected restoreSavedFilter(): Promise<void> {
    const { savedFilterKey: key } = this;
    this.filterRestored ??= key
      ? loadFilters(key, this.filterConfigs).then((saved) =>
          // The user may have been faster.
          this.restoreFilter({ ...saved, ...this.chosenFilters }),
        )
      : Promise.resolve();
    return this.filterRestored;
  }

  @action setDate(date: Period) {
    this.date = date;
    void this.reloadChanged();
  }

  @action setSortOptions(options: readonly SortItem[]) {
    this.sortOptions = [...options];
    void this.reloadChanged();
  }

  /** Loads page 1 after a change of what is listed, such as another tab. If that fails, the old rows go. */
  protected reloadChanged(): Promise<void> {
    runInAction(() => {
      this.searches += 1;
    });
    return this.reloadReplaced();
  }

  /** Loads page 1 after an action that has replaced rows. If that fails, the old rows go. */
  protected reloadReplaced(): Promise<void> {
    this.version += 1;
    return this.reload();
  }

  /** Loads page 1, for example after an action on a row, and reports a failure. */
  async reload(): Promise<void> {
    await this.load(1).catch((error: Error) => alertHelper.alert(error.message));
  }

  /**
   * Loads all pages again that are shown, so that rows of later pages which the user has chosen stay listed. `requestPage`
   * must use its `pageSize`.
   */
  protected async reloadShown(): Promise<void> {
    if (this.isTyping || this.moveDatesOn()) return this.reload();
    await this.paged.reloadShown().catch((error: Error) => alertHelper.alert(error.message));
  }

  /** Loads page 1, or the next one, for the list, which reports a failure itself. */
  async load(pageNo: number): Promise<void> {
    // A later page must follow rows of the same search, so a typed search comes first.
    const isFirst = pageNo === 1 || this.isTyping;
    if (isFirst) this.moveDatesOn();
    this.endTyping();
    this.paged.pageSize = this.pageSize;
    await this.paged.load(isFirst, (page) => this.fetchPage(page), this.version);
  }

  /** Returns whether the dates of a named period have changed since they were set. */
  private moveDatesOn(): boolean {
    const days = namedDays(this.dateName);
    if (!days || days.end === dateUtil.stringFromDate(this.date?.end)) return false;
    this.date = days;
    return true;
  }

  private async fetchPage({ pageNo, pageSize }: PageRequest) {
    if (this.savedFilterKey) await this.restoreSavedFilter();
    const result = await this.requestPage(pageNo, pageSize);
    return {
      rows: result.data?.rows,
      isLast: result.hasMore === undefined ? undefined : !result.hasMore,
      show: () => this.onPageLoaded(result),
    };
  }

  @action private endTyping() {
    clearTimeout(this.typing);
    this.isTyping = false;
  }

  private stop() {
    this.endTyping();
    this.paged.cancel();
  }
}
