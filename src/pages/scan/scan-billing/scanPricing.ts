/*
 * Prices one scanned line for a bill in two steps. `configSKU` builds the line with the goods'
 * discount taken out and, where fixed prices apply, with the customer taken out too.
 * `caculateGoodsPrice` then works on a copy: it picks one discount, asks the server for a fixed
 * price and derives the real price and the amount. The switches come from the stored business
 * parameters, read anew at each call.
 */
import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { BillType } from '@/billing/BillType';
import { isPartnerId, isPurchaseKind, isSalesKind } from '@/billing/goods/billKinds';
import {
  type BillLine,
  isPriceEmptyOrZero,
  isSpecialPriceSKU,
  type MatModel,
} from '@/billing/lines/billLine';
import { lineAmount } from '@/billing/money/lineAmount';
import { applySpecialPriceAmount } from '@/billing/money/priceLine';
import { billWideDiscount, type Pricing, priceTypeInForce } from '@/billing/money/pricing';
import { getPriceByMode, priceTimesDiscount, round } from '@/billing/money/rounding';
import { configSku, type NewLineOptions, type SkuRecords } from '@/billing/scan/configSku';
import { fetchFixedSalePriceBatch } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';

/** Decimals of real prices and amounts. The bill rounds the lines again by its own settings. */
export const MONEY_DIGITS = 2;

const params = () => container.resolve(BizParamsStore);

/**
 * Needs both the parameter and a sales kind. Both exported functions go through this test, so a
 * line built without its customer is also one for which a fixed price is looked up.
 */
const hasFixedPrices = ({ billType }: Pricing) => params().isFixDiscount() && isSalesKind(billType);

function goodsDiscount(line: BillLine, goods: MatModel, { billType }: Pricing): number {
  // For these bills and flagged lines the result is 0, which lets the `||` chain in
  // `caculateGoodsPrice` move on to the line's own discount.
  const isExempt = isPurchaseKind(billType) || billType === BillType.transferOut || line.loadLastPriceFlag;
  return params().isProductDiscount() && !isExempt ? numberOf(goods.discount) : 0;
}

async function fixedPrice(line: BillLine, pricing: Pricing): Promise<number | undefined> {
  const dwid = pricing.customer?.id;
  if (!hasFixedPrices(pricing) || !isPartnerId(dwid)) return undefined;
  const { dataList } = await fetchFixedSalePriceBatch({
    dwid,
    shopid: container.resolve(UserStore).user?.invid,
    styleids: String(line.mat_propdres_styleid),
    pricetype: line.stdpricetype ?? priceTypeInForce(pricing),
  });
  // One style is requested, so only the first row is read. An empty or zero price counts as no
  // fixed price.
  const price = dataList?.[0]?.price;
  return isPriceEmptyOrZero(price) ? undefined : Number(price);
}

/** A copy of the line with its discount, real price and amount. A customer's fixed price is not discounted. */
export async function caculateGoodsPrice(
  line: BillLine,
  goods: MatModel,
  pricing: Pricing,
): Promise<BillLine> {
  const priced = { ...line };
  if (isSpecialPriceSKU(line)) {
    applySpecialPriceAmount(priced, MONEY_DIGITS);
    return priced;
  }
  // The first nonzero discount wins; they are not multiplied. With 0 for the bill, 0.8 for the
  // goods and 0.9 on the line, the result is 0.8.
  priced.discount =
    billWideDiscount(pricing) || goodsDiscount(line, goods, pricing) || numberOf(line.discount) || 1;
  const fixed = await fixedPrice(line, pricing);
  if (fixed !== undefined) priced.price = fixed;
  priced.realprice = round(fixed ?? getPriceByMode(priceTimesDiscount(priced), params()), MONEY_DIGITS);
  priced.total = lineAmount(priced, MONEY_DIGITS);
  return priced;
}

/** The engine's line for one scan, without the goods' discount and the fixed price: `caculateGoodsPrice` adds those. */
export function configSKU(sku: SkuRecords, pricing: Pricing, options: NewLineOptions): Promise<BillLine> {
  // The price type is resolved from the full pricing before the customer is dropped.
  const listPricing = hasFixedPrices(pricing)
    ? { ...pricing, priceTypeSid: priceTypeInForce(pricing), customer: undefined }
    : pricing;
  return configSku({ ...sku, matModel: { ...sku.matModel, discount: undefined } }, listPricing, options);
}
