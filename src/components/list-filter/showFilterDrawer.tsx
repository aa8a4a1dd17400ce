import { layers } from '@client/base/dialogs/layers';
import { slideModal } from '@client/base/dialogs/slideModal';
import type { Navigation } from '@/core/navigation/Navigation';
import { withDatesOfToday } from './filterDates';
import type { FilterRow } from './filterRow';
import { openFilterPicker } from './openFilterPicker';
import { SliderFilterView, type SliderFilterViewProps } from './SliderFilterView';

export interface FilterDrawerOptions extends Omit<SliderFilterViewProps, 'onPushItemClick'> {
  navigation: Pick<Navigation, 'navigate'> & Partial<Pick<Navigation, 'addListener'>>;
  /** Opens the picker for a row without a standard one. The changes passed to `onChosen` are applied to the row. */
  openPicker?(row: FilterRow, onChosen: (changes: Partial<FilterRow>) => void): void;
}

/**
 * Opens a list's filter drawer, and reopens it when the user is back from a picker page. Edits are dropped if the user leaves
 * without confirming, because the next load would apply them.
 */
export function showFilterDrawer(options: FilterDrawerOptions): void {
  const { store } = options;
  store.onLoadFilterDataFromCache();
  // The load after the confirmation makes the same dates.
  for (const row of store.filterSections) store.updateFilterRow(row.key, withDatesOfToday(row));
  openDrawer(options);
}

function openDrawer({ openPicker, ...view }: FilterDrawerOptions): void {
  const { store, navigation, onConfirm } = view;
  let keepsEdits = false;

  const drawer = slideModal.show(
    <SliderFilterView
      {...view}
      onConfirm={(rows) => {
        keepsEdits = true;
        drawer.hide();
        store.onFilterConfirm(rows);
        onConfirm(rows);
      }}
      onPushItemClick={(row, done) => {
        const edits = store.filterSections;
        let isOpen = true;
        let isAnswered = false;
        let stopWaiting: (() => void) | undefined;
        const reopen = () => {
          stopWaiting?.();
          if (isOpen) return;
          isOpen = true;
          keepsEdits = true;
          store.restoreEdits(edits);
          openDrawer({ ...view, openPicker, chgParamAfterCache: undefined, loadRememberOnMount: false });
        };
        const takeChoice = (changes: Partial<FilterRow>) => {
          isAnswered = true;
          reopen();
          store.updateFilterRow(row.key, changes);
        };
        const { front } = layers;
        if (row.searchPushType) openFilterPicker(row, navigation, takeChoice);
        else openPicker?.(row, takeChoice);
        // A picker in a panel leaves the drawer open, and so does a row that opens none.
        isOpen = isAnswered || layers.front !== front;
        if (!isOpen) {
          stopWaiting = navigation.addListener?.('focus', reopen);
          drawer.hide();
        }
        done();
      }}
    />,
    {
      slideModalType: 'right',
      maskClosable: true,
      isSwipeable: false,
      onModalDidHidden() {
        if (!keepsEdits) store.onLoadFilterDataFromCache();
      },
    },
  );
}
