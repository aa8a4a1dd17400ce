import type { Id } from '@client/contract/session';

/** Compares ids, which the server sends as numbers or as texts. */
export const sameId = (a: Id | undefined, b: Id | undefined): boolean => String(a) === String(b);
