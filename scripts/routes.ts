import { coverRoutes, industryRoutes, launchRoutes, loginRoutes } from '../src/app/routes/launchRoutes';
import { mainRoutes } from '../src/app/routes/mainRoutes';
import { notBuilt } from '../src/app/routes/route';
import { tabRoutes } from '../src/app/routes/tabRoutes';

const stacks = {
  'Before and at the login': { ...launchRoutes, ...loginRoutes, ...industryRoutes },
  'Main tabs': tabRoutes,
  'Above everything': coverRoutes,
  'Main stack': mainRoutes,
};

const total = { built: 0, all: 0 };
for (const [title, routes] of Object.entries(stacks)) {
  const names = Object.keys(routes).sort((a, b) => a.localeCompare(b));
  const built = names.filter((name) => (routes as typeof mainRoutes)[name] !== notBuilt);
  total.built += built.length;
  total.all += names.length;
  console.log(`${title}: ${built.length} of ${names.length}`);
  for (const name of names) console.log(`  ${built.includes(name) ? '✓' : ' '} ${name}`);
}
console.log(`${total.built} of ${total.all} routes have their page`);
