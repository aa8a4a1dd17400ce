import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { Color } from '@/core/database/entities/Color';
import type { Size } from '@/core/database/entities/Size';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { takesFixedPrices } from '../goods/billKinds';
import { GoodsRecords } from '../goods/GoodsRecords';
import { MatSvc } from '../goods/MatSvc';
import { type BillLine, getSKUKey, isSpecialPriceSKU, type MatModel, setsPrice } from '../lines/billLine';
import { newLinePrice, type PartnerPrices } from '../money/newLinePrice';
import { priceLine } from '../money/priceLine';
import {
  creditsPaid,
  discountMode,
  hasSkuPrices,
  listPriceOn,
  type Pricing,
  priceTypeOfLine,
} from '../money/pricing';
import { round } from '../money/rounding';

export interface SkuRecords {
  matModel: MatModel;
  color: Pick<Color, 'sid' | 'name'>;
  size: Pick<Size, 'sid' | 'name' | 'num'>;
}

export interface NewLineOptions {
  isReturn?: boolean;
  /** The unique code that names this one piece. */
  uniCode?: string;
  /** Refuses a size without pieces per pack where goods are sold in packs. */
  requiresPackSize?: boolean;
  /** The bill's lines of this style. The new line takes over their price, which the user may have changed. */
  held?: readonly BillLine[];
}

/** The user's scan quantity in pieces, counted in hands where goods are sold so. */
export function scanQuantity({ size }: SkuRecords, { isReturn, uniCode, requiresPackSize }: NewLineOptions) {
  const sign = isReturn ? -1 : 1;
  if (uniCode) return { num: sign, _fromUniCode: uniCode };
  const count = sign * container.resolve(UserStore).scanNum;
  const params = container.resolve(BizParamsStore);
  if (!params.isSaleGroup()) return { num: count };
  if (requiresPackSize && !(numberOf(size.num) > 0)) {
    const name = `${params.getSizeName()} ${size.name}`;
    throw new Error(`${i18n.t('setPiecesPerPackPrefix')}${name}${i18n.t('piecesPerPackFirstSuffix')}`);
  }
  return { num: decimalMath.times(count, size.num || 1), groupnum: count, numberOfGroup: size.num || 0 };
}

/** Returned goods are credited at the price of their sale, whatever new ones cost, unless both net out on one line. */
const sharesPrice = (line: BillLine, { num, isSingleSkuMat }: BillLine) =>
  Boolean(isSingleSkuMat) || numberOf(line.num) < 0 === numberOf(num) < 0;

/** The line whose price a new line of the style takes over. */
function heldLine(line: BillLine, matModel: MatModel, held: readonly BillLine[]): BillLine | undefined {
  const priced = held.filter((other) => setsPrice(other) && sharesPrice(line, other));
  const ofColor = (other: BillLine) => sameId(other.mat_propdres_colorid, line.mat_propdres_colorid);
  return (
    priced.find((other) => getSKUKey(other) === getSKUKey(line)) ??
    (hasSkuPrices(matModel) ? undefined : (priced.find(ofColor) ?? priced[0]))
  );
}

type FoundPrices = PartnerPrices & Pick<BillLine, 'stdpricetype' | 'originalPrice' | 'loadLastPriceFlag'>;

/** A failed request leaves `loadLastPriceFlag` false, for a retry before saving. */
async function loadPartnerPrices(line: BillLine, matModel: MatModel, pricing: Pricing): Promise<FoundPrices> {
  const { billType, customer } = pricing;
  const dwid = customer?.id;
  if (isSpecialPriceSKU(line) || !isIdSet(dwid)) return {};
  const matSvc = container.resolve(MatSvc);
  const styleid = matModel.id;
  const flag: Pick<BillLine, 'loadLastPriceFlag'> = {};
  try {
    if (container.resolve(BizParamsStore).isFixDiscount() && takesFixedPrices(billType)) {
      const shopid = container.resolve(UserStore).user?.invid;
      const pricetype = priceTypeOfLine(line, pricing);
      const request = { dwid, styleids: styleid, shopid, pricetype };
      const { dataList } = await matSvc.selectMatsApi.fetchFixedSalePriceBatch(request);
      return { fixedPrice: dataList?.[0]?.price, loadLastPriceFlag: true };
    }
    const { mat_propdres_colorid: colorid, mat_propdres_sizeid: sizeid } = line;
    const lastSale = await (hasSkuPrices(matModel)
      ? matSvc.loadSkuLastPrice({ dwId: dwid, styleid, colorid, sizeid, bizType: billType }, flag)
      : matSvc.loadLastPrice({ dwid, styleid, billType }, flag));
    return { ...flag, lastSale };
  } catch (error) {
    kwlog(`configSKU price of style ${styleid}: ${error}`);
    return { loadLastPriceFlag: false };
  }
}

async function lookUpPrices(line: BillLine, matModel: MatModel, pricing: Pricing): Promise<FoundPrices> {
  const stdpricetype = priceTypeOfLine(line, pricing);
  const [skuPrice, ofPartner] = await Promise.all([
    hasSkuPrices(matModel)
      ? container.resolve(GoodsRecords).readSkuPrice(matModel.id, getSKUKey(line))
      : undefined,
    loadPartnerPrices(line, matModel, pricing),
  ]);
  const originalPrice = numberOf(listPriceOn(pricing, matModel, stdpricetype, skuPrice));
  return { ...ofPartner, stdpricetype, originalPrice };
}

/** The line with its price and discount, which are those of `newLinePrice`. `held`: the bill's lines of the style. */
export async function priceScannedLine(
  line: BillLine,
  matModel: MatModel,
  pricing: Pricing,
  held: readonly BillLine[] = [],
): Promise<BillLine> {
  const source = heldLine(line, matModel, held);
  const found: FoundPrices = source ?? (await lookUpPrices(line, matModel, pricing));
  const { stdpricetype, originalPrice, loadLastPriceFlag, fixedPrice, lastSale } = found;
  const { price, discount } = newLinePrice({
    goods: { isSpecial: isSpecialPriceSKU(line), listPrice: originalPrice, discount: matModel.discount },
    partner: { discount: pricing.customer?.discount, fixedPrice, lastSale },
    bill: { held: source, discount: pricing.maindiscount },
    settings: { discountMode: discountMode(pricing), keepsLastDiscount: creditsPaid(line, pricing) },
  });
  const priced = {
    ...line,
    key: getSKUKey(line),
    stdpricetype,
    originalPrice,
    loadLastPriceFlag,
    discount,
    price: source ? price : round(numberOf(price), container.resolve(BizParamsStore).getPriceRound()),
  };
  return priceLine(priced, pricing.rounding);
}

/** A priced line for one scan of an SKU. */
export async function configSku(
  sku: SkuRecords,
  pricing: Pricing,
  options: NewLineOptions = {},
): Promise<BillLine> {
  const { matModel, color, size } = sku;
  const line: BillLine = {
    mat_propdres_styleid: matModel.id,
    show_mat_propdres_styleid: matModel.code,
    mat_propdres_style_name: matModel.name,
    mat_propdres_style_fileid: matModel.fileid,
    mat_propdres_style_unit: matModel.unit,
    mat_propdres_colorid: color.sid,
    show_mat_propdres_colorid: color.name,
    mat_propdres_sizeid: size.sid,
    show_mat_propdres_sizeid: size.name,
    specialpriceflag: matModel.special === '1' ? '1' : '0',
    ...scanQuantity(sku, options),
  };
  return priceScannedLine(line, matModel, pricing, options.held);
}
