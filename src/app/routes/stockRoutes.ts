import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CheckGoodsForm: { id: string; type: 'delivery' | 'transferOut' };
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
