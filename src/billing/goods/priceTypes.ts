import type { Id } from '@client/contract/session';
import type { Spu } from '@/core/database/entities/Spu';
import type { MatModel } from '../lines/billLine';

/** The field of a goods record that holds a price. */
export type PriceField = `stdprice${string}` | 'purprice' | 'processunitprice';

/** The number of the purchase price among the price types. */
export const PURCHASE_PRICE_TYPE = '0';

/** In a customer record: the account's default price type applies. */
export const DEFAULT_PRICE_TYPE = '9';

export const priceFieldOf = (sid: Id): PriceField =>
  String(sid) === PURCHASE_PRICE_TYPE ? 'purprice' : `stdprice${sid}`;

/** The price type number of a "stdprice" field; nothing for other fields. */
export const priceTypeOf = (field: PriceField | undefined): string | undefined =>
  field?.startsWith('stdprice') ? field.slice('stdprice'.length) : undefined;

/** Records that an earlier client saved may contain the last two as text. */
const NO_OWN_TYPE = ['', PURCHASE_PRICE_TYPE, DEFAULT_PRICE_TYPE, 'undefined', 'null'];

/** A partner's price type as text; nothing when it has none of its own. */
export function ownPriceType(pricetype: Id | undefined): string | undefined {
  const type = String(pricetype ?? '');
  return NO_OWN_TYPE.includes(type) ? undefined : type;
}

/** The record with the fields of its `extPrices`. Throws when they are no valid JSON. */
export function withExtPrices(goods: Spu): MatModel {
  const entries: object[] | null = goods.extPrices ? JSON.parse(goods.extPrices) : null;
  return Object.assign(goods.extPrices ? { ...goods } : goods, ...(entries ?? []));
}

/** The same, but extra prices that cannot be read are logged and left out. */
export function withReadableExtPrices(goods: Spu): MatModel {
  try {
    return withExtPrices(goods);
  } catch (error) {
    kwlog(`extPrices of style ${goods.id}: ${error}`);
    return withExtPrices({ ...goods, extPrices: '' });
  }
}
