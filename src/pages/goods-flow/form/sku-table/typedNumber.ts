import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { hasUnclearComma } from '@client/base/math/typedNumber';

/**
 * True for a number that is not negative, for every beginning of one, such as "" or "12.", and for one with an unclear
 * comma, which `checkNumbers` refuses.
 */
export const isTypedNumber = (text: string): boolean =>
  /^\d*\.?\d*$/.test(text) || (hasUnclearComma(text) && !text.startsWith('-'));

/** A text without digits counts as 0. An unclear comma stays. */
export const roundedText = (text: string, decimals: number): string =>
  hasUnclearComma(text)
    ? text
    : decimalMath.toText(numberUtil.toFixed(numberUtil.isNumber(text) ? text : 0, decimals));
