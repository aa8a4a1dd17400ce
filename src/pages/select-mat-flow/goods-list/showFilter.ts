import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { showFilterSelect } from '../filter-select/showFilterSelect';
import { openGoodsFilterPicker } from './openGoodsFilterPicker';
import type { SelectMatsFlow } from './SelectMatsFlow';

/** Opens the filter drawer of the list, or the filter panel in the pad form. */
export function showFilter(flow: SelectMatsFlow): void {
  const { store, opener } = flow;
  const { filterStore } = store;
  filterStore.activedFilterKeys = store.activedFilterKeys;
  filterStore.isPriceHidden = store.isPriceHidden;
  if (flow.isTablet) {
    showFilterSelect(flow);
    return;
  }
  showFilterDrawer({
    store: filterStore,
    navigation: opener,
    openPicker: (row, onChosen) => openGoodsFilterPicker(row, opener, onChosen),
    onConfirm() {
      // The filter's category replaces the one chosen above the list.
      if (filterStore.getFilterParam()['classid']) store.didCheckCategoryAtIndex(0);
      flow.handleHeaderRefresh();
    },
  });
}
