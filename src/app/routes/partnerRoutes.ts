import { defineRoutes, notBuilt } from './route';

export const partnerRoutes = defineRoutes({
  ChangeGoodsBind: notBuilt,
  SelvoMatch: notBuilt,
  WaitingStoreDetail: notBuilt,
});
