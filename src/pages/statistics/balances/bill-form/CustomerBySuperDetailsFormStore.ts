/*
 * Opens a single bill from a parent customer's statement by fetching it through CustomerSumApi.
 * Loading, facts and rendering come from the base store and creditFormScreen(); isPurchase stays
 * false, so the labels and the masking are those of a sale.
 */
import { injectable } from '@client/base/container/storeContainer';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { CreditFormBaseStore } from './CreditFormBaseStore';
import { creditFormScreen } from './creditFormScreen';

/** A bill of a parent customer's statement. */
@injectable()
export class CustomerBySuperDetailsFormStore extends CreditFormBaseStore {
  constructor(
    private readonly api: CustomerSumApi,
    bizParamsStore: BizParamsStore,
  ) {
    super(bizParamsStore);
  }

  protected request(pk: string) {
    return this.api.fetchCustomerBySuperDetailsForm({ pk });
  }
}

export const CustomerBySuperDetailsFormScreen = creditFormScreen(CustomerBySuperDetailsFormStore);
