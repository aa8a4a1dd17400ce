/*
 * Typed senders for the requests on providers' price rules, each bound to one contract operation;
 * one shared instance serves the program.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { priceRuleOps } from '@client/contract/priceRules';

@singleton()
export class ProviderPriceRuleApi {
  getProviderPriceRule = sender(priceRuleOps.ofProvider);
  getProviderPriceRuleConfig = sender(priceRuleOps.config);
  /** Call `ProviderPriceRuleSvc.clearCache` afterwards. */
  saveProviderPriceRule = sender(priceRuleOps.save);
}
