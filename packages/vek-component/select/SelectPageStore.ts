import { injectable } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { containsText } from '@client/base/util/containsText';
import { sameId } from '@client/base/util/sameId';
import { action, computed, makeObservable, observable } from 'mobx';
import type { Entity } from '../form/fieldValues';
import { PagedRows, type PageRequest } from '../refresh-list/PagedRows';
import type { SelectConfig, SelectEntry } from './SelectConfig';

const ALL_ROWS = 0;

const isSame = (a: Entity, b: Entity) => sameId(a.id, b.id);

/** Whether a press only marks a row, and a button confirms the choice. */
export const shouldShowMultiSelectAffordance = ({ isMultiSelect, showCheckbox }: SelectConfig) =>
  Boolean(isMultiSelect) || showCheckbox === true;

function entriesIn(
  response: unknown,
  { listKey, toEntity }: NonNullable<SelectConfig['dataMap']>,
): SelectEntry[] {
  const list = listKey.reduce((held, key) => (held as Record<string, unknown> | undefined)?.[key], response);
  return Array.isArray(list) ? list.map((record) => ({ ...record, ...toEntity?.(record) })) : [];
}

@injectable()
export class SelectPageStore {
  @observable.ref config: SelectConfig = {};
  /** The text that the list is searched for. */
  @observable query = '';
  /** In the order of choice. It keeps entries that the current search does not list. */
  @observable.ref chosen: readonly SelectEntry[] = [];
  private readonly list = new PagedRows<SelectEntry>({ keyOf: ({ id }) => String(id) });

  constructor() {
    makeObservable(this);
  }

  @action setConfig(config: SelectConfig) {
    this.config = config;
    this.chosen = (config.value ?? []) as SelectEntry[];
  }

  /** The request field of the search text; undefined if the list is filtered on the device. */
  get searchKey(): string | undefined {
    const { searchType, paramsKey } = this.config.searchConfig ?? {};
    return searchType === 'frontend' ? undefined : paramsKey;
  }

  get page(): number {
    return this.list.pageNo;
  }

  get hasMore(): boolean {
    return this.page > 0 && this.list.hasMore;
  }

  @computed get rows(): readonly SelectEntry[] {
    if (this.searchKey || !this.query) return this.list.rows;
    return this.list.rows.filter(({ name }) => containsText(String(name ?? ''), this.query));
  }

  /** After a change of a server-side search the list is empty until page 1 is loaded again. */
  @action setQuery(text: string) {
    if (text.trim() === this.query) return;
    this.query = text.trim();
    if (this.searchKey) this.list.clear();
  }

  /** Loads page 1, or the next one. */
  async load(page: number): Promise<void> {
    const { query } = this;
    await this.list.load(page === 1, (request) => this.fetchPage(request, query), query);
  }

  private async fetchPage({ pageNo, pageSize }: PageRequest, query: string) {
    const { api, pagination, dataMap = { listKey: ['data', 'rows'] } } = this.config;
    if (!api) return { isLast: true };
    const size = pagination && this.searchKey ? pageSize : ALL_ROWS;
    const search = this.searchKey && query ? { [this.searchKey]: query } : {};
    const response = await netRequest.post(api.url, {
      ...api.params,
      ...search,
      ...(api.filterKey && { [api.filterKey]: { ...(api.params?.[api.filterKey] as object), ...search } }),
      ...(pagination && { [pagination.pageKey]: pageNo, [pagination.pageSizeKey]: size }),
    });
    const rows = entriesIn(response, dataMap);
    // Some operations ignore the page number.
    const isRepeated = pageNo > 1 && rows.every(({ id }) => this.list.byKey.has(String(id)));
    return { rows, isLast: size === ALL_ROWS || rows.length < size || isRepeated };
  }

  isChosen(entry: Entity): boolean {
    return this.chosen.some((one) => isSame(one, entry));
  }

  @action toggle(entry: SelectEntry) {
    if (this.isChosen(entry)) this.chosen = this.chosen.filter((one) => !isSame(one, entry));
    else this.chosen = this.config.isMultiSelect ? [...this.chosen, entry] : [entry];
  }

  @action clear() {
    this.chosen = [];
  }
}
