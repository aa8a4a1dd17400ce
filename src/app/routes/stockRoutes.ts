import { notBuilt, type RouteTable } from './route';

export const stockRoutes = {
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
} satisfies RouteTable;
