import type { Id } from '@client/contract/session';

/** Whether an id refers to a record. The service sends 0 for none, which the request layer turns into "0". */
export const isIdSet = (id: Id | null | undefined): id is Id => Boolean(id) && String(id) !== '0';
