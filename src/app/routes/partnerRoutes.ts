import { notBuilt, type RouteTable } from './route';

export const partnerRoutes = {
  ChangeGoodsBind: notBuilt,
  SelvoMatch: notBuilt,
  WaitingStoreDetail: notBuilt,
} satisfies RouteTable;
