import type { Browser } from 'playwright-core';
import type { ServiceState } from '../local-server/core/ServiceState';

export interface Surroundings {
  browser: Browser;
  /** URL of a fresh service that also serves the built client. */
  url: string;
  /** The service's data. */
  state: ServiceState;
}

export interface Figure {
  name: string;
  /** The entry point of the build to serve. The client, with the additions of `bench/client.ts`, by default. */
  entry?: string;
  measure(surroundings: Surroundings): Promise<number>;
}

export interface Measurement extends Figure {
  unit: 'ms' | 'KB';
  /** What the figure is divided by. Measured in the same run, so that the ratio does not depend on the machine. */
  reference?: Figure;
  goal?: string;
}
