import type { Browser } from 'playwright-core';
import type { ServiceState } from '../local-server/core/ServiceState';

export interface Surroundings {
  browser: Browser;
  /** URL of a fresh service that also serves the built client. */
  url: string;
  /** The service's data. */
  state: ServiceState;
}

export interface Measurement {
  name: string;
  unit: 'ms' | 'KB';
  measure(surroundings: Surroundings): Promise<number>;
}
