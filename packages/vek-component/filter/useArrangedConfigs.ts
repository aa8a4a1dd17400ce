import { useGlobalData } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { arrangeConfigs, type FilterProps } from './filterConfig';
import { type ListFilterConfig, ListFilterStore } from './ListFilterStore';

export const FilterConfigDidChanged = 'ListFilterView-FilterConfigDidChanged';

declare module '@client/base/events/eventMaps' {
  interface BusEvents {
    [FilterConfigDidChanged]: { saveKey: string };
  }
}

/** A list's fields as the user arranged them, and a function that saves a new arrangement. Call it in an observer. */
export function useArrangedConfigs({ configs, saveKey }: Pick<FilterProps, 'configs' | 'saveKey'>) {
  const store = useGlobalData(ListFilterStore);
  function save(config: ListFilterConfig) {
    if (!saveKey) return;
    // Fields that the page hides at the moment keep their place.
    store.setFilterConfigData(saveKey, { ...store.getFilterConfigData(saveKey), ...config });
    EventBus.emit(FilterConfigDidChanged, { saveKey });
  }
  return [arrangeConfigs(configs, saveKey ? store.getFilterConfigData(saveKey) : undefined), save] as const;
}
