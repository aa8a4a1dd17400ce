/*
 * Defines the provider balances per shop. The shared part comes from providerBalances, and this
 * class adds a title, a request and a filter by shop.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { ProviderBalance } from '@client/contract/balances';
import { shopRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { ProviderSumApi } from '@/core/api/ProviderSumApi';
import { providerBalances } from './providerBalances';

/** The balance of each shop with each provider. */
@injectable()
export class ProviderShopCreditStore extends ReportStore<ProviderBalance> {
  constructor(api: ProviderSumApi) {
    super({
      ...providerBalances,
      title: '_balance.providersByShop',
      request: api.fetchProviderShopCreditList,
      // This key replaces the filters from the spread above, so they are called and added again
      // after the shop.
      filters: () => [shopRow('shopid'), ...providerBalances.filters()],
    });
  }
}

export const ProviderShopCreditScreen = reportScreen(ProviderShopCreditStore);
