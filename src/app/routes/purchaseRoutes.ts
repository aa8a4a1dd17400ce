import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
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
