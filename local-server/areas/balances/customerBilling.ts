/*
 * Adds up what was sold, received and left unpaid, either for each customer or for each bill.
 * billingBy does the work for both lists: it groups sales lines, payments and owed bills by the
 * same key and joins the three results into one row per key. The answers differ in that key, in
 * the names they add and in the order. Filtering happens before the grouping, so listOf receives
 * only the paging.
 */
import { type BillingFigures, customerBalanceOps } from '@client/contract/balances';
import type { Bill } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { paymentsReceived } from '../../book/money';
import { shopFilter } from '../../book/shopFilter';
import { salesLines } from '../../book/tradeLines';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields } from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { partners } from '../../seed/partners';
import { methodFields, receivedByMethod } from '../reports/receivedByMethod';
import { salesAmounts } from '../reports/reportRows';
import { owedBills, unpaidOn } from '../reports/unpaidBills';

/**
 * Empty or missing fields set no limit. The deliver field is compared with the staffId of the
 * bill.
 */
interface Filter {
  dwid?: string;
  deliver?: string;
  prodate1?: string;
  prodate2?: string;
}

/**
 * Amounts are kept apart from the piece counts because only they are passed on as fields to hide
 * from callers without the right; the sums cover both.
 */
const AMOUNTS = ['specmoney', 'paysum', 'totalmoney', ...methodFields] as const;
const FIGURES = [...AMOUNTS, 'salenum', 'backnum', 'num'] as const;

/**
 * What was sold and received with each group of bills. Deposits, later payments and top-ups count as received, in the
 * shop that took the money.
 */
function billingBy(call: Call, filter: Filter, keyOf: (bill: Bill) => string) {
  const book = bookOf(call.set);
  const isSeen = shopFilter(call);
  const isInPeriod = isInScope(filter);
  // The shop is passed separately because a payment can be taken in another shop than that of its
  // bill. Period, customer and staff member are those of the bill.
  const isAsked = (bill: Bill, shopId: string) =>
    Boolean(bill.partnerId) &&
    isSeen(shopId) &&
    isInPeriod(bill) &&
    (!filter.dwid || bill.partnerId === filter.dwid) &&
    (!filter.deliver || bill.staffId === filter.deliver);
  const unpaid = unpaidOn(book);
  // Sales lines and payments both carry a bill and a shop and can share this. Owed bills are bills
  // themselves, so they get their own conditions below.
  const grouping = {
    where: ({ bill, shopId }: { bill: Bill; shopId: string }) => isAsked(bill, shopId),
    by: ({ bill }: { bill: Bill }) => keyOf(bill),
  };
  const sales = sumGroups(salesLines(book), { ...grouping, sum: ['takenNum', 'backNum', 'num', 'total'] });
  const payments = sumGroups(paymentsReceived(book), { ...grouping, sum: ['amount'] });
  const bills = sumGroups(owedBills(book), {
    where: (bill) => isAsked(bill, bill.shopId),
    by: keyOf,
    sum: [],
  });

  // A payment may belong to a bill that is not among the owed ones, so the keys of both groups are
  // needed; the Set keeps a key found in both from giving two rows. Sales lines add figures but no
  // rows.
  return [...new Set([...bills.keys(), ...payments.keys()])].map((key) => {
    const sold = sales.get(key);
    // A key can be missing from any of the groups, and its figures are then 0.
    const figures: BillingFigures = {
      specmoney: unpaid(bills.get(key)?.rows),
      paysum: payments.get(key)?.amount ?? '0',
      totalmoney: sold?.total ?? '0',
      ...receivedByMethod(payments.get(key)?.rows ?? []),
      salenum: sold?.takenNum ?? '0',
      backnum: sold?.backNum ?? '0',
      num: sold?.num ?? '0',
    };
    // One bill stands for the group. That is enough, as the callers read only what the key fixes:
    // the customer in one list, the bill itself in the other.
    return { bill: (bills.get(key)?.rows[0] ?? payments.get(key)?.rows[0].bill)!, figures };
  });
}

export const customerBillingAnswers = [
  answer(customerBalanceOps.billing, (params, call) => {
    const rows = billingBy(call, params, ({ partnerId }) => partnerId).map(({ bill, figures }) => ({
      id: bill.partnerId,
      dwname: nameOf(call.set, partners, bill.partnerId),
      ...figures,
    }));
    return listOf(rows, pagingOf(params), {
      sums: FIGURES,
      hidden: hiddenFields(call, salesAmounts(AMOUNTS)),
      // The customers with the highest sales come first.
      order: (a, b) => Number(b.totalmoney) - Number(a.totalmoney),
    });
  }),
  answer(customerBalanceOps.billedBills, (params, call) => {
    // Grouped by the id of the bill, so each row describes a single bill and can show its number,
    // type, date and shop.
    const { set } = call;
    const rows = billingBy(call, params, ({ id }) => id).map(({ bill, figures }) => ({
      id: bill.id,
      billno: bill.billno,
      typeName: set.say(bill.kind.name),
      prodate: bill.prodate,
      shopname: billNames(set, bill).shop,
      ...figures,
    }));
    return listOf(rows, pagingOf(params), {
      sums: FIGURES,
      hidden: hiddenFields(call, salesAmounts(AMOUNTS)),
      order: newestFirst,
    });
  }),
];
