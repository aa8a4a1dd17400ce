import { SkuPriceBizType } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { BillType } from '../BillType';

const oneOf =
  (...kinds: BillType[]) =>
  (billType: BillType | undefined): boolean =>
    billType !== undefined && kinds.includes(billType);

/** Bills at a customer's prices and discounts. */
export const isSalesKind = oneOf(BillType.Sale, BillType.SaleOrder, BillType.SaleReturnNoti);

export const isPurchaseKind = oneOf(BillType.Purchase, BillType.PurchaseOrder, BillType.PurchaseBatch);

/** Purchases and returns to the factory. */
export const usesPurchasePrice = (billType: BillType | undefined): boolean =>
  isPurchaseKind(billType) || billType === BillType.FactoryReturnNoti;

export const isTransferKind = oneOf(BillType.transferOut, BillType.transterIn);

/** Stock counts and transfers: bills without a partner. */
export const isStockKind = oneOf(
  BillType.check,
  BillType.transferOut,
  BillType.transterIn,
  BillType.transferWaiting,
);

/** Bills that the partner's history is offered for: last prices and the goods bought before. */
export const hasPartnerHistory = (billType: BillType | undefined): boolean =>
  isSalesKind(billType) || billType === BillType.Purchase || billType === BillType.PurchaseOrder;

const SKU_PRICE_BIZ_TYPES: Partial<Record<BillType, SkuPriceBizType>> = {
  [BillType.Purchase]: SkuPriceBizType.purchase,
  [BillType.PurchaseOrder]: SkuPriceBizType.purchaseOrder,
  [BillType.SaleOrder]: SkuPriceBizType.saleOrder,
  [BillType.Sale]: SkuPriceBizType.sale,
  [BillType.SaleReturnNoti]: SkuPriceBizType.sale,
};

export const skuPriceBizTypeOf = (billType: BillType | undefined): SkuPriceBizType | undefined =>
  billType === undefined ? undefined : SKU_PRICE_BIZ_TYPES[billType];

/** "0" is the id of a bill without a customer or provider. */
export const isPartnerId = (dwid: Id | undefined): dwid is Id => Boolean(dwid) && String(dwid) !== '0';
