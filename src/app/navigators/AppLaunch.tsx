import { launchRoutes } from '@/app/routes/launchRoutes';
import { routeEntries } from '@/app/routes/routeEntries';
import { RouteStack } from './RouteStack';
import { commonScreenOptions } from './screenOptions';

const entries = routeEntries(launchRoutes);

export function AppLaunch() {
  return <RouteStack entries={entries} screenOptions={commonScreenOptions} />;
}
