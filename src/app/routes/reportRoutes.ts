/*
 * Ties the names of the statistics and report pages to the parameters they take and to the code
 * that shows them. The interface part exists only for the compiler; the table below it is a plain
 * object of functions that stay idle until called. Calling one starts a dynamic import and
 * resolves to a single named export of that module, so a report's code is not fetched when this
 * table is built. `defineRoutes` links the halves: it looks up each table key in `RouteParamList`
 * and compares the screen's props with the type found there. The parameter types come in through
 * `import type`, which is erased, so naming a page's module there does not load it.
 */
import type { ReportParams } from '@/components/report/ReportParams';
import type { AggregatePaymentParams } from '@/pages/statistics/payments/SaleAggregatePayDetailStore';
import type { ProfitAnalysisParams } from '@/pages/statistics/profit/ProfitAnalysisParams';
import type { ProviderReturnParams } from '@/pages/statistics/purchases/PurchageSumByProviderReturnStore';
import type { PurchaseOrderDetailParams } from '@/pages/statistics/purchases/PurchaseOrderDetailParams';
import type {
  SaleAnalysisParams,
  SaleDetailsParams,
} from '@/pages/statistics/sale-analysis/SaleAnalysisParams';
import type {
  CustomerMarketParams,
  ReturnedGoodsParams,
  StyleMarketParams,
} from '@/pages/statistics/sale-lines/SaleLinesParams';
import type {
  OrderDetailsParams,
  StyleOrdersParams,
} from '@/pages/statistics/sale-orders/OrderDetailsParams';
import type { StaffSumParams } from '@/pages/statistics/staff-sum/StaffSumParams';
import type { SkuFlowParams } from '@/pages/statistics/stock/CurrentInventoryFlowStore';
import type { StyleStockParams } from '@/pages/statistics/stock/CurrentInventoryListStore';
import type { StockValueDetailsParams } from '@/pages/statistics/stock/INvValueDetailsListStore';
import type { ValueByPriceParams } from '@/pages/statistics/stock/InvValueByPriceListStore';
import type { TableDetailParams } from '@/pages/statistics/table-detail/TableDetailParams';
import { defineRoutes } from './route';

/**
 * Because this file has imports it is a module, so this block adds to the existing
 * `RouteParamList` rather than declaring a new module. Interface declarations merge, which lets
 * each route file contribute its own names. The path must resolve to the same module that
 * `route.ts` imports `RouteName` from, or the names would not reach the check in `defineRoutes`.
 */
declare module '@/core/navigation/RouteParamList' {
  // Three forms of value are used. `undefined` alone means the page takes nothing, a bare type
  // means the caller must supply it, and a type joined with `undefined` means the page can also be
  // opened without parameters, so its screen has to cope with having none. Moving a route from the
  // second form to the third therefore puts a new case on the screen, not just on its callers.
  interface RouteParamList {
    CheckProfitLossList: undefined;
    CollectionDetailsScreen: ReportParams | undefined;
    CurrentInventoryFlow: SkuFlowParams;
    CurrentInventoryList: StyleStockParams;
    CurrentSpuInv: undefined;
    /**
     * The customer, provider, shop and staff detail routes all take `OrderDetailsParams`, so a
     * field made required in that type must be supplied by the callers of all four.
     */
    CustomerDetailByStyle: OrderDetailsParams;
    IncomeTableByOrder: undefined;
    /** `styleCodeName` is the page's title. */
    InvDistribution: { styleid: string; styleCodeName: string };
    InventoryFlow: undefined;
    /**
     * Parameters are optional here but required for `InvValueDetailsList` just below, so only this
     * one of the two can be opened bare.
     */
    InvValueByPriceList: ValueByPriceParams | undefined;
    InvValueDetailsList: StockValueDetailsParams;
    InvValueList: ReportParams | undefined;
    ProfitAnalysis: ProfitAnalysisParams;
    ProfitLoss: undefined;
    ProfitScreen: ReportParams | undefined;
    ProviderDetailByStyle: OrderDetailsParams;
    PurchageAnalysis: ReportParams | undefined;
    PurchageBillDetailsList: undefined;
    PurchageSumByProviderReturn: ProviderReturnParams | undefined;
    PurchaseOrderAnalysisTable: ReportParams | undefined;
    PurchaseOrderDetail: PurchaseOrderDetailParams;
    PurchaseSaleStock: undefined;
    RankByProfit: ReportParams | undefined;
    SaleAggregatePay: undefined;
    SaleAggregatePayDetail: AggregatePaymentParams | undefined;
    SaleAnalyseDetailsList: SaleDetailsParams;
    SaleAnalysisForm: SaleAnalysisParams | undefined;
    SaleBillDetailsList: undefined;
    SaleOrderAnalysisTable: ReportParams | undefined;
    SaleReturnTable: ReportParams | undefined;
    SaleSlowTable: ReportParams | undefined;
    /**
     * Shares `StaffSumParams` with `StaffSumDetailScreen`; a change to that type has to suit both
     * screens.
     */
    SaleStaticCustScreen: StaffSumParams;
    SaleSumByCustomerMarketDetail: CustomerMarketParams;
    SaleSumByMoney: undefined;
    SaleSumByReplenishment: ReportParams | undefined;
    SaleSumByReturnGoods: undefined;
    SaleSumByReturnGoodsDetail: ReturnedGoodsParams;
    SaleSumByStyleCode: undefined;
    SaleSumByStyleCodeMarketDetails: StyleMarketParams;
    SaleWellTable: ReportParams | undefined;
    ShopDetailByStyle: OrderDetailsParams;
    StaffDetail: OrderDetailsParams;
    StaffSumDetailScreen: StaffSumParams;
    StockIn: undefined;
    /**
     * Needs just the style's id, in the same shape as `StockOutDetail`. The key is spelled
     * `styleid`, all in lower case, and a caller that writes `styleId` does not satisfy the type.
     */
    StockInDetail: { styleid: string };
    StockOut: undefined;
    StockOutDetail: { styleid: string };
    StyleDetailByCustomer: StyleOrdersParams;
    TableDetailForm: TableDetailParams;
    TakeGoodsAnalysisForm: ReportParams | undefined;
  }
}

