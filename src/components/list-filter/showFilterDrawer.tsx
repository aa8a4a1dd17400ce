import { slideModal } from '@client/base/dialogs/slideModal';
import type { Navigation } from '@/core/navigation/Navigation';
import type { FilterRow } from './filterRow';
import { openFilterPicker } from './openFilterPicker';
import { SliderFilterView, type SliderFilterViewProps } from './SliderFilterView';

export interface FilterDrawerOptions extends Omit<SliderFilterViewProps, 'onPushItemClick'> {
  navigation: Pick<Navigation, 'navigate'>;
  /** Drops edits that weren't confirmed. */
  restore?: boolean;
  /** Opens the picker for a row without a standard one. The changes passed to `onChosen` are applied to the row. */
  openPicker?(row: FilterRow, onChosen: (changes: Partial<FilterRow>) => void): void;
}

/** Opens a list's filter drawer, and reopens it after a value is chosen on a picker page. */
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
