import { decimalMath } from '@client/base/math/decimalMath';
import { baseQuantity } from '../money/lineAmount';
import { type BillLine, getSKUKey } from './billLine';

/** Whether the lines return all the pieces that they take. */
export function cancelOut(lines: readonly BillLine[]): boolean {
  const left = new Map<string, number>();
  for (const line of lines) {
    const key = getSKUKey(line);
    left.set(key, decimalMath.plus(left.get(key), baseQuantity(line)));
  }
  return [...left.values()].every((num) => num === 0);
}
