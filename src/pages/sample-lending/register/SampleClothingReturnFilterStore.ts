/*
 * Offers shop, customer, clerk and style as filters for the return list, whose store merges the
 * result of getFilterParam into each query beside the search term.
 */
import { injectable } from '@client/base/container/storeContainer';
import { billShopRow, clerkRow, customerRow, styleRow } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';

/** The filter of the lendings that wait for their return. */
@injectable()
export class SampleClothingReturnFilterStore extends SlideFilterStore {
  override setUpFilterSearchData(): void {
    this.setFilterRows([
      billShopRow('shopId'),
      customerRow('dwId'),
      clerkRow('staffId'),
      styleRow('styleIds'),
    ]);
  }
}
