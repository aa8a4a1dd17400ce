import { coverRoutes } from '@/app/routes/launchRoutes';
import { routeEntries } from '@/app/routes/routeEntries';
import { MainPushStack } from './MainPushStack';
import { RouteStack } from './RouteStack';
import { cardStackOptions } from './screenOptions';

const entries = [
  { name: 'AppMainPushStack', getComponent: () => MainPushStack },
  ...routeEntries(coverRoutes),
];

/** The main navigator: the push stack, with the full-screen pages above it. */
export function AppMain() {
  return <RouteStack entries={entries} screenOptions={cardStackOptions} />;
}
