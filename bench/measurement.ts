import type { Browser } from 'playwright-core';

export interface Surroundings {
  browser: Browser;
  /** URL of a fresh service that also serves the built client. */
  url: string;
}

export interface Measurement {
  name: string;
  unit: 'ms' | 'KB';
  measure(surroundings: Surroundings): Promise<number>;
}
