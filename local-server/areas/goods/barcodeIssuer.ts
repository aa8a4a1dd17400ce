import { type AccountSet, defineTable } from '../../core/AccountSet';
import { barcode, skus } from '../../seed/goods';

/** One row, with the last serial number that was given out. */
const serials = defineTable('barcodeSerials', (set) => [{ id: '1', last: set.table(skus).all().length }]);

/** Returns a function that makes new barcodes. A withdrawn code is never reused: old labels must not scan as other goods. */
export function barcodeIssuer(set: AccountSet): () => string {
  const table = set.table(serials);
  const used = new Set(
    set
      .table(skus)
      .all()
      .map((sku) => sku.barcode),
  );
  return () => {
    let { last } = table.get('1');
    do last += 1;
    while (used.has(barcode(last)));
    table.change('1', { last });
    return barcode(last);
  };
}
