import type { ReportParams } from '@/components/report/ReportParams';
import type {
  SaleAnalysisParams,
  SaleDetailsParams,
} from '@/pages/statistics/sale-analysis/SaleAnalysisParams';
import type { TableDetailParams } from '@/pages/statistics/table-detail/TableDetailParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CheckProfitLossList: undefined;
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
    CurrentSpuInv: undefined;
    /** `styleCodeName` is the page's title. */
    InvDistribution: { styleid: string; styleCodeName: string };
    InventoryFlow: undefined;
    InvValueList: undefined;
    PurchageAnalysis: undefined;
    PurchageSumByProviderReturn: undefined;
    PurchaseOrderAnalysisTable: undefined;
    PurchaseSaleStock: undefined;
    SaleAnalyseDetailsList: SaleDetailsParams;
    SaleAnalysisForm: SaleAnalysisParams | undefined;
    SaleBillDetailsList: undefined;
    SaleOrderAnalysisTable: undefined;
    SaleReturnTable: ReportParams | undefined;
    SaleSlowTable: undefined;
    SaleStaticCustScreen: undefined;
    SaleSumByReplenishment: undefined;
    /** The filters of the list, with the shop as `invid`. */
    SaleSumByReturnGoodsDetail: { payload: Record<string, unknown> };
    SaleWellTable: undefined;
    StockIn: undefined;
    StockOut: undefined;
    TableDetailForm: TableDetailParams;
  }
}

export const reportRoutes = defineRoutes({
  CheckProfitLossList: notBuilt,
  CurrentInventoryFlow: notBuilt,
  CurrentSpuInv: notBuilt,
  InvDistribution: () =>
    import('@/pages/statistics/stock/InvDistributionScreen').then((page) => page.InvDistributionScreen),
  InventoryFlow: notBuilt,
  InvValueList: notBuilt,
  PurchageAnalysis: notBuilt,
  PurchageSumByProviderReturn: notBuilt,
  PurchaseOrderAnalysisTable: notBuilt,
  PurchaseSaleStock: () =>
    import('@/pages/statistics/stock/PurchaseSaleStockStore').then((page) => page.PurchaseSaleStockScreen),
  RankByProfit: notBuilt,
  SaleAnalyseDetailsList: () =>
    import('@/pages/statistics/sale-analysis/SaleAnalyseDetailsListScreen').then(
      (page) => page.SaleAnalyseDetailsListScreen,
    ),
  SaleAnalysisForm: () =>
    import('@/pages/statistics/sale-analysis/SaleAnalysisFormScreen').then(
      (page) => page.SaleAnalysisFormScreen,
    ),
  SaleBillDetailsList: () =>
    import('@/pages/statistics/sales/SaleBillDetailsListStore').then(
      (page) => page.SaleBillDetailsListScreen,
    ),
  SaleOrderAnalysisTable: notBuilt,
  SaleReturnTable: () =>
    import('@/pages/statistics/sale-returns/SaleReturnTableStore').then((page) => page.SaleReturnTableScreen),
  SaleSlowTable: notBuilt,
  SaleStaticCustScreen: notBuilt,
  SaleSumByReplenishment: notBuilt,
  SaleSumByReturnGoodsDetail: notBuilt,
  SaleWellTable: notBuilt,
  StockIn: notBuilt,
  StockInDetail: notBuilt,
  StockOut: notBuilt,
  StockOutDetail: notBuilt,
  TableDetailForm: () =>
    import('@/pages/statistics/table-detail/TableDetailFormScreen').then(
      (page) => page.TableDetailFormScreen,
    ),
});
