import { type BillLine, isPriceMissing } from '../lines/billLine';

/** Writes the draft again once the prices of lines that came without them have been fetched. */
export function persistDraftAfterPricing(
  store: { readonly skus: readonly BillLine[]; cacheFormData?(): void },
  log: (text: string) => void,
) {
  log(`取价链完成补写草稿 缺价行=${store.skus.filter(({ price }) => isPriceMissing(price)).length}`);
  store.cacheFormData?.();
}
