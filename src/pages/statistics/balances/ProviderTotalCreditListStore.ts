/*
 * Defines the provider balances over all shops: the shared providerBalances with a title and a
 * request of its own. The shared filters stay as they are.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { ProviderBalance } from '@client/contract/balances';
import { ReportStore } from '@/components/report/ReportStore';
import { reportScreen } from '@/components/report/reportScreen';
import { ProviderSumApi } from '@/core/api/ProviderSumApi';
import { providerBalances } from './providerBalances';

/** The balance of all shops with each provider. */
@injectable()
export class ProviderTotalCreditListStore extends ReportStore<ProviderBalance> {
  constructor(api: ProviderSumApi) {
    // The spread comes first, so that the keys after it win.
    super({
      ...providerBalances,
      title: '_balance.providers',
      request: api.fetchProviderTotalCreditList,
    });
  }
}

export const ProviderTotalCreditListScreen = reportScreen(ProviderTotalCreditListStore);
