import type { Identity } from '@client/contract/partners';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { BindCustomerParams } from '@/pages/business-district/goods/BindCustomerParams';
import type { ChangeGoodsBindParams } from '@/pages/business-district/goods/ChangeGoodsBindParams';
import type { PartnerPageParams } from '@/pages/business-district/goods/PartnerPageParams';
import type { WaitingStoreDetailParams } from '@/pages/business-district/orders/WaitingStoreDetailParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    BatchAddGoods: PartnerPageParams;
    BindCustomer: BindCustomerParams;
    BizDistrictPurchaseBillForm: BillFormParams | undefined;
    BusinessDistrictScreen: undefined;
    ChangeGoodsBind: ChangeGoodsBindParams;
    GoodsAdmin: { isProvider: Identity };
    PartnerOrderList: undefined;
    ReviewDetail: PartnerPageParams;
    SelvoMatch: { code: string };
    WaitingStoreDetail: WaitingStoreDetailParams;
  }
}

export const partnerRoutes = defineRoutes({
  BatchAddGoods: () =>
    import('@/pages/business-district/goods/BatchAddGoodsScreen').then((page) => page.BatchAddGoodsScreen),
  BindCustomer: () =>
    import('@/pages/business-district/goods/BindCustomerScreen').then((page) => page.BindCustomer),
  BizDistrictPurchaseBillForm: () =>
    import('@/pages/business-district/purchase-form/BizDistrictPurchaseBillFormScreen').then(
      (page) => page.BizDistrictPurchaseBillFormScreen,
    ),
  BusinessDistrictScreen: () =>
    import('@/pages/home/function-groups/groupScreens').then((page) => page.BusinessDistrictScreen),
  ChangeGoodsBind: () =>
    import('@/pages/business-district/goods/ChangeGoodsBindScreen').then((page) => page.ChangeGoodsBind),
  GoodsAdmin: () =>
    import('@/pages/business-district/goods/GoodsAdminScreen').then((page) => page.GoodsAdmin),
  PartnerOrderList: () =>
    import('@/pages/business-district/orders/OrderListScreen').then((page) => page.OrderListScreen),
  ReviewDetail: () =>
    import('@/pages/business-district/goods/ReviewDetailScreen').then((page) => page.ReviewDetailScreen),
  SelvoMatch: () => import('@/pages/selvo-match/SelvoMatchScreen').then((page) => page.SelvoMatchScreen),
  WaitingStoreDetail: () =>
    import('@/pages/business-district/orders/WaitingStoreDetailScreen').then(
      (page) => page.WaitingStoreDetail,
    ),
});
