import { defineRoutes, notBuilt } from './route';

export const warehouseRoutes = defineRoutes({
  LostAndFoundBind: notBuilt,
  PositionAdmin: notBuilt,
  ShippingSpaceList: notBuilt,
  WMSModule: notBuilt,
});
