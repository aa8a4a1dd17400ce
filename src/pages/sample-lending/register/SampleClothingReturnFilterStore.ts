import { injectable } from '@client/base/container/storeContainer';
import { clerkRow, customerRow, shopRow, styleRow } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';

/** The filter of the lendings that wait for their return. */
@injectable()
export class SampleClothingReturnFilterStore extends SlideFilterStore {
  override setUpFilterSearchData(): void {
    this.setFilterRows([shopRow('shopId'), customerRow('dwId'), clerkRow('staffId'), styleRow('styleIds')]);
  }
}
