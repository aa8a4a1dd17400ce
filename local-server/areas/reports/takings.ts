import { type DayTakings, saleSumOps } from '@client/contract/saleSums';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { paymentsReceived } from '../../book/money';
import { shopFilter } from '../../book/shopFilter';
import { purchaseLines, salesLines } from '../../book/tradeLines';
import { answer } from '../../core/answer';
import { hiddenFields } from '../../core/rights';
import { flattened, listOf, pagingOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { receivedByMethod } from './receivedByMethod';
import { askedShops } from './stockPieces';

const METHODS = ['cash', 'card', 'remit', 'daishou', 'weixinpay', 'alipay', 'mobilepay'] as const;
const FIGURES = ['num', 'totalmoney', 'actualnum', 'actualsalesmoney', 'purinnum', 'purinsum'] as const;

/** The received money, the sales and the purchases of each day. */
export const takingsAnswer = answer(saleSumOps.takings, (params, call) => {
  const book = bookOf(call.set);
  const { prodate1, prodate2 } = flattened(params) as { prodate1?: string; prodate2?: string };
  const isAskedShop = shopFilter(call, askedShops(params));
  const isInPeriod = isInScope({ prodate1, prodate2 });
  const asked = <Row extends { shopId: string; prodate: string }>(rows: Row[]) =>
    rows.filter((row) => isAskedShop(row.shopId) && isInPeriod(row));
  const byDay = <Row extends { prodate: string }>(rows: Row[]) => {
    const days = new Map<string, Row[]>();
    for (const row of rows) days.set(row.prodate, [...(days.get(row.prodate) ?? []), row]);
    return days;
  };
  const payments = byDay(asked(paymentsReceived(book)));
  const sales = byDay(asked(salesLines(book)));
  const purchases = byDay(asked(purchaseLines(book)));

  const days = [...new Set([...payments.keys(), ...sales.keys(), ...purchases.keys()])];
  const rows = days.map((prodate): DayTakings => {
    const sold = sales.get(prodate) ?? [];
    const bought = purchases.get(prodate) ?? [];
    return {
      prodate,
      ...receivedByMethod(payments.get(prodate) ?? []),
      num: sumRows(sold, 'takenNum'),
      totalmoney: sumRows(sold, 'takenSum'),
      actualnum: sumRows(sold, 'num'),
      actualsalesmoney: sumRows(sold, 'total'),
      purinnum: sumRows(bought, 'num'),
      purinsum: sumRows(bought, 'total'),
    };
  });
  const amounts = [...METHODS, 'totalmoney', 'actualsalesmoney'] as const;
  return listOf(rows, pagingOf(params), {
    // Scan payments are sorted by another name than the rows have.
    fields: { mobile_pay: 'mobilepay' },
    sums: [...METHODS, ...FIGURES],
    hidden: hiddenFields(call, {
      ...Object.fromEntries(amounts.map((field) => [field, 'salesshowmoney' as const])),
      purinsum: 'purprice',
    }),
    order: (a, b) => b.prodate.localeCompare(a.prodate),
  });
});
