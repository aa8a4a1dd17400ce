import { LatestRequest } from '@client/base/request/LatestRequest';
import { searchTermOf } from '@client/base/util/appUtils';
import { PagedRows, type PageRequest } from '@client/vek-component/refresh-list/PagedRows';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { EmptySearch } from '@/core/database/newRecords';
import { AggrregateType, type Hit, type HitKind, isPaged, type LocalSearch } from './LocalSearch';
import { SearchHistory } from './SearchHistory';

interface SearchOptions {
  /** Follows the user's identifier in the storage key. */
  historyKey: string;
  historyLength: number;
  /** How many rows of each kind the overview reads. */
  overviewSize: number;
  /** See `LocalSearch`. */
  skipsShared?: boolean;
}

export const PRICE_SEARCH = 1;

/** What the three searches share: an overview of all kinds, a paged list per kind and a history. */
export abstract class SearchStore {
  readonly size = 20;
  readonly history: SearchHistory;
  @observable searchText = '';
  /** The text that the shown hits belong to; empty before a search has finished. */
  @observable keyWord = '';
  @observable type = AggrregateType.All;
  @observable searchTypeIndex = 0;
  @observable priceOrder?: 'ASC' | 'DESC' = undefined;
  @observable.ref searchResultMap: ReadonlyMap<HitKind, Hit[]> = new Map();
  private readonly list = new PagedRows<Hit>({ pageSize: this.size, keyOf: ({ id }) => id });
  private readonly overviews = new LatestRequest();
  private readonly emptySearches: Partial<Record<AggrregateType, EmptySearch>>;

  constructor(
    readonly engine: LocalSearch,
    private readonly options: SearchOptions,
  ) {
    this.history = new SearchHistory(
      `${engine.userStore.getUserIdentifier()}-${options.historyKey}`,
      options.historyLength,
    );
    const partners = new EmptySearch('partners');
    this.emptySearches = {
      [AggrregateType.Goods]: new EmptySearch('goods'),
      [AggrregateType.Dwxx]: partners,
      [AggrregateType.Provider]: partners,
    };
    makeObservable(this);
  }

  /** The kinds that the user may search, in display order. */
  abstract get kinds(): HitKind[];

  get tabs(): AggrregateType[] {
    return [AggrregateType.All, ...this.kinds];
  }

  get currentTabList(): readonly Hit[] {
    return this.list.rows;
  }

  get refreshState(): RefreshState {
    return this.list.failedPage ? RefreshState.Failure : this.list.refreshState;
  }

  @computed get text(): string {
    return searchTermOf(this.searchText);
  }

  @action setSearchText(text: string) {
    this.searchText = text;
    if (!this.text) this.forgetHits();
  }

  @action setType(type: AggrregateType) {
    this.type = type;
    if (type !== AggrregateType.Goods) this.searchTypeIndex = 0;
    this.forgetHits();
  }

  @action setPriceOrder(order: SearchStore['priceOrder']) {
    this.priceOrder = order;
    this.forgetHits();
  }

  /** Searches the active tab from its start. The result of an overtaken search is dropped. */
  async search(): Promise<void> {
    const { text, type } = this;
    if (!text) return;
    await this.find(type);
    const hits =
      type === AggrregateType.All ? [...this.searchResultMap.values()].flat() : this.currentTabList;
    void this.searchAgain(text, type, hits);
  }

  private find(type: AggrregateType): Promise<void> {
    return type === AggrregateType.All ? this.searchResult() : this.loadPage(type, true);
  }

  /** The user does not wait for what other devices have added. */
  private async searchAgain(text: string, type: AggrregateType, hits: readonly Hit[]) {
    const kinds = type === AggrregateType.All ? this.kinds : [type];
    const searches = new Set(kinds.map((kind) => this.emptySearches[kind]));
    const mayFindMore = await Promise.all([...searches].map((search) => search?.mayFindMore(text, hits)));
    if (mayFindMore.includes(true) && text === this.text && type === this.type)
      await this.find(type).catch((error) => kwlog(`kwerror:search:${error}`));
  }

  /** A search that the user asked for, which the history records. */
  async submit(): Promise<void> {
    await Promise.all([this.history.add(this.text), this.search()]);
  }

  async loadMore(): Promise<void> {
    if (this.keyWord && this.keyWord === this.text && this.type !== AggrregateType.All)
      await this.loadPage(this.type, false);
  }

  /** By default the overview shows the other kinds. */
  protected onKindFailed(error: unknown): Hit[] {
    kwlog(`kwerror:search:${error}`);
    return [];
  }

  private async searchResult() {
    const isLatest = this.overviews.start();
    const { overviewSize: limit, skipsShared } = this.options;
    const query = { text: this.text, limit, skipsShared };
    const entries = await Promise.all(
      this.kinds.map(async (kind) => {
        const hits = await this.engine.find(kind, query).catch((error) => this.onKindFailed(error));
        return [kind, hits] as const;
      }),
    );
    if (!isLatest()) return;
    runInAction(() => {
      this.searchResultMap = new Map(entries);
      this.keyWord = query.text;
    });
  }

  private async loadPage(kind: HitKind, refresh: boolean) {
    const { text, priceOrder } = this;
    const { skipsShared } = this.options;
    const query = { text, priceOrder, byPrice: this.searchTypeIndex === PRICE_SEARCH, skipsShared };
    const fetchPage = async ({ pageNo, pageSize: limit }: PageRequest) => {
      const hits = await this.engine.find(kind, { ...query, limit, offset: (pageNo - 1) * limit });
      return { rows: hits, isLast: !isPaged(kind) || hits.length < limit, show: () => this.setKeyWord(text) };
    };
    try {
      await this.list.load(refresh, fetchPage, { kind, ...query });
    } catch (error) {
      if (!this.list.pageNo) this.setKeyWord('');
      throw error;
    }
  }

  @action private setKeyWord(text: string) {
    this.keyWord = text;
  }

  @action private forgetHits() {
    this.overviews.start();
    this.list.clear();
    this.keyWord = '';
    this.searchResultMap = new Map();
  }
}
