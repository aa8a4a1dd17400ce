import type { Id } from '@client/contract/session';

/** Whether an id names a provider. Goods without one have "0" or nothing. */
export const isProviderId = (id: Id | null | undefined): boolean =>
  Number.isFinite(Number(id)) && Number(id) !== 0;
