import type { StartingLines } from '@/billing/goods/pickingParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    PurchaseBillForm: StartingLines | undefined;
    PurchaseOrderBillForm: StartingLines | undefined;
    ScanInStorage: { url: string };
  }
}

export const purchaseRoutes = defineRoutes({
  PurchaseBatchBillForm: notBuilt,
  PurchaseBatchTempList: notBuilt,
  PurchaseBillByOrderForm: notBuilt,
  PurchaseBillForm: notBuilt,
  PurchaseOrderBillForm: notBuilt,
  ScanInStorage: notBuilt,
  ScanInStorageGoodsEditScreen: notBuilt,
  ScanInStorageSalePriceEdit: notBuilt,
  WaitPurchaseForm: notBuilt,
});
