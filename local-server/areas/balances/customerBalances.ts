/*
 * Lists what customers owe in total, by shop, and by parent together with its children. Each list
 * computes its rows from the book on every request and then hands them to listOf, which searches,
 * filters, sorts, sums and hides fields. Two rules hold for all three: the caller needs the right
 * to balances, and disabled customers appear only while their balance is not zero. The first two
 * can add the balance of a period. A negative balance is a debt of the customer.
 */
import {
  type CustomerBalance,
  type CustomerShopBalance,
  customerBalanceOps,
} from '@client/contract/balances';
import dayjs from 'dayjs';
import { partnerBalances } from '../../book/balances';
import { bookOf } from '../../book/bookOf';
import type { PartnerEntry } from '../../book/entries';
import { familyBalances } from '../../book/familyBalances';
import { saleKind } from '../../book/kinds/sale';
import { isInScope } from '../../book/ledger';
import { paymentsReceived } from '../../book/money';
import { shopFilter } from '../../book/shopFilter';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { seesCustomerPhones } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { shops, staff } from '../../seed/organisation';
import { type Partner, partners } from '../../seed/partners';
import { customersOf } from '../home/homeFigures';
import { bySign, debtsFirst } from './balanceRows';
import { requireBalances } from './requireBalances';

/**
 * The dates matter only together with needPeriodBalance, without which no period balance is
 * computed.
 */
interface PeriodParams {
  needPeriodBalance?: string;
  prodate1?: string;
  prodate2?: string;
}

/** Matches the entries of the requested period, by default of the last month. */
function periodOf({ prodate1, prodate2 }: PeriodParams) {
  // Each date falls back on its own: on 15 March, a request without dates covers 1 February to the
  // last day of February.
  const lastMonth = dayjs().subtract(1, 'month');
  return isInScope({
    prodate1: prodate1 || lastMonth.startOf('month').format('YYYY-MM-DD'),
    prodate2: prodate2 || lastMonth.endOf('month').format('YYYY-MM-DD'),
  });
}

/**
 * Shared by the lists that can show a period. The ignored parameters shape the rows in advance and
 * are no fields to filter by. Code 2 keeps negative period balances, 1 positive ones, and any
 * other code keeps all.
 */
const periodSelection = {
  filters: { periodBalanceType: bySign('periodBalance', { debts: '2', credits: '1' }) },
  ignores: ['needPeriodBalance', 'prodate1', 'prodate2'],
};

/**
 * A customer who never bought anything has no day and gets an empty text, which differs from 0 for
 * a purchase today.
 */
const daysSince = (day = '') => (day ? String(dayjs().diff(day, 'day')) : '');

/**
 * Compares dates as text, which gives the right order as long as they are written year first with
 * fixed widths. Missing or empty rows give an empty text.
 */
const latestDay = (rows: readonly { prodate: string }[] = []) =>
  rows.reduce((last, { prodate }) => (prodate > last ? prodate : last), '');

/** Disabled customers are listed only while something is open with them. */
const isListed = ({ delflag }: Partner, balance: string) => delflag === '0' || balance !== '0';

/** The sales bills with purchased goods, grouped by `keyOf`. */
const purchasesBy = (call: Call, keyOf: (bill: { partnerId: string; shopId: string }) => string) =>
  sumGroups(bookOf(call.set).validBills(saleKind), {
    // Bills without a positive number of pieces, such as pure returns, do not count as a purchase.
    where: ({ totalNum }) => Number(totalNum) > 0,
    by: keyOf,
    sum: [],
  });

/**
 * Builds one row per customer. Balances come from the whole book, while shopFilter only decides
 * which customers are listed.
 */
function totalBalances(call: Call, params: PeriodParams): CustomerBalance[] {
  const { set } = call;
  const book = bookOf(set);
  const balanceOf = partnerBalances(book);
  // Stays falsy unless a period is asked for, and the spread below then adds no periodBalance
  // field.
  const periodBalanceOf = params.needPeriodBalance && partnerBalances(book, periodOf(params));
  const purchases = purchasesBy(call, ({ partnerId }) => partnerId);
  const payments = sumGroups(paymentsReceived(book), { by: ({ bill }) => bill.partnerId, sum: [] });
  return customersOf(set, shopFilter(call))
    .filter((customer) => isListed(customer, balanceOf(customer.id)))
    .map(({ id, name, phone, sellerid }) => ({
      id,
      dwname: name,
      phone,
      sellerName: nameOf(set, staff, sellerid),
      dwbalance: balanceOf(id),
      ...(periodBalanceOf && { periodBalance: periodBalanceOf(id) }),
      lastBuyDays: daysSince(latestDay(purchases.get(id)?.rows)),
      lastPaidDate: latestDay(payments.get(id)?.rows),
    }));
}

/** Without a limit there is no alert. */
const exceedsLimit = ({ alarmbalance }: Partner, balance: string) =>
  Number(alarmbalance) > 0 && -Number(balance) > Number(alarmbalance);

