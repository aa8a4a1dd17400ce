import { PriceId } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import type { AccountSet } from '../../core/AccountSet';
import type { Style } from '../../seed/goods';

/** The price of a style under a price type: "0" is the purchase price, and no type or "9" the default one. */
export function stylePrice(set: AccountSet, style: Style, priceType: Id | undefined): string {
  const type = String(priceType ?? '');
  if (type === '0') return style.purprice;
  const field = `stdprice${type && type !== '9' ? type : set.param('default_stdprice')}`;
  const extras: object[] = style.extPrices ? JSON.parse(style.extPrices) : [];
  const prices: Partial<Record<string, string>> = Object.assign({}, style, ...extras);
  return prices[field] ?? '';
}

/** The fields of a style that change with one of its prices. */
export function priceChange(style: Style, priceType: string, price: string): Partial<Style> {
  if (priceType === PriceId.purchase) return { purprice: price };
  const field = `stdprice${priceType}`;
  if (Number(priceType) < 10) return { [field]: price };
  const extras: object[] = JSON.parse(style.extPrices || '[]');
  return { extPrices: JSON.stringify([...extras.filter((entry) => !(field in entry)), { [field]: price }]) };
}
