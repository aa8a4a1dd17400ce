import type {
  SpecialGoodsDetailParams,
  SpecialGoodsEditParams,
  SpecialGoodsParams,
} from '@/billing/charges/chargeParams';
import type { SelectMatDetailParams, SelectMatsParams } from '@/billing/goods/pickingParams';
import type { SkuEditParams } from '@/billing/line-editor/SkuEditParams';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import type { PendingListParams } from '@/pages/pending-bills/pendingParams';
import type {
  AgencyEditParams,
  SaleBillFormParams,
} from '@/pages/sale-flow/sale-bill-form/SaleBillFormParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    SaleBillAgencyEdit: AgencyEditParams;
    SaleBillByOrderForm: { id: string };
    SaleBillByOrderList: undefined;
    SaleBillForm: SaleBillFormParams | undefined;
    SaleBillList: undefined;
    SaleOrderBillForm: BillFormParams | undefined;
    SaleOrderPendingBillList: PendingListParams | undefined;
    SalePendingBillList: PendingListParams | undefined;
    SelectMatDetail: SelectMatDetailParams;
    SelectMats: SelectMatsParams;
    SkuEditView: SkuEditParams;
    SpecialGoods: SpecialGoodsParams;
    SpecialGoodsDetailEdit: SpecialGoodsDetailParams | undefined;
    SpecialGoodsEdit: SpecialGoodsEditParams | undefined;
  }
}

export const saleRoutes = defineRoutes({
  AgencyRecieveMoneyList: notBuilt,
  SaleBillAgencyEdit: notBuilt,
  SaleBillAgencyVertify: notBuilt,
  SaleBillByOrderForm: notBuilt,
  SaleBillByOrderList: notBuilt,
  SaleBillForm: () =>
    import('@/pages/sale-flow/sale-bill-form/SaleBillFormScreen').then((page) => page.SaleBillFormScreen),
  SaleBillList: () =>
    import('@/pages/sale-flow/sale-bill-list/SaleBillListScreen').then((page) => page.SaleBillListScreen),
  SaleByOrderScreen: notBuilt,
  SaleOrderBillForm: notBuilt,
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
  SpecialGoodsEdit: () =>
    import('@/billing/charges/SpecialGoodEditScreen').then((page) => page.SpecialGoodEditScreen),
  SkuEditView: () => import('@/billing/line-editor/SkuEditView').then((page) => page.SkuEditView),
  SelectMats: () =>
    import('@/pages/select-mat-flow/goods-list/SelectMatsScreen').then((page) => page.SelectMatsScreen),
  SelectMatDetail: () =>
    import('@/pages/select-mat-flow/entry/SelectMatDetailScreen').then((page) => page.SelectMatDetailScreen),
  ReturnGoodsApply: notBuilt,
});
