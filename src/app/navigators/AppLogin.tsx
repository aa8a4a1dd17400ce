/*
 * Shows the login routes as a stack with modal options, starting at `Login`; `LogUpload` has the
 * common options laid over them.
 */
import { loginRoutes } from '@/app/routes/launchRoutes';
import { routeEntries } from '@/app/routes/routeEntries';
import { RouteStack } from './RouteStack';
import { commonScreenOptions, modalStackOptions } from './screenOptions';

const entries = routeEntries(loginRoutes);
const optionsByRoute = { LogUpload: commonScreenOptions };

export function AppLogin() {
  return (
    <RouteStack
      entries={entries}
      initialRouteName="Login"
      screenOptions={modalStackOptions}
      optionsByRoute={optionsByRoute}
    />
  );
}
