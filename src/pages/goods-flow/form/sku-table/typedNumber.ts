import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';

/** True for a number that is not negative, and for every beginning of one, such as "" or "12.". */
export const isTypedNumber = (text: string): boolean => /^\d*\.?\d*$/.test(text);

/** A text without digits counts as 0. */
export const roundedText = (text: string, decimals: number): string =>
  decimalMath.toText(numberUtil.toFixed(numberUtil.isNumber(text) ? text : 0, decimals));
