import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { netRequest } from '@client/base/request/netRequest';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import type { Entity } from '../form/fieldValues';
import type { SelectConfig, SelectEntry } from './SelectConfig';

const PAGE_SIZE = 20;
const ALL_ROWS = 0;

const isSame = (a: Entity, b: Entity) => String(a.id) === String(b.id);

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
  @observable page = 0;
  @observable hasMore = false;
  @observable.ref private loaded: readonly SelectEntry[] = [];

  private readonly requests = new LatestRequest();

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

  @computed get rows(): readonly SelectEntry[] {
    if (this.searchKey || !this.query) return this.loaded;
    const sought = this.query.toLowerCase();
    return this.loaded.filter(({ name }) => String(name).toLowerCase().includes(sought));
  }

  /** After a change of a server-side search the list is empty until page 1 is loaded again. */
  @action setQuery(text: string) {
    if (text.trim() === this.query) return;
    this.query = text.trim();
    if (!this.searchKey) return;
    this.loaded = [];
    this.hasMore = false;
    this.requests.start();
  }

  async load(page: number): Promise<void> {
    const { api, pagination, dataMap = { listKey: ['data', 'rows'] } } = this.config;
    if (!api) return;
    const isLatest = this.requests.start();
    const size = pagination && this.searchKey ? PAGE_SIZE : ALL_ROWS;
    const search = this.searchKey && this.query ? { [this.searchKey]: this.query } : {};
    const response = await netRequest.post(api.url, {
      ...api.params,
      ...(api.filterKey
        ? { [api.filterKey]: { ...(api.params?.[api.filterKey] as object), ...search } }
        : search),
      ...(pagination && { [pagination.pageKey]: page, [pagination.pageSizeKey]: size }),
    });
    if (!isLatest()) return;
    const entries = entriesIn(response, dataMap);
    runInAction(() => {
      const before = page === 1 ? [] : this.loaded;
      // A record that was added meanwhile shifts the pages.
      const added = entries.filter((entry) => !before.some((old) => isSame(old, entry)));
      this.loaded = [...before, ...added];
      this.page = page;
      this.hasMore = size !== ALL_ROWS && entries.length >= size && added.length > 0;
    });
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
