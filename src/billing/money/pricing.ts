import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import type { SkuPriceRow } from '@/core/database/dao/GoodsSkuPriceDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import type { BillType } from '../BillType';
import { type BillPartner, fieldText } from '../billRecord';
import { isPurchaseKind } from '../goods/billKinds';
import { CommonSvc } from '../goods/CommonSvc';
import { DEFAULT_PRICE_TYPE, ownPriceType, PURCHASE_PRICE_TYPE, priceFieldOf } from '../goods/priceTypes';
import { kindOf } from '../kinds/allKinds';
import type { PriceSource } from '../kinds/defineKind';
import {
  type Amount,
  type BillLine,
  deliversOwedGoods,
  getSKUKey,
  isPriceEmptyOrZero,
  isPriceMissing,
  isSpecialPriceSKU,
  type MatModel,
  type StyleGroup,
} from '../lines/billLine';
import { mapKeeping, mapLines } from '../lines/groups';
import { type DiscountMode, discountModeOf } from './newLinePrice';
import { type LineRounding, priceLine, resolveSpecialPriceTypeSid } from './priceLine';
import { round } from './rounding';

/** What the prices of a bill depend on, beside the account's parameters. */
export interface Pricing {
  billType: BillType;
  /** The customer or provider. */
  customer?: BillPartner;
  /** The price type chosen on the bill. */
  priceTypeSid?: Id;
  /** The bill discount; it counts in the bill-discount mode. */
  maindiscount?: Amount;
  rounding: LineRounding;
  /** Default: by the bill kind. */
  prices?: PriceSource;
}

const params = () => container.resolve(BizParamsStore);

// Price types

/** Whether the company has switched the price type off. */
function isSwitchedOff(sid: Id): boolean {
  const { priceTypeList, priceTypeExtraList } = container.resolve(UserStore);
  const type = [...priceTypeList, ...priceTypeExtraList].find((each) => sameId(each.sid, sid));
  return type !== undefined && Number(type.delflag) !== 1;
}

/**
 * The wanted price type when the user may use it, else the first that they may. The default without a wish, or if the
 * wanted one is switched off.
 */
export function getPriceSidByPermission(wanted: Id | undefined): string {
  const allowed = container.resolve(CommonSvc).selectablePriceTypes;
  const [first] = allowed;
  const isDefault = wanted === undefined || ['', DEFAULT_PRICE_TYPE].includes(String(wanted));
  if (!first || isDefault || isSwitchedOff(wanted)) return params().value('default_stdprice') ?? '';
  return String(allowed.some(({ sid }) => sameId(sid, wanted)) ? wanted : first.sid);
}

export const getSpecialPriceTypeSid = (): string =>
  resolveSpecialPriceTypeSid(params().value('sales_special_stdprice'));

/** The bill's price type, else the customer's, else the default, within the user's rights. */
export function priceTypeInForce({
  priceTypeSid,
  customer,
}: Pick<Pricing, 'priceTypeSid' | 'customer'>): string {
  const wanted =
    priceTypeSid || ownPriceType(customer?.pricetype) || params().value('default_stdprice') || '1';
  return getPriceSidByPermission(wanted) || '1';
}

const priceSourceOf = ({ prices, billType }: Pricing): PriceSource =>
  prices ?? kindOf(billType)?.prices ?? 'sale';

export function priceTypeOfLine(line: Pick<BillLine, 'specialpriceflag'>, pricing: Pricing): string {
  const source = priceSourceOf(pricing);
  if (source === 'purchase') return PURCHASE_PRICE_TYPE;
  if (source === 'transfer') return params().value('movesumprice') ?? '';
  return isSpecialPriceSKU(line) ? getSpecialPriceTypeSid() : priceTypeInForce(pricing);
}

export const hasSkuPrices = (goods: MatModel | undefined): boolean =>
  params().enableSkuPrice() && Number(goods?.skuPriceFlag) === 1;

/** The price of a price type: the SKU's own where it has one, else the style's. */
export function listPrice(goods: MatModel, type: string, skuPrice?: SkuPriceRow): string | undefined {
  const own = fieldText(skuPrice, type === PURCHASE_PRICE_TYPE ? 'purPrice' : `stdPrice${type}`);
  const price = hasSkuPrices(goods) && !isPriceMissing(own) ? own : goods[priceFieldOf(type)];
  return isPriceMissing(price) ? undefined : price;
}

// Discounts

/** The discount of all lines: the bill's or the partner's, by the discount mode. 0 when each line has its own. */
export function billWideDiscount(
  { customer, maindiscount }: Pick<Pricing, 'customer' | 'maindiscount'>,
  forceBillDiscount = false,
): number {
  if (forceBillDiscount || params().isBillDiscount()) return numberOf(maindiscount ?? 1);
  return params().isCustomerDiscount() ? numberOf(customer?.discount) || 1 : 0;
}

