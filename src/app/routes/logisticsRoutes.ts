import { defineRoutes, notBuilt } from './route';

export const logisticsRoutes = defineRoutes({
  LogisEdit: notBuilt,
  LogisticsAddressEdit: notBuilt,
  LogisticsAddressListV2: notBuilt,
  LogisticsBillDetail: notBuilt,
  LogisticsSuccess: notBuilt,
  PackageTrackDeliveryDetail: notBuilt,
  PackageTrackSaleBillDetail: notBuilt,
  SaleLogisBillEdit: notBuilt,
  SetLogistics: notBuilt,
});
