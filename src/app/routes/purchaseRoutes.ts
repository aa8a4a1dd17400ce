/*
 * Gives the purchasing pages their route names, parameter types and loaders: bills, orders,
 * receiving, scanning into stock and replenishment. The entries merged into `RouteParamList` type
 * the calls, and `purchaseRoutes` imports the page behind a name when its loader runs. Forms that
 * start from an existing order or delivery require its `id`, while the general bill forms can also
 * be opened empty-handed. The two scan editors work on a style handed to them and return their
 * changes through a callback.
 */
import type { OrderNeedParams } from '@client/contract/purchaseOrders';
import type { PriceType } from '@client/contract/session';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { PendingListParams } from '@/pages/pending-bills/pendingParams';
import type { BatchTempListParams } from '@/pages/purchase-flow/purchase-batch/BatchTempListParams';
import type { OrdersToReceiveParams } from '@/pages/purchase-flow/purchase-by-order-list/OrdersToReceiveParams';
import type { ScanInStorageParams } from '@/pages/purchase-flow/scan-in-storage/ScanInStorageParams';
import type { ScanSpu } from '@/pages/purchase-flow/scan-in-storage/ScanSpu';
import { defineRoutes } from './route';

/** The provider that a list starts with. */
type ProviderFilterParams = { dwid?: string; dwName?: string };

/**
 * `ProviderFilterParams` stays local to this file, so callers get its shape through the route
 * entry and not by importing it.
 */
declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    AIPurchaseScreen: undefined;
    /** A saved bill opens in the form for one provider. */
    PurchaseBatchBillForm: BillFormParams | undefined;
    /**
     * Parameters are required here, unlike for the form of the same batch flow, which can be
     * opened without any.
     */
    PurchaseBatchTempList: BatchTempListParams;
    /** The order to receive. */
    PurchaseBillByOrderForm: { id: string };
    PurchaseBillByOrderList: OrdersToReceiveParams | undefined;
    /**
     * This form, the batch form and the order form share `BillFormParams`, so a field added for
     * one of them is offered to the callers of all three.
     */
    PurchaseBillForm: BillFormParams | undefined;
    /**
     * Both fields are optional as well as the whole object. A caller may therefore pass `dwid`
     * without `dwName`, and the page can't count on having a name to show.
     */
    PurchaseBillList: ProviderFilterParams | undefined;
    PurchaseOrderBillList: undefined;
    PurchaseOrderBillForm: BillFormParams | undefined;
    /** The provider to order from, and the sales to buy for. */
    PurchaseOrderBySaleOrderForm: OrderNeedParams;
    PurchaseOrderBySaleOrderList: undefined;
    PurchasePendingBillList: PendingListParams | undefined;
    ReplenishList: undefined;
    /** With `url`, the code of a partner's bill. Otherwise the page starts with the camera. */
    ScanInStorage: ScanInStorageParams;
    ScanInStorageGoodsEditScreen: {
      spu: ScanSpu;
      priceTypeItems: PriceType[];
      /**
       * The answer is wrapped in `jsonparam` and is partial, so the caller merges the fields that
       * are present into its own `spu`; replacing the whole object would drop the others.
       */
      onConfirm(answer: { jsonparam: Partial<ScanSpu> }): void;
    };
    ScanInStorageSalePriceEdit: {
      spu: ScanSpu;
      priceTypeItems: PriceType[];
      /**
       * Here the changes come as two arguments, a key and the partial prices, without the
       * `jsonparam` wrapper of the goods editor. One handler can't serve both routes.
       */
      editSpuPriceCompleteHandler(key: string, prices: Partial<ScanSpu>): void;
    };
    SmartReplenishList: undefined;
    /** The delivery to receive. */
    WaitPurchaseForm: { id: string };
    WaitPurchaseList: undefined;
  }
}

