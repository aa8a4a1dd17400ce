import { LatestRequest } from '@client/base/request/LatestRequest';
import { action, comparer, computed, makeObservable, observable, runInAction } from 'mobx';
import { CheckedRows } from './CheckedRows';
import { RefreshState } from './RefreshState';
import { chosenPartsBeside, type RowParts } from './rowParts';

export type RowKey = string | number;

export interface PageRequest {
  pageNo: number;
  pageSize: number;
}

export interface Page<Row> {
  /** A function builds the rows in the action that shows them. */
  rows?: readonly Row[] | ((isFirst: boolean) => readonly Row[]);
  /** Whether no page follows, if the number of rows doesn't tell it. */
  isLast?: boolean;
  /** Runs in the same action, after the rows are set, unless the response is outdated. */
  show?(isFirst: boolean): void;
}

type FetchPage<Row> = (page: PageRequest) => Promise<Page<Row>>;

interface PagedRowsOptions<Row> {
  pageSize?: number;
  /** A row whose key is listed already replaces the earlier copy. Rows without a key are all listed. */
  keyOf?(row: Row): RowKey | undefined;
  /** A page with fewer rows than requested is the last. By default only an empty one is. */
  endsOnShortPage?: boolean;
  /** After a failed search, the rows of the one before stay, and further pages continue them. */
  keepsRows?: boolean;
  /** Whether the row is kept when a search no longer lists it: see `unlisted`. By default it is if it is checked. */
  isChosen?(row: Row): boolean;
  /** For rows of which a search may list only some parts. `unlisted` then has the chosen parts that are not listed. */
  parts?(): RowParts<Row> | undefined;
  /** Loads rows of `unlisted` as they are now. Without it they stay as they were listed last, also if a colleague has handled them. */
  loadUnlisted?(rows: readonly Row[]): Promise<readonly Row[]>;
}

interface Question<Row> {
  fetchPage: FetchPage<Row>;
  /** Search, sort and filter. */
  query?: unknown;
}

interface Load<Row> {
  question: Question<Row>;
  page: PageRequest;
  isFirst: boolean;
  /** The number of pages that are shown afterwards. */
  pages: number;
}

const NONE = Promise.resolve([]);

/**
 * The rows of a list that comes in pages. Every paged list loads through this class: it drops the responses of
 * superseded requests, lists a record once although the server's pages shift, and knows the last page.
 */
export class PagedRows<Row> {
  /** The rows in list order. A row without a key has a generated one. */
  readonly byKey: Map<RowKey, Row> = observable.map([], { deep: false });
  readonly checked = new CheckedRows<Row>(this);
  @observable refreshState = RefreshState.Idle;
  /** The last page shown; 0 before the first. */
  @observable pageNo = 0;
  /** Whether a further page may follow. */
  @observable hasMore = true;
  /** Why the first page failed. */
  @observable.ref error?: Error;
  pageSize: number;

  private readonly options: PagedRowsOptions<Row>;
  private readonly requests = new LatestRequest();
  private readonly unlistedRequests = new LatestRequest();
  private latest: Promise<readonly Row[]> = NONE;
  @observable.ref private loading?: Load<Row>;
  /** The newest question, and that of the rows shown. */
  private asked?: Question<Row>;
  private shown?: Question<Row>;
  /** How many rows `remove` has taken out. On the server the following rows have moved up by as many. */
  private removed = 0;
  private generatedKeys = 0;
  /** Includes rows that the user has unchecked since the last page arrived. */
  @observable.ref private kept: readonly Row[] = [];

  constructor(options: PagedRowsOptions<Row> = {}) {
    this.options = options;
    this.pageSize = options.pageSize ?? 20;
    makeObservable(this);
  }

  // Kept, so that the rows stay the same array also for readers that do not observe them.
  @computed({ keepAlive: true }) get rows(): readonly Row[] {
    return [...this.byKey.values()];
  }

  /** The chosen rows that the newest search does not list, as they were listed last. */
  @computed get unlisted(): readonly Row[] {
    return this.chosenBeside(this.kept);
  }

  get wasRequested(): boolean {
    return this.asked !== undefined;
  }

