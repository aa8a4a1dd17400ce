import type { ReportParams } from '@/components/report/ReportParams';
import type { AggregatePaymentParams } from '@/pages/statistics/payments/SaleAggregatePayDetailStore';
import type { ProfitAnalysisParams } from '@/pages/statistics/profit/ProfitAnalysisParams';
import type {
  SaleAnalysisParams,
  SaleDetailsParams,
} from '@/pages/statistics/sale-analysis/SaleAnalysisParams';
import type {
  CustomerMarketParams,
  ReturnedGoodsParams,
  StyleMarketParams,
} from '@/pages/statistics/sale-lines/SaleLinesParams';
import type { StaffSumParams } from '@/pages/statistics/staff-sum/StaffSumParams';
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
    ProfitAnalysis: ProfitAnalysisParams;
    ProfitLoss: undefined;
    ProfitScreen: ReportParams | undefined;
    PurchageAnalysis: ReportParams | undefined;
    PurchageSumByProviderReturn: ReportParams | undefined;
    PurchaseOrderAnalysisTable: ReportParams | undefined;
    PurchaseSaleStock: undefined;
    RankByProfit: Pick<ReportParams, 'prodate1' | 'prodate2'> | undefined;
    SaleAggregatePay: undefined;
    SaleAggregatePayDetail: AggregatePaymentParams | undefined;
    SaleAnalyseDetailsList: SaleDetailsParams;
    SaleAnalysisForm: SaleAnalysisParams | undefined;
    SaleBillDetailsList: undefined;
    SaleOrderAnalysisTable: ReportParams | undefined;
    SaleReturnTable: ReportParams | undefined;
    SaleSlowTable: ReportParams | undefined;
    SaleStaticCustScreen: StaffSumParams;
    SaleSumByCustomerMarketDetail: CustomerMarketParams;
    SaleSumByMoney: undefined;
    SaleSumByReplenishment: ReportParams | undefined;
    SaleSumByReturnGoods: undefined;
    SaleSumByReturnGoodsDetail: ReturnedGoodsParams;
    SaleSumByStyleCode: undefined;
    SaleSumByStyleCodeMarketDetails: StyleMarketParams;
    SaleWellTable: ReportParams | undefined;
    StaffSumDetailScreen: StaffSumParams;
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
  IncomeTableByOrder: () =>
    import('@/pages/statistics/payments/IncomeTableByOrderStore').then(
      (page) => page.IncomeTableByOrderScreen,
    ),
  InvDistribution: () =>
    import('@/pages/statistics/stock/InvDistributionScreen').then((page) => page.InvDistributionScreen),
  InventoryFlow: notBuilt,
  InvValueList: notBuilt,
  ProfitAnalysis: () =>
    import('@/pages/statistics/profit/ProfitAnalysisScreen').then((page) => page.ProfitAnalysisScreen),
  ProfitLoss: () =>
    import('@/pages/statistics/profit/GoodsProfitLossStore').then((page) => page.GoodsProfitLossScreen),
  ProfitScreen: () => import('@/pages/statistics/profit/ProfitScreen').then((page) => page.ProfitScreen),
  PurchageAnalysis: notBuilt,
  PurchageSumByProviderReturn: notBuilt,
  PurchaseOrderAnalysisTable: notBuilt,
  PurchaseSaleStock: () =>
    import('@/pages/statistics/stock/PurchaseSaleStockStore').then((page) => page.PurchaseSaleStockScreen),
  RankByProfit: () =>
    import('@/pages/statistics/profit/RankByProfitStore').then((page) => page.RankByProfitScreen),
  SaleAggregatePay: () =>
    import('@/pages/statistics/payments/SaleAggregatePayStore').then((page) => page.SaleAggregatePayScreen),
  SaleAggregatePayDetail: () =>
    import('@/pages/statistics/payments/SaleAggregatePayDetailScreen').then(
      (page) => page.SaleAggregatePayDetailScreen,
    ),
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
  SaleSlowTable: () =>
    import('@/pages/statistics/sellers/SaleSlowTableStore').then((page) => page.SaleSlowTableScreen),
  SaleStaticCustScreen: () =>
    import('@/pages/statistics/staff-sum/SaleStaticCustStore').then((page) => page.SaleStaticCustScreen),
  SaleSumByCustomerMarketDetail: () =>
    import('@/pages/statistics/sale-lines/SaleSumByCustomerMarketDetailStore').then(
      (page) => page.SaleSumByCustomerMarketDetailScreen,
    ),
  SaleSumByMoney: () =>
    import('@/pages/statistics/payments/SaleSumByMoneyStore').then((page) => page.SaleSumByMoneyScreen),
  SaleSumByReplenishment: () =>
    import('@/pages/statistics/repeat-sales/SaleSumByReplenishmentStore').then(
      (page) => page.SaleSumByReplenishmentScreen,
    ),
  SaleSumByReturnGoods: () =>
    import('@/pages/statistics/sale-lines/SaleSumByReturnGoodsStore').then(
      (page) => page.SaleSumByReturnGoodsScreen,
    ),
  SaleSumByReturnGoodsDetail: () =>
    import('@/pages/statistics/sale-lines/SaleSumByReturnGoodsDetailStore').then(
      (page) => page.SaleSumByReturnGoodsDetailScreen,
    ),
  SaleSumByStyleCode: () =>
    import('@/pages/statistics/sale-lines/SaleSumByStyleCodeStore').then(
      (page) => page.SaleSumByStyleCodeScreen,
    ),
  SaleSumByStyleCodeMarketDetails: () =>
    import('@/pages/statistics/sale-lines/SaleSumByStyleCodeMarketDetailsStore').then(
      (page) => page.SaleSumByStyleCodeMarketDetailsScreen,
    ),
  SaleWellTable: () =>
    import('@/pages/statistics/sellers/SaleWellTableStore').then((page) => page.SaleWellTableScreen),
  StaffSumDetailScreen: () =>
    import('@/pages/statistics/staff-sum/StaffSumDetailScreen').then((page) => page.StaffSumDetailScreen),
  StockIn: notBuilt,
  StockInDetail: notBuilt,
  StockOut: notBuilt,
  StockOutDetail: notBuilt,
  TableDetailForm: () =>
    import('@/pages/statistics/table-detail/TableDetailFormScreen').then(
      (page) => page.TableDetailFormScreen,
    ),
  TakeGoodsAnalysisForm: () =>
    import('@/pages/statistics/buying-analysis/SaleSumByMarketStore').then(
      (page) => page.TakeGoodsAnalysisFormScreen,
    ),
});
