import type { BackTarget } from './backTarget';

/** On a device the back key does this. */
export const browserBack = {
  start(_navigation: BackTarget): void {},
  follow(): void {},
};