export const purchaseRoutes = defineRoutes({
  AIPurchaseScreen: () =>
    import('@/pages/purchase-flow/ai-purchase/AIPurchaseScreen').then((page) => page.AIPurchaseScreen),
  PurchaseBatchBillForm: () =>
    import('@/pages/purchase-flow/purchase-batch/PurchaseBatchBillFormScreen').then(
      (page) => page.PurchaseBatchBillFormScreen,
    ),
  PurchaseBatchTempList: () =>
    import('@/pages/purchase-flow/purchase-batch/PurchaseBatchTempListScreen').then(
      (page) => page.PurchaseBatchTempListScreen,
    ),
  PurchaseBillByOrderForm: () =>
    import('@/pages/purchase-flow/purchase-by-order-form/PurchaseBillByOrderFormScreen').then(
      (page) => page.PurchaseBillByOrderFormScreen,
    ),
  // The component is exported under the short name `PurchaseList`; the page for `PurchaseBillList`
  // is a different module.
  PurchaseBillByOrderList: () =>
    import('@/pages/purchase-flow/purchase-by-order-list/PurchaseList').then((page) => page.PurchaseList),
  PurchaseBillForm: () =>
    import('@/pages/purchase-flow/purchase-bill-form/PurchaseBillFormScreen').then(
      (page) => page.PurchaseBillFormScreen,
    ),
  PurchaseBillList: () =>
    import('@/pages/purchase-flow/purchase-lists/PurchaseBillListScreen').then(
      (page) => page.PurchaseBillListScreen,
    ),
  PurchaseOrderBillForm: () =>
    import('@/pages/purchase-flow/purchase-order-form/PurchaseOrderBillFormScreen').then(
      (page) => page.PurchaseOrderBillFormScreen,
    ),
  PurchaseOrderBillList: () =>
    import('@/pages/purchase-flow/purchase-lists/PurchaseOrderBillListScreen').then(
      (page) => page.PurchaseOrderBillListScreen,
    ),
  PurchaseOrderBySaleOrderForm: () =>
    import('@/pages/purchase-flow/purchase-from-sales/PurchaseOrderBySaleOrderFormScreen').then(
      (page) => page.PurchaseOrderBySaleOrderFormScreen,
    ),
  PurchaseOrderBySaleOrderList: () =>
    import('@/pages/purchase-flow/purchase-from-sales/PurchaseOrderBySaleOrderListScreen').then(
      (page) => page.PurchaseOrderBySaleOrderListScreen,
    ),
  // Lives in the folder for pending bills, outside `purchase-flow`, and takes its parameter type
  // from there too.
  PurchasePendingBillList: () =>
    import('@/pages/pending-bills/PurchasePendingBillListScreen').then(
      (page) => page.PurchasePendingBillListScreen,
    ),
  // Opens the replenishment cart. The page named `ReplenishListScreen` belongs to
  // `SmartReplenishList` below, so go by the route name and not by the component's.
  ReplenishList: () =>
    import('@/pages/replenish/cart/ReplenishGoodsList').then((page) => page.ReplenishGoodsList),
  ScanInStorage: () =>
    import('@/pages/purchase-flow/scan-in-storage/ScanInStorageScreen').then(
      (page) => page.ScanInStorageScreen,
    ),
  ScanInStorageGoodsEditScreen: () =>
    import('@/pages/purchase-flow/scan-in-storage/goods-edit/ScanInStorageGoodsEditScreen').then(
      (page) => page.ScanInStorageGoodsEditScreen,
    ),
  // Sits in the `goods-edit` folder next to the goods editor and receives the same `spu` and
  // `priceTypeItems`, so a change to either field concerns both pages.
  ScanInStorageSalePriceEdit: () =>
    import('@/pages/purchase-flow/scan-in-storage/goods-edit/ScanInStorageSalePriceEditScreen').then(
      (page) => page.ScanInStorageSalePriceEditScreen,
    ),
  SmartReplenishList: () =>
    import('@/pages/replenish/list/ReplenishListScreen').then((page) => page.ReplenishListScreen),
  WaitPurchaseForm: () =>
    import('@/pages/purchase-flow/wait-purchase/WaitPurchaseFormScreen').then(
      (page) => page.WaitPurchaseFormScreen,
    ),
  // The list takes no parameters; `WaitPurchaseForm` needs the `id` of one delivery.
  WaitPurchaseList: () =>
    import('@/pages/purchase-flow/wait-purchase/WaitPurchaseScreen').then((page) => page.WaitPurchaseScreen),
});
