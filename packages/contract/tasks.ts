import { byApiKey, type ServerResult } from './operation';

/** The bits of `needsMark`: each asks for one group of the backlog. */
export const BacklogMark = {
  birthday: 1,
  lowStock: 2,
  overStock: 4,
  debtors: 8,
  pendingSales: 16,
  pendingOrders: 32,
  pendingPurchases: 64,
  openOrders: 128,
  orderShortages: 256,
} as const;

/** The groups that are sent as a count. The stock groups count styles. */
export type BacklogCount = Exclude<keyof typeof BacklogMark, 'birthday'>;

/** Asks for every group. */
export const WHOLE_BACKLOG = 0b1111_1111_1111;

/** A customer whose birthday is within the next week. */
export interface Birthday {
  id: string;
  name: string;
  /** The coming birthday, "YYYY-MM-DD". */
  date: string;
}

/**
 * What waits for the user's attention. A group is present only if it was asked for. Assumed fields: all groups but the
 * birthdays.
 */
export interface Backlog extends Partial<Record<BacklogCount, number>> {
  /** A list of `Birthday`, unless the service has another form. */
  birthday?: unknown;
}

export const taskOps = {
  backlog: byApiKey<{ needsMark?: number }, ServerResult<Backlog>>('cs-attention-backlog', {
    numbers: {
      debtors: 1,
      lowStock: 1,
      openOrders: 1,
      orderShortages: 1,
      overStock: 1,
      pendingOrders: 1,
      pendingPurchases: 1,
      pendingSales: 1,
    },
  }),
};
