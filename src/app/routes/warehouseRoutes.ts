import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    WMSModule: { billNo?: string; prodate?: string; invid?: string; invName?: string } | undefined;
  }
}

export const warehouseRoutes = defineRoutes({
  LostAndFoundBind: notBuilt,
  PositionAdmin: notBuilt,
  ShippingSpaceList: notBuilt,
  WMSModule: notBuilt,
});
