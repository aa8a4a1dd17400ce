/*
 * Declares the parameters of the balance and statement pages for customers, providers and `Logis`,
 * and maps each route name to a function that imports its screen. The two halves belong together:
 * the interface merges into `RouteParamList`, which types navigation, while the table supplies the
 * code to load. Most screens are exported by a module named after a store, so the path alone
 * doesn't tell which export is the page; each loader names it.
 */
import type { ReportParams } from '@/components/report/ReportParams';
import type { BillFormParams } from '@/pages/statistics/balances/bill-form/BillFormParams';
import type { OpenDetailParams } from '@/pages/statistics/balances/CustomerOpenDetailSheetStore';
import type { LogisStatementParams } from '@/pages/statistics/balances/LogisCreditDetailsListStore';
import type { StatementParams } from '@/pages/statistics/balances/lines/StatementParams';
import { defineRoutes } from './route';

/**
 * Merging adds these names to those that other route tables declare. A name declared twice must
 * have the same type in both places, or compilation fails.
 */
declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CustomerBySuperAllStatisticsList: StatementParams;
    CustomerBySuperDetailPdfExport: StatementParams;
    CustomerBySuperDetails: StatementParams;
    /**
     * This `BillFormParams` comes from the balances folder; it is not the type of the same name in
     * `@/billing/screen` that `LoadedPage` uses.
     */
    CustomerBySuperDetailsForm: BillFormParams;
    CustomerBySuperList: undefined;
    CustomerOpenDetailSheet: OpenDetailParams;
    /**
     * Takes just the two `prodate` fields of the report parameters, and may be opened without any.
     * `CustomerOpenDetailSheet` above requires its parameters.
     */
    CustomerOpenSheet: Pick<ReportParams, 'prodate1' | 'prodate2'> | undefined;
    CustomerShopCredit: undefined;
    CustomerShopCreditAllList: StatementParams;
    CustomerShopCreditDetailsList: StatementParams;
    CustomerShopCreditDetailsPdfExport: StatementParams;
    CustomerSumByDateList: undefined;
    CustomerTotalCreditAllStatistics: StatementParams;
    CustomerTotalCreditDetails: StatementParams;
    CustomerTotalCreditDetailsForm: BillFormParams;
    CustomerTotalCreditDetailsPdfExport: StatementParams;
    CustomerTotalCreditList: undefined;
    /**
     * Has a parameter type of its own, where the customer and provider details take
     * `StatementParams`.
     */
    LogisCreditDetailsList: LogisStatementParams;
    LogisSumCreditList: undefined;
    ProviderShopCredit: undefined;
    ProviderTotalCreditDetails: StatementParams;
    ProviderTotalCreditDetailsForm: BillFormParams;
    ProviderTotalCreditDetailsPdfExport: StatementParams;
    ProviderTotalCreditList: undefined;
  }
}

/**
 * `import()` resolves to a whole module, so each loader ends by picking the screen from it. The
 * keys must match the names declared above.
 */
