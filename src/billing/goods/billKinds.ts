import { LastPriceBizType, SkuPriceBizType } from '@client/contract/selectMats';
import type { BillType } from '../BillType';
import { kindOf } from '../kinds/allKinds';

type KindOfBill = BillType | undefined;

/** Bills at a customer's prices and discounts. */
export const isSalesKind = (billType: KindOfBill): boolean => kindOf(billType)?.prices === 'sale';

/** Purchases and returns to the factory. */
export const usesPurchasePrice = (billType: KindOfBill): boolean => kindOf(billType)?.prices === 'purchase';

export const isPricedByService = (billType: KindOfBill): boolean =>
  kindOf(billType)?.isPricedByService === true;

/** Whose money a bill books; nothing for bills without payments. */
export function tradeSideOf(billType: KindOfBill): 'sale' | 'purchase' | undefined {
  const { hasPayments, side } = kindOf(billType) ?? {};
  return hasPayments && side !== 'stock' ? side : undefined;
}

export const isPurchaseKind = (billType: KindOfBill): boolean =>
  usesPurchasePrice(billType) && tradeSideOf(billType) === 'purchase';

export const isTransferKind = (billType: KindOfBill): boolean => kindOf(billType)?.prices === 'transfer';

/** Stock counts and transfers: bills without a partner. */
export const isStockKind = (billType: KindOfBill): boolean => kindOf(billType)?.side === 'stock';

export const skuPriceBizTypeOf = (billType: KindOfBill): SkuPriceBizType | undefined =>
  kindOf(billType)?.lastPrices;

/** The parameter that has style-level last prices taken from orders. */
export function lastPriceSourceOf(billType: KindOfBill): { biztype?: number } {
  const { saleOrder, purchaseOrder } = SkuPriceBizType;
  const source = skuPriceBizTypeOf(billType);
  if (source === saleOrder) return { biztype: LastPriceBizType.saleOrder };
  return source === purchaseOrder ? { biztype: LastPriceBizType.purchaseOrder } : {};
}

/** Bills that the partner's history is offered for: last prices and the goods bought before. */
export const hasPartnerHistory = (billType: KindOfBill): boolean => skuPriceBizTypeOf(billType) !== undefined;

/** Samples are lent at list prices. */
export const takesFixedPrices = (billType: KindOfBill): boolean =>
  isSalesKind(billType) && hasPartnerHistory(billType);
