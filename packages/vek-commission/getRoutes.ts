import { lazy } from 'react';

const loadCommission = () => import('./ranking/Commission').then((page) => page.Commission);

const routes = [
  {
    name: 'vek-commission',
    component: lazy(async () => ({ default: await loadCommission() })),
    load: loadCommission,
  },
] as const;

/** The package's screens, each loaded on first use. `load` is for a host that shows its own loading and retry states. */
export const getRoutes = () => [...routes];
