import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';

/** Cell texts by `cellKey`. A missing key is an empty cell. */
export type Quantities = Readonly<Record<string, string>>;

export const cellKey = (size: { name: string }, color: { name: string }) => `${size.name}_${color.name}`;

export const totalOf = (nums: Quantities): number => decimalMath.plus(0, ...Object.values(nums));

/** Takes a typed text as a whole number. A limit above 0 refuses a text that would raise the total beyond it. */
export function reduceNumInput(previous: Quantities, key: string, text: string, limit: number) {
  const [whole = ''] = text.split('.');
  const isNumber = numberUtil.isNumber(whole);
  const nums: Quantities = { ...previous, [key]: isNumber ? decimalMath.toText(whole) : '' };
  const overLimit = isNumber && limit > 0 && totalOf(nums) > limit;
  return { nums: overLimit ? { ...previous, [key]: previous[key] ?? '' } : nums, overLimit };
}

/** Whether an input must be given the stored text in place of the typed one. */
export const needsNativeWriteBack = (typed: string, stored: string, overLimit: boolean): boolean =>
  overLimit || typed !== stored;
