import { i18n } from '@client/base/i18n/i18n';
import { PriceId } from '@client/contract/goods';
import type { PricedStockResult } from '@client/contract/stock';

export interface PriceCol {
  priceType: string;
  /** The key of its values in rows and sums. */
  colKey: string;
  label: string;
}

/** The price columns that the response describes, in the order in which they are shown. */
export function parsePriceCols({ fieldStatus }: Pick<PricedStockResult, 'fieldStatus'>): PriceCol[] {
  const { content } = fieldStatus ?? {};
  if (!content || typeof content !== 'object') return [];
  const columns = Object.entries(content).flatMap(([colKey, column]) => {
    if (!column || typeof column !== 'object' || column.type === 'hidden') return [];
    if (column.priceType === undefined || column.priceType === null) return [];
    const priceType = String(column.priceType);
    const place = Number.parseFloat(String(column.colIndex ?? ''));
    const label =
      String(column.label ?? '') ||
      (priceType === PriceId.purchase ? i18n.t('_invValueByPrice.purPrice') : '');
    return [{ priceType, colKey, label, place: Number.isNaN(place) ? Number.POSITIVE_INFINITY : place }];
  });
  return columns
    .sort((a, b) => (a.place === b.place ? 0 : a.place - b.place))
    .map(({ place: _, ...column }) => column);
}
