import { unhandledOperations } from '../local-server/unhandledOperations';
import { allRoutes } from '../src/app/routes/allRoutes';
import { coverRoutes, industryRoutes, launchRoutes, loginRoutes } from '../src/app/routes/launchRoutes';
import { mainRoutes } from '../src/app/routes/mainRoutes';
import { notBuilt, type RouteTable } from '../src/app/routes/route';
import { tabRoutes } from '../src/app/routes/tabRoutes';

const stacks: Record<string, RouteTable> = {
  'Before and at the login': { ...launchRoutes, ...loginRoutes, ...industryRoutes },
  'Main tabs': tabRoutes,
  'Above everything': coverRoutes,
  'Main stack': mainRoutes,
};

const isBuilt = (route: RouteTable[string] | undefined) => route !== notBuilt;

/** The file that the route's loader imports. */
const fileOf = (route: RouteTable[string] | undefined) =>
  /(?:import|require)\(['"]([^'"]+)['"]\)/.exec(String(route))?.[1]?.replace('@/', 'src/') ?? '';

for (const [title, routes] of Object.entries(stacks)) {
  const names = Object.keys(routes).sort((a, b) => a.localeCompare(b));
  const built = names.filter((name) => isBuilt(routes[name]));
  console.log(`${title}: ${built.length} of ${names.length}`);
  for (const name of names)
    console.log(`  ${built.includes(name) ? '✓' : ' '} ${name.padEnd(32)} ${fileOf(routes[name])}`.trimEnd());
}
const all = Object.values(allRoutes);
console.log(`${all.filter(isBuilt).length} of ${all.length} routes have their page`);

const unhandled = unhandledOperations();
console.log(`Operations without a handler in the local service: ${unhandled.length}`);
for (const operation of unhandled) console.log(`  ${operation}`);
