import { singleton } from '@client/base/container/storeContainer';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { action, makeObservable, observable } from 'mobx';

const STORAGE_KEY = 'vek-component-list-filter-config-key';

/** The user's placement of a filter field: beside the list or only in the panel, and its order. */
export interface FilterFieldPlace {
  showInMainList?: boolean;
  order?: number;
}

/** The placement of a list's filter fields, by field name. */
export type ListFilterConfig = Record<string, FilterFieldPlace>;

/** How the user arranged the filters of each list, by the list's save key. */
@singleton()
export class ListFilterStore {
  @observable.ref allFilterConfigData: Record<string, ListFilterConfig> = {};

  constructor() {
    makeObservable(this);
    this.loadSavedData();
  }

  async loadSavedData(): Promise<void> {
    const saved = await loadStored(STORAGE_KEY, recordOf<Record<string, ListFilterConfig>>());
    // Changes that the user made during loading take precedence.
    if (saved) this.setAllFilterConfigData({ ...saved, ...this.allFilterConfigData });
  }

  getFilterConfigData(saveKey: string): ListFilterConfig | undefined {
    return this.allFilterConfigData[saveKey];
  }

  setFilterConfigData(saveKey: string, config: ListFilterConfig): void {
    this.setAllFilterConfigData({ ...this.allFilterConfigData, [saveKey]: config });
  }

  @action.bound setAllFilterConfigData(data: Record<string, ListFilterConfig>): void {
    this.allFilterConfigData = data;
    localStorage.save({ key: STORAGE_KEY, data });
  }
}
