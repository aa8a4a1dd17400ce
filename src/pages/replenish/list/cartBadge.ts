import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import type { ReplenishCartSums } from '@client/contract/replenish';

/** The text on the cart button; empty for an empty cart. */
export function cartBadge({ purePreNum, pureBackPreNum }: Partial<ReplenishCartSums>): string {
  const [bought, returned] = [numberOf(purePreNum), numberOf(pureBackPreNum)];
  if (bought && returned)
    return `${i18n.t('returnPrefix')}${Math.abs(returned)} ${i18n.t('restockPrefix')}${bought}`;
  return String(bought || returned || '');
}