/** Whose discount the lines of the bill take. */
export const discountMode = (pricing: Pricing): DiscountMode | undefined =>
  discountModeOf(
    params(),
    priceSourceOf(pricing) === 'sale' &&
      !isPurchaseKind(pricing.billType) &&
      !container.resolve(UserStore).isProProductMode,
  );

/** The discount of the style, where lines take it; otherwise 0. */
const goodsDiscount = (goods: MatModel | undefined, pricing: Pricing): number =>
  discountMode(pricing) === 'goods' ? numberOf(goods?.discount) : 0;

/** A copy of the line with the discount in force, its real price and its amount. */
export const withDiscountInForce = (
  line: BillLine,
  goods: MatModel | undefined,
  pricing: Pricing,
): BillLine => priceLine(line, pricing.rounding, billWideDiscount(pricing) || goodsDiscount(goods, pricing));

// Whole bills

export interface RepriceOptions {
  /** The bill discount applies whatever the discount mode. */
  forceBillDiscount?: boolean;
  /** Every line keeps its own discount. */
  keepDiscounts?: boolean;
  /** Only styles whose `price` is empty or 0. */
  onlyUnpriced?: boolean;
}

/**
 * Applies the discount in force to the lines' prices. Owed goods keep the price that was paid for them. A group's own price
 * fields follow its first line.
 */
export function repriceGroups(
  groups: StyleGroup[],
  pricing: Pricing,
  options: RepriceOptions = {},
): StyleGroup[] {
  const discount = options.keepDiscounts ? 0 : billWideDiscount(pricing, options.forceBillDiscount);
  const digits = params().getPriceRound();
  const repriced = (line: BillLine) => {
    if (deliversOwedGoods(line)) return line;
    const keepsPrice = isSpecialPriceSKU(line) || isPriceMissing(line.price);
    const price = keepsPrice ? line.price : round(Number(line.price), digits);
    return priceLine({ ...line, price }, pricing.rounding, discount);
  };
  return mapKeeping(groups, (group) => {
    if (options.onlyUnpriced && !isPriceEmptyOrZero(group.price)) return group;
    const details = mapKeeping(group.details, repriced);
    const [first] = details;
    return { ...group, price: first?.price, discount: first?.discount, realprice: first?.realprice, details };
  });
}

type SkuPrices = ReadonlyMap<string, SkuPriceRow>;

export interface ListPriceOptions {
  isChosen(line: BillLine): boolean;
  /** They take the discount of their style, where that is in force, and lose others. */
  dropDiscounts?: boolean;
}

/** Gives the chosen lines the price of their price type. Owed goods and styles without a record keep theirs. */
export const withListPrices = (
  groups: StyleGroup[],
  pricing: Pricing,
  skuPrices: SkuPrices,
  { isChosen, dropDiscounts }: ListPriceOptions,
): StyleGroup[] =>
  mapLines(groups, (line, { matModel }) => {
    if (!matModel || deliversOwedGoods(line) || !isChosen(line)) return line;
    const stdpricetype = priceTypeOfLine(line, pricing);
    return {
      ...line,
      stdpricetype,
      price: listPrice(matModel, stdpricetype, skuPrices.get(getSKUKey(line))) ?? 0,
      ...(dropDiscounts && { discount: goodsDiscount(matModel, pricing) || 1 }),
    };
  });

export interface RepriceCount {
  filled: number;
  skipped: number;
}

/** Prices the lines of a restored draft that have no price. */
export function repriceMissingRows(
  groups: StyleGroup[],
  { pricing, skuPrices, log }: { pricing: Pricing; skuPrices: SkuPrices; log(text: string): void },
): RepriceCount & { groups: StyleGroup[] } {
  const count = { filled: 0, skipped: 0 };
  const priced = mapLines(groups, (line, { matModel, mat_propdres_styleid: styleId }) => {
    if (deliversOwedGoods(line) || !isPriceMissing(line.price)) return line;
    const stdpricetype = priceTypeOfLine(line, pricing);
    const listed = matModel && listPrice(matModel, stdpricetype, skuPrices.get(getSKUKey(line)));
    if (listed === undefined) {
      log(
        matModel
          ? `补价跳过(档案无价) style=${styleId} type=${stdpricetype}`
          : `补价跳过(无货品档案) style=${styleId}`,
      );
      count.skipped += 1;
      return line;
    }
    count.filled += 1;
    const price = isSpecialPriceSKU(line) ? listed : round(Number(listed), params().getPriceRound());
    return withDiscountInForce({ ...line, stdpricetype, price }, matModel, pricing);
  });
  return { ...count, groups: priced };
}
