import type { LogisCompany } from '@client/contract/logisCompanies';
import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';
import type { AddressListParams } from '@/billing/sales/BillAddress';
import type { CustomerAddressBookParams } from '@/pages/information/customer-edit/customerAddresses';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    LogisEdit: EntryEditParams | undefined;
    LogisList: { mode?: 'singleSelect'; completeHanlder?(companies: LogisCompany[]): void } | undefined;
    LogisticsAddressListV2: AddressListParams | CustomerAddressBookParams;
    LogisticsBillDetail: { id: string; dwid?: Id };
    PackageList: undefined;
    PackageTrackDeliveryDetail: { id: Id; isAutoOpenPackActionsheet?: boolean };
    PackageTrackSaleBillDetail: { id: Id; isAutoOpenPackActionsheet?: boolean };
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
  LogisEdit: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.LogisEditScreen),
  LogisList: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.LogisListScreen),
  LogisticsAddressEdit: notBuilt,
  LogisticsAddressListV2: notBuilt,
  LogisticsBillDetail: notBuilt,
  LogisticsSuccess: notBuilt,
  PackageList: notBuilt,
  PackageTrackDeliveryDetail: notBuilt,
  PackageTrackSaleBillDetail: notBuilt,
  SaleLogisBillEdit: notBuilt,
  SetLogistics: notBuilt,
});
