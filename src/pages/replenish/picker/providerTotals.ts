import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { ReplenishProvider } from '@client/contract/replenish';

export function providerTotals(providers: readonly ReplenishProvider[]) {
  const sumOf = (field: 'availableInvNum' | 'oweNum') =>
    providers.reduce((sum, provider) => decimalMath.plus(sum, numberOf(provider[field])), 0);
  return { availableInvNum: sumOf('availableInvNum'), oweNum: sumOf('oweNum') };
}
