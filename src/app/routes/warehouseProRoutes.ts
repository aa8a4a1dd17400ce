/*
 * Connects the names of the warehouse pages with the parameters they accept and the code that
 * loads them. The declaration merges the parameter types into the shared RouteParamList, and the
 * table passed to defineRoutes holds a loader for the same names. A loader starts its import when
 * it is called and then picks one named export, so importing this table doesn't evaluate the
 * pages. Several route names differ from the exports they open, so a rename on one side has to be
 * matched in the loader.
 */
import type { Id } from '@client/contract/session';
import type { SendGoodsDetailParams } from '@client/vek-wms-modules/goods-detail/SendGoodsDetailParams';
import type { LocationFormParams, OnShellFormParams } from '@/pages/wms/location-goods/locationFormParams';
import type { SendGoodsParams } from '@/pages/wms/picking/SendGoodsScreen';
import type { ManualPickingParams } from '@/pages/wms/picking-bills/ManualPickingParams';
import type { LocationPickingParams, RowPickingParams } from '@/pages/wms/picking-goods/pickingParams';
import { defineRoutes } from './route';

/**
 * Interfaces of the same name merge, so these entries join those of the other route tables. Where
 * a type includes undefined, the page can be opened without parameters and has to cope with that.
 */
declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ReviceReturnGoods: undefined;
    /**
     * The id is required, the callback is not. A function in route parameters can't be serialised,
     * so it wouldn't survive saving and restoring the navigation state.
     */
    VAVUzo_CheckGoodsForm: { id: Id; refresh?(): void };
    VAVUzo_HomePageSetting: undefined;
    /**
     * The object and both of its fields are optional, so the page may start with no location at
     * all, or with an id and no name.
     */
    VAVUzo_InvWaterFlow: { locatId?: Id; locatName?: string } | undefined;
    VAVUzo_LocDetail: { locId: Id; refresh?(): void };
    /**
     * This callback receives an area code, unlike the refresh callbacks of the two routes above,
     * which take no argument.
     */
    VAVUzo_LocForm: { refresh?(areaCode: string): void } | undefined;
    VAVUzo_OnShellForm: OnShellFormParams | undefined;
    VAVUzo_OnShellList: undefined;
    VAVUzo_OtherStockOutPicking: ManualPickingParams | undefined;
    VAVUzo_PersonalCenter: undefined;
    VAVUzo_PickingGoodsDetail: LocationPickingParams;
    VAVUzo_PickingNoLoc: RowPickingParams;
    VAVUzo_PickingOrderDetail: { id: Id };
    VAVUzo_PickingTasks: undefined;
    VAVUzo_PrintTemplateScreen: undefined;
    VAVUzo_RecevieReturnOrderForm: ManualPickingParams | undefined;
    VAVUzo_RequireGoodsPicking: undefined;
    VAVUzo_ReturnFactoryPicking: ManualPickingParams | undefined;
    VAVUzo_SearchGoods: undefined;
    VAVUzo_SelectPrintModeScreen: undefined;
    VAVUzo_SendGoods: SendGoodsParams | undefined;
    VAVUzo_SendGoodsDetail: SendGoodsDetailParams;
    VAVUzo_StockInventoryForm: LocationFormParams | undefined;
    VAVUzo_StockInventoryList: undefined;
    VAVUzo_StockTransferForm: LocationFormParams | undefined;
    VAVUzo_StockTransferList: undefined;
    VAVUzo_TrackPackage: undefined;
    VAVUzo_TransferOutPicking: ManualPickingParams | undefined;
    VAVUzo_WaitPicking: undefined;
    VAVUzo_WarehouseAdmin: undefined;
    WMSSearchGoods: undefined;
  }
}

