/*
 * Answers the takings report by joining three sources on the date. Payments, sales lines and
 * purchase lines are grouped by day under the same shop and period conditions, and each day's
 * groups are then reduced to one row. Payments give a field per payment method, lines give counts
 * and sums. Sorting, paging, totals and the hiding of fields are left to listOf.
 */
import { type DayTakings, saleSumOps } from '@client/contract/saleSums';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { paymentsReceived } from '../../book/money';
import { shopFilter } from '../../book/shopFilter';
import { purchaseLines, salesLines } from '../../book/tradeLines';
import { answer } from '../../core/answer';
import { hiddenFields } from '../../core/rights';
import { flattened, listOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { methodFields, receivedByMethod } from './receivedByMethod';
import { salesAmounts } from './reportRows';
import { askedShops } from './stockPieces';

/**
 * The columns that are added up over the days, besides those of the payment methods. They must
 * match the keys of the rows built below.
 */
const FIGURES = ['num', 'totalmoney', 'actualnum', 'actualsalesmoney', 'purinnum', 'purinsum'] as const;

/** The received money, the sales and the purchases of each day. */
export const takingsAnswer = answer(saleSumOps.takings, (params, call) => {
  const book = bookOf(call.set);
  const { prodate1, prodate2 } = flattened(params) as { prodate1?: string; prodate2?: string };
  const isAskedShop = shopFilter(call, askedShops(params));
  const isInPeriod = isInScope({ prodate1, prodate2 });
  // One grouping for all three sources, which only need a shop and a date in common. Nothing is
  // summed here, as sales and purchases add up different fields later; only the rows of each group
  // are used.
  const byDay = <Row extends { shopId: string; prodate: string }>(rows: readonly Row[]) =>
    sumGroups(rows, {
      where: (row) => isAskedShop(row.shopId) && isInPeriod(row),
      by: ({ prodate }) => prodate,
      sum: [],
    });
  const payments = byDay(paymentsReceived(book));
  const sales = byDay(salesLines(book));
  const purchases = byDay(purchaseLines(book));

  // A day counts if any source has it. A day with just a payment gets a row whose sales and
  // purchases are added up from empty lists, and a day with nothing gets none.
  const days = [...new Set([...payments.keys(), ...sales.keys(), ...purchases.keys()])];
  const rows = days.map((prodate): DayTakings => {
    const sold = sales.get(prodate)?.rows ?? [];
    const bought = purchases.get(prodate)?.rows ?? [];
    return {
      prodate,
      ...receivedByMethod(payments.get(prodate)?.rows ?? []),
      num: sumRows(sold, 'takenNum'),
      totalmoney: sumRows(sold, 'takenSum'),
      actualnum: sumRows(sold, 'num'),
      actualsalesmoney: sumRows(sold, 'total'),
      purinnum: sumRows(bought, 'num'),
      purinsum: sumRows(bought, 'total'),
    };
  });
  return listOf(rows, pagingOf(params), {
    // Scan payments are sorted by another name than the rows have.
    fields: { mobile_pay: 'mobilepay' },
    sums: [...methodFields, ...FIGURES],
    hidden: hiddenFields(call, {
      ...salesAmounts([...methodFields, 'totalmoney', 'actualsalesmoney']),
      purinsum: 'purprice',
    }),
    // The dates are compared as text, newest day first.
    order: (a, b) => b.prodate.localeCompare(a.prodate),
  });
});
