import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    SelvoMatch: { code: string };
  }
}

export const partnerRoutes = defineRoutes({
  ChangeGoodsBind: notBuilt,
  SelvoMatch: notBuilt,
  WaitingStoreDetail: notBuilt,
});
