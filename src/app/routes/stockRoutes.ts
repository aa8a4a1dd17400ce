import type { GoodsRecord } from '@client/contract/goods';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { OpeningStockRow } from '@/pages/goods-flow/form/items/goodsFormItem';
import type { SkuAxes } from '@/pages/goods-flow/form/sku-table/skuAxes';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CheckGoodsForm: { id: string; type: 'delivery' | 'transferOut' };
    /** `pk` is the parent's id if `model` is a sub-style. */
    GoodsInvAdjust: { model: GoodsRecord; pk: string; name: string; code: string; fileid?: string };
    /** Without `pk`, the adjustments of all styles. */
    GoodsInvAdjustHistory: { pk: string } | undefined;
    GoodsInvCreate: SkuAxes & { rows: OpeningStockRow[]; completeHandler(rows: OpeningStockRow[]): void };
    InventoryFormScreen: BillFormParams | undefined;
    InventoryHandleListScreen: undefined;
    InventoryListScreen: undefined;
    RequireGoodsForm: BillFormParams | undefined;
    TransferDetailIn: undefined;
    TransferDetailOut: undefined;
    TransferInList: undefined;
    TransferOutForm: BillFormParams | undefined;
    TransferOutList: undefined;
  }
}

export const stockRoutes = defineRoutes({
  CheckGoodsForm: notBuilt,
  CheckGoodsOnLogisticForm: notBuilt,
  GoodsInvAdjust: notBuilt,
  GoodsInvAdjustHistory: notBuilt,
  GoodsInvCreate: notBuilt,
  InventoryDealFormScreen: notBuilt,
  InventoryFormScreen: notBuilt,
  InventoryHandleListScreen: notBuilt,
  InventoryListScreen: notBuilt,
  RequireGoodsForm: () =>
    import('@/pages/transfer-flow/require-goods-form/RequireGoodsFormScreen').then(
      (page) => page.RequireGoodsFormScreen,
    ),
  TransferDetailIn: notBuilt,
  TransferDetailOut: notBuilt,
  TransferInForm: notBuilt,
  TransferInList: notBuilt,
  TransferOutForm: () =>
    import('@/pages/transfer-flow/transfer-out-form/TransferOutFormScreen').then(
      (page) => page.TransferOutFormScreen,
    ),
  TransferOutFormByRequireGoods: notBuilt,
  FactoryReturnNoti: notBuilt,
  ReturnGoodsNotiForm: notBuilt,
  SaleReturnGoodsNotiForm: notBuilt,
  SampleClothingLendingForm: notBuilt,
  SampleClothingLendingList: notBuilt,
  SampleClothingRecordList: notBuilt,
  SampleClothingReturnRegister: notBuilt,
  TransferOutList: notBuilt,
});
