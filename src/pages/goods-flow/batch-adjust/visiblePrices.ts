import { i18n } from '@client/base/i18n/i18n';
import { PriceId } from '@client/contract/goods';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

export interface VisiblePrice {
  /** `PriceId.purchase` or the `sid` of a price type. */
  priceType: string;
  name: string;
  /** The field of the goods record, which also names its sensitive-field right. */
  field: string;
}

/** The prices of a style that the user may see, the purchase price first. */
export function visiblePrices(bizParamsStore: BizParamsStore): VisiblePrice[] {
  const purchase = { priceType: PriceId.purchase, name: i18n.t('purchasePrice'), field: 'purprice' };
  return [
    ...(bizParamsStore.isSensitivePurprice() ? [purchase] : []),
    ...bizParamsStore.availableSensitivePriceType.map(({ sid, name }) => ({
      priceType: String(sid),
      name,
      field: `stdprice${sid}`,
    })),
  ];
}