export const warehouseProRoutes = defineRoutes({
  ReviceReturnGoods: () =>
    import('@/pages/wms/received-returns/ReviceReturnGoodsScreen').then(
      (page) => page.ReviceReturnGoodsScreen,
    ),
  // What opens here is the check of a picking bill, although the route name speaks of goods in
  // general.
  VAVUzo_CheckGoodsForm: () =>
    import('@/pages/wms/check-goods/warehouseCheckScreens').then((page) => page.PickingBillCheckScreen),
  VAVUzo_HomePageSetting: () =>
    import('@/pages/wms/home-setting/HomePageSettingScreen').then((page) => page.HomePageSettingScreen),
  VAVUzo_InvWaterFlow: () =>
    import('@/pages/wms/locations/InvWaterFlowScreen').then((page) => page.InvWaterFlowScreen),
  VAVUzo_LocDetail: () =>
    import('@/pages/wms/locations/LocDetailScreen').then((page) => page.LocDetailScreen),
  VAVUzo_LocForm: () => import('@/pages/wms/locations/LocFormScreen').then((page) => page.LocFormScreen),
  VAVUzo_OnShellForm: () =>
    import('@/pages/wms/location-goods/OnShellFormScreen').then((page) => page.OnShellFormScreen),
  // One module serves this route, VAVUzo_StockInventoryList and VAVUzo_StockTransferList. It is
  // evaluated at the first import, and the later ones reuse it.
  VAVUzo_OnShellList: () =>
    import('@/pages/wms/location-goods/lists/locationListScreens').then((page) => page.OnShellListScreen),
  // Four routes take their screen from manualPickingScreens, and all four accept the same optional
  // ManualPickingParams. A change to that type reaches each of them.
  VAVUzo_OtherStockOutPicking: () =>
    import('@/pages/wms/picking-bills/manualPickingScreens').then((page) => page.OtherStockOutPickingScreen),
  VAVUzo_PersonalCenter: () =>
    import('@/pages/wms/personal-center/PersonalCenterScreen').then((page) => page.PersonalCenterScreen),
  VAVUzo_PickingGoodsDetail: () =>
    import('@/pages/wms/picking-goods/PickingGoodsDetailScreen').then(
      (page) => page.PickingGoodsDetailScreen,
    ),
  VAVUzo_PickingNoLoc: () =>
    import('@/pages/wms/picking-goods/PickingNoLocScreen').then((page) => page.PickingNoLocScreen),
  VAVUzo_PickingOrderDetail: () =>
    import('@client/vek-wms-modules/goods-detail/PickingOrderDetailScreen').then(
      (page) => page.PickingOrderDetailScreen,
    ),
  // The export is called PickingGoods, which matches neither the route nor the module.
  VAVUzo_PickingTasks: () =>
    import('@/pages/wms/picking/PickingTasksScreen').then((page) => page.PickingGoods),
  // The printer settings pages lie outside the warehouse folder. This route and
  // VAVUzo_SelectPrintModeScreen pick the exports that start with Warehouse.
  VAVUzo_PrintTemplateScreen: () =>
    import('@/pages/printer-settings/PrintTemplateScreen').then((page) => page.WarehousePrintTemplateScreen),
  VAVUzo_RecevieReturnOrderForm: () =>
    import('@/pages/wms/picking-bills/manualPickingScreens').then(
      (page) => page.ReceiveReturnOrderFormScreen,
    ),
  VAVUzo_RequireGoodsPicking: () =>
    import('@/pages/wms/picking/RequireGoodsPickingScreen').then((page) => page.RequireGoodsPickingScreen),
  VAVUzo_ReturnFactoryPicking: () =>
    import('@/pages/wms/picking-bills/manualPickingScreens').then((page) => page.ReturnFactoryPickingScreen),
  VAVUzo_SearchGoods: () =>
    import('@/pages/wms/search-goods/SearchGoodsByGoodsScreen').then((page) => page.SearchGoodsByGoodsScreen),
  VAVUzo_SelectPrintModeScreen: () =>
    import('@/pages/printer-settings/SelectPrintModeScreen').then(
      (page) => page.WarehouseSelectPrintModeScreen,
    ),
  VAVUzo_SendGoods: () => import('@/pages/wms/picking/SendGoodsScreen').then((page) => page.SendGoods),
  VAVUzo_SendGoodsDetail: () =>
    import('@client/vek-wms-modules/goods-detail/SendGoodsDetail').then((page) => page.SendGoodsDetail),
  VAVUzo_StockInventoryForm: () =>
    import('@/pages/wms/location-goods/StockInventoryFormScreen').then(
      (page) => page.StockInventoryFormScreen,
    ),
  VAVUzo_StockInventoryList: () =>
    import('@/pages/wms/location-goods/lists/locationListScreens').then((page) => page.StockInventoryScreen),
  VAVUzo_StockTransferForm: () =>
    import('@/pages/wms/location-goods/StockTransferFormScreen').then((page) => page.StockTransferFormScreen),
  VAVUzo_StockTransferList: () =>
    import('@/pages/wms/location-goods/lists/locationListScreens').then(
      (page) => page.StockTransferListScreen,
    ),
  VAVUzo_TrackPackage: () =>
    import('@/pages/wms/track-package/TrackPackageScreen').then((page) => page.TrackPackageScreen),
  VAVUzo_TransferOutPicking: () =>
    import('@/pages/wms/picking-bills/manualPickingScreens').then((page) => page.TransferOutPickingScreen),
  VAVUzo_WaitPicking: () =>
    import('@/pages/wms/picking/WaitPickingListScreen').then((page) => page.WaitPickingList),
  VAVUzo_WarehouseAdmin: () =>
    import('@/pages/wms/locations/WarehouseAdminScreen').then((page) => page.WarehouseAdminScreen),
  // A different screen from the one behind VAVUzo_SearchGoods, despite the similar name.
  WMSSearchGoods: () =>
    import('@/pages/wms/search-goods/SimpleSearchGoodsScreen').then((page) => page.SimpleSearchGoodsScreen),
});
