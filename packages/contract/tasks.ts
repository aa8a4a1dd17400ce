import { byApiKey, type ServerResult } from './operation';

/** The bits of `needsMark`: each asks for one group of the backlog. */
export const BacklogMark = { birthday: 1 } as const;

/** Asks for every group. */
export const WHOLE_BACKLOG = 0b1111_1111_1111;

/** A customer whose birthday is within the next week. */
export interface Birthday {
  id: string;
  name: string;
  /** The coming birthday, "YYYY-MM-DD". */
  date: string;
}

/** What waits for the user's attention. A group is present only if it was asked for. */
export interface Backlog {
  birthday?: Birthday[];
}

export const taskOps = {
  backlog: byApiKey<{ needsMark?: number }, ServerResult<Backlog>>('cs-attention-backlog'),
};
