import type { LocationPickingParams, RowPickingParams } from '@/pages/wms/picking-goods/pickingParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    VAVUzo_PickingGoodsDetail: LocationPickingParams;
    VAVUzo_PickingNoLoc: RowPickingParams;
    VAVUzo_PrintTemplateScreen: undefined;
    VAVUzo_SelectPrintModeScreen: undefined;
  }
}

export const warehouseProRoutes = defineRoutes({
  VAVUzo_LocDetail: notBuilt,
  VAVUzo_PickingGoodsDetail: notBuilt,
  VAVUzo_PickingNoLoc: notBuilt,
  VAVUzo_PickingOrderDetail: notBuilt,
  VAVUzo_SendGoods: notBuilt,
  VAVUzo_SendGoodsDetail: notBuilt,
  VAVUzo_StockInventoryForm: notBuilt,
  VAVUzo_CheckGoodsForm: notBuilt,
  VAVUzo_SearchGoods: notBuilt,
  VAVUzo_PrintTemplateScreen: () =>
    import('@/pages/printer-settings/PrintTemplateScreen').then((page) => page.WarehousePrintTemplateScreen),
  VAVUzo_SelectPrintModeScreen: () =>
    import('@/pages/printer-settings/SelectPrintModeScreen').then(
      (page) => page.WarehouseSelectPrintModeScreen,
    ),
  VAVUzo_PersonalCenter: notBuilt,
  VAVUzo_OnShellList: notBuilt,
  VAVUzo_OnShellForm: notBuilt,
  VAVUzo_ReturnFactoryPicking: notBuilt,
  VAVUzo_RecevieReturnOrderForm: notBuilt,
  VAVUzo_TransferOutPicking: notBuilt,
  VAVUzo_OtherStockOutPicking: notBuilt,
  VAVUzo_TrackPackage: notBuilt,
  VAVUzo_WarehouseAdmin: notBuilt,
  VAVUzo_InvWaterFlow: notBuilt,
  VAVUzo_LocForm: notBuilt,
  VAVUzo_HomePageSetting: notBuilt,
  ReviceReturnGoods: notBuilt,
});
