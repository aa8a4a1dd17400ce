import type { RouteSamples } from './RouteSample';

export const financeSamples: RouteSamples = {};
