import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { FilterConfig } from '../filter/filterConfig';
import { getFilterParams } from '../filter/getFilterParams';
import type { FormValues } from '../form/formSnapshot';
import type { SortItem } from '../list/sortItems';
import type { Pagination } from './usePaging';

const TYPING_PAUSE = 500;

interface RowsResult<Row> {
  data?: { rows?: readonly Row[] };
}

/** The state and the loading of a list that a `RefreshList` shows. A subclass makes the request. */
export abstract class RefreshListStore<Row, Result extends RowsResult<Row> = RowsResult<Row>> {
  @observable.ref list: readonly Row[] = [];
  @observable.ref pagination: Pagination = {
    page: 0,
    hasMore: true,
    onLoadData: (page) => this.load(page),
    onUnmount: () => this.stop(),
  };
  @observable searchKey = '';
  /** Without a start, the list shows all days. */
  @observable.ref date?: Period;
  @observable.ref sortOptions: readonly SortItem[] = [];
  @observable.ref private chosenFilters: FormValues = {};

  readonly pageSize: number = 20;
  private readonly requests = new LatestRequest();
  private typing?: ReturnType<typeof setTimeout>;
  /** The shown rows belong to an earlier search, filter or order. */
  private isOutdated = false;

  constructor() {
    makeObservable(this);
  }

  protected abstract requestPage(pageNo: number): Promise<Result>;

  /** Reads other fields of a response, such as sums. Not called for responses that came too late. */
  protected onPageLoaded(_result: Result): void {}

  /** Rows that are listed already are skipped in later pages. */
  protected keyOf?(row: Row): unknown;

  get filterConfigs(): readonly FilterConfig[] {
    return [];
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
    this.isOutdated = true;
    // Drops the response of a running request.
    this.requests.start();
    this.pagination = { ...this.pagination, loading: true };
    clearTimeout(this.typing);
    this.typing = setTimeout(() => this.reload(), TYPING_PAUSE);
  }

  @action setFilterValue(values: FormValues) {
    this.chosenFilters = { ...this.chosenFilters, ...values };
    void this.reloadChanged();
  }

  /** Sets filter values of an earlier visit. Call it before the first load. */
  @action protected restoreFilter(values: FormValues) {
    this.chosenFilters = { ...this.chosenFilters, ...values };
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
    this.isOutdated = true;
    return this.reload();
  }

  /** Loads page 1, for example after an action on a row, and reports a failure. */
  async reload(): Promise<void> {
    runInAction(() => {
      this.pagination = { ...this.pagination, loading: true };
    });
    await this.load(1).catch((error: Error) => alertHelper.alert(error.message));
  }

  /** Loads a page for the list, which reports a failure itself. */
  async load(pageNo: number): Promise<void> {
    // A later page must follow rows of the same search, so a pending reload comes first.
    const page = this.isOutdated || this.pagination.loading ? 1 : pageNo;
    clearTimeout(this.typing);
    const isLatest = this.requests.start();
    try {
      const result = await this.requestPage(page);
      if (isLatest()) this.showPage(page, result);
    } catch (error) {
      if (!isLatest()) return;
      this.endFailed(error as Error);
      throw error;
    }
  }

  @action private showPage(page: number, result: Result) {
    const rows = result.data?.rows ?? [];
    const before = page === 1 ? [] : this.list;
    const listed = new Set(this.keyOf && before.map((row) => this.keyOf?.(row)));
    this.list = [...before, ...rows.filter((row) => !listed.has(this.keyOf?.(row)))];
    this.isOutdated = false;
    this.pagination = {
      ...this.pagination,
      page,
      hasMore: rows.length >= this.pageSize,
      loading: false,
      error: undefined,
    };
    this.onPageLoaded(result);
  }

  @action private endFailed(error: Error) {
    this.pagination = { ...this.pagination, loading: false };
    if (!this.isOutdated) return;
    this.list = [];
    this.pagination = { ...this.pagination, page: 0, error };
  }

  @action private stop() {
    clearTimeout(this.typing);
    this.requests.start();
    this.pagination = { ...this.pagination, loading: false };
  }
}
