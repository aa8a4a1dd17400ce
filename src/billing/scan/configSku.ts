import { container } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import type { Color } from '@/core/database/entities/Color';
import type { Size } from '@/core/database/entities/Size';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { isPartnerId, isSalesKind } from '../goods/billKinds';
import { GoodsRecords } from '../goods/GoodsRecords';
import { MatSvc } from '../goods/MatSvc';
import {
  type BillLine,
  deliversOwedGoods,
  getSKUKey,
  isPriceEmptyOrZero,
  isSpecialPriceSKU,
  type MatModel,
} from '../lines/billLine';
import { hasSkuPrices, listPrice, type Pricing, priceNewLine, priceTypeOfLine } from '../money/pricing';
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
  /** The bill's lines of this style. The new line takes over their price, which the user may have changed. */
  held?: readonly BillLine[];
}

type PriceFields = Pick<
  BillLine,
  'price' | 'discount' | 'stdpricetype' | 'originalPrice' | 'loadLastPriceFlag'
>;

/** The user's scan quantity, in hands where goods are sold so. */
function scanQuantity({ size }: SkuRecords, { isReturn, uniCode }: NewLineOptions) {
  const sign = isReturn ? -1 : 1;
  if (uniCode) return { num: sign, _fromUniCode: uniCode };
  const count = sign * container.resolve(UserStore).scanNum;
  if (!container.resolve(BizParamsStore).isSaleGroup()) return { num: count };
  return { num: decimalMath.times(count, size.num || 1), groupnum: count, numberOfGroup: size.num || 0 };
}

function heldPrice(line: BillLine, matModel: MatModel, held: readonly BillLine[]): PriceFields | undefined {
  const priced = held.filter((other) => !deliversOwedGoods(other) && !isPriceEmptyOrZero(other.price));
  const ofColor = (other: BillLine) => sameId(other.mat_propdres_colorid, line.mat_propdres_colorid);
  const source =
    priced.find((other) => getSKUKey(other) === getSKUKey(line)) ??
    (hasSkuPrices(matModel) ? undefined : (priced.find(ofColor) ?? priced[0]));
  if (!source) return undefined;
  const { price, discount, stdpricetype, originalPrice, loadLastPriceFlag } = source;
  return { price, discount, stdpricetype, originalPrice, loadLastPriceFlag };
}

/** The partner's fixed or last price. A failed request leaves `loadLastPriceFlag` false, for a retry before saving. */
async function partnerPrice(line: BillLine, matModel: MatModel, pricing: Pricing): Promise<PriceFields> {
  const { billType } = pricing;
  const dwid = pricing.customer?.id;
  if (isSpecialPriceSKU(line) || !isPartnerId(dwid)) return {};
  const matSvc = container.resolve(MatSvc);
  const styleid = matModel.id;
  const fields: PriceFields = {};
  const request = async (): Promise<Pick<BillLine, 'price' | 'discount'> | undefined> => {
    if (container.resolve(BizParamsStore).isFixDiscount() && isSalesKind(billType)) {
      const shopid = container.resolve(UserStore).user?.invid;
      const pricetype = priceTypeOfLine(line, pricing);
      const { price } = await matSvc.selectMatsApi.fetchFixedSalePrice({ dwid, styleid, shopid, pricetype });
      fields.loadLastPriceFlag = true;
      return { price };
    }
    if (!hasSkuPrices(matModel)) return matSvc.loadLastPrice({ dwid, styleid, billType }, fields);
    const { mat_propdres_colorid: colorid, mat_propdres_sizeid: sizeid } = line;
    return matSvc.loadSkuLastPrice({ dwId: dwid, styleid, colorid, sizeid, bizType: billType }, fields);
  };
  try {
    const { price, discount } = (await request()) ?? {};
    return isPriceEmptyOrZero(price) ? fields : { ...fields, price, discount: numberOf(discount) || 1 };
  } catch (error) {
    kwlog(`configSKU price of style ${styleid}: ${error}`);
    return { loadLastPriceFlag: false };
  }
}

async function lookUpPrice(line: BillLine, matModel: MatModel, pricing: Pricing): Promise<PriceFields> {
  const stdpricetype = priceTypeOfLine(line, pricing);
  const [skuPrice, ofPartner] = await Promise.all([
    hasSkuPrices(matModel)
      ? container.resolve(GoodsRecords).readSkuPrice(matModel.id, getSKUKey(line))
      : undefined,
    partnerPrice(line, matModel, pricing),
  ]);
  const originalPrice = numberOf(listPrice(matModel, stdpricetype, skuPrice));
  const price = round(ofPartner.price ?? originalPrice, container.resolve(BizParamsStore).getPriceRound());
  return { stdpricetype, originalPrice, discount: 1, ...ofPartner, price };
}

/** The line at the price that its style has in `held`, else at the partner's or the list price, and discounted. */
export async function priceScannedLine(
  line: BillLine,
  matModel: MatModel,
  pricing: Pricing,
  held: readonly BillLine[] = [],
): Promise<BillLine> {
  const prices = heldPrice(line, matModel, held) ?? (await lookUpPrice(line, matModel, pricing));
  return priceNewLine({ ...line, key: getSKUKey(line), ...prices }, matModel, pricing);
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
