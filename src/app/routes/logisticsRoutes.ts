/*
 * Gives the pages for waybills, parcels, carriers and delivery addresses their route names,
 * parameter types and loaders. Callers are checked against the entries merged into
 * `RouteParamList`, while `logisticsRoutes` maps the same names to imports that run on demand.
 * Several parameter types are declared in the screen modules themselves. They are brought in with
 * `import type`, which is erased, so this table still loads no screen; a plain import of a value
 * from those modules would load them at once.
 */
import type { LogisCompany } from '@client/contract/logisCompanies';
import type { Id } from '@client/contract/session';
import type { AddressListParams } from '@/billing/sales/BillAddress';
import type { CustomerAddressBookParams } from '@/pages/information/customer-edit/customerAddresses';
import type { LogisticsAddressEditParams } from '@/pages/logistics/address-book/LogisticsAddressEditParams';
import type { ChosenProvider } from '@/pages/logistics/LogisticsSvc';
import type { OperationRecordParams } from '@/pages/logistics/parcels/OperationRecordScreen';
import type { PackageTrackParams } from '@/pages/logistics/parcels/PackageTrackScreen';
import type { ParcelDetailParams } from '@/pages/logistics/parcels/parcelDetailScreens';
import type { SetLogisticsParams } from '@/pages/logistics/waybill/SetLogisticsParams';
import type { LogisticsBillDetailParams } from '@/pages/logistics/waybill-detail/LogisticsBillDetailScreen';
import type { LogisticsSuccessParams } from '@/pages/logistics/waybill-detail/LogisticsSuccessScreen';
import type { EntryEditParams } from '@/pages/mine/dictionaries/entries/EditableDictionary';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    LogisEdit: EntryEditParams | undefined;
    /**
     * `'singleSelect'` is the one value that `mode` accepts, and other callers leave it out. The
     * callback receives an array in either case, so a caller in `singleSelect` mode still has to
     * take its company out of the list.
     */
    LogisList: { mode?: 'singleSelect'; completeHanlder?(companies: LogisCompany[]): void } | undefined;
    /**
     * Bills and the customer editor open the same page with different parameters. Without
     * `undefined` in the union, one of the two shapes must be passed, and the page has to tell
     * them apart.
     */
    LogisticsAddressListV2: AddressListParams | CustomerAddressBookParams;
    LogisticsAddressEdit: LogisticsAddressEditParams;
    LogisticsBillDetail: LogisticsBillDetailParams;
    LogisticsBillList: undefined;
    /**
     * The provider may be `undefined`, and the handler has to deal with that. Since `onItemClick`
     * is written as a method, TypeScript compares its parameter loosely and also accepts a handler
     * that expects a provider every time.
     */
    LogisticsProviderList: { onItemClick(provider: ChosenProvider | undefined): void };
    LogisticsSuccess: LogisticsSuccessParams;
    OperationRecord: OperationRecordParams;
    PackageList: undefined;
    PackageTrack: PackageTrackParams;
    PackageTrackDeliveryDetail: ParcelDetailParams;
    PackageTrackList: undefined;
    PackageTrackSaleBillDetail: ParcelDetailParams;
    /**
     * `completeHandler` carries no data, so a caller that shows the bill has to fetch the changed
     * values itself.
     */
    SaleLogisBillEdit: { pk: Id; completeHandler?(): void };
    SetLogistics: SetLogisticsParams;
  }
}

export const logisticsRoutes = defineRoutes({
  // Both carrier entries come from the shared dictionary screens under `mine`, so a change to that
  // module reaches beyond logistics.
  LogisEdit: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.LogisEditScreen),
  LogisList: () =>
    import('@/pages/mine/dictionaries/entries/entryScreens').then((page) => page.LogisListScreen),
  LogisticsAddressEdit: () =>
    import('@/pages/logistics/address-book/LogisticsAddressEditScreen').then(
      (page) => page.LogisticsAddressEditScreen,
    ),
  LogisticsAddressListV2: () =>
    import('@/pages/logistics/address-book/LogisticsAddressListScreenV2').then(
      (page) => page.LogisticsAddressListScreenV2,
    ),
  LogisticsBillDetail: () =>
    import('@/pages/logistics/waybill-detail/LogisticsBillDetailScreen').then(
      (page) => page.LogisticsBillDetailScreen,
    ),
  LogisticsBillList: () =>
    import('@/pages/logistics/waybill-list/LogisticsBillListScreen').then(
      (page) => page.LogisticsBillListScreen,
    ),
  LogisticsProviderList: () =>
    import('@/pages/logistics/ProviderListScreen').then((page) => page.ProviderListScreen),
  LogisticsSuccess: () =>
    import('@/pages/logistics/waybill-detail/LogisticsSuccessScreen').then(
      (page) => page.LogisticsSuccessScreen,
    ),
  OperationRecord: () =>
    import('@/pages/logistics/parcels/OperationRecordScreen').then((page) => page.OperationRecordScreen),
  // The screen is exported by its store's module, as is the one for `PackageTrackList`.
  PackageList: () =>
    import('@/pages/logistics/parcels/PackageListStore').then((page) => page.PackageListScreen),
  PackageTrack: () =>
    import('@/pages/logistics/parcels/PackageTrackScreen').then((page) => page.PackageTrackScreen),
  // Shares its module and parameter type with `PackageTrackSaleBillDetail`. Only the export
  // differs, so the compiler can't notice if a caller opens the wrong one of the two.
  PackageTrackDeliveryDetail: () =>
    import('@/pages/logistics/parcels/parcelDetailScreens').then((page) => page.SaleDeliveryDetailScreen),
  PackageTrackList: () =>
    import('@/pages/logistics/parcels/PackageTrackListStore').then((page) => page.PackageTrackListScreen),
  PackageTrackSaleBillDetail: () =>
    import('@/pages/logistics/parcels/parcelDetailScreens').then((page) => page.SaleBillDetailScreen),
  SaleLogisBillEdit: () =>
    import('@/pages/sale-flow/agency/SaleLogisBillEditScreen').then((page) => page.SaleLogisBillEditScreen),
  SetLogistics: () =>
    import('@/pages/logistics/waybill/SetLogisticsScreen').then((page) => page.SetLogisticsScreen),
});
