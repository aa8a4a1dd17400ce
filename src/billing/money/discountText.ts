import { decimalMath } from '@client/base/math/decimalMath';
import type { Amount } from '../lines/billLine';

/** Decimals that a discount is entered and shown with. One that follows from a total is stored exactly. */
export const DISCOUNT_DIGITS = 3;

/** A discount as it is shown. */
export const discountText = (discount: Amount = 1): string =>
  String(decimalMath.round(discount, DISCOUNT_DIGITS));
