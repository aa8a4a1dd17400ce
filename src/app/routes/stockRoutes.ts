import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { OpeningStockRow } from '@/pages/goods-flow/form/items/goodsFormItem';
import type { SkuAxes } from '@/pages/goods-flow/form/sku-table/skuAxes';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CheckGoodsForm: { id: string; type: 'delivery' | 'transferOut' };
    GoodsInvCreate: SkuAxes & { rows: OpeningStockRow[]; completeHandler(rows: OpeningStockRow[]): void };
    InventoryFormScreen: BillFormParams | undefined;
    TransferOutForm: BillFormParams | undefined;
  }
}

export const stockRoutes = defineRoutes({
  CheckGoodsForm: notBuilt,
  CheckGoodsOnLogisticForm: notBuilt,
  GoodsInvAdjust: notBuilt,
  GoodsInvCreate: notBuilt,
  InventoryDealFormScreen: notBuilt,
  InventoryFormScreen: notBuilt,
  TransferInForm: notBuilt,
  TransferOutForm: notBuilt,
  TransferOutFormByRequireGoods: notBuilt,
  FactoryReturnNoti: notBuilt,
  ReturnGoodsNotiForm: notBuilt,
  SaleReturnGoodsNotiForm: notBuilt,
  SampleClothingLendingForm: notBuilt,
  SampleClothingLendingList: notBuilt,
  SampleClothingRecordList: notBuilt,
  SampleClothingReturnRegister: notBuilt,
});
