import { injectable } from '@client/base/container/storeContainer';
import { reportTab } from '@/components/report/reportTab';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { PurchageSumGroupStore } from './PurchageSumGroupStore';

/** Purchases by brand. */
@injectable()
export class PurchageSumByBrandStore extends PurchageSumGroupStore {
  constructor(api: PurchageSumApi) {
    super({ request: api.fetchPurchageSumByBrand, searched: 'brand', filter: 'brandid' });
  }
}

export const PurchageSumByBrandView = reportTab(PurchageSumByBrandStore);
