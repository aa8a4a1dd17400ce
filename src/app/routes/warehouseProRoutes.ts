import type { LocationPickingParams, RowPickingParams } from '@/pages/wms/picking-goods/pickingParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ReviceReturnGoods: undefined;
    VAVUzo_HomePageSetting: undefined;
    VAVUzo_InvWaterFlow: undefined;
    VAVUzo_OnShellList: undefined;
    VAVUzo_PersonalCenter: undefined;
    VAVUzo_PickingGoodsDetail: LocationPickingParams;
    VAVUzo_PickingNoLoc: RowPickingParams;
    VAVUzo_PickingTasks: undefined;
    VAVUzo_PrintTemplateScreen: undefined;
    VAVUzo_RequireGoodsPicking: undefined;
    VAVUzo_SearchGoods: undefined;
    VAVUzo_SelectPrintModeScreen: undefined;
    VAVUzo_SendGoods: undefined;
    VAVUzo_StockInventoryList: undefined;
    VAVUzo_StockTransferList: undefined;
    VAVUzo_TrackPackage: undefined;
    VAVUzo_WaitPicking: undefined;
    VAVUzo_WarehouseAdmin: undefined;
    WMSSearchGoods: undefined;
  }
}

export const warehouseProRoutes = defineRoutes({
  ReviceReturnGoods: notBuilt,
  VAVUzo_CheckGoodsForm: notBuilt,
  VAVUzo_HomePageSetting: notBuilt,
  VAVUzo_InvWaterFlow: notBuilt,
  VAVUzo_LocDetail: notBuilt,
  VAVUzo_LocForm: notBuilt,
  VAVUzo_OnShellForm: notBuilt,
  VAVUzo_OnShellList: notBuilt,
  VAVUzo_OtherStockOutPicking: notBuilt,
  VAVUzo_PersonalCenter: notBuilt,
  VAVUzo_PickingGoodsDetail: notBuilt,
  VAVUzo_PickingNoLoc: notBuilt,
  VAVUzo_PickingOrderDetail: notBuilt,
  VAVUzo_PickingTasks: notBuilt,
  VAVUzo_PrintTemplateScreen: () =>
    import('@/pages/printer-settings/PrintTemplateScreen').then((page) => page.WarehousePrintTemplateScreen),
  VAVUzo_RecevieReturnOrderForm: notBuilt,
  VAVUzo_RequireGoodsPicking: notBuilt,
  VAVUzo_ReturnFactoryPicking: notBuilt,
  VAVUzo_SearchGoods: notBuilt,
  VAVUzo_SelectPrintModeScreen: () =>
    import('@/pages/printer-settings/SelectPrintModeScreen').then(
      (page) => page.WarehouseSelectPrintModeScreen,
    ),
  VAVUzo_SendGoods: notBuilt,
  VAVUzo_SendGoodsDetail: notBuilt,
  VAVUzo_StockInventoryForm: notBuilt,
  VAVUzo_StockInventoryList: notBuilt,
  VAVUzo_StockTransferList: notBuilt,
  VAVUzo_TrackPackage: notBuilt,
  VAVUzo_TransferOutPicking: notBuilt,
  VAVUzo_WaitPicking: notBuilt,
  VAVUzo_WarehouseAdmin: notBuilt,
  WMSSearchGoods: notBuilt,
});
