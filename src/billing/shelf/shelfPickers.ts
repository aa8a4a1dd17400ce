/*
 * Connects the mode and location items of a bill form to their selection dialogs. The mode goes to
 * ShelfMode, which may refuse it, and the location goes to the store, for the whole bill.
 */
import { showSelectModal } from '@client/vek-component/select/showSelectModal';
import type { LocationItem } from '@/components/stock-selector/locationLists';
import { bindLocationScan } from '@/components/stock-selector/locationScan';
import { showStockSelector } from '@/components/stock-selector/showStockSelector';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { ItemPicker } from '../items/itemPickers';
import type { ShelfMode } from './ShelfMode';

/**
 * Unless this is set, special locations are left out of the list.
 */
interface LocationOptions {
  /** Special locations are for returns and the like. */
  offersSpecialLocations?: boolean;
}

/** The picker of the item "wmsLocatId". */
export const locationPicker =
  (store: CoreBillFormStore, { offersSpecialLocations = false }: LocationOptions = {}): ItemPicker =>
  ({ value, paramValue }) => {
    // The selector hands over a list, of which only the first entry counts. An empty list changes
    // nothing, so the bill keeps its location.
    const onChange = ([location]: LocationItem[]) => location && store.applyLocatToFormHead(location);
    showStockSelector({
      invId: store.getLocationScanInvId(),
      isShowDefaultLocation: true,
      needRemoveSpecialLoc: !offersSpecialLocations,
      value: paramValue ? [{ id: paramValue, name: String(value) }] : [],
      ...bindLocationScan(store, onChange),
      onChange,
    });
  };

/** The pickers of the mode's items, for the form's config. */
export const shelfPickers = (store: CoreBillFormStore, shelf: ShelfMode, options?: LocationOptions) =>
  ({
    // The options are read when the dialog opens, so they follow the rules of the shop that
    // receives the goods at that moment.
    wmsLocatOnMode: ({ title, paramValue }) =>
      showSelectModal({
        title,
        value: paramValue,
        options: shelf.onShellTypeOptions,
        onChange: ({ id, name }) => shelf.setWmsLocatOnMode(id, name),
      }),

    wmsLocatId: locationPicker(store, options),
  }) satisfies Record<string, ItemPicker>;
