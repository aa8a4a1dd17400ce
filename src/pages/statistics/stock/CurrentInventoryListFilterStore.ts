/*
 * Sets up the filter drawer of the current stock page with three rows: colour, size and shop. The
 * base class keeps the rows and their state; this class only says which ones there are.
 */
import { injectable } from '@client/base/container/storeContainer';
import { SearchPushType } from '@/components/list-filter/filterRow';
import { pickerRow, shopRow } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';

@injectable()
export class CurrentInventoryListFilterStore extends SlideFilterStore<InventoryApi> {
  constructor(bizParamsStore: BizParamsStore, userStore: UserStore, api: InventoryApi) {
    super(bizParamsStore, userStore, api);
  }

  setUpFilterSearchData(): void {
    const { bizParamsStore } = this;
    // The titles for colour and size are business parameters, so they are read when the rows are
    // set up instead of being written here as fixed texts.
    this.setFilterRows([
      pickerRow('propdresColorid', SearchPushType.SearchPushTypeColor, bizParamsStore.getColorName()),
      pickerRow('propdresSizeid', SearchPushType.SearchPushTypeSize, bizParamsStore.getSizeName()),
      shopRow('invid'),
    ]);
  }
}
