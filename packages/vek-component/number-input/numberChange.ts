import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';

export type NumberChange =
  /** `isEmptied`: the user has removed the number instead of typing 0. */
  { opType: 'replace'; val: number; isEmptied?: boolean } | { opType: 'plus' | 'minus'; val?: undefined };

/** The quantity after the change. `step` is what a press on plus or minus counts. */
export function quantityAfterChange(quantity: number, change: NumberChange, step = 1): number {
  if (change.opType === 'replace') return change.val;
  const sum = decimalMath.plus(quantity, change.opType === 'plus' ? step : -step);
  return numberUtil.toFixed(sum, getNumRound());
}

/** Typed text is a quantity when it is a number or empty. */
export const inputVerify = (text: string): boolean => text === '' || numberUtil.isNumber(text);
