import type { DictionarySelectParams } from '@/components/entity-picker/PickerParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    /** The picking bills and their numbers, each joined by ",". */
    LostAndFoundBind: { billid?: string; billNo?: string } | undefined;
    LostAndFoundFind: undefined;
    LostAndFoundHistory: { initialTab?: string; tagCode?: string } | undefined;
    LostAndFoundTagList: undefined;
    PositionAdmin: undefined;
    ShippingSpaceList: DictionarySelectParams | undefined;
    WMSModule: { billNo?: string; prodate?: string; invid?: string; invName?: string } | undefined;
  }
}

export const warehouseRoutes = defineRoutes({
  LostAndFoundBind: notBuilt,
  LostAndFoundFind: notBuilt,
  LostAndFoundHistory: notBuilt,
  LostAndFoundTagList: notBuilt,
  PositionAdmin: notBuilt,
  ShippingSpaceList: () =>
    import('@/pages/pickers/pickerScreens').then((page) => page.ShippingSpaceListScreen),
  WMSModule: () => import('@/pages/wms/wms-module/WMSModuleScreen').then((page) => page.WMSModuleScreen),
});
