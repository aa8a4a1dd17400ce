import { notBuilt, type RouteTable } from './route';

export const goodsRoutes = {
  GoodsBatchAdjustHistory: notBuilt,
  GoodsCustomerBuyDetails: notBuilt,
  GoodsCustomerBuyFlow: notBuilt,
  GoodsDesignerList: notBuilt,
  GoodsDetails: notBuilt,
  GoodsExecStandardList: notBuilt,
  GoodsExecStandEdit: notBuilt,
  GoodsForm: notBuilt,
  GoodsSafeClassEdit: notBuilt,
  GoodsSafeClassList: notBuilt,
  GoodsSKUInvRemind: notBuilt,
  GoodsStatisticsScreen: notBuilt,
  GoodsWashingList: notBuilt,
  MultiImgsEditScreen: notBuilt,
  SetGoodsColor: notBuilt,
  TotalGoodsInv: notBuilt,
  UnicodeDetail: notBuilt,
} satisfies RouteTable;
