import { injectable } from '@client/base/container/storeContainer';
import { reportTab } from '@/components/report/reportTab';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { PurchageSumGroupStore } from './PurchageSumGroupStore';

/** Purchases by provider. */
@injectable()
export class PurchageSumByProviderStore extends PurchageSumGroupStore {
  constructor(api: PurchageSumApi) {
    super({
      request: api.fetchPurchageSumByProviderData,
      searched: 'provider',
      filter: 'maindwid',
      followsStatistics: true,
    });
  }

  /** Intended: the shop of the statistics page is not taken over. */
  setParam(prodate1?: string, prodate2?: string): void {
    super.setParam(prodate1, prodate2);
  }
}

export const PurchageSumByProviderView = reportTab(PurchageSumByProviderStore);