/**
 * The alarm is 1 when the debt of this row alone exceeds the limit of the customer: with a limit
 * of 100, a balance of -150 raises it and -100 does not.
 */
type ShopRow = CustomerShopBalance & { sellerid: string; alarm: string };

/**
 * Groups the entries of the book by customer and shop, so a customer has a row for each shop with
 * entries. The three groupings must use the same keyOf, because the rows look up purchases and
 * period balances by the id of the account.
 */
function shopBalances(call: Call, params: PeriodParams): ShopRow[] {
  const { set } = call;
  const isSeen = shopFilter(call);
  // Takes customers of all shops, since here the shop of the entry decides what the caller sees,
  // not that of the customer.
  const customers = new Map(customersOf(set, () => true).map((customer) => [customer.id, customer]));
  const keyOf = ({ partnerId, shopId }: Pick<PartnerEntry, 'partnerId' | 'shopId'>) =>
    `${partnerId}_${shopId}`;
  const entries = bookOf(set).partnerEntries;
  // An account without entries in the period is missing here and shows 0.
  const ofPeriod =
    params.needPeriodBalance && sumGroups(entries, { where: periodOf(params), by: keyOf, sum: ['amount'] });
  const purchases = purchasesBy(call, keyOf);
  const accounts = sumGroups(entries, {
    // Entries of partners who are not customers drop out here, which is why the lookup of the
    // customer below finds one each time.
    where: ({ partnerId, shopId }) => customers.has(partnerId) && isSeen(shopId),
    by: keyOf,
    sum: ['amount'],
  });
  // The entries of a group share customer and shop, so its first row tells both.
  return [...accounts].flatMap(
    ([
      id,
      {
        amount: balance,
        rows: [{ partnerId, shopId }],
      },
    ]) => {
      const customer = customers.get(partnerId)!;
      // An empty array makes flatMap leave the account out. The balance tested is that of this
      // shop, so a disabled customer may be listed for one shop and not for another.
      if (!isListed(customer, balance)) return [];
      return {
        id,
        dwid: partnerId,
        shopid: shopId,
        name: customer.name,
        code: customer.phone,
        invname: nameOf(set, shops, shopId),
        sellerid: customer.sellerid,
        alarm: exceedsLimit(customer, balance) ? '1' : '0',
        balance,
        num: daysSince(latestDay(purchases.get(id)?.rows)),
        ...(ofPeriod && { periodBalance: ofPeriod.get(id)?.amount ?? '0' }),
      };
    },
  );
}

export const customerBalanceAnswers = [
  answer(customerBalanceOps.totals, (params, call) => {
    // Comes before any row is computed, as in the other two answers.
    requireBalances(call);
    return listOf(totalBalances(call, params), params, {
      search: { dwname: ['dwname', 'phone'] },
      hidden: seesCustomerPhones(call) ? [] : ['phone'],
      fields: { dwid: 'id' },
      filters: {
        ...periodSelection.filters,
        balanceType: bySign('dwbalance', { debts: '2', credits: '1' }),
      },
      ignores: periodSelection.ignores,
      sums: params.needPeriodBalance ? ['dwbalance', 'periodBalance'] : ['dwbalance'],
      // Ascending, so the largest debt comes first: -110, then -60, then 20.
      order: (a, b) => Number(a.dwbalance) - Number(b.dwbalance),
    });
  }),

  answer(customerBalanceOps.byShop, (params, call) => {
    requireBalances(call);
    return listOf(shopBalances(call, params), params, {
      search: { name: ['name', 'code'] },
      hidden: seesCustomerPhones(call) ? [] : ['code'],
      fields: { invid: 'shopid' },
      filters: { ...periodSelection.filters, deflag: bySign('balance', { debts: '1', credits: '0' }) },
      ignores: periodSelection.ignores,
      sums: params.needPeriodBalance ? ['balance', 'periodBalance'] : ['balance'],
      order: debtsFirst,
    });
  }),

  answer(customerBalanceOps.byParent, (params, call) => {
    requireBalances(call);
    const { set } = call;
    const balanceOf = familyBalances(set);
    const children = sumGroups(set.table(partners).all(), {
      // A superid of 0 or an empty one means that the partner has no parent.
      where: ({ superid }) => Number(superid) > 0,
      by: ({ superid }) => superid,
      sum: [],
    });
    // Only customers with at least one child form a row. The balance includes the family, so a
    // disabled parent stays listed while the family's balance is not zero.
    const rows = customersOf(set, shopFilter(call))
      .filter((customer) => children.has(customer.id) && isListed(customer, balanceOf(customer.id)))
      .map(({ id, name: dwname, phone }) => ({
        id,
        dwname,
        phone,
        childNum: String(children.get(id)!.rows.length),
        balance: balanceOf(id),
      }));
    return listOf(rows, params, {
      search: { dwname: ['dwname', 'phone'] },
      hidden: seesCustomerPhones(call) ? [] : ['phone'],
      sums: ['balance'],
      order: debtsFirst,
    });
  }),
];