  /** The page that failed last, until the next request. */
  get failedPage(): 'first' | 'next' | undefined {
    if (this.error) return 'first';
    return this.refreshState === RefreshState.Failure ? 'next' : undefined;
  }

  /** The state for a page that reports failures in an alert, and whose list is then idle. */
  get stateAfterAlert(): RefreshState {
    return this.refreshState === RefreshState.Failure ? RefreshState.Idle : this.refreshState;
  }

  get isLoading(): boolean {
    return this.loading !== undefined;
  }

  /** Resolves when the newest load has ended, also if it failed. */
  async whenIdle(): Promise<void> {
    await this.latest.catch(() => {});
  }

  /**
   * Loads the first page if `refresh`, otherwise the next. A further page uses the first page's `fetchPage`, so that
   * all rows belong to one search. After a failure the same page is requested again.
   *
   * Resolves with the rows of the page. A superseded load waits for the newest one and never rejects. A failure
   * rejects; if the first page fails, the rows stay only if they were loaded with an equal `query`, or with `keepsRows`.
   */
  load(refresh: boolean, fetchPage: FetchPage<Row>, query?: unknown): Promise<readonly Row[]> {
    if (!refresh && (this.isLoading || this.shown)) return this.loadNext();
    this.asked = { fetchPage, query };
    return this.loadFirst(this.asked);
  }

  /** Loads the page after those shown. While another load runs, it only waits for that. */
  loadNext(): Promise<readonly Row[]> {
    if (this.isLoading) return this.latest;
    if (!this.shown || !this.hasMore) return NONE;
    const pageNo = Math.max(1, this.pageNo + 1 - Math.ceil(this.removed / this.pageSize));
    const page = { pageNo, pageSize: this.pageSize };
    return this.start({ question: this.shown, page, isFirst: false, pages: pageNo });
  }

  /**
   * Loads all shown rows again, in one request, which leaves rows and paging as they were if it fails. Then loads the chosen
   * rows that are not among them, since one may have left the list. Rejects if either request fails.
   */
  async reloadShown(): Promise<readonly Row[]> {
    const rows = await this.reloadPages();
    await this.reloadUnlisted();
    return rows;
  }

  private reloadPages(): Promise<readonly Row[]> {
    if (this.loading?.isFirst) return this.start(this.loading);
    const question = this.shown ?? this.asked;
    return question ? this.loadFirst(question, Math.max(1, this.pageNo)) : NONE;
  }

  private async reloadUnlisted(): Promise<void> {
    const { unlisted } = this;
    if (!unlisted.length || !this.options.loadUnlisted) return;
    const isNewest = this.unlistedRequests.start();
    const rows = await this.options.loadUnlisted(unlisted);
    if (!isNewest()) return;
    const keys = new Set(unlisted.map((row) => this.identityOf(row)));
    runInAction(() => {
      this.kept = this.kept.filter((row) => !keys.has(this.identityOf(row)));
      // Not those that a newer search lists by now.
      this.keepChosen(rows);
    });
  }

  /** Sets the rows, for example after the user has checked some. */
  @action setRows(rows: readonly Row[]): void {
    this.byKey.clear();
    for (const row of rows) this.byKey.set(this.keyOf(row), row);
  }

  /** Replaces a listed row, or one of `unlisted`. */
  @action update(key: RowKey, row: Row): void {
    if (this.byKey.has(key)) this.byKey.set(key, row);
    else this.kept = this.kept.map((other) => (this.identityOf(other) === key ? row : other));
  }

  /** Removes and unchecks a row that has left the list on the server, too, so that the next page skips none. */
  @action remove(key: RowKey): void {
    const isIt = (row: Row) => this.identityOf(row) === key;
    const row = this.byKey.get(key) ?? this.kept.find(isIt);
    if (row) this.checked.set([row], false);
    this.kept = this.kept.filter((other) => !isIt(other));
    if (this.byKey.delete(key)) this.removed += 1;
  }

  /** Drops the response of a running request. */
  @action cancel(): void {
    this.requests.start();
    this.latest = NONE;
    this.endLoading();
  }

  /** Removes all rows, and drops the response of a running request. */
  @action clear(): void {
    this.cancel();
    this.unlistedRequests.start();
    this.error = undefined;
    this.forgetRows();
    this.kept = [];
    this.refreshState = RefreshState.Idle;
  }

