import { byInterface, type ListResult } from './operation';
import type { Id } from './session';

/** A provider's own rule for one price type: basis × `rate` + `additional`, ending in the digit `mantissa`. */
export interface ProviderPriceRule {
  priceTypeSid?: Id | null;
  /** The basis: a `PriceId`, or the `sid` of another price type. */
  priceValueField?: Id | null;
  rate?: Id | null;
  additional?: Id | null;
  mantissa?: Id | null;
}

/** An enabled price type with the provider's rule, if it has one, and the price type's own values. */
export interface ProviderPriceRuleConfig extends ProviderPriceRule {
  priceTypeSid: Id;
  priceTypeName: string;
  defaultRate: Id;
  defaultAdditional: Id;
}

type OfProvider = { jsonparam: { dwid: string } };

export const priceRuleOps = {
  ofProvider: byInterface<OfProvider, ListResult<ProviderPriceRule>>('cs-get-provider-price-rule'),
  config: byInterface<OfProvider, ListResult<ProviderPriceRuleConfig>>('cs-get-provider-price-rule-config'),
  /** Replaces all rules of the provider. */
  save: byInterface<{ jsonparam: { dwid: string; rules: ProviderPriceRule[] } }>(
    'cs-save-provider-price-rule',
  ),
};
