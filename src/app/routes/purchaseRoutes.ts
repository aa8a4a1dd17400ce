import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { PendingListParams } from '@/pages/pending-bills/pendingParams';
import { defineRoutes, notBuilt } from './route';

/** The provider that a list starts with. */
type ProviderFilterParams = { dwid?: string; dwName?: string };

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    PurchaseBillByOrderList: ProviderFilterParams | undefined;
    PurchaseBillForm: BillFormParams | undefined;
    PurchaseBillList: ProviderFilterParams | undefined;
    PurchaseOrderBillForm: BillFormParams | undefined;
    PurchasePendingBillList: PendingListParams | undefined;
    ScanInStorage: { url: string };
  }
}

export const purchaseRoutes = defineRoutes({
  PurchaseBatchBillForm: notBuilt,
  PurchaseBatchTempList: notBuilt,
  PurchaseBillByOrderForm: notBuilt,
  PurchaseBillByOrderList: notBuilt,
  PurchaseBillForm: notBuilt,
  PurchaseBillList: notBuilt,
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
