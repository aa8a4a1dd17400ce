import { decimalMath } from '@client/base/math/decimalMath';

/** How much has been picked, in percent with up to two decimals. 0 when nothing is planned. */
export function calcPickingProgress(picked = 0, total = 0): number {
  if (!(total > 0)) return 0;
  const percent = decimalMath.round(decimalMath.divide(decimalMath.times(picked, 100), total), 2);
  return Math.min(100, Math.max(0, percent));
}
