import { codesOf } from '../../book/forms/readLines';
import type { AccountSet } from '../../core/AccountSet';
import { skus } from '../../seed/goods';

/** The unique codes of a request. It may also have ordinary barcodes, which name no single piece. */
export function pieceCodes(set: AccountSet, codes?: string): string[] {
  const scanned = codesOf(codes);
  if (!scanned.length) return [];
  const barcodes = new Set(
    set
      .table(skus)
      .all()
      .map(({ barcode }) => barcode),
  );
  return scanned.filter((code) => !barcodes.has(code));
}
