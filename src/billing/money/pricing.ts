import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import type { SkuPriceRow } from '@/core/database/dao/GoodsSkuPriceDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { isExtraPriceType } from '@/core/session/userData';
import type { BillType } from '../BillType';
import { type BillPartner, fieldText } from '../billRecord';
import { isPurchaseKind } from '../goods/billKinds';
import { CommonSvc } from '../goods/CommonSvc';
import { ownPriceType, PURCHASE_PRICE_TYPE, priceFieldOf } from '../goods/priceTypes';
import { isReturnedQuantity } from '../goods/returnCheck';
import { kindOf } from '../kinds/allKinds';
import type { PriceSource } from '../kinds/defineKind';
import {
  type Amount,
  type BillLine,
  deliversOwedGoods,
  getSKUKey,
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

/** Whether the company has switched the price type off, or all extra ones. */
function isSwitchedOff(sid: Id): boolean {
  if (isExtraPriceType(sid) && !params().isShowExtPrice()) return true;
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
  const own = ownPriceType(wanted);
  if (!first || own === undefined || isSwitchedOff(own)) return params().value('default_stdprice') ?? '';
  return String(allowed.some(({ sid }) => sameId(sid, own)) ? own : first.sid);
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

/** The company pays for the making of these goods. */
export const usesProcessPrice = (goods: Pick<MatModel, 'isprocess'>): boolean =>
  params().isOn('sales_aclist_use_processprice') && sameId(goods.isprocess, 1);

/** The list price that goods have on a bill. On purchases, a processing price may take the place of the purchase price. */
export const listPriceOn = (pricing: Pricing, goods: MatModel, type: string, skuPrice?: SkuPriceRow) =>
  (priceSourceOf(pricing) === 'purchase' && usesProcessPrice(goods) && numberOf(goods.processunitprice)) ||
  listPrice(goods, type, skuPrice);

// Discounts

/** The discount of all lines: the bill's or the partner's, by the discount mode. 0 when each line has its own. */
export function billWideDiscount(
  { customer, maindiscount }: Pick<Pricing, 'customer' | 'maindiscount'>,
  forceBillDiscount = false,
): number {
  if (forceBillDiscount || params().isBillDiscount()) return numberOf(maindiscount ?? 1);
  return params().isCustomerDiscount() ? numberOf(customer?.discount) || 1 : 0;
}

/** The discount of all lines is the partner's own. In the pro edition, bills take it over as theirs. */
const hasPartnerDiscount = ({ customer, maindiscount }: Pricing): boolean =>
  params().isCustomerDiscount() ||
  (params().isBillDiscount() &&
    container.resolve(UserStore).isProProductMode &&
    numberOf(maindiscount) === numberOf(customer?.discount));

/** A return credits what was paid, so it takes the discount of its last sale, and not the one that its partner has now. */
export const creditsPaid = ({ num }: Pick<BillLine, 'num'>, pricing: Pricing): boolean =>
  isReturnedQuantity(num, pricing.billType) && hasPartnerDiscount(pricing);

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

/** The discount that a new line takes: that of the bill or the partner, else that of the style. 0 without one. */
export const discountInForce = (goods: MatModel | undefined, pricing: Pricing): number =>
  billWideDiscount(pricing) || goodsDiscount(goods, pricing);

/** A copy of the line with the discount in force, its real price and its amount. */
export const withDiscountInForce = (
  line: BillLine,
  goods: MatModel | undefined,
  pricing: Pricing,
): BillLine => priceLine(line, pricing.rounding, discountInForce(goods, pricing));

// Whole bills

/**
 * What a line gets in place of its own fields, such as another price or discount. It keeps all others. Lines for which
 * this returns nothing stay as they are.
 */
export type Replacement = (line: BillLine, group: StyleGroup) => Partial<BillLine> | undefined;

/**
 * Gives lines other prices or discounts, and computes their amounts. Owed goods keep the price that was paid for them. A
 * group's own price fields follow its first line.
 */
export function repriceGroups(
  groups: StyleGroup[],
  rounding: LineRounding,
  replacement: Replacement,
): StyleGroup[] {
  const digits = params().getPriceRound();
  return mapKeeping(groups, (group) => {
    const details = mapKeeping(group.details, (line) => {
      const fields = deliversOwedGoods(line) ? undefined : replacement(line, group);
      if (!fields) return line;
      const changed = { ...line, ...fields };
      const keepsDecimals = isSpecialPriceSKU(changed) || isPriceMissing(changed.price);
      const price = keepsDecimals ? changed.price : round(Number(changed.price), digits);
      return priceLine({ ...changed, price }, rounding);
    });
    if (details === group.details) return group;
    const [first] = details;
    return { ...group, price: first?.price, discount: first?.discount, realprice: first?.realprice, details };
  });
}

type SkuPrices = ReadonlyMap<string, SkuPriceRow>;

/** The price of the line's price type. Nothing for a style without a record, which keeps its price. */
export function listPriceFields(
  line: BillLine,
  goods: MatModel | undefined,
  pricing: Pricing,
  skuPrices: SkuPrices,
): Pick<BillLine, 'price' | 'stdpricetype'> {
  if (!goods) return {};
  const stdpricetype = priceTypeOfLine(line, pricing);
  return {
    stdpricetype,
    price: listPriceOn(pricing, goods, stdpricetype, skuPrices.get(getSKUKey(line))) ?? 0,
  };
}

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
    const listed = matModel && listPriceOn(pricing, matModel, stdpricetype, skuPrices.get(getSKUKey(line)));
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
