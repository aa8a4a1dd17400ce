import type { AccountSet } from '../core/AccountSet';
import type { SkuIds } from './Bill';
import { skuNames } from './billRows';
import type { Correction } from './stockCorrections';

const MOST_NAMED = 5;

/** One line for each of the goods, with the stock that the user has seen and the present one. */
export function describeStockChanges(
  set: AccountSet,
  changes: readonly (Correction & { sku: SkuIds })[],
): string {
  const lines = changes.slice(0, MOST_NAMED).map(({ sku, before, after }) => {
    const { style, color, size } = skuNames(set, sku);
    const name = [style.code, color, size].join(' ');
    return set.say([`${name}：${after}（原${before}）`, `${name}: ${after} (was ${before})`]);
  });
  const rest = changes.length - lines.length;
  if (rest) lines.push(set.say([`另有${rest}个商品`, `and ${rest} more`]));
  return lines.join('\n');
}
