import { numberOf } from '@client/base/math/numberOf';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { type Amount, type BillLine, isPriceEmptyOrZero } from '../lines/billLine';

/** Whose discount new lines take. */
export type DiscountMode = 'bill' | 'customer' | 'goods';

type PriceAndDiscount = Pick<BillLine, 'price' | 'discount'>;

/** What the customer or provider pays for the goods, as far as the service knows. */
export interface PartnerPrices {
  fixedPrice?: Amount;
  lastSale?: PriceAndDiscount;
}

export interface NewLineTerms {
  goods: { isSpecial: boolean; listPrice?: Amount; discount?: Amount };
  partner: PartnerPrices & { discount?: Amount };
  /** `held`: a line of the style that the bill has already. */
  bill: { held?: PriceAndDiscount; discount?: Amount };
  settings: {
    discountMode?: DiscountMode;
    /** The discount of the last sale also counts where discounts come from the bill or the customer. */
    keepsLastDiscount?: boolean;
  };
}

export interface NewLinePrice {
  price?: Amount;
  discount: number;
  source: 'bill' | 'special' | 'fixed' | 'lastSale' | 'list';
}

/** A discount that is missing or 0 counts as none. */
const discountOf = (value: Amount | undefined) => numberOf(value) || 1;

export const discountModeOf = (
  params: Pick<BizParamsStore, 'isBillDiscount' | 'isCustomerDiscount' | 'isProductDiscount'>,
  hasGoodsDiscount: boolean,
): DiscountMode | undefined => {
  if (params.isBillDiscount()) return 'bill';
  if (params.isCustomerDiscount()) return 'customer';
  return hasGoodsDiscount && params.isProductDiscount() ? 'goods' : undefined;
};

/** The price and discount of a new line, whichever way it comes into a bill. */
export function newLinePrice({ goods, partner, bill, settings }: NewLineTerms): NewLinePrice {
  const { held } = bill;
  if (held) return { price: held.price, discount: discountOf(held.discount), source: 'bill' };

  const { listPrice: price } = goods;
  if (goods.isSpecial) return { price, discount: 1, source: 'special' };

  const { fixedPrice, lastSale } = partner;
  // Intended: the service has taken the customer's discount off already.
  if (!isPriceEmptyOrZero(fixedPrice)) return { price: fixedPrice, discount: 1, source: 'fixed' };

  const { discountMode, keepsLastDiscount } = settings;
  const inForce = discountMode ? discountOf({ bill, customer: partner, goods }[discountMode].discount) : 1;
  if (isPriceEmptyOrZero(lastSale?.price)) return { price, discount: inForce, source: 'list' };

  // Intended: the discount of the goods is never taken off a last price.
  const isBillWide = discountMode === 'bill' || discountMode === 'customer';
  const takesInForce = !keepsLastDiscount && isBillWide && inForce !== 1;
  const discount = takesInForce ? inForce : discountOf(lastSale?.discount);
  return { price: lastSale?.price, discount, source: 'lastSale' };
}
