import { injectable } from '@client/base/container/storeContainer';
import { billShopRow, providerRow } from '@/components/list-filter/rowMakers';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';

/** The shops and the providers of the orders to receive. */
@injectable()
export class MultiStockInFilterStore extends SlideFilterStore {
  constructor(params: BizParamsStore, userStore: UserStore) {
    super(params, userStore, undefined);
  }

  override setUpFilterSearchData(): void {
    const seesProviders = this.bizParamsStore.isSensitiveProvide();
    this.setFilterRows([
      { ...billShopRow('invids'), canMultiple: true },
      {
        ...providerRow('dwids'),
        canMultiple: true,
        // Without a standard picker the page is asked to open one.
        ...(!seesProviders && { searchPushType: undefined }),
      },
    ]);
  }
}
