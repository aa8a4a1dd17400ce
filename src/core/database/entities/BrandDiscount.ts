import { type Column, key, optionalText, tableOf, text } from './table';

type Factor = `discount${number}`;

/** `discount0` is the factor of the purchase price; `discountN` is that of price type N. */
const HIGHEST_PRICE_TYPE = 19;
const factors = Object.fromEntries(
  Array.from({ length: HIGHEST_PRICE_TYPE + 1 }, (_, sid) => [`discount${sid}`, optionalText]),
) as Record<Factor, Column<string | undefined>>;

/** Factors on the tag price, one row per brand. A missing factor counts as 1. */
export class BrandDiscount extends tableOf('brand_discount', {
  id: key,
  epid: text,
  /** `sid` of the brand. */
  brandsid: text,
  optime: text,
  ...factors,
}) {}
