/*
 * Gives the pages for trading with partners their route names, parameter types and loaders:
 * linking goods and customers, orders, and sales and stock reports. The entries merged into
 * `RouteParamList` type the calls, and `partnerRoutes` imports the page behind a name when its
 * loader runs. The report lists open without parameters, whereas the detail reports need to be
 * told which customer or style they are about. Nothing is shared between the pages here except
 * these types and a few modules.
 */
import type { Identity } from '@client/contract/partners';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { BindCustomerParams } from '@/pages/business-district/goods/BindCustomerParams';
import type { ChangeGoodsBindParams } from '@/pages/business-district/goods/ChangeGoodsBindParams';
import type { PartnerPageParams } from '@/pages/business-district/goods/PartnerPageParams';
import type { WaitingStoreDetailParams } from '@/pages/business-district/orders/WaitingStoreDetailParams';
import type {
  CustomerReportParams,
  StyleReportParams,
} from '@/pages/business-district/reports/partnerFigures';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    /**
     * `ReviewDetail` takes the same `PartnerPageParams`, so a change to that type has to suit both
     * pages.
     */
    BatchAddGoods: PartnerPageParams;
    BindCustomer: BindCustomerParams;
    BizDistrict: undefined;
    /**
     * Uses the parameters of the general bill form, as the purchase forms in `purchaseRoutes` do.
     * A new required field there would affect all of them.
     */
    BizDistrictPurchaseBillForm: BillFormParams | undefined;
    BusinessDistrictScreen: undefined;
    ChangeGoodsBind: ChangeGoodsBindParams;
    FactoryCollaboration: { completeHandler?(): void } | undefined;
    /**
     * Despite its prefix, `isProvider` is typed as the contract's `Identity`, so pass a value of
     * that type and look up its meaning there.
     */
    GoodsAdmin: { isProvider: Identity };
    /**
     * Sales and stock by customer take one parameter type, and so do `StyleSalesDetail` and
     * `StyleInventoryDetail`. A caller can switch between the two reports of a pair without
     * rebuilding the parameters.
     */
    PartnerCustomerSales: CustomerReportParams;
    PartnerCustomerStock: CustomerReportParams;
    PartnerOrderList: undefined;
    PartnerSaleByCustomer: undefined;
    PartnerSaleByGoods: undefined;
    PartnerStockByCustomer: undefined;
    PartnerStockByGoods: undefined;
    ReviewDetail: PartnerPageParams;
    SelvoMatch: { code: string };
    StyleInventoryDetail: StyleReportParams;
    StyleSalesDetail: StyleReportParams;
    WaitingStoreDetail: WaitingStoreDetailParams;
  }
}

export const partnerRoutes = defineRoutes({
  BatchAddGoods: () =>
    import('@/pages/business-district/goods/BatchAddGoodsScreen').then((page) => page.BatchAddGoodsScreen),
  // Some modules of this area export the component without the `Screen` suffix that their file
  // name has. Check the export before copying an entry.
  BindCustomer: () =>
    import('@/pages/business-district/goods/BindCustomerScreen').then((page) => page.BindCustomer),
  BizDistrict: () =>
    import('@/pages/business-district/statistics/BizDistrictScreen').then((page) => page.BizDistrict),
  BizDistrictPurchaseBillForm: () =>
    import('@/pages/business-district/purchase-form/BizDistrictPurchaseBillFormScreen').then(
      (page) => page.BizDistrictPurchaseBillFormScreen,
    ),
  // This page lives with the function groups of the home area and not under `business-district`.
  // Changing `groupScreens` therefore touches this table as well as `homeRoutes`.
  BusinessDistrictScreen: () =>
    import('@/pages/home/function-groups/groupScreens').then((page) => page.BusinessDistrictScreen),
  ChangeGoodsBind: () =>
    import('@/pages/business-district/goods/ChangeGoodsBindScreen').then((page) => page.ChangeGoodsBind),
  FactoryCollaboration: () =>
    import('@/pages/business-district/factory/FactoryCollaborationScreen').then(
      (page) => page.FactoryCollaborationScreen,
    ),
  GoodsAdmin: () =>
    import('@/pages/business-district/goods/GoodsAdminScreen').then((page) => page.GoodsAdmin),
  // The eight report pages are exported by their store modules, so importing a report brings its
  // store along with the screen.
  PartnerCustomerSales: () =>
    import('@/pages/business-district/reports/PartnerCustomerSalesStore').then(
      (page) => page.PartnerCustomerSalesScreen,
    ),
  PartnerCustomerStock: () =>
    import('@/pages/business-district/reports/PartnerCustomerStockStore').then(
      (page) => page.PartnerCustomerStockScreen,
    ),
  PartnerOrderList: () =>
    import('@/pages/business-district/orders/OrderListScreen').then((page) => page.OrderListScreen),
  PartnerSaleByCustomer: () =>
    import('@/pages/business-district/reports/PartnerSaleByCustomerStore').then(
      (page) => page.PartnerSaleByCustomerScreen,
    ),
  PartnerSaleByGoods: () =>
    import('@/pages/business-district/reports/PartnerSaleByGoodsStore').then(
      (page) => page.PartnerSaleByGoodsScreen,
    ),
  PartnerStockByCustomer: () =>
    import('@/pages/business-district/reports/PartnerStockByCustomerStore').then(
      (page) => page.PartnerStockByCustomerScreen,
    ),
  PartnerStockByGoods: () =>
    import('@/pages/business-district/reports/PartnerStockByGoodsStore').then(
      (page) => page.PartnerStockByGoodsScreen,
    ),
  ReviewDetail: () =>
    import('@/pages/business-district/goods/ReviewDetailScreen').then((page) => page.ReviewDetailScreen),
  SelvoMatch: () => import('@/pages/selvo-match/SelvoMatchScreen').then((page) => page.SelvoMatchScreen),
  StyleInventoryDetail: () =>
    import('@/pages/business-district/reports/StyleInventoryDetailStore').then(
      (page) => page.StyleInventoryDetailScreen,
    ),
  StyleSalesDetail: () =>
    import('@/pages/business-district/reports/StyleSalesDetailStore').then(
      (page) => page.StyleSalesDetailScreen,
    ),
  // The route and the export are both `WaitingStoreDetail`, while the module adds `Screen`; the
  // three names must be kept apart when one is renamed.
  WaitingStoreDetail: () =>
    import('@/pages/business-district/orders/WaitingStoreDetailScreen').then(
      (page) => page.WaitingStoreDetail,
    ),
});
