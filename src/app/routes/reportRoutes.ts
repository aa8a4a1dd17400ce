import { notBuilt, type RouteTable } from './route';

export const reportRoutes = {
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
} satisfies RouteTable;
