/*
 * Declares the pages for sale bills, sale orders, agency bills, special goods and picking goods,
 * and maps each name to a loader that imports its screen when called. The parameter types are
 * gathered from the billing modules and from the pages themselves, all through `import type`, so
 * none of that code is loaded with the table. Several routes lead into the same modules, and two
 * of them share one loader outright. `defineRoutes` compares every loader with the parameters
 * declared for its name.
 */
import type {
  SpecialGoodsDetailParams,
  SpecialGoodsEditParams,
  SpecialGoodsParams,
} from '@/billing/charges/chargeParams';
import type { SelectMatDetailParams, SelectMatsParams } from '@/billing/goods/pickingParams';
import type { SkuEditParams } from '@/billing/line-editor/SkuEditParams';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { ReportParams } from '@/components/report/ReportParams';
import type { PendingListParams } from '@/pages/pending-bills/pendingParams';
import type { AgencyReceiptSearch } from '@/pages/sale-flow/agency/AgencyRecieveMoneyListStore';
import type { AgencyBillChoiceParams } from '@/pages/sale-flow/agency/SaleBillAgencyVerfitySelectListStore';
import type {
  AgencyEditParams,
  SaleBillFormParams,
} from '@/pages/sale-flow/sale-bill-form/SaleBillFormParams';
import type { OrderListParams } from '@/pages/sale-flow/sale-order-list/saleOrderFilters';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    AgencyRecieveMoneyList: AgencyReceiptSearch | undefined;
    SaleBillAgencyEdit: AgencyEditParams;
    SaleBillAgencyVertify: undefined;
    SaleBillAgencyVerfitySelectList: AgencyBillChoiceParams;
    /**
     * The id is required, so unlike `SaleBillForm` this form can't be opened blank.
     */
    SaleBillByOrderForm: { id: string };
    SaleBillByOrderList: OrderListParams | undefined;
    SaleBillForm: SaleBillFormParams | undefined;
    /**
     * Takes a single field of `ReportParams`. A caller that writes another report field in the
     * object literal gets a type error, so widen the `Pick` if the list is to read more.
     */
    SaleBillList: Pick<ReportParams, 'defaultFilterParams'> | undefined;
    SaleByOrderScreen: OrderListParams | undefined;
    SaleOrderBillForm: BillFormParams | undefined;
    SaleOrderBillList: OrderListParams | undefined;
    SaleOrderByStockoutQueryList: undefined;
    SaleOrderDetailsList: undefined;
    SaleOrderPendingBillList: PendingListParams | undefined;
    SalePendingBillList: PendingListParams | undefined;
    SelectMatDetail: SelectMatDetailParams;
    SelectMats: SelectMatsParams;
    SkuEditView: SkuEditParams;
    SpecialGoods: SpecialGoodsParams;
    /**
     * The two edit routes can be opened without parameters, but `SpecialGoods` itself can't.
     */
    SpecialGoodsDetailEdit: SpecialGoodsDetailParams | undefined;
    SpecialGoodsEdit: SpecialGoodsEditParams | undefined;
  }
}

/**
 * One loader for both `SaleBillByOrderList` and `SaleByOrderScreen`, so the two names open the
 * same screen. It is checked where the table uses it, once per name, against `OrderListParams |
 * undefined` each time. If one name were given other parameters, the screen would have to accept
 * both kinds or the loader would have to be split.
 */
const ordersToDeliver = () =>
  import('@/pages/sale-flow/sale-order-list/SaleOrderBillListScreen').then(
    (page) => page.SaleBillByOrderListScreen,
  );

export const saleRoutes = defineRoutes({
  AgencyRecieveMoneyList: () =>
    import('@/pages/sale-flow/agency/AgencyRecieveMoneyListScreen').then(
      (page) => page.AgencyRecieveMoneyListScreen,
    ),
  SaleBillAgencyEdit: () =>
    import('@/pages/sale-flow/agency/SaleBillAgencyEditScreen').then((page) => page.SaleBillAgencyEditScreen),
  // This key contains `Verfity` and the next one `Vertify`. They are two spellings in two distinct
  // route names, each repeated in its declaration, its module path and its export, so a global
  // replace of one would miss or break the other.
  SaleBillAgencyVerfitySelectList: () =>
    import('@/pages/sale-flow/agency/SaleBillAgencyVerfitySelectListScreen').then(
      (page) => page.SaleBillAgencyVerfitySelectListScreen,
    ),
  SaleBillAgencyVertify: () =>
    import('@/pages/sale-flow/agency/SaleBillAgencyVertifyScreen').then(
      (page) => page.SaleBillAgencyVertifyScreen,
    ),
  SaleBillByOrderForm: () =>
    import('@/pages/sale-flow/sale-by-order-form/SaleBillByOrderFormScreen').then(
      (page) => page.SaleBillByOrderFormScreen,
    ),
  SaleBillByOrderList: ordersToDeliver,
  SaleBillForm: () =>
    import('@/pages/sale-flow/sale-bill-form/SaleBillFormScreen').then((page) => page.SaleBillFormScreen),
  SaleBillList: () =>
    import('@/pages/sale-flow/sale-bill-list/SaleBillListScreen').then((page) => page.SaleBillListScreen),
  SaleByOrderScreen: ordersToDeliver,
  SaleOrderBillForm: () =>
    import('@/pages/sale-flow/sale-order-form/SaleOrderBillFormScreen').then(
      (page) => page.SaleOrderBillFormScreen,
    ),
  // Same module as `ordersToDeliver`, different export. Whichever of these routes is opened first
  // loads the code for the others.
  SaleOrderBillList: () =>
    import('@/pages/sale-flow/sale-order-list/SaleOrderBillListScreen').then(
      (page) => page.SaleOrderBillListScreen,
    ),
  SaleOrderByStockoutQueryList: () =>
    import('@/pages/sale-flow/sale-order-list/SaleOrderByStockoutQueryListScreen').then(
      (page) => page.SaleOrderByStockoutQueryListScreen,
    ),
  SaleOrderDetailsList: () =>
    import('@/pages/sale-flow/sale-order-list/SaleOrderDetailsListScreen').then(
      (page) => page.SaleOrderDetailsListScreen,
    ),
  SaleOrderPendingBillList: () =>
    import('@/pages/pending-bills/SaleOrderPendingBillListScreen').then(
      (page) => page.SaleOrderPendingBillListScreen,
    ),
  SalePendingBillList: () =>
    import('@/pages/pending-bills/SalePendingBillListScreen').then((page) => page.SalePendingBillListScreen),
  SpecialGoods: () => import('@/billing/charges/SpecialGoodsScreen').then((page) => page.SpecialGoodsScreen),
  SpecialGoodsDetailEdit: () =>
    import('@/billing/charges/SpecialGoodsDetailEditScreen').then(
      (page) => page.SpecialGoodsDetailEditScreen,
    ),
  // The module and its export say `SpecialGood`, without the `s` that the route's name has.
  SpecialGoodsEdit: () =>
    import('@/billing/charges/SpecialGoodEditScreen').then((page) => page.SpecialGoodEditScreen),
  // Here the route, the module and the export all carry one name. The parameters are required, so
  // the editor is not meant to be opened without a line to work on.
  SkuEditView: () => import('@/billing/line-editor/SkuEditView').then((page) => page.SkuEditView),
  SelectMats: () =>
    import('@/pages/select-mat-flow/goods-list/SelectMatsScreen').then((page) => page.SelectMatsScreen),
  SelectMatDetail: () =>
    import('@/pages/select-mat-flow/entry/SelectMatDetailScreen').then((page) => page.SelectMatDetailScreen),
});
