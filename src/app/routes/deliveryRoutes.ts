/*
 * Registers the sale delivery, owed goods and delivery statistics screens, giving each route name
 * a param type and a lazy loader. Params travel from the caller under the type declared here, and
 * the loader with the same name supplies the component that reads them. Several components are
 * exported from `...Store` modules or from the bill center, so a route's name is a poor guide to
 * where its screen lives. The path inside the loader is what counts.
 */
import type { BillType } from '@/billing/BillType';
import type { CameraDeliveryParams } from '@/pages/logistics/delivery-photos/CameraDeliveryStore';
import type { OweEditorParams } from '@/pages/sale-flow/owe-editor/OweEditorParams';
import type {
  DeliverDetailParams,
  OwedDeliveryParams,
  WaitDeliverParams,
} from '@/pages/sale-flow/sale-deliver/deliverParams';
import type { DeliverBillParams } from '@/pages/sale-flow/sale-deliver-form/SaleDeliverBillFormStore';
import type { DeliveryDetailsParams } from '@/pages/statistics/deliveries/DeliveryDetailsParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    CameraDelivery: CameraDeliveryParams;
    /**
     * A bill is identified by its id together with its type, and both are required.
     * `SaleFinishOwe` takes the same pair, so the params of one fit the other.
     */
    FinishRecord: { billId: string; billType: BillType };
    OweEditor: OweEditorParams;
    SaleDeliver: undefined;
    /**
     * The older and the `New` details list share `DeliveryDetailsParams`, so a change to that type
     * has to suit both screens.
     */
    SaleDeliverAnalyseDetailsList: DeliveryDetailsParams;
    SaleDeliverAnalyseTable: undefined;
    SaleDeliverBillForm: DeliverBillParams;
    SaleDeliverDetail: DeliverDetailParams;
    SaleDeliverHistory: undefined;
    /**
     * Takes no params, so whatever record the screen shows has to reach it by some route other
     * than navigation params.
     */
    SaleDeliverHistoryDetails: undefined;
    SaleDeliverNewAnalyseDetailsList: DeliveryDetailsParams;
    SaleDeliverNewAnalyseTable: undefined;
    /**
     * Can be opened bare, whereas `SaleDeliverDetail` insists on its params.
     */
    SaleDeliverNewOwe: OwedDeliveryParams | undefined;
    SaleDeliverOweAnalyseTable: undefined;
    /** Terminates some of what a bill still owes. */
    SaleFinishOwe: { billId: string; billType: BillType };
    SaleWaitDeliverList: WaitDeliverParams | undefined;
  }
}

export const deliveryRoutes = defineRoutes({
  CameraDelivery: () =>
    import('@/pages/logistics/delivery-photos/CameraDeliveryScreen').then(
      (page) => page.CameraDeliveryScreen,
    ),
  FinishRecord: () =>
    import('@/pages/sale-flow/termination/FinishRecordScreen').then((page) => page.FinishRecordScreen),
  OweEditor: () =>
    import('@/pages/sale-flow/owe-editor/OweEditorScreen').then((page) => page.OweEditorScreen),
  SaleDeliver: () =>
    import('@/pages/sale-flow/sale-deliver/SaleDeliverScreen').then((page) => page.SaleDeliverScreen),
  // The screen is exported from its store's module, so this import brings in the store and the
  // view together. The same holds for the other statistics routes in this map.
  SaleDeliverAnalyseDetailsList: () =>
    import('@/pages/statistics/deliveries/SaleDeliverAnalyseDetailsListStore').then(
      (page) => page.SaleDeliverAnalyseDetailsListScreen,
    ),
  // The component is `SaleDeliverTableScreen`, without the `Analyse` found in both the route and
  // the module name.
  SaleDeliverAnalyseTable: () =>
    import('@/pages/statistics/deliveries/SaleDeliverAnalyseTableStore').then(
      (page) => page.SaleDeliverTableScreen,
    ),
  SaleDeliverBillForm: () =>
    import('@/pages/sale-flow/sale-deliver-form/SaleDeliverBillFormScreen').then(
      (page) => page.SaleDeliverBillFormScreen,
    ),
  SaleDeliverDetail: () =>
    import('@/pages/sale-flow/sale-deliver/SaleDeliverDetailScreen').then(
      (page) => page.SaleDeliverDetailScreen,
    ),
  // Both history routes load from the `BillCenterScreen` module, which also serves `BillCenter`.
  // Moving or splitting that module therefore means updating this map as well as `billRoutes`.
  SaleDeliverHistory: () =>
    import('@/pages/bill-center/BillCenterScreen').then((page) => page.SaleDeliverHistoryScreen),
  SaleDeliverHistoryDetails: () =>
    import('@/pages/bill-center/BillCenterScreen').then((page) => page.SaleDeliverHistoryDetailsScreen),
  SaleDeliverNewAnalyseDetailsList: () =>
    import('@/pages/statistics/deliveries/SaleDeliverNewAnalyseDetailsListStore').then(
      (page) => page.SaleDeliverNewAnalyseDetailsListScreen,
    ),
  SaleDeliverNewAnalyseTable: () =>
    import('@/pages/statistics/deliveries/SaleDeliverNewAnalyseTableStore').then(
      (page) => page.SaleDeliverNewAnalyseTableScreen,
    ),
  SaleDeliverNewOwe: () =>
    import('@/pages/sale-flow/sale-deliver/SaleDeliverNewOweScreen').then(
      (page) => page.SaleDeliverNewOweScreen,
    ),
  // Module and export differ from the route name here: `SaleDeliverOweAnalyseStore` supplies
  // `SaleDeliverOweTableScreen`.
  SaleDeliverOweAnalyseTable: () =>
    import('@/pages/statistics/deliveries/SaleDeliverOweAnalyseStore').then(
      (page) => page.SaleDeliverOweTableScreen,
    ),
  // Sits in the same folder as `FinishRecord` but in a module of its own, so loading one does not
  // load the other.
  SaleFinishOwe: () =>
    import('@/pages/sale-flow/termination/SaleFinishOweScreen').then((page) => page.SaleFinishOweScreen),
  SaleWaitDeliverList: () =>
    import('@/pages/sale-flow/sale-deliver/SaleWaitDeliverListScreen').then(
      (page) => page.SaleWaitDeliverListScreen,
    ),
});
