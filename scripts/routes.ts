/*
 * Prints the routes of the app by stack, each with the file that its loader imports. The file is
 * found in the source text of the loader function, so a loader without a literal path is listed
 * with an empty one.
 */
import { allRoutes } from '../src/app/routes/allRoutes';
import { coverRoutes, industryRoutes, launchRoutes, loginRoutes } from '../src/app/routes/launchRoutes';
import { mainRoutes } from '../src/app/routes/mainRoutes';
import type { PageLoader, RouteTable } from '../src/app/routes/route';
import { tabRoutes } from '../src/app/routes/tabRoutes';

const stacks: Record<string, RouteTable> = {
  'Before and at the login': { ...launchRoutes, ...loginRoutes, ...industryRoutes },
  'Main tabs': tabRoutes,
  'Above everything': coverRoutes,
  'Main stack': mainRoutes,
};

/** The file that a route's loader imports. */
const fileOf = (load: PageLoader) =>
  /(?:import|require)\(['"]([^'"]+)['"]\)/.exec(String(load))?.[1]?.replace('@/', 'src/') ?? '';

for (const [title, routes] of Object.entries(stacks)) {
  console.log(`${title}: ${Object.keys(routes).length}`);
  for (const [name, load] of Object.entries(routes).sort(([a], [b]) => a.localeCompare(b)))
    console.log(`  ${name.padEnd(32)} ${fileOf(load)}`);
}
// Counted from the full table, so it can differ from the sum of the stacks above.
console.log(`${Object.keys(allRoutes).length} routes`);
