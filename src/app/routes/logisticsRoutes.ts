import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';
import type { AddressListParams } from '@/billing/sales/BillAddress';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    LogisticsAddressListV2: AddressListParams;
    LogisticsBillDetail: { id: string; dwid?: Id };
    SetLogistics: {
      id: string;
      dwid?: Id;
      billType?: BillType;
      addr?: string;
      customerName?: string;
      logisAddressId?: Id;
    };
  }
}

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
