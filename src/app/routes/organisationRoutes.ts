import { notBuilt, type RouteTable } from './route';

export const organisationRoutes = {
  EditShopQRCode: notBuilt,
  SellerAdd: notBuilt,
  SellerDetail: notBuilt,
  ShopAdd: notBuilt,
  DepartmentMultiCheck: notBuilt,
  ShopSelect: notBuilt,
  StaffSelect: notBuilt,
} satisfies RouteTable;
