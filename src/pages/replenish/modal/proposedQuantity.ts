import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { type ReplenishSku, ReplenishType } from '@client/contract/replenish';

/** The pieces of a SKU to buy, unless the user enters another number. */
export function proposedQuantity(
  type: string,
  { oweNum, availableInvNum }: Pick<ReplenishSku, 'oweNum' | 'availableInvNum'>,
): number {
  if (type === ReplenishType.owed) return numberOf(oweNum);
  if (type === ReplenishType.shortage) return Math.max(0, decimalMath.minus(0, availableInvNum));
  return 0;
}
