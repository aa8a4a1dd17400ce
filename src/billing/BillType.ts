import { BillType } from '@client/contract/BillType';

export { BillType };

/** The server's bill type id, for the kinds that take part in unique-code checks. */
export const billTransformMap: Readonly<Partial<Record<BillType, string>>> = {
  [BillType.Sale]: '21',
  [BillType.Purchase]: '10',
  [BillType.PurchaseBatch]: '10',
};

/** The default limit of lines per bill. */
export const DEFAULT_MAX_DETAIL_NUM = 500;
