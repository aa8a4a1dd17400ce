import type { AccountSet } from '../core/AccountSet';
import { minus } from '../core/numbers';
import { styles } from '../seed/goods';
import type { LineInput, SkuIds } from './Bill';
import { pricedLine } from './lines';

/** The stock of a SKU before and after it was corrected. The line's `num` is the difference. */
export interface Correction {
  before: string;
  after: string;
}

/** A line of a count handling or a stock adjustment, at cost. */
export function correctionLine(set: AccountSet, sku: SkuIds, { before, after }: Correction): LineInput {
  const { purprice } = set.table(styles).get(sku.styleId);
  const line = pricedLine(sku, { num: minus(after, before), price: purprice, cost: purprice });
  return { ...line, extra: { before, after } };
}

export const correctionOf = ({ extra }: Pick<LineInput, 'extra'>): Correction => ({
  before: String(extra['before']),
  after: String(extra['after']),
});
