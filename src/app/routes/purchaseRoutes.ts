import { notBuilt, type RouteTable } from './route';

export const purchaseRoutes = {
  PurchaseBatchBillForm: notBuilt,
  PurchaseBatchTempList: notBuilt,
  PurchaseBillByOrderForm: notBuilt,
  PurchaseBillForm: notBuilt,
  PurchaseOrderBillForm: notBuilt,
  ScanInStorage: notBuilt,
  ScanInStorageGoodsEditScreen: notBuilt,
  ScanInStorageSalePriceEdit: notBuilt,
  WaitPurchaseForm: notBuilt,
} satisfies RouteTable;
