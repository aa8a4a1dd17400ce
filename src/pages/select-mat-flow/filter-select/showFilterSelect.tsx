/*
 * Shows the filter panel at the right edge, on a store that is kept on the flow between openings.
 * A filter with a page of its own hides the panel, opens that page, writes the answer into the
 * store and shows the panel again through the same function.
 */
import { container } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { openFilterPicker } from '@/components/list-filter/openFilterPicker';
import { openGoodsFilterPicker } from '../goods-list/openGoodsFilterPicker';
import type { SelectMatsFlow } from '../goods-list/SelectMatsFlow';
import { FilterSelectStore } from './FilterSelectStore';
import { FilterSelectView } from './FilterSelectView';

function newStore({ store: { filterStore }, params }: SelectMatsFlow): FilterSelectStore {
  const store = container.resolve(FilterSelectStore);
  store.setup(
    params,
    filterStore.filterRows.filter(({ key }) => filterStore.isRowShown(key)),
  );
  store.loadCategoryData();
  store.loadOptionLists();
  return store;
}

/** Opens the pad's filter panel, which keeps its choices as long as the list shows goods for one bill. */
export function showFilterSelect(flow: SelectMatsFlow): void {
  // Built on the first opening, with the filter rows shown at that moment. It is reused until
  // flow.showAllBesideBill drops it for the next bill.
  flow.filterPanel ??= newStore(flow);
  const store = flow.filterPanel;
  // The customer and the prices of the bill may have changed.
  store.routeParam = flow.params;
  const panel = slideModal.show(
    <FilterSelectView
      store={store}
      look={{ ...flow.store.cellLook, highlight: undefined }}
      getPickedText={(goods) => flow.store.getPickedText(goods)}
      onClose={() => panel.hide()}
      onGoodsClick={(goods) => {
        panel.hide();
        flow.onGoodsItemClick(goods);
      }}
      pushPageAction={(item) => {
        panel.hide();
        const openPicker = item.searchPushType ? openFilterPicker : openGoodsFilterPicker;
        openPicker(item, flow.opener, ({ value, paramValue }) => {
          store.updateParamValueWithKey(value, paramValue, item.key);
          showFilterSelect(flow);
        });
      }}
    />,
    { slideModalType: 'right' },
  );
  // Runs on every opening, also after a picker's return, so the goods are loaded with the route
  // and filter values set just before.
  store.loadFirstPage();
}
