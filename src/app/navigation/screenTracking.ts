/*
 * Logs the old and the new route name when the current page's name has changed since the last
 * look. `start` has to run first, as it supplies the container that `followPage` reads.
 */
import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { crashReport } from '@client/platform/crash-report';
import type { ShownPage } from '@client/platform/crash-report/types';

let container: ShownPage | undefined;
let prevRoute: string | undefined;

const currentRoute = () => container?.getCurrentRoute()?.name;

const note = (from: string | undefined, to: string | undefined) =>
  loganLogger.log(LogTypeEnum.ScreenTrakLog, JSON.stringify({ prevRoute: from, currentRoute: to }));

/** Logs page changes. */
export const screenTracking = {
  start(navigation: ShownPage): void {
    container = navigation;
    prevRoute = currentRoute();
    note('init route', prevRoute);
    crashReport.registerNavigationContainer(navigation);
  },

  followPage(): void {
    const route = currentRoute();
    // Only names are compared, so going from one page to another of the same route leaves no
    // entry.
    if (route !== prevRoute) note(prevRoute, route);
    prevRoute = route;
  },
};
