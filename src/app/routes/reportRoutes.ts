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
    CollectionDetailsScreen: ReportParams | undefined;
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
    IncomeTableByOrder: undefined;
    /** `styleCodeName` is the page's title. */
    InvDistribution: { styleid: string; styleCodeName: string };
    InventoryFlow: undefined;
    InvValueList: ReportParams | undefined;
    ProfitLoss: undefined;
    ProfitScreen: ReportParams | undefined;
    PurchageAnalysis: ReportParams | undefined;
    PurchageSumByProviderReturn: ReportParams | undefined;
    PurchaseOrderAnalysisTable: ReportParams | undefined;
    PurchaseSaleStock: undefined;
    RankByProfit: Pick<ReportParams, 'prodate1' | 'prodate2'> | undefined;
    SaleAggregatePay: undefined;
    SaleAnalyseDetailsList: SaleDetailsParams;
    SaleAnalysisForm: SaleAnalysisParams | undefined;
    SaleBillDetailsList: undefined;
    SaleOrderAnalysisTable: ReportParams | undefined;
    SaleReturnTable: ReportParams | undefined;
    SaleSlowTable: ReportParams | undefined;
    SaleStaticCustScreen: undefined;
    SaleSumByMoney: undefined;
    SaleSumByReplenishment: ReportParams | undefined;
    /** The filters of the list, with the shop as `invid`. */
    SaleSumByReturnGoodsDetail: { payload: Record<string, unknown> };
    SaleWellTable: ReportParams | undefined;
    StaffSumDetailScreen: ReportParams & { staffId: string; staffName: string };
    StockIn: undefined;
    StockOut: undefined;
    TableDetailForm: TableDetailParams;
    TakeGoodsAnalysisForm: ReportParams | undefined;
  }
}

export const reportRoutes = defineRoutes({
  CheckProfitLossList: notBuilt,
  CollectionDetailsScreen: () =>
    import('@/pages/statistics/collections/CollectionDetailsScreen').then(
      (page) => page.CollectionDetailsScreen,
    ),
  CurrentInventoryFlow: notBuilt,
  CurrentSpuInv: notBuilt,
  IncomeTableByOrder: notBuilt,
  InvDistribution: () =>
    import('@/pages/statistics/stock/InvDistributionScreen').then((page) => page.InvDistributionScreen),
  InventoryFlow: notBuilt,
  InvValueList: notBuilt,
  ProfitLoss: notBuilt,
  ProfitScreen: notBuilt,
  PurchageAnalysis: notBuilt,
  PurchageSumByProviderReturn: notBuilt,
  PurchaseOrderAnalysisTable: notBuilt,
  PurchaseSaleStock: () =>
    import('@/pages/statistics/stock/PurchaseSaleStockStore').then((page) => page.PurchaseSaleStockScreen),
  RankByProfit: notBuilt,
  SaleAggregatePay: notBuilt,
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
  SaleSumByMoney: notBuilt,
  SaleSumByReplenishment: notBuilt,
  SaleSumByReturnGoodsDetail: notBuilt,
  SaleWellTable: notBuilt,
  StaffSumDetailScreen: notBuilt,
  StockIn: notBuilt,
  StockInDetail: notBuilt,
  StockOut: notBuilt,
  StockOutDetail: notBuilt,
  TableDetailForm: () =>
    import('@/pages/statistics/table-detail/TableDetailFormScreen').then(
      (page) => page.TableDetailFormScreen,
    ),
  TakeGoodsAnalysisForm: notBuilt,
});
