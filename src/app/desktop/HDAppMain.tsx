/*
 * Renders a route stack of the desktop frame, under the name `AppMainPushStack`, and the cover
 * routes; the frame's module is given as an import function, not loaded here.
 */
import { RouteStack } from '@/app/navigators/RouteStack';
import { cardStackOptions } from '@/app/navigators/screenOptions';
import { coverRoutes } from '@/app/routes/launchRoutes';
import { routeEntries } from '@/app/routes/routeEntries';

const entries = [
  ...routeEntries({
    AppMainPushStack: () => import('./HDPageContainer').then((page) => page.HDPageContainer),
  }),
  ...routeEntries(coverRoutes),
];

export function HDAppMain() {
  return <RouteStack entries={entries} screenOptions={cardStackOptions} />;
}
