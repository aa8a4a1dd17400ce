import { LatestRequest } from '@client/base/request/LatestRequest';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, makeObservable, observable } from 'mobx';

export interface PageRequest {
  pageNo: number;
  pageSize: number;
}

/** Requests one page. `show` runs in the same action as the rows are set, unless the response is outdated. */
type FetchPage<Row> = (page: PageRequest) => Promise<{ rows?: readonly Row[]; show?(): void }>;

/** The rows of one paged tab. A response that arrives after a newer refresh is dropped. */
export class PagedRows<Row> {
  @observable.ref rows: readonly Row[] = [];
  @observable refreshState = RefreshState.Idle;
  /** The last page shown; 0 before the first. */
  @observable pageNo = 0;
  /** Why the first page failed. */
  @observable.ref error?: Error;
  private fetchPage?: FetchPage<Row>;
  private readonly requests = new LatestRequest();

  constructor(private readonly pageSize = 20) {
    makeObservable(this);
  }

  get wasRequested(): boolean {
    return this.fetchPage !== undefined;
  }

  /**
   * Loads the first page if `refresh`, otherwise the next. A further page uses the first page's `fetchPage`, so that
   * all rows belong to one search. After a failure the same page is requested again.
   */
  async load(refresh: boolean, fetchPage: FetchPage<Row>): Promise<void> {
    const hasNext =
      this.rows.length > 0 && [RefreshState.Idle, RefreshState.Failure].includes(this.refreshState);
    if (refresh) this.fetchPage = fetchPage;
    if (!this.fetchPage || (!refresh && !hasNext)) return;
    const isNewest = this.requests.start();
    const pageNo = refresh ? 1 : this.pageNo + 1;
    this.showLoading(refresh);
    try {
      const { rows = [], show } = await this.fetchPage({ pageNo, pageSize: this.pageSize });
      if (isNewest()) this.showPage(pageNo, refresh ? rows : [...this.rows, ...rows], rows.length > 0, show);
    } catch (error) {
      if (!isNewest()) return;
      this.showFailure(refresh, error as Error);
      throw error;
    }
  }

  /** Loads all that is shown again, in one request. A failure rejects, and leaves rows and paging as they were. */
  async reloadShown(): Promise<void> {
    const { fetchPage, pageNo, refreshState } = this;
    if (!fetchPage) return;
    if (!pageNo || refreshState === RefreshState.HeaderRefreshing) return this.load(true, fetchPage);
    const isNewest = this.requests.start();
    this.showLoading(true);
    try {
      const { rows = [], show } = await fetchPage({ pageNo: 1, pageSize: this.pageSize * pageNo });
      if (isNewest()) this.showPage(pageNo, rows, rows.length > 0, show);
    } catch (error) {
      if (!isNewest()) return;
      this.setRefreshState(refreshState === RefreshState.NoMoreData ? refreshState : RefreshState.Idle);
      throw error;
    }
  }

  /** Removes the rows, and drops the response of a pending request. */
  @action clear(): void {
    this.requests.start();
    this.rows = [];
    this.pageNo = 0;
    this.error = undefined;
    this.refreshState = RefreshState.Idle;
  }

  @action private setRefreshState(state: RefreshState): void {
    this.refreshState = state;
  }

  @action private showLoading(refresh: boolean): void {
    this.error = undefined;
    this.refreshState = refresh ? RefreshState.HeaderRefreshing : RefreshState.FooterRefreshing;
  }

  @action private showPage(
    pageNo: number,
    rows: readonly Row[],
    mayHaveMore: boolean,
    show?: () => void,
  ): void {
    this.pageNo = pageNo;
    // The server may send null for a row.
    this.rows = rows.filter(Boolean);
    this.refreshState = mayHaveMore ? RefreshState.Idle : RefreshState.NoMoreData;
    show?.();
  }

  @action private showFailure(refresh: boolean, error: Error): void {
    this.refreshState = refresh ? RefreshState.Idle : RefreshState.Failure;
    if (!refresh) return;
    // The rows may belong to another search.
    this.rows = [];
    this.pageNo = 0;
    this.error = error;
  }
}
