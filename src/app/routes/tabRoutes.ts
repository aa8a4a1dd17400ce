import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ApplicationTab: undefined;
    CloudBillTab: undefined;
    InformationTab: undefined;
    TaskTab: undefined;
  }
}

export const tabRoutes = defineRoutes({
  HomeTab: () => import('@/pages/home/home-tab/HomeTab').then((page) => page.HomeTab),
  CloudBillTab: () => import('@/pages/home/cloud-bill/CloudBillScreen').then((page) => page.CloudBillTab),
  TaskTab: () => import('@/pages/home/tasks/TaskScreen').then((page) => page.TaskTab),
  InformationTab: () =>
    import('@/pages/statistics/data-tab/InformationTab').then((page) => page.InformationTab),
  ApplicationTab: () =>
    import('@/pages/application/ApplicationScreen').then((page) => page.ApplicationScreen),
});

export type TabName = keyof typeof tabRoutes;
