/*
 * Connects the names of storage, shelf and lost-and-found pages with their parameters and their
 * loaders. The declaration merges the types into RouteParamList, and the table given to
 * defineRoutes imports a page when its loader is called.
 */
import type { Id } from '@client/contract/session';
import type { DictionarySelectParams } from '@/components/entity-picker/PickerParams';
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    EditStorage: undefined;
    /** The picking bills and their numbers, each joined by ",". */
    LostAndFoundBind: { billid?: string; billNo?: string } | undefined;
    LostAndFoundFind: undefined;
    /**
     * Both fields are optional and independent, so a caller can name a tab, a tag code, both or
     * neither.
     */
    LostAndFoundHistory: { initialTab?: string; tagCode?: string } | undefined;
    LostAndFoundTagList: undefined;
    PositionAdmin: undefined;
    PrintStorageCode: undefined;
    /**
     * Without parameters the page opens for no particular location. If an object is given, it must
     * hold the id and the name together.
     */
    ShelfAdmin: { locationId: Id; locationName: string } | undefined;
    ShippingSpaceList: DictionarySelectParams | undefined;
    WMSModule: { billNo?: string; prodate?: string; invid?: string; invName?: string } | undefined;
  }
}

export const warehouseRoutes = defineRoutes({
  // EditStorage and PrintStorageCode are two exports of the same module, which is evaluated once
  // for both.
  EditStorage: () =>
    import('@/pages/wms/storage-admin/storageScreens').then((page) => page.EditStorageScreen),
  LostAndFoundBind: () =>
    import('@/pages/wms/lost-and-found/LostAndFoundBindScreen').then((page) => page.LostAndFoundBindScreen),
  LostAndFoundFind: () =>
    import('@/pages/wms/lost-and-found/LostAndFoundFindScreen').then((page) => page.LostAndFoundFindScreen),
  LostAndFoundHistory: () =>
    import('@/pages/wms/lost-and-found/LostAndFoundHistoryScreen').then(
      (page) => page.LostAndFoundHistoryScreen,
    ),
  LostAndFoundTagList: () =>
    import('@/pages/wms/lost-and-found/LostAndFoundTagListScreen').then(
      (page) => page.LostAndFoundTagListScreen,
    ),
  PositionAdmin: () =>
    import('@/pages/wms/shelf/PositionAdminScreen').then((page) => page.PositionAdminScreen),
  PrintStorageCode: () =>
    import('@/pages/wms/storage-admin/storageScreens').then((page) => page.PrintStorageCodeScreen),
  ShelfAdmin: () => import('@/pages/wms/shelf/ShelfAdminScreen').then((page) => page.ShelfAdminScreen),
  // This is one of the general pickers and not a warehouse page, hence its DictionarySelectParams.
  ShippingSpaceList: () =>
    import('@/pages/pickers/pickerScreens').then((page) => page.ShippingSpaceListScreen),
  WMSModule: () => import('@/pages/wms/wms-module/WMSModuleScreen').then((page) => page.WMSModuleScreen),
});
