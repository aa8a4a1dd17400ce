import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { type BillLine, getSKUKey, joinSkuKey } from '@/billing/lines/billLine';
import type { OwedDetail } from '../sale-deliver/owedGroups';

/** The `capability` of a line that changes what is owed. */
const OWED_GOODS = '4';

/** A line that changes the quantity owed on an earlier bill. `num` is the difference. */
export interface OwedLine extends BillLine {
  __owingNum?: number;
}

export function owedLine({ style, sku }: OwedDetail, newNum: number): OwedLine {
  const owingNum = numberOf(sku.owingNum);
  const num = decimalMath.minus(newNum, owingNum);
  const price = numberOf(sku.price);
  return {
    mat_propdres_colorid: String(sku.colorId),
    show_mat_propdres_colorid: sku.colorName,
    mat_propdres_sizeid: String(sku.sizeId),
    show_mat_propdres_sizeid: sku.sizeName,
    repFlag: '0',
    realprice: String(sku.realPrice),
    price: String(sku.price),
    restNum: owingNum,
    billid: String(sku.id),
    mat_propdres_styleid: String(style.id),
    show_mat_propdres_styleid: style.code,
    mat_propdres_style_name: style.name,
    num,
    total: decimalMath.times(num, price),
    discount: price ? decimalMath.divide(numberOf(sku.realPrice), price) : 1,
    capability: OWED_GOODS,
    mat_propdres_style_fileid: style.fileId,
    __owingNum: owingNum,
  };
}

/** Equal to the `detailKey` of the line that is changed. */
export const changeKey = (line: BillLine): string => `${line.billid}_${getSKUKey(line)}`;

export const detailKey = ({ style, sku }: OwedDetail): string =>
  `${sku.id}_${joinSkuKey(style.id, sku.colorId, sku.sizeId)}`;
