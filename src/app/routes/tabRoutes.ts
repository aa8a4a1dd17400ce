import { notBuilt, type RouteTable } from './route';

/** The screens of the main tabs. */
export const tabRoutes = {
  HomeTab: () => import('@/pages/home/home-tab/HomeTab').then((page) => page.HomeTab),
  CloudBillTab: notBuilt,
  TaskTab: notBuilt,
  InformationTab: notBuilt,
  ApplicationTab: () =>
    import('@/pages/application/ApplicationScreen').then((page) => page.ApplicationScreen),
} satisfies RouteTable;
