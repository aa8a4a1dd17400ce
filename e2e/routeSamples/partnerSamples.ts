import type { RouteSamples } from './RouteSample';

export const partnerSamples: RouteSamples = {
  SelvoMatch: { params: { code: 'SELVO:7002.800044' } },
};
