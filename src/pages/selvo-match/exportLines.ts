import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import type { SelvoDetail, SelvoRelation } from '@client/contract/selvo';
import { SelvoState } from '@client/contract/selvo';
import { type BillLine, joinSkuKey } from '@/billing/lines/billLine';
import { isMatched, type RemovedRows } from './selvoRows';

/** Goods on special offer. */
export interface SpecialGoodsTerms {
  styleIds: ReadonlySet<string>;
  remark?: string;
}

/** What the bill forms need to know of the exported styles. */
export interface ExportTerms {
  discountByStyleId?: ReadonlyMap<string, number>;
  special?: SpecialGoodsTerms;
}

const matchedRows = (rows: readonly SelvoDetail[], removed: RemovedRows) =>
  rows.filter((row) => !removed.has(row.rowKey) && isMatched(row));

export const buildSelvoSkuKey = (styleCode: string, colorName: string, sizeName: string): string =>
  JSON.stringify([styleCode, colorName, sizeName]);

const relationKey = ({ srcStyleCode, srcColorName, srcSizeName }: SelvoRelation) =>
  buildSelvoSkuKey(srcStyleCode, srcColorName, srcSizeName);

/** A partner's colour and size has one relation, the last one chosen. */
export const mergeSessionRel = (
  relations: readonly SelvoRelation[],
  relation: SelvoRelation,
): SelvoRelation[] => [...relations.filter((one) => relationKey(one) !== relationKey(relation)), relation];

export const buildSpecialFields = (
  styleId: string,
  special?: SpecialGoodsTerms,
): Pick<BillLine, 'specialpriceflag' | 'rem'> =>
  special?.styleIds.has(styleId)
    ? { specialpriceflag: 1, ...(special.remark && { rem: special.remark }) }
    : {};

/**
 * The lines for an own bill. They have no prices: the bill's form sets them. Equal SKUs are one line, but a sale and a
 * return never offset each other.
 */
export function buildExportSkus(
  rows: readonly SelvoDetail[],
  removed: RemovedRows,
  { discountByStyleId, special }: ExportTerms = {},
): BillLine[] {
  const lines = new Map<string, BillLine>();
  for (const row of matchedRows(rows, removed)) {
    const styleId = String(row.localStyleId);
    const [colorId, sizeId] = [String(row.localColorId), String(row.localSizeId)];
    const num = numberOf(row.num);
    const key = joinSkuKey(styleId, colorId, sizeId) + (num < 0 ? '_neg' : '');
    const held = lines.get(key);
    lines.set(
      key,
      held
        ? { ...held, num: decimalMath.plus(held.num, num) }
        : {
            mat_propdres_styleid: styleId,
            show_mat_propdres_styleid: row.localStyleCode,
            mat_propdres_style_name: row.localStyleName,
            mat_propdres_colorid: colorId,
            show_mat_propdres_colorid: row.localColorName,
            mat_propdres_sizeid: sizeId,
            show_mat_propdres_sizeid: row.localSizeName,
            mat_propdres_style_fileid: row.localFileid,
            num,
            discount: discountByStyleId?.get(styleId) ?? 1,
            ...buildSpecialFields(styleId, special),
            key,
          },
    );
  }
  return [...lines.values()];
}

export const collectSelvoExportStyleIds = (rows: readonly SelvoDetail[], removed: RemovedRows): string[] => [
  ...new Set(matchedRows(rows, removed).map(({ localStyleId }) => String(localStyleId))),
];

/** The relations to store: those behind kept rows that the service did not match by itself. */
export function buildCommitRelsParams(
  rows: readonly SelvoDetail[],
  removed: RemovedRows,
  sessionRels: readonly SelvoRelation[],
): { rels: SelvoRelation[] } {
  const keys = new Set(
    matchedRows(rows, removed)
      .filter(({ matchState }) => matchState !== SelvoState.exact)
      .map(({ styleCode, colorName, sizeName }) => buildSelvoSkuKey(styleCode, colorName, sizeName)),
  );
  return { rels: sessionRels.filter((relation) => keys.has(relationKey(relation))) };
}
