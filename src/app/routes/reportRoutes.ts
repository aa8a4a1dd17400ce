import type { TableDetailParams } from '@/pages/statistics/table-detail/TableDetailParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    /** `id` is the id of the SKU, `invid` that of the shop. */
    CurrentInventoryFlow: {
      id: string;
      invid: string;
      code: string;
      name: string;
      fileid?: string;
      thumbUrl?: string;
      color: string;
      size: string;
    };
    TableDetailForm: TableDetailParams;
  }
}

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
  TableDetailForm: () =>
    import('@/pages/statistics/table-detail/TableDetailFormScreen').then(
      (page) => page.TableDetailFormScreen,
    ),
});
