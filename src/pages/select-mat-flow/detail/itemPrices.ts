import { numberOf } from '@client/base/math/numberOf';
import type { SkuLastPrice } from '@client/contract/selectMats';
import type { PriceField } from '@/billing/goods/priceTypes';
import { type Amount, type BillLine, isReturnRow, setsPrice } from '@/billing/lines/billLine';
import { lineAmount } from '@/billing/money/lineAmount';
import { type PriceRounding, realPriceOf, round } from '@/billing/money/rounding';
import type { SkuPriceRow } from '@/core/database/dao/GoodsSkuPriceDao';
import { colorSizeKeyOf, type ItemPrice, mapItems, type Sections, type SizeItem } from './colorSections';

/** A price, or an empty text when there is none. */
export type Price = number | '';

export interface Pricing {
  /** Decimals of prices and amounts. */
  round: number;
  /** A special-price style is never discounted. */
  isSpecial: boolean;
  rounding: PriceRounding;
}

/** Last prices by `colorSizeKey`. */
export type SkuLastPrices = ReadonlyMap<string, SkuLastPrice>;

type PriceFields = Required<Pick<SizeItem, 'price' | 'discount' | 'realprice'>>;

export function priceFields(price: Amount, discount: Amount, pricing: Pricing): PriceFields {
  const fields = { price, discount: pricing.isSpecial ? 1 : discount };
  return { ...fields, realprice: realPriceOf(fields, pricing.rounding) };
}

/** The item with changed fields and the amount that follows from them. A new price counts in both directions. */
export function withAmount(item: SizeItem, changes: Partial<SizeItem>, digits: number): SizeItem {
  const changed = { ...item, ...('price' in changes && { oppositePrice: undefined }), ...changes };
  if (changed.price === '') changed.total = '';
  else changed.total = changed.num ? lineAmount(changed, digits) : 0;
  return changed;
}

/** The item with a price that the user typed. */
export const withTypedPrice = (item: SizeItem, price: number, pricing: Pricing): SizeItem =>
  withAmount(
    item,
    { ...priceFields(price, item.discount ?? 1, pricing), isModify: true, loadLastPriceFlag: true },
    pricing.round,
  );

/** Every item keeps its own price and takes the discount. */
export const applyDiscount = (sections: Sections, discount: number, pricing: Pricing): Sections =>
  mapItems(sections, (item) =>
    withAmount(item, priceFields(item.price ?? '', discount, pricing), pricing.round),
  );

export const priceOf = ({
  price,
  discount,
  realprice,
  stdpricetype,
  loadLastPriceFlag,
}: ItemPrice): ItemPrice => ({
  price,
  discount,
  realprice,
  stdpricetype,
  loadLastPriceFlag,
});

/** The item for a quantity in the same or the other direction. */
export const pricedFor = (item: SizeItem, num: number): SizeItem =>
  item.oppositePrice && item.num < 0 !== num < 0
    ? { ...item, ...item.oppositePrice, oppositePrice: priceOf(item) }
    : item;

/**
 * The items of SKUs that are on the bill take the price of their line. Sold goods never take that of a return, while
 * returned ones take that of the sale if there is no other return.
 */
export function withBillPrices(sections: Sections, lines: readonly BillLine[], pricing: Pricing): Sections {
  const priced = lines.filter(setsPrice);
  return mapItems(sections, (item) => {
    const ofItem = priced.filter((line) => colorSizeKeyOf(line) === colorSizeKeyOf(item));
    if (!ofItem.length) return item;
    const priceOn = (line: BillLine): ItemPrice => {
      const { price = '', stdpricetype = item.stdpricetype, loadLastPriceFlag = true } = line;
      const fields = priceFields(price, numberOf(line.discount) || 1, pricing);
      return { ...fields, realprice: line.realprice ?? fields.realprice, stdpricetype, loadLastPriceFlag };
    };
    const sale = ofItem.find((line) => !isReturnRow(line));
    const returned = ofItem.find(isReturnRow);
    const selling: SizeItem = {
      ...pricedFor(item, 0),
      num: 0,
      ...(sale && priceOn(sale)),
      ...(returned && { oppositePrice: priceOn(returned) }),
    };
    return withAmount({ ...pricedFor(selling, item.num), num: item.num }, {}, pricing.round);
  });
}

/** The item waits for its last price if the page does. */
const NOT_TYPED = { loadLastPriceFlag: undefined };

interface StylePrice {
  price: Price;
  discount: number;
  stdpricetype?: string;
}

export function priceByStyle(sections: Sections, style: StylePrice, pricing: Pricing): Sections {
  const changes = {
    ...priceFields(style.price, style.discount, pricing),
    stdpricetype: style.stdpricetype,
    ...NOT_TYPED,
  };
  return mapItems(sections, (item) => withAmount(item, changes, pricing.round));
}

const SKU_PRICE_COLUMNS: Partial<Record<PriceField, keyof SkuPriceRow>> = {
  purprice: 'purPrice',
  stdprice1: 'stdPrice1',
  stdprice2: 'stdPrice2',
  stdprice3: 'stdPrice3',
  stdprice4: 'stdPrice4',
  stdprice5: 'stdPrice5',
};

interface SkuPrices extends StylePrice {
  priceTypeKey?: PriceField;
  /** Local prices by `colorSizeKey`. */
  skuPriceMap: ReadonlyMap<string, SkuPriceRow>;
  lastPrices?: SkuLastPrices;
}

/** An SKU without a local price costs 0. An extra price type has no SKU prices: the style's price applies. */
export function priceBySku(sections: Sections, prices: SkuPrices, pricing: Pricing): Sections {
  const { priceTypeKey, skuPriceMap, lastPrices, stdpricetype } = prices;
  const column = priceTypeKey && SKU_PRICE_COLUMNS[priceTypeKey];
  return mapItems(sections, (item) => {
    const key = colorSizeKeyOf(item);
    const row = skuPriceMap.get(key);
    const last = lastPrices?.get(key);
    const own = row && (column ? row[column] : prices.price);
    const price = round(numberOf(last?.price) || numberOf(own), pricing.round);
    const discount = numberOf(last?.discount) || prices.discount;
    const fields = priceFields(price, discount, pricing);
    return withAmount(item, { ...fields, stdpricetype, ...NOT_TYPED }, pricing.round);
  });
}
