import { notBuilt, type RouteTable } from './route';

export const warehouseRoutes = {
  LostAndFoundBind: notBuilt,
  PositionAdmin: notBuilt,
  ShippingSpaceList: notBuilt,
  WMSModule: notBuilt,
} satisfies RouteTable;
