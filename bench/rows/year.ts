/*
 * Measures whether reports over a year of sales open almost as fast as those over a month.
 * `postYear` fills the book with 200 bills a day, and `firstPage` then opens a page repeatedly
 * with a given period and waits for a text that only loaded rows show. Each row runs this twice,
 * once for 365 days and once, as the reference, for 30. Times are wall-clock, so the service's
 * work and the transfer count too.
 */
import { ClientPage } from '../../e2e/ClientPage';
import { bookOf } from '../../local-server/book/bookOf';
import { saleKind } from '../../local-server/book/kinds/sale';
import { dayText } from '../../local-server/core/times';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { styles } from '../../local-server/seed/goods';
import type { Figure, Measurement, Surroundings } from '../measurement';
import { median } from '../scriptTime';

const ACCOUNT_SET = '7007';
const BILLS_A_DAY = 200;
const YEAR = 365;
const MONTH = 30;
const REPEATS = 5;
const DAY_MS = 24 * 3600 * 1000;

const dayBefore = (days: number) => dayText(Date.now() - days * DAY_MS);

/** Posts copies of a paid bill of the sample data. Returns the code of its style. */
function postYear({ state }: Surroundings): string {
  const set = state.accountSet(ACCOUNT_SET);
  const book = bookOf(set);
  // The copied bill needs a payment with an account and a positive quantity, so that its copies
  // count in the account flow as well as in the profit.
  const paid = book
    .validBills(saleKind)
    .find(({ payments: [payment], lines: [line] }) => payment?.accountId && Number(line?.num) > 0)!;
  const { shopId, partnerId, staffId, operatorId, payments } = paid;
  // One line is enough for each copy. Its `id` and `source` are left out because they belong to
  // the original bill.
  const lines = paid.lines.slice(0, 1).map(({ id: _, source: __, ...line }) => line);
  // Runs from the oldest day to yesterday and posts 365 x 200 = 73,000 bills; today gets none.
  for (let days = YEAR; days > 0; days -= 1) {
    const prodate = dayBefore(days);
    for (let count = 0; count < BILLS_A_DAY; count += 1) {
      const submission = { operatorId, time: `${prodate} 12:00:00` };
      book.post(saleKind, { shopId, partnerId, staffId, lines, payments, prodate }, submission);
    }
  }
  return set.table(styles).get(lines[0]!.styleId).code;
}

interface Period {
  prodate1: string;
  prodate2: string;
}

/** Times a page from its opening until its rows show `rowText`, or else the code of the sold style. */
const firstPage = (
  name: string,
  route: string,
  paramsOf: (period: Period) => object,
  days: number,
  rowText?: RegExp,
): Figure => ({
  name,
  async measure(surroundings) {
    // The month's figure posts the whole year too, so the two figures differ in the period asked
    // for and not in the size of the book.
    const code = postYear(surroundings);
    const options = { login: ENGLISH_LOGIN, language: 'en' };
    const client = await ClientPage.open(surroundings.browser, surroundings.url, options);
    try {
      await client.waitForLocalData();
      // The period ends today, which has no posted bills: 30 days cover 6,000 of them, 365 days
      // all 73,000.
      const params = paramsOf({ prodate1: dayBefore(days), prodate2: dayBefore(0) });
      const times: number[] = [];
      // Six openings, of which the first is dropped below; the median is the third of the five
      // sorted times left.
      for (let repeat = 0; repeat <= REPEATS; repeat += 1) {
        await client.settle();
        const start = performance.now();
        await client.navigate({ route, params });
        await client.page
          .getByText(rowText ?? code)
          .last()
          .waitFor();
        times.push(performance.now() - start);
        await client.goHome();
      }
      // The first opening also loads the page's code, and the service computes its rows.
      return median(times.slice(1));
    } finally {
      await client.close();
    }
  },
});

const row = (
  work: string,
  route: string,
  paramsOf: (period: Period) => object,
  rowText?: RegExp,
): Measurement => ({
  ...firstPage(`${work}, a year of ${BILLS_A_DAY} bills a day`, route, paramsOf, YEAR, rowText),
  unit: 'ms',
  reference: firstPage('a month', route, paramsOf, MONTH, rowText),
  goal: '1.5 x',
});

const BILL_NUMBER = /XS\d{10}/;

/**
 * The profit report is recognised by the code of the sold style, the two lists of bills by a bill
 * number.
 */
export const yearRows = [
  row('Profit report', 'RankByProfit', (period) => period),
  row(
    'Bill centre',
    'BillCenter',
    ({ prodate1: start, prodate2: end }) => ({ filterParams: { prodate: { start, end } } }),
    BILL_NUMBER,
  ),
  row('Account flow', 'IncomeExpenseFlow', (period) => period, BILL_NUMBER),
];
