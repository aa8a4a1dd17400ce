import type { AccountSet } from '../core/AccountSet';
import { minus } from '../core/numbers';
import type { LineInput, SkuIds } from './Bill';
import { pricedLine } from './lines';
import { purchasePrice } from './purchasePrice';

/** The stock of a SKU before and after it was corrected. The line's `num` is the difference. */
export interface Correction {
  before: string;
  after: string;
}

/** A line of a count handling or a stock adjustment, at cost. */
export function correctionLine(set: AccountSet, sku: SkuIds, { before, after }: Correction): LineInput {
  const cost = purchasePrice(set, sku);
  const line = pricedLine(sku, { num: minus(after, before), price: cost, cost });
  return { ...line, extra: { before, after } };
}

export const correctionOf = ({ extra }: Pick<LineInput, 'extra'>): Correction => ({
  before: String(extra['before']),
  after: String(extra['after']),
});
