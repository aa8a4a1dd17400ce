import { slideModal } from '@client/base/dialogs/slideModal';
import type { Navigation } from '@/core/navigation/Navigation';
import type { FilterRow } from './filterRow';
import { openFilterPicker } from './openFilterPicker';
import { SliderFilterView, type SliderFilterViewProps } from './SliderFilterView';

export interface FilterDrawerOptions extends Omit<SliderFilterViewProps, 'onPushItemClick'> {
  navigation: Pick<Navigation, 'navigate'>;
  /** Drops edits that weren't confirmed. */
  restore?: boolean;
  /** Opens the page for a row that has none of the client's pickers; what it hands on goes into the row. */
  openPicker?(row: FilterRow, onChosen: (changes: Partial<FilterRow>) => void): void;
}

/** Opens a list's filter over the page, and again once a value was chosen on another one. */
export function showFilterDrawer({ restore = false, openPicker, ...view }: FilterDrawerOptions): void {
  const { store, navigation, onConfirm } = view;
  store.onLoadFilterDataFromCache(restore);

  const drawer = slideModal.show(
    <SliderFilterView
      {...view}
      onConfirm={(rows) => {
        drawer.hide();
        store.onFilterConfirm(rows);
        onConfirm(rows);
      }}
      onPushItemClick={(row, done) => {
        const takeChoice = (changes: Partial<FilterRow>) => {
          store.updateFilterRow(row.key, changes);
          showFilterDrawer({
            ...view,
            openPicker,
            chgParamAfterCache: undefined,
            loadRememberOnMount: false,
          });
        };
        drawer.hide();
        if (row.searchPushType) openFilterPicker(row, navigation, takeChoice);
        else openPicker?.(row, takeChoice);
        done();
      }}
    />,
    { slideModalType: 'right', maskClosable: true, isSwipeable: false },
  );
}
