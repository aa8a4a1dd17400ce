/*
 * Answers which price and discount to propose for goods, from the partner's earlier lines or from
 * the current price list. The last-price answers go through `lastLines`, which keeps one line per
 * style or per SKU, and differ in how they choose the bill type and shape the result. The
 * fixed-price answers take the present price of a price type and use the earlier lines for the
 * discount alone.
 */
import { ServerBillType } from '@client/contract/bills';
import { LastPriceBizType, SkuPriceBizType, selectMatOps } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { skuKey } from '../../book/Bill';
import type { PostedLine } from '../../book/Book';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { amount, times } from '../../core/numbers';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { isTaken, type LineFilter, partnerLines } from './partnerLines';
import { stylePrice } from './stylePrice';

/**
 * A `biztype` that is not listed gives undefined, and the caller then falls back to plain sales or
 * purchases.
 */
const ORDER_TYPES: Partial<Record<string, ServerBillType>> = {
  [LastPriceBizType.purchaseOrder]: ServerBillType.purchaseOrder,
  [LastPriceBizType.saleOrder]: ServerBillType.saleOrder,
};

const SKU_PRICE_TYPES: Partial<Record<string, ServerBillType>> = {
  [SkuPriceBizType.purchaseOrder]: ServerBillType.purchaseOrder,
  [SkuPriceBizType.purchase]: ServerBillType.purchase,
  [SkuPriceBizType.saleOrder]: ServerBillType.saleOrder,
  [SkuPriceBizType.sale]: ServerBillType.sale,
};

/** The bills that give the last price of goods which the partner has never ordered. */
const BILLS_OF_ORDERS: Partial<Record<ServerBillType, ServerBillType>> = {
  [ServerBillType.purchaseOrder]: ServerBillType.purchase,
  [ServerBillType.saleOrder]: ServerBillType.sale,
};

/** The newest taken line for each key. */
function lastLines(set: AccountSet, filter: LineFilter, keyOf: (line: PostedLine) => string) {
  // Without a partner there is no last price. Going on would mix in the lines of all partners.
  if (!filter.dwid) return new Map<string, PostedLine>();
  const billed = filter.type && BILLS_OF_ORDERS[filter.type];
  // Order lines come after the billed ones and so win for the same key, even over a newer bill. A
  // billed price shows only for goods without an order line. Returns are dropped, as they are not
  // a price agreed for buying.
  const lines = [
    ...(billed ? partnerLines(set, { ...filter, type: billed }) : []),
    ...partnerLines(set, filter),
  ].filter(isTaken);
  // A map keeps the last value set for a key. As each list runs from the oldest line to the
  // newest, that is the newest one.
  return new Map(lines.map((line) => [keyOf(line), line]));
}

const lastByStyle = (set: AccountSet, filter: LineFilter) => lastLines(set, filter, ({ styleId }) => styleId);
const lastBySku = (set: AccountSet, filter: LineFilter) => [...lastLines(set, filter, skuKey).values()];

function lastPrice(set: AccountSet, filter: LineFilter) {
  const line = lastByStyle(set, filter).get(String(filter.styleid));
  // Goods without an earlier line give an empty answer rather than a price of zero.
  return line ? { price: line.price, discount: line.discount } : {};
}

/** The current price of the price type at the discount of the customer's last purchase, else at his own discount. */
function fixedPrices(set: AccountSet, styleids: Id, filter: LineFilter & { pricetype: Id }) {
  const last = lastByStyle(set, filter);
  const ownDiscount = set.table(partners).get(String(filter.dwid)).discount;
  return String(styleids)
    .split(',')
    .flatMap((styleId) => {
      const style = set.table(styles).find(styleId);
      // A price type of 0 or none is passed as undefined, which leaves the choice to `stylePrice`.
      const originalPrice = style && stylePrice(set, style, Number(filter.pricetype) || undefined);
      // Unknown styles and those without a price are left out, so the result can be shorter than
      // the list of ids.
      if (!originalPrice) return [];
      // A discount is a factor, and '1' means the full price. An own discount of zero or none
      // counts as '1', since it would otherwise make the goods free.
      const discount = last.get(styleId)?.discount ?? (Number(ownDiscount) ? ownDiscount : '1');
      // An original price of 200 at a discount of 0.8 gives 160.
      return { styleId, originalPrice, discount, price: amount(times(originalPrice, discount)) };
    });
}

export const priceAnswers = [
  answer(selectMatOps.lastSalePrice, ({ biztype = '', ...filter }, { set }) =>
    lastPrice(set, { ...filter, type: ORDER_TYPES[biztype] ?? ServerBillType.sale }),
  ),
  answer(selectMatOps.lastPurchasePrice, ({ biztype = '', ...filter }, { set }) =>
    lastPrice(set, { ...filter, type: ORDER_TYPES[biztype] ?? ServerBillType.purchase }),
  ),
  answer(selectMatOps.lastPriceBatch, ({ dwid, shopid, pk, styleids, biztype = '' }, { set }) => {
    // If `biztype` names no order, the type stays undefined and `partnerLines` chooses purchases
    // for a provider and sales for anyone else.
    const last = lastByStyle(set, { dwid, shopid, pk, type: ORDER_TYPES[biztype] });
    // The answer follows the order of the requested ids, and styles without a last price are
    // missing from it.
    const lines = styleids.split(',').flatMap((id) => last.get(id) ?? []);
    return { dataList: lines.map(({ styleId, price, discount }) => ({ styleid: styleId, price, discount })) };
  }),
  answer(selectMatOps.lastSkuPrice, ({ jsonParam: { styleId, dwId, shopId, bizType = '' } }, { set }) => {
    const lines = lastBySku(set, {
      dwid: dwId,
      styleid: styleId,
      shopid: shopId,
      type: SKU_PRICE_TYPES[bizType],
    });
    const rows = lines.map(({ colorId, sizeId, price, discount }) => ({ colorId, sizeId, price, discount }));
    return { data: { rows } };
  }),
  answer(selectMatOps.lastPriceRanges, ({ jsonParam: { dwId, shopid, styleids, biztype = '' } }, { set }) => {
    // The lines are fetched once for all styles and then split, instead of searching the book
    // again for each style.
    const lines = lastBySku(set, { dwid: dwId, shopid, type: SKU_PRICE_TYPES[biztype] });
    const rows = styleids.map(String).flatMap((styleId) => {
      // The range runs over the last price of each SKU, not over the whole history: last prices of
      // 40 and 45 give 40 to 45, even if one SKU once cost 30.
      const prices = lines.filter((line) => line.styleId === styleId).map(({ price }) => Number(price));
      // Without this check the minimum of an empty list would be sent as 'Infinity'.
      if (!prices.length) return [];
      return { styleId, priceMin: String(Math.min(...prices)), priceMax: String(Math.max(...prices)) };
    });
    return { data: { rows } };
  }),
  answer(selectMatOps.fixedPrice, (params, { set }) => {
    // A single style uses the same path as the batch and takes the first row, which is missing if
    // the style has no price.
    const [row] = fixedPrices(set, params.styleid, params);
    return row ? { price: row.price, discount: row.discount } : {};
  }),
  answer(selectMatOps.fixedPriceBatch, (params, { set }) => ({
    dataList: fixedPrices(set, params.styleids, params),
  })),
];
