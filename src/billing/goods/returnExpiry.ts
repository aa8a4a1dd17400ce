import { dateUtil } from '@client/base/date/dateUtil';
import type { BillLine } from '../lines/billLine';

export type ReturnExpiry = Pick<BillLine, 'isBeyondBackLimit' | 'beyondBackLimitDays'>;

/** A return is overdue from the day on which the first purchase is `limit` days old; that day counts 1. */
export function returnExpiry(firstBuyDate: string | undefined, limit: number): ReturnExpiry {
  const days = dateUtil.daysDiff(firstBuyDate, dateUtil.currentDate());
  return days >= limit
    ? { isBeyondBackLimit: true, beyondBackLimitDays: days - limit + 1 }
    : { isBeyondBackLimit: false };
}
