import type { RouteName } from '@/core/navigation/RouteParamList';
import { coverRoutes, industryRoutes, launchRoutes, loginRoutes } from './launchRoutes';
import { mainRoutes } from './mainRoutes';
import { joinRoutes } from './route';
import { tabRoutes } from './tabRoutes';

/**
 * Every route of the client. The login stack shares pages with the main stack, and "HomeTab" names both the tab
 * navigator and its first tab. A name that `RouteParamList` declares and no table has is a type error here.
 */
export const allRoutes = {
  ...loginRoutes,
  ...tabRoutes,
  ...joinRoutes([launchRoutes, industryRoutes, coverRoutes, mainRoutes]),
} satisfies Record<RouteName, unknown> & Record<string, unknown>;
