/*
 * Declares the pages that move, count, adjust and lend stock, and maps them to loaders that import
 * each screen on demand. Simple lists take no parameters, forms for one existing bill require its
 * id, and general bill forms accept an optional `BillFormParams`. Some routes carry more than
 * plain data: two of them hand a callback to the page they open. The declarations merge with those
 * of the other route files, so a name that appears in two files must have the same type in both.
 */
import type { GoodsRecord } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { FilterDefaults } from '@/components/list-filter/filterRow';
import type { OpeningStockRow } from '@/pages/goods-flow/form/items/goodsFormItem';
import type { SkuAxes } from '@/pages/goods-flow/form/sku-table/skuAxes';
import type { InventoryListParams } from '@/pages/stock-count/list/InventoryList';
import type { CheckGoodsParams } from '@/pages/transfer-flow/check-goods/CheckGoodsParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    /** `id` is the bill that sent picked goods. */
    CheckGoodsOnLogisticForm: { id: Id; refresh?(): void };
    CheckGoods: undefined;
    CheckGoodsForm: CheckGoodsParams;
    /**
     * Repeats the declaration in `returnNoticeRoutes.ts`, which also holds the loader. TypeScript
     * accepts a repeated property in merged interfaces only if the types are identical, so giving
     * this page parameters means changing both places.
     */
    FactoryReturnNoti: undefined;
    /** `pk` is the parent's id if `model` is a sub-style. */
    GoodsInvAdjust: { model: GoodsRecord; pk: string; name: string; code: string; fileid?: string };
    /** Without `pk`, the adjustments of all styles. */
    GoodsInvAdjustHistory: { pk: string } | undefined;
    /**
     * The caller passes the axes of `SkuAxes` and the current rows, and gets rows back through
     * `completeHandler` instead of a return value. A function does not survive serialization:
     * `JSON.stringify` would drop the handler, so these parameters work only while they stay in
     * memory.
     */
    GoodsInvCreate: SkuAxes & { rows: OpeningStockRow[]; completeHandler(rows: OpeningStockRow[]): void };
    InventoryDealFormScreen: undefined;
    /**
     * `BillFormParams` also serves the requisition, sample lending and transfer-out forms below,
     * and the sale order form in `saleRoutes.ts`. A new required field there would affect the
     * callers of all of them that pass parameters.
     */
    InventoryFormScreen: BillFormParams | undefined;
    InventoryHandleListScreen: undefined;
    InventoryListScreen: InventoryListParams | undefined;
    RequireGoodsForm: BillFormParams | undefined;
    SampleClothingLendingForm: BillFormParams | undefined;
    SampleClothingLendingList: undefined;
    SampleClothingRecordList: undefined;
    SampleClothingReturnRegister: undefined;
    TransferDetailIn: undefined;
    TransferDetailOut: undefined;
    TransferInCheckGoods: undefined;
    /** `billType`: `transferWaiting` for a transfer to receive. Default: a received one. */
    TransferInForm: { id: string; billType?: BillType };
    /** `defaultValue`: filters of the transfers to receive. */
    TransferInList: { defaultValue?: FilterDefaults } | undefined;
    TransferOutByRequireGoods: undefined;
    TransferOutCheckGoods: undefined;
    TransferOutForm: BillFormParams | undefined;
    /** The requisition to answer, and its number. */
    TransferOutFormByRequireGoods: { id: string; billno?: string };
    TransferOutList: undefined;
  }
}