/**
 * `defineRoutes` returns this same object, so its checks cost nothing at run time. For the key
 * `CurrentInventoryFlow`, it finds `SkuFlowParams` above and demands a loader whose screen accepts
 * those parameters; a key that is not declared gets the type `never`, which no loader can satisfy.
 * The reverse is not checked: a name declared above but absent here raises no error at this call.
 * None of the loaders catches a failed import, so the rejection passes to whoever called the
 * loader.
 */
export const reportRoutes = defineRoutes({
  CheckProfitLossList: () =>
    import('@/pages/statistics/stock/CheckProfitLossListStore').then(
      (page) => page.CheckProfitLossListScreen,
    ),
  CollectionDetailsScreen: () =>
    import('@/pages/statistics/collections/CollectionDetailsScreen').then(
      (page) => page.CollectionDetailsScreen,
    ),
  CurrentInventoryFlow: () =>
    import('@/pages/statistics/stock/CurrentInventoryFlowStore').then(
      (page) => page.CurrentInventoryFlowScreen,
    ),
  // The screen is loaded from its own module, while its parameter type is declared in
  // `CurrentInventoryListStore`; changing the parameters means editing the store's module, not
  // this one.
  CurrentInventoryList: () =>
    import('@/pages/statistics/stock/CurrentInventoryListScreen').then(
      (page) => page.CurrentInventoryListScreen,
    ),
  CurrentSpuInv: () =>
    import('@/pages/statistics/stock/CurrentSpuInvStore').then((page) => page.CurrentSpuInvScreen),
  // Resolves to the same component as `ShopDetailByStyle`. The two remain separate routes with
  // their own names, but a change to `OrderDetailByStyleScreen` shows in both. The module is
  // evaluated once, so opening the second route after the first reuses the code already loaded.
  CustomerDetailByStyle: () =>
    import('@/pages/statistics/sale-orders/OrderDetailByStyleStore').then(
      (page) => page.OrderDetailByStyleScreen,
    ),
  IncomeTableByOrder: () =>
    import('@/pages/statistics/payments/IncomeTableByOrderStore').then(
      (page) => page.IncomeTableByOrderScreen,
    ),
  InvDistribution: () =>
    import('@/pages/statistics/stock/InvDistributionScreen').then((page) => page.InvDistributionScreen),
  InventoryFlow: () =>
    import('@/pages/statistics/stock/InventoryFlowStore').then((page) => page.InventoryFlowScreen),
  InvValueByPriceList: () =>
    import('@/pages/statistics/stock/InvValueByPriceListStore').then(
      (page) => page.InvValueByPriceListScreen,
    ),
  // The path really begins with `INv`, as in the type import at the top. Module paths are
  // case-sensitive on many systems, so both must keep the spelling of the file's name.
  InvValueDetailsList: () =>
    import('@/pages/statistics/stock/INvValueDetailsListStore').then(
      (page) => page.InvValueDetailsListScreen,
    ),
  InvValueList: () =>
    import('@/pages/statistics/stock/InvValueListStore').then((page) => page.InvValueListScreen),
  ProfitAnalysis: () =>
    import('@/pages/statistics/profit/ProfitAnalysisScreen').then((page) => page.ProfitAnalysisScreen),
  // The route's name and the screen's name differ here. Callers navigate by the key `ProfitLoss`,
  // while `GoodsProfitLossScreen` must match the module's export.
  ProfitLoss: () =>
    import('@/pages/statistics/profit/GoodsProfitLossStore').then((page) => page.GoodsProfitLossScreen),
  ProfitScreen: () => import('@/pages/statistics/profit/ProfitScreen').then((page) => page.ProfitScreen),
  // Comes from the same module as the customer and shop details but picks a different export, so
  // the provider page can vary without touching the other two.
  ProviderDetailByStyle: () =>
    import('@/pages/statistics/sale-orders/OrderDetailByStyleStore').then(
      (page) => page.ProviderDetailByStyleScreen,
    ),
  PurchageAnalysis: () =>
    import('@/pages/statistics/purchases/PurchageAnalysisFormStore').then(
      (page) => page.PurchageAnalysisScreen,
    ),
  PurchageBillDetailsList: () =>
    import('@/pages/statistics/purchases/PurchageBillDetailsListStore').then(
      (page) => page.PurchageBillDetailsListScreen,
    ),
  // The module supplies both the screen and `ProviderReturnParams`. Only this `import()` fetches
  // it at run time; turning the type import above into a value import would pull the page in
  // together with the route table.
  PurchageSumByProviderReturn: () =>
    import('@/pages/statistics/purchases/PurchageSumByProviderReturnStore').then(
      (page) => page.PurchageSumByProviderReturnScreen,
    ),
  PurchaseOrderAnalysisTable: () =>
    import('@/pages/statistics/purchases/PurchaseOrderAnalysisTableStore').then(
      (page) => page.PurchaseOrderAnalysisTableScreen,
    ),
  PurchaseOrderDetail: () =>
    import('@/pages/statistics/purchases/PurchaseOrderDetailStore').then(
      (page) => page.PurchaseOrderDetailScreen,
    ),
  PurchaseSaleStock: () =>
    import('@/pages/statistics/stock/PurchaseSaleStockStore').then((page) => page.PurchaseSaleStockScreen),
  RankByProfit: () =>
    import('@/pages/statistics/profit/RankByProfitStore').then((page) => page.RankByProfitScreen),
  SaleAggregatePay: () =>
    import('@/pages/statistics/payments/SaleAggregatePayStore').then((page) => page.SaleAggregatePayScreen),
  // Unlike `SaleAggregatePay`, which loads its screen from a store module, this one has a separate
  // screen module; the store is named above only for its parameter type.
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
  SaleOrderAnalysisTable: () =>
    import('@/pages/statistics/sale-orders/SaleOrderAnalysisTableStore').then(
      (page) => page.SaleOrderAnalysisTableScreen,
    ),
  SaleReturnTable: () =>
    import('@/pages/statistics/sale-returns/SaleReturnTableStore').then((page) => page.SaleReturnTableScreen),
  SaleSlowTable: () =>
    import('@/pages/statistics/sellers/SaleSlowTableStore').then((page) => page.SaleSlowTableScreen),
  // The key ends in `Screen` while the module ends in `Store`. The key is what callers use, so it
  // can't be changed to match the file without changing them too.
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
  ShopDetailByStyle: () =>
    import('@/pages/statistics/sale-orders/OrderDetailByStyleStore').then(
      (page) => page.OrderDetailByStyleScreen,
    ),
  StaffDetail: () =>
    import('@/pages/statistics/sale-orders/StaffDetailStore').then((page) => page.StaffDetailScreen),
  StaffSumDetailScreen: () =>
    import('@/pages/statistics/staff-sum/StaffSumDetailScreen').then((page) => page.StaffSumDetailScreen),
  StockIn: () => import('@/pages/statistics/stock/StockInStore').then((page) => page.StockInScreen),
  // `StockInDetail` and `StockOutDetail` share one module and differ only in the export they pick.
  // Swapping the two exports would still compile as far as the parameters go, since both routes
  // take `{ styleid: string }`.
  StockInDetail: () =>
    import('@/pages/statistics/stock/StockAlertDetail').then((page) => page.StockInDetailScreen),
  StockOut: () => import('@/pages/statistics/stock/StockOutStore').then((page) => page.StockOutScreen),
  StockOutDetail: () =>
    import('@/pages/statistics/stock/StockAlertDetail').then((page) => page.StockOutDetailScreen),
  StyleDetailByCustomer: () =>
    import('@/pages/statistics/sale-orders/StyleDetailByCustomerStore').then(
      (page) => page.StyleDetailByCustomerScreen,
    ),
  TableDetailForm: () =>
    import('@/pages/statistics/table-detail/TableDetailFormScreen').then(
      (page) => page.TableDetailFormScreen,
    ),
  // The module's name gives no hint of this route: `TakeGoodsAnalysisFormScreen` is exported from
  // `SaleSumByMarketStore`.
  TakeGoodsAnalysisForm: () =>
    import('@/pages/statistics/buying-analysis/SaleSumByMarketStore').then(
      (page) => page.TakeGoodsAnalysisFormScreen,
    ),
});
