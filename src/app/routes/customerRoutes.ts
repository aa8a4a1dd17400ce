import { notBuilt, type RouteTable } from './route';

export const customerRoutes = {
  CustomerAdd: notBuilt,
  CustomerBillFlow: notBuilt,
  CustomerCate: notBuilt,
  CustomerCateSelect: notBuilt,
  CustomerDetail: notBuilt,
  CustomerExportSetting: notBuilt,
  CustomerInfoNew2: notBuilt,
  CustomerList: () =>
    import('@/pages/information/customer-list/CustomerListScreen').then((page) => page.CustomerListScreen),
  CustomerPropsCustom: notBuilt,
  CustomerSaleHistory: notBuilt,
  CustomerScoreDetails: notBuilt,
  CustomerSelect: notBuilt,
  ProviderDetail: notBuilt,
  ProviderInfo: notBuilt,
  ProviderSelect: notBuilt,
} satisfies RouteTable;
