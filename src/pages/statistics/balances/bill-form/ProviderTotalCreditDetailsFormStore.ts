/*
 * Opens a single bill from a provider's statement, using the base store's loading and rendering
 * with a request of its own.
 */
import { injectable } from '@client/base/container/storeContainer';
import { ProviderSumApi } from '@/core/api/ProviderSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { CreditFormBaseStore } from './CreditFormBaseStore';
import { creditFormScreen } from './creditFormScreen';

/** A bill of a provider's statement. */
@injectable()
export class ProviderTotalCreditDetailsFormStore extends CreditFormBaseStore {
  /**
   * Switches the labels to those of a purchase, masks amounts as cost, and hides the provider from
   * users without that permission.
   */
  protected readonly isPurchase = true;

  constructor(
    private readonly api: ProviderSumApi,
    bizParamsStore: BizParamsStore,
  ) {
    super(bizParamsStore);
  }

  protected request(pk: string) {
    return this.api.fetchProviderTotalCreditDetailsForm({ pk });
  }
}

export const ProviderTotalCreditDetailsFormScreen = creditFormScreen(ProviderTotalCreditDetailsFormStore);
