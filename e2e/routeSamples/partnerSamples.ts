import type { RouteSamples } from './RouteSample';

export const partnerSamples: RouteSamples = {};
