/*
 * Maps the names of the main tabs to functions that import their page on demand, and derives
 * TabName from the keys of that map. The declaration adds the parameter types of four tabs to the
 * shared RouteParamList. None of them takes parameters.
 */
import { defineRoutes } from './route';

declare module '@/core/navigation/RouteParamList' {
  interface RouteParamList {
    ApplicationTab: undefined;
    CloudBillTab: undefined;
    InformationTab: undefined;
    TaskTab: undefined;
  }
}

/** Also loads printing, which is only used in a session. Every session opens this tab first. */
async function loadHomeTab() {
  const [{ HomeTab }, { registerPrinting }] = await Promise.all([
    import('@/pages/home/home-tab/HomeTab'),
    import('@/app/app-state/registerPrinting'),
  ]);
  // Runs before the component is returned, so printing is registered by the time the tab can
  // render.
  registerPrinting();
  return HomeTab;
}

export const tabRoutes = defineRoutes({
  HomeTab: loadHomeTab,
  CloudBillTab: () => import('@/pages/home/cloud-bill/CloudBillScreen').then((page) => page.CloudBillTab),
  TaskTab: () => import('@/pages/home/tasks/TaskScreen').then((page) => page.TaskTab),
  InformationTab: () =>
    import('@/pages/statistics/data-tab/InformationTab').then((page) => page.InformationTab),
  ApplicationTab: () =>
    import('@/pages/application/ApplicationScreen').then((page) => page.ApplicationScreen),
});

export type TabName = keyof typeof tabRoutes;
