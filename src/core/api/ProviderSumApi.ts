import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { providerBalanceOps } from '@client/contract/balances';

/** Balances and statements of providers. */
@singleton()
export class ProviderSumApi {
  readonly fetchProviderTotalCreditList = sender(providerBalanceOps.totals);
  readonly fetchProviderShopCreditList = sender(providerBalanceOps.byShop);
  readonly fetchProviderTotalCreditDetails = sender(providerBalanceOps.lines);
  readonly fetchProviderTotalCreditDetailsForm = sender(providerBalanceOps.bill);
}
