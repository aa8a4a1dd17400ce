/*
 * Shows the industry routes as one stack, with entries built once at module load and reused by
 * each render.
 */
import { industryRoutes } from '@/app/routes/launchRoutes';
import { routeEntries } from '@/app/routes/routeEntries';
import { RouteStack } from './RouteStack';
import { commonScreenOptions } from './screenOptions';

const entries = routeEntries(industryRoutes);

export function AppIndustry() {
  return <RouteStack entries={entries} screenOptions={commonScreenOptions} />;
}
