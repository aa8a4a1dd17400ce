import { notBuilt, type RouteTable } from './route';

export const logisticsRoutes = {
  LogisEdit: notBuilt,
  LogisticsAddressEdit: notBuilt,
  LogisticsAddressListV2: notBuilt,
  LogisticsBillDetail: notBuilt,
  LogisticsSuccess: notBuilt,
  PackageTrackDeliveryDetail: notBuilt,
  PackageTrackSaleBillDetail: notBuilt,
  SaleLogisBillEdit: notBuilt,
  SetLogistics: notBuilt,
} satisfies RouteTable;
