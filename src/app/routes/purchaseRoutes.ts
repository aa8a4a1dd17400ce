import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { PendingListParams } from '@/pages/pending-bills/pendingParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    PurchaseBillForm: BillFormParams | undefined;
    PurchaseOrderBillForm: BillFormParams | undefined;
    PurchasePendingBillList: PendingListParams | undefined;
    ScanInStorage: { url: string };
  }
}

export const purchaseRoutes = defineRoutes({
  PurchaseBatchBillForm: notBuilt,
  PurchaseBatchTempList: notBuilt,
  PurchaseBillByOrderForm: notBuilt,
  PurchaseBillForm: notBuilt,
  PurchaseOrderBillForm: notBuilt,
  PurchasePendingBillList: () =>
    import('@/pages/pending-bills/PurchasePendingBillListScreen').then(
      (page) => page.PurchasePendingBillListScreen,
    ),
  ScanInStorage: notBuilt,
  ScanInStorageGoodsEditScreen: notBuilt,
  ScanInStorageSalePriceEdit: notBuilt,
  WaitPurchaseForm: notBuilt,
});
