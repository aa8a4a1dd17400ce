import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import type { BillLabelsParams } from '@/core/print/openBillLabels';
import type { LabelLine } from '@/core/print/printRequest';

/** One colour and size of a style. `num` is the number of labels. */
export interface LabelRow extends LabelLine {
  key: string;
  num: number;
  mat_propdres_style_name?: string;
  /** The style's code. */
  show_mat_propdres_styleid?: string;
  show_mat_propdres_colorid?: string;
  show_mat_propdres_sizeid?: string;
  mat_propdres_style_fileid?: string;
  specialpriceflag?: '0' | '1';
  /** The stock of the user's shop. */
  invnum?: number;
}

/** A style with the fields of its first row. */
export interface LabelStyle extends LabelRow {
  details: readonly LabelRow[];
  isExpand: boolean;
}

export const skuKeyOf = (row: Omit<LabelLine, 'num'>): string =>
  [row.mat_propdres_styleid, row.mat_propdres_colorid, row.mat_propdres_sizeid].join('_');

export const totalOf = (rows: readonly LabelRow[]): number =>
  numberUtil.toFixed(rows.reduce((sum, { num }) => decimalMath.plus(sum, num), 0));

/** Sets the quantity or adds to it, as a whole number. A negative result leaves the row as it is. */
export function withQuantity(row: LabelRow, value: number, replace: boolean): LabelRow {
  const num = replace ? value : decimalMath.plus(row.num, value);
  return num >= 0 ? { ...row, num: numberUtil.toFixed(num) } : row;
}

/** `BillType.Purchase` and `BillType.PurchaseOrder`. */
const PURCHASES: readonly unknown[] = [2, 3];

/** Returned goods get labels too, unless they go back to the provider. */
export const rowsOfBill = ({ skus, billType }: BillLabelsParams): LabelRow[] =>
  skus.flatMap(({ overData, data }) =>
    data
      .filter(({ num }) => num >= 0 || !PURCHASES.includes(billType))
      .map((line) => {
        const ids = {
          mat_propdres_styleid: overData.styleId,
          mat_propdres_colorid: line.colorId,
          mat_propdres_sizeid: line.sizeId,
        };
        return {
          ...ids,
          key: skuKeyOf(ids),
          num: Math.abs(line.num),
          mat_propdres_style_name: overData.styleName,
          show_mat_propdres_styleid: overData.styleCode,
          show_mat_propdres_colorid: line.colorName,
          show_mat_propdres_sizeid: line.sizeName,
          mat_propdres_style_fileid: overData.fileId,
        };
      }),
  );
