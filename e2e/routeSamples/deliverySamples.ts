import type { RouteSamples } from './RouteSample';

export const deliverySamples: RouteSamples = {};
