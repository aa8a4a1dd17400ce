import type { BackTarget } from './backTarget';

/** A no-op on devices, which have the back key. */
export const browserBack = {
  start(_navigation: BackTarget): void {},
  follow(): void {},
};
