import { i18n } from '@client/base/i18n/i18n';
import type { BarcodeChanges, BarcodeRow } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import type { FormItem } from '@/components/form-edit/formItem';
import { colorSizeKey } from './goodsRecord';

/** Items with one value per SKU, which an edit of several styles cannot set. */
const PER_SKU_ITEMS = ['colorsizeBarCode', 'maxminInv'];

/** The request that edits several styles: only visible items with a value take part. */
export function buildMultiEditParam(
  items: readonly Partial<Pick<FormItem, 'key' | 'hidden' | 'paramValue'>>[],
  pks: string,
) {
  const values: Record<string, unknown> = {};
  for (const { key, hidden, paramValue } of items) {
    if (key && !hidden && (paramValue ?? '') !== '' && !PER_SKU_ITEMS.includes(key)) values[key] = paramValue;
  }
  return { jsonparam: { ...values, pks } };
}

export interface SkuBarcode {
  /** See `colorSizeKey`. */
  key: string;
  code: string;
}

/** The barcodes of the SKUs that have one. */
export const barcodesIn = (rows: readonly BarcodeRow[]): SkuBarcode[] =>
  rows
    .filter(({ barcode }) => barcode)
    .map(({ colorId, sizeId, barcode }) => ({ key: colorSizeKey(colorId, sizeId), code: barcode }));

/** The request that saves the barcodes with a code. Throws if the server has no row for one of them. */
export function buildBarcodeParam(styleid: Id, barcodes: readonly SkuBarcode[], rows: readonly BarcodeRow[]) {
  const rowIds = new Map(rows.map(({ id, colorId, sizeId }) => [colorSizeKey(colorId, sizeId), id]));
  const filled = barcodes.filter(({ code }) => code);
  const jsonparam: BarcodeChanges = { styleid, details_maxidx: filled.length };
  filled.forEach(({ key, code }, index) => {
    const id = rowIds.get(key);
    if (!id) throw new Error(i18n.t('_goodsList.barcodeWithoutSku', { code }));
    jsonparam[`details_id_${index}`] = id;
    jsonparam[`details_pk_${index}`] = id;
    jsonparam[`details_barcode_${index}`] = code;
  });
  return { action: 'edit' as const, jsonparam };
}
