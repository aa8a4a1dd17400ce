import { mainRoutes } from '@/app/routes/mainRoutes';
import { type RouteEntry, routeEntries } from '@/app/routes/routeEntries';

let entries: RouteEntry[] | undefined;

/** The pages of the main push stack; each page's code is loaded when it is first opened. */
export function AppMainPushStackScreens(): RouteEntry[] {
  entries ??= routeEntries(mainRoutes);
  return entries;
}

/** One of these pages, for a screen that embeds it. */
export const mainStackPage = (route: keyof typeof mainRoutes) =>
  AppMainPushStackScreens()
    .find(({ name }) => name === route)
    ?.getComponent() ?? null;
