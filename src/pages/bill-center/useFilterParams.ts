import { useLayoutEffect } from 'react';
import type { FilterDefaults } from '@/components/list-filter/filterRow';

/** Starts a list with the filters of the route, before its first load. */
export function useFilterParams(
  store: { defaultFilterUpdate(values: FilterDefaults): void },
  filterParams: FilterDefaults | undefined,
): void {
  useLayoutEffect(() => {
    if (filterParams) store.defaultFilterUpdate(filterParams);
  }, [store, filterParams]);
}