export const stockRoutes = defineRoutes({
  CheckGoods: () =>
    import('@/pages/transfer-flow/check-lists/CheckGoodsScreen').then((page) => page.CheckGoodsScreen),
  CheckGoodsForm: () =>
    import('@/pages/transfer-flow/check-goods/CheckGoodsFormScreen').then(
      (page) => page.CheckGoodsFormScreen,
    ),
  // The screen comes from the `wms` pages, not from `transfer-flow` like the two checking routes
  // above, and its export is named after the delivery bill.
  CheckGoodsOnLogisticForm: () =>
    import('@/pages/wms/check-goods/warehouseCheckScreens').then((page) => page.DeliverBillVerifyScreen),
  GoodsInvAdjust: () =>
    import('@/pages/goods-flow/stock-adjustment/GoodsInvAdjustScreen').then(
      (page) => page.GoodsInvAdjustScreen,
    ),
  GoodsInvAdjustHistory: () =>
    import('@/pages/goods-flow/stock-adjustment/GoodsInvAdjustHistoryScreen').then(
      (page) => page.GoodsInvAdjustHistoryScreen,
    ),
  // Passes the callback from the declaration straight to the screen's props; the loader itself
  // never sees the parameters, as it takes no arguments.
  GoodsInvCreate: () =>
    import('@/pages/goods-flow/form/opening-stock/GoodsInvCreateScreen').then(
      (page) => page.GoodsInvCreateScreen,
    ),
  InventoryDealFormScreen: () =>
    import('@/pages/stock-count/handling/InventoryDealFormScreen').then(
      (page) => page.InventoryDealFormScreen,
    ),
  InventoryFormScreen: () =>
    import('@/pages/stock-count/form/InventoryFormScreen').then((page) => page.InventoryFormScreen),
  InventoryHandleListScreen: () =>
    import('@/pages/stock-count/handling/InventoryHandleListScreen').then(
      (page) => page.InventoryHandleListScreen,
    ),
  InventoryListScreen: () =>
    import('@/pages/stock-count/list/InventoryListScreen').then((page) => page.InventoryListScreen),
  RequireGoodsForm: () =>
    import('@/pages/transfer-flow/require-goods-form/RequireGoodsFormScreen').then(
      (page) => page.RequireGoodsFormScreen,
    ),
  // The file's name is spelled `Transder`, here and in the outgoing counterpart, while the export
  // says `Transfer`. Both have to stay as the module has them.
  TransferDetailIn: () =>
    import('@/pages/transfer-flow/transfer-details/TransderDetailInStore').then(
      (page) => page.TransferDetailInScreen,
    ),
  TransferDetailOut: () =>
    import('@/pages/transfer-flow/transfer-details/TransderDetailOutStore').then(
      (page) => page.TransferDetailOutScreen,
    ),
  TransferInCheckGoods: () =>
    import('@/pages/transfer-flow/check-lists/TransferInCheckGoodsScreen').then(
      (page) => page.TransferInCheckGoodsScreen,
    ),
  TransferInForm: () =>
    import('@/pages/transfer-flow/transfer-in-form/TransferInFormScreen').then(
      (page) => page.TransferInFormScreen,
    ),
  // `TransferScreen` is the list of incoming transfers. The outgoing list is a separate screen
  // with its own route, `TransferOutList`, and takes no filters from its caller.
  TransferInList: () =>
    import('@/pages/transfer-flow/transfer-lists/TransferScreen').then((page) => page.TransferScreen),
  // Takes no parameters, while `TransferOutFormByRequireGoods` needs the id of one requisition.
  // Their screens differ by one word, `Goods` against `Form`, so check which is meant before
  // editing either.
  TransferOutByRequireGoods: () =>
    import('@/pages/transfer-flow/answer-requisition/TransferOutByRequireGoodsScreen').then(
      (page) => page.TransferOutByRequireGoodsScreen,
    ),
  TransferOutCheckGoods: () =>
    import('@/pages/transfer-flow/check-lists/TransferOutCheckGoodsScreen').then(
      (page) => page.TransferOutCheckGoodsScreen,
    ),
  TransferOutForm: () =>
    import('@/pages/transfer-flow/transfer-out-form/TransferOutFormScreen').then(
      (page) => page.TransferOutFormScreen,
    ),
  TransferOutFormByRequireGoods: () =>
    import('@/pages/transfer-flow/answer-requisition/TransferOutByRequireFormScreen').then(
      (page) => page.TransferOutByRequireFormScreen,
    ),
  SampleClothingLendingForm: () =>
    import('@/pages/sample-lending/form/SampleClothingLendingFormScreen').then(
      (page) => page.SampleClothingLendingFormScreen,
    ),
  SampleClothingLendingList: () =>
    import('@/pages/sample-lending/list/SampleClothingLendingListScreen').then(
      (page) => page.SampleClothingLendingListScreen,
    ),
  // The screen is exported from a store module, unlike the other sample lending routes, which load
  // modules named after their screens.
  SampleClothingRecordList: () =>
    import('@/pages/sample-lending/list/SampleClothingRecordListStore').then(
      (page) => page.SampleClothingRecordListScreen,
    ),
  SampleClothingReturnRegister: () =>
    import('@/pages/sample-lending/register/SampleClothingReturnRegisterScreen').then(
      (page) => page.SampleClothingReturnRegisterScreen,
    ),
  TransferOutList: () =>
    import('@/pages/transfer-flow/transfer-lists/TransferOutListScreen').then(
      (page) => page.TransferOutListScreen,
    ),
});
