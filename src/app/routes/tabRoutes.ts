import { defineRoutes, notBuilt } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ApplicationTab: undefined;
  }
}

export const tabRoutes = defineRoutes({
  HomeTab: () => import('@/pages/home/home-tab/HomeTab').then((page) => page.HomeTab),
  CloudBillTab: notBuilt,
  TaskTab: notBuilt,
  InformationTab: notBuilt,
  ApplicationTab: () =>
    import('@/pages/application/ApplicationScreen').then((page) => page.ApplicationScreen),
});

export type TabName = keyof typeof tabRoutes;
