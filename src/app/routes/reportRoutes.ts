import { defineRoutes, notBuilt } from './route';

export const reportRoutes = defineRoutes({
  CurrentInventoryFlow: notBuilt,
  RankByProfit: notBuilt,
  SaleAnalyseDetailsList: notBuilt,
  SaleStaticCustScreen: notBuilt,
  SaleSumByReturnGoodsDetail: notBuilt,
  StockIn: notBuilt,
  StockInDetail: notBuilt,
  StockOut: notBuilt,
  StockOutDetail: notBuilt,
  TableDetailForm: notBuilt,
});
