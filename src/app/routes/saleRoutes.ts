import { notBuilt, type RouteTable } from './route';

export const saleRoutes = {
  AgencyRecieveMoneyList: notBuilt,
  SaleBillAgencyEdit: notBuilt,
  SaleBillAgencyVertify: notBuilt,
  SaleBillByOrderForm: notBuilt,
  SaleBillByOrderList: notBuilt,
  SaleBillForm: notBuilt,
  SaleBillList: () =>
    import('@/pages/sale-flow/sale-bill-list/SaleBillListScreen').then((page) => page.SaleBillListScreen),
  SaleByOrderScreen: notBuilt,
  SaleOrderBillForm: notBuilt,
  SalePendingBillList: notBuilt,
  SpecialGoods: notBuilt,
  SpecialGoodsEdit: notBuilt,
  SkuEditView: notBuilt,
  SelectMats: notBuilt,
  SelectMatDetail: notBuilt,
  ReturnGoodsApply: notBuilt,
} satisfies RouteTable;
