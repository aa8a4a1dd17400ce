import type { Browser } from 'playwright-core';

export interface Surroundings {
  browser: Browser;
  /** Address of a fresh service that also serves the built client. */
  url: string;
}

/** A row of the table. */
export interface Measurement {
  name: string;
  unit: 'ms' | 'KB';
  measure(surroundings: Surroundings): Promise<number>;
}
