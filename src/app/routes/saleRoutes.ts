import type { SelectMatDetailParams, SelectMatsParams } from '@/billing/goods/pickingParams';
import type { CustomerItemModel } from '@/pages/information/customer-list/CustomerStore';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    SaleBillByOrderForm: { id: string };
    SaleBillByOrderList: undefined;
    SaleBillForm:
      | {
          id?: string;
          customerItem?: CustomerItemModel['originData'] & {
            title: string;
            name: string;
            pricetype?: string;
          };
          billAgainWithCustomer?: boolean;
        }
      | undefined;
    SaleBillList: undefined;
    SelectMatDetail: SelectMatDetailParams;
    SelectMats: SelectMatsParams;
  }
}

export const saleRoutes = defineRoutes({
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
});