  private loadFirst(question: Question<Row>, pages = 1): Promise<readonly Row[]> {
    const page = { pageNo: 1, pageSize: this.pageSize * pages };
    return this.start({ question, page, isFirst: true, pages });
  }

  private start(load: Load<Row>): Promise<readonly Row[]> {
    this.latest = this.run(load);
    return this.latest;
  }

  private async run(load: Load<Row>): Promise<readonly Row[]> {
    const isNewest = this.requests.start();
    const { removed } = this;
    this.showLoading(load);
    try {
      const page = await load.question.fetchPage(load.page);
      if (!isNewest()) return await this.latest.catch(() => []);
      // Rows that are removed meanwhile may still be counted in this page.
      this.removed -= removed;
      return this.showPage(load, page);
    } catch (error) {
      if (!isNewest()) return this.latest.catch(() => []);
      this.showFailure(load, error as Error);
      throw error;
    }
  }

  @action private showLoading(load: Load<Row>): void {
    this.loading = load;
    this.error = undefined;
    this.refreshState = load.isFirst ? RefreshState.HeaderRefreshing : RefreshState.FooterRefreshing;
  }

  @action private endLoading(): void {
    this.loading = undefined;
    this.refreshState = this.hasMore ? RefreshState.Idle : RefreshState.NoMoreData;
  }

  @action private showPage(load: Load<Row>, { rows = [], isLast, show }: Page<Row>): readonly Row[] {
    const { question, page, isFirst, pages } = load;
    const before = isFirst ? [...this.byKey] : [];
    const isSameSearch = this.isShown(question);
    if (isFirst) this.byKey.clear();
    this.shown = question;
    this.pageNo = pages;
    const received = typeof rows === 'function' ? rows(isFirst) : rows;
    for (const row of received) this.byKey.set(this.keyOf(row), row);
    const fullLength = this.options.endsOnShortPage ? page.pageSize : 1;
    this.hasMore = !(isLast ?? received.length < fullLength);
    // A row that the same search has passed over is gone. Those after the last listed one may be on the next page.
    const isComplete = !this.hasMore || received.length < page.pageSize;
    const lastListed = isComplete ? before.length : before.findLastIndex(([key]) => this.byKey.has(key));
    this.keepChosen((isSameSearch ? before.slice(lastListed + 1) : before).map(([, row]) => row));
    this.endLoading();
    show?.(isFirst);
    return received;
  }

  /** The key of a row, if it has one. */
  identityOf(row: Row): RowKey | undefined {
    return this.options.keyOf?.(row);
  }

  private keyOf(row: Row): RowKey {
    const key = this.identityOf(row);
    if (key !== undefined && key !== '') return key;
    this.generatedKeys += 1;
    return `row ${this.generatedKeys}`;
  }

  @action private showFailure({ isFirst, question }: Load<Row>, error: Error): void {
    if (isFirst && !this.options.keepsRows && !this.isShown(question)) {
      const before = this.rows;
      this.forgetRows();
      this.keepChosen(before);
    }
    this.endLoading();
    if (isFirst) this.error = error;
    else this.refreshState = RefreshState.Failure;
  }

  private keepChosen(rows: readonly Row[]): void {
    this.kept = this.chosenBeside([...this.kept, ...rows]);
  }

  /** What the user has chosen of the rows, and the list does not show. */
  private chosenBeside(rows: readonly Row[]): readonly Row[] {
    if (!rows.length) return rows;
    const { isChosen = (row: Row) => this.checked.has(row) } = this.options;
    const parts = this.options.parts?.();
    if (parts) return chosenPartsBeside(rows, this.rows, parts);
    return rows.filter((row) => !this.byKey.has(this.identityOf(row)!) && isChosen(row));
  }

  private isShown(question: Question<Row>): boolean {
    if (question === this.shown) return true;
    return question.query !== undefined && comparer.structural(question.query, this.shown?.query);
  }

  private forgetRows(): void {
    this.byKey.clear();
    this.shown = undefined;
    this.pageNo = 0;
    this.hasMore = true;
    this.removed = 0;
  }
}