export const balanceRoutes = defineRoutes({
  // The module's name has "Lists" where the route and the export have "List", so the path can't be
  // derived from the route name.
  CustomerBySuperAllStatisticsList: () =>
    import('@/pages/statistics/balances/lines/CustomerBySuperAllStatisticsListsStore').then(
      (page) => page.CustomerBySuperAllStatisticsListScreen,
    ),
  // "Detail" is singular in this route, its module and its export, unlike in
  // `CustomerBySuperDetails` and the other PDF routes.
  CustomerBySuperDetailPdfExport: () =>
    import('@/pages/statistics/balances/pdf-export/CustomerBySuperDetailPdfExportScreen').then(
      (page) => page.CustomerBySuperDetailPdfExportScreen,
    ),
  CustomerBySuperDetails: () =>
    import('@/pages/statistics/balances/lines/CustomerBySuperDetailsStore').then(
      (page) => page.CustomerBySuperDetailsScreen,
    ),
  CustomerBySuperDetailsForm: () =>
    import('@/pages/statistics/balances/bill-form/CustomerBySuperDetailsFormStore').then(
      (page) => page.CustomerBySuperDetailsFormScreen,
    ),
  CustomerBySuperList: () =>
    import('@/pages/statistics/balances/CustomerBySuperListStore').then(
      (page) => page.CustomerBySuperListScreen,
    ),
  CustomerOpenDetailSheet: () =>
    import('@/pages/statistics/balances/CustomerOpenDetailSheetStore').then(
      (page) => page.CustomerOpenDetailSheetScreen,
    ),
  CustomerOpenSheet: () =>
    import('@/pages/statistics/balances/CustomerOpenSheetStore').then((page) => page.CustomerOpenSheetScreen),
  CustomerShopCredit: () =>
    import('@/pages/statistics/balances/CustomerShopCreditStore').then(
      (page) => page.CustomerShopCreditScreen,
    ),
  CustomerShopCreditAllList: () =>
    import('@/pages/statistics/balances/lines/CustomerShopCreditAllListStore').then(
      (page) => page.CustomerShopCreditAllListScreen,
    ),
  CustomerShopCreditDetailsList: () =>
    import('@/pages/statistics/balances/lines/CustomerShopCreditDetailsListStore').then(
      (page) => page.CustomerShopCreditDetailsListScreen,
    ),
  // Loaded from a module named after a screen, while the PDF exports of the two `TotalCredit`
  // details come from store modules.
  CustomerShopCreditDetailsPdfExport: () =>
    import('@/pages/statistics/balances/pdf-export/CustomerShopCreditDetailsPdfExportScreen').then(
      (page) => page.CustomerShopCreditDetailsPdfExportScreen,
    ),
  CustomerSumByDateList: () =>
    import('@/pages/statistics/balances/CustomerSumByDateListStore').then(
      (page) => page.CustomerSumByDateListScreen,
    ),
  CustomerTotalCreditAllStatistics: () =>
    import('@/pages/statistics/balances/lines/CustomerTotalCreditAllStatisticsStore').then(
      (page) => page.CustomerTotalCreditAllStatisticsScreen,
    ),
  CustomerTotalCreditDetails: () =>
    import('@/pages/statistics/balances/lines/CustomerTotalCreditDetailsStore').then(
      (page) => page.CustomerTotalCreditDetailsScreen,
    ),
  CustomerTotalCreditDetailsForm: () =>
    import('@/pages/statistics/balances/bill-form/CustomerTotalCreditDetailsFormStore').then(
      (page) => page.CustomerTotalCreditDetailsFormScreen,
    ),
  CustomerTotalCreditDetailsPdfExport: () =>
    import('@/pages/statistics/balances/pdf-export/CustomerTotalCreditDetailsPdfExportStore').then(
      (page) => page.CustomerTotalCreditDetailsPdfExportScreen,
    ),
  CustomerTotalCreditList: () =>
    import('@/pages/statistics/balances/CustomerTotalCreditListStore').then(
      (page) => page.CustomerTotalCreditListScreen,
    ),
  // This details list lies directly in the balances folder, not in `lines` like those of customers
  // and providers. The same module supplies its parameter type.
  LogisCreditDetailsList: () =>
    import('@/pages/statistics/balances/LogisCreditDetailsListStore').then(
      (page) => page.LogisCreditDetailsListScreen,
    ),
  LogisSumCreditList: () =>
    import('@/pages/statistics/balances/LogisSumCreditListStore').then(
      (page) => page.LogisSumCreditListScreen,
    ),
  ProviderShopCredit: () =>
    import('@/pages/statistics/balances/ProviderShopCreditStore').then(
      (page) => page.ProviderShopCreditScreen,
    ),
  ProviderTotalCreditDetails: () =>
    import('@/pages/statistics/balances/lines/ProviderTotalCreditDetailsStore').then(
      (page) => page.ProviderTotalCreditDetailsScreen,
    ),
  // The form has a module apart from the details page, so opening the details doesn't by itself
  // run this import.
  ProviderTotalCreditDetailsForm: () =>
    import('@/pages/statistics/balances/bill-form/ProviderTotalCreditDetailsFormStore').then(
      (page) => page.ProviderTotalCreditDetailsFormScreen,
    ),
  ProviderTotalCreditDetailsPdfExport: () =>
    import('@/pages/statistics/balances/pdf-export/ProviderTotalCreditDetailsPdfExportStore').then(
      (page) => page.ProviderTotalCreditDetailsPdfExportScreen,
    ),
  ProviderTotalCreditList: () =>
    import('@/pages/statistics/balances/ProviderTotalCreditListStore').then(
      (page) => page.ProviderTotalCreditListScreen,
    ),
});
