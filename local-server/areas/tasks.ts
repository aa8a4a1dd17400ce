/*
 * Answers the backlog request: a bit mark says which groups the client wants, and the reply holds
 * those groups and no others. Birthdays come back as a list of customers, the remaining groups as
 * plain numbers. The numbers come from a table of functions that share one call, so its shops and
 * rights narrow several of the counts, and a function runs only when its bit is set.
 */
import { type Backlog, type BacklogCount, BacklogMark, type Birthday, taskOps } from '@client/contract/tasks';
import { PartnerKind } from '@client/contract/values';
import dayjs from 'dayjs';
import type { BillKind } from '../book/Bill';
import { bookOf } from '../book/bookOf';
import { isListedFor } from '../book/dataRights';
import { purchaseKind } from '../book/kinds/purchase';
import { saleKind } from '../book/kinds/sale';
import { saleOrderKind } from '../book/kinds/saleOrder';
import { pendingList } from '../book/pendingList';
import { hasOpenLines, trackedLines } from '../book/progress';
import { isReportedFor } from '../book/shopFilter';
import type { AccountSet } from '../core/AccountSet';
import { answer, type Call } from '../core/answer';
import { partners } from '../seed/partners';
import { stockAlerts } from './goods/stockAlerts';
import { customerDebts } from './home/homeFigures';
import { stockoutRows } from './sales/orderLists';

const DAYS_AHEAD = 7;

/**
 * Runs through today and the next six days and matches customers by the month and day at the end
 * of their birthday: for 2024-05-01, slice(5) leaves 05-01, so 1990-05-01 matches. The date given
 * back is the coming one, not that of birth, and the rows are ordered by it.
 */
function birthdays(set: AccountSet): Birthday[] {
  const customers = set
    .table(partners)
    .all()
    .filter(
      ({ dwxzcode, delflag, birthday }) => birthday && dwxzcode === PartnerKind.customer && delflag === '0',
    );
  return Array.from({ length: DAYS_AHEAD }, (_, ahead) =>
    dayjs().add(ahead, 'day').format('YYYY-MM-DD'),
  ).flatMap((date) =>
    customers
      .filter(({ birthday }) => birthday.endsWith(date.slice(5)))
      .map(({ id, name }) => ({ id, name, date })),
  );
}

/** Each group is counted only if it is asked for, and over the rows that its list shows to the user. */
function counters(call: Call): Record<BacklogCount, () => number> {
  const { set } = call;
  const book = bookOf(set);
  const inShops = isReportedFor(call);
  // Collects style ids in a set, so a style with alerts in two shops counts once.
  const alertedStyles = (side: 'over' | 'short') =>
    new Set(
      stockAlerts(set, side)
        .filter(inShops)
        .map(({ styleId }) => styleId),
    ).size;
  const pending = (kind: BillKind) => pendingList(call, kind, {}).count;
  return {
    lowStock: () => alertedStyles('short'),
    overStock: () => alertedStyles('over'),
    debtors: () => customerDebts(set, () => true).length,
    pendingSales: () => pending(saleKind),
    pendingOrders: () => pending(saleOrderKind),
    pendingPurchases: () => pending(purchaseKind),
    openOrders() {
      const orders = book
        .validBills(saleOrderKind)
        .filter(isListedFor(call, saleOrderKind))
        .map(trackedLines(book));
      return orders.filter(hasOpenLines).length;
    },
    orderShortages: () => stockoutRows(call).length,
  };
}

export const taskAnswers = [
  answer(taskOps.backlog, ({ needsMark }, call) => {
    // A mark of 5 has the bits 1 and 4, so it selects 4 but not 2. An undefined mark turns into
    // NaN, which & treats as 0, and the reply stays empty.
    const wants = (mark: number) => (Number(needsMark) & mark) !== 0;
    const data: Backlog = {};
    if (wants(BacklogMark.birthday)) data.birthday = birthdays(call.set);
    for (const [group, count] of Object.entries(counters(call)) as [BacklogCount, () => number][])
      if (wants(BacklogMark[group])) data[group] = count();
    return { data };
  }),
];
