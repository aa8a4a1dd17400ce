import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    SelvoMatch: { code: string };
  }
}

export const partnerRoutes = defineRoutes({
  ChangeGoodsBind: notBuilt,
  SelvoMatch: () => import('@/pages/selvo-match/SelvoMatchScreen').then((page) => page.SelvoMatchScreen),
  WaitingStoreDetail: notBuilt,
});
