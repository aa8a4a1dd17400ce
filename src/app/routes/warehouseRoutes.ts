import type { DictionarySelectParams } from '@/components/entity-picker/PickerParams';
import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ShippingSpaceList: DictionarySelectParams | undefined;
    WMSModule: { billNo?: string; prodate?: string; invid?: string; invName?: string } | undefined;
  }
}

export const warehouseRoutes = defineRoutes({
  LostAndFoundBind: notBuilt,
  PositionAdmin: notBuilt,
  ShippingSpaceList: () =>
    import('@/pages/pickers/pickerScreens').then((page) => page.ShippingSpaceListScreen),
  WMSModule: notBuilt,
});
