/*
 * Builds the statements behind customer and provider balances: all bills that changed an account,
 * the bills still open, and the changes summed by day and partner. A shared factory checks the
 * rights, resolves the requested partner to a list of ids, hands it to one of two line builders
 * and pages the result. The list at the end pairs each operation with its builder, its choice of
 * partners and its rights. A second factory answers a single bill with its open amount and names.
 */
import { customerBalanceOps, providerBalanceOps, type StatementLine } from '@client/contract/balances';
import { permissionMap } from '@client/contract/permissions';
import { PartnerKind } from '@client/contract/values';
import { type Bill, openBillIdOf } from '../../book/Bill';
import { openAmounts } from '../../book/balances';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { familyOf } from '../../book/familyBalances';
import { billRecord } from '../../book/forms/billRecord';
import { accountChanges, isInScope } from '../../book/ledger';
import { shopFilter } from '../../book/shopFilter';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { minus, sumOf } from '../../core/numbers';
import {
  type AmountRight,
  type BalanceRight,
  hiddenFields,
  type Right,
  requireRight,
} from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { partners } from '../../seed/partners';
import { customersOf } from '../home/homeFigures';
import { requireBalances } from './requireBalances';

/**
 * allLines passes these criteria on as a whole. openLines splits them, since there the shop
 * applies to entries and the dates to bills.
 */
interface Filter {
  dwid?: string;
  shopid?: string;
  prodate1?: string;
  prodate2?: string;
}

/**
 * Resolves the requested partner id, or its absence, to the ids whose accounts are read. For
 * `customers` and `providers`, an id of another kind gives an empty list.
 */
type PartnersOf = (call: Call, dwid: string | undefined) => readonly string[];

const ofKind = ({ set }: Call, kind: PartnerKind) =>
  set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === kind);

/** Without an id, all customers. */
const customers: PartnersOf = (call, dwid) =>
  dwid
    ? ofKind(call, PartnerKind.customer).flatMap(({ id }) => (id === dwid ? id : []))
    : customersOf(call.set, shopFilter(call)).map(({ id }) => id);

/** Without an id, all providers. */
const providers: PartnersOf = (call, dwid) =>
  ofKind(call, PartnerKind.provider).flatMap(({ id }) => (!dwid || id === dwid ? id : []));

/**
 * With an id, the family that familyOf finds for it. Without one, everybody who belongs to a
 * family: if 8 has 7 as its `superid`, both are kept, while a partner that neither has a parent
 * nor is one is left out.
 */
const parentsWithChildren: PartnersOf = ({ set }, dwid) => {
  if (dwid) return familyOf(set, dwid);
  const all = set.table(partners).all();
  const parentIds = new Set(all.map(({ superid }) => superid));
  return all.filter(({ id, superid }) => parentIds.has(id) || Number(superid) > 0).map(({ id }) => id);
};

const headOf = (set: AccountSet, bill: Bill) => ({
  id: bill.id,
  billno: bill.billno,
  typeName: set.say(bill.kind.name),
  prodate: bill.prodate,
  shopname: billNames(set, bill).shop,
});

/** The bills that changed the accounts. `balance` is what each of them changed. */
const allLines = (set: AccountSet, partnerIds: readonly string[], filter: Filter): StatementLine[] =>
  accountChanges(bookOf(set), { ...filter, partnerId: partnerIds }).map(
    ({ partnerId, bill, due, paid, change }) => ({
      ...headOf(set, bill),
      dwname: nameOf(set, partners, partnerId),
      ...{ due, paid, balance: change },
    }),
  );

/** The bills that are not settled. `balance` is the open amount of each in the filter's shop. */
function openLines(set: AccountSet, partnerIds: readonly string[], filter: Filter): StatementLine[] {
  const book = bookOf(set);
  // A set, because membership is tested for each partner entry in the book.
  const wanted = new Set(partnerIds);
  // What a customer was let off at a later payment reduces what the paid bill charged.
  const charged = sumGroups(accountChanges(book, { partnerId: partnerIds }), {
    // This map is read below with the ids of the open groups, so its keys have to be open bill ids
    // too, not the ids of the bills that made the changes.
    by: ({ bill }) => openBillIdOf(bill),
    sum: ['due'],
  });
  const open = sumGroups(book.partnerEntries, {
    where: (entry) => wanted.has(entry.partnerId) && isInScope({ shopid: filter.shopid })(entry),
    by: ({ openBillId }) => openBillId,
    sum: ['amount'],
  });
  // The period is tested on the open bill, not on its entries: a January bill that was partly paid
  // in March counts as January. The shop is left out here because the entries were already
  // narrowed by it.
  const isInPeriod = isInScope({ ...filter, shopid: '' });
  return [...open].flatMap(([id, { amount: balance }]) => {
    const bill = book.get(id);
    // Amounts are strings, and a settled bill sums to '0'.
    if (balance === '0' || !isInPeriod(bill)) return [];
    // Negative verifications for the bill's own partner are the debts that this bill settled.
    // Their bill numbers are listed in `settledBillnos`.
    const debts = bill.verifications.filter(
      ({ partnerId, amount }) => partnerId === bill.partnerId && Number(amount) < 0,
    );
    // Subtracting the negative amounts raises `due`: a bill that charged 0 and settled a debt of
    // -80 shows 80.
    const due = minus(charged.get(id)?.due ?? '0', sumRows(debts, 'amount'));
    const settledBillnos = debts.map(({ billId }) => book.get(billId).billno).join(', ');
    const dwname = billNames(set, bill).partner;
    // A negative balance is a debt, so adding it to `due` gives what was paid: 100 due and a
    // balance of -40 mean that 60 was paid.
    return { ...headOf(set, bill), dwname, settledBillnos, due, paid: sumOf([due, balance]), balance };
  });
}

/**
 * What a statement needs beyond the customer defaults. Without `right` that check is skipped, and
 * without `balances` the default of requireBalances applies.
 */
interface LineRights {
  right?: Right;
  balances?: BalanceRight;
  amounts?: AmountRight;
}

/**
 * Both line builders share one signature, so either can be combined with any choice of partners.
 * The three money columns are hidden under one right; on open lines, two of them would give away
 * the third.
 */
const lineAnswer = (
  operation: typeof customerBalanceOps.openLines,
  linesOf: typeof allLines,
  partnersOf: PartnersOf,
  { right, balances, amounts = 'salesshowmoney' }: LineRights = {},
) =>
  answer(operation, (params, call) => {
    requireBalances(call, balances);
    if (right) requireRight(call, right);
    const { dwid, shopid, prodate1, prodate2 } = params;
    const lines = linesOf(call.set, partnersOf(call, dwid), { shopid, prodate1, prodate2 });
    return listOf(lines, pagingOf(params), {
      sums: ['due', 'paid', 'balance'],
      hidden: hiddenFields(call, { due: amounts, paid: amounts, balance: amounts }),
      order: newestFirst,
    });
  });

/**
 * Fields written after the spread replace those of the same name from billRecord.
 */
const billAnswer = (operation: typeof customerBalanceOps.bill) =>
  answer(operation, ({ pk }, call) => {
    const { set } = call;
    const bill = bookOf(set).get(pk);
    const names = billNames(set, bill);
    return {
      ...billRecord(call, bill),
      typeName: set.say(bill.kind.name),
      finpay_balance: openAmounts(bookOf(set))(bill.id),
      show_dwid: names.partner,
      show_deliver: names.staff,
    };
  });

/**
 * Provider statements differ from the customer ones in all three rights.
 */
const ofProviders: LineRights = {
  right: permissionMap.basicMessage.provider.balanceSum,
  balances: 'show_money',
  amounts: 'purprice',
};

/**
 * The operations by shop are answered just like the plain ones; only the `shopid` of the request
 * narrows them.
 */
export const statementLineAnswers = [
  lineAnswer(customerBalanceOps.openLines, openLines, customers),
  lineAnswer(customerBalanceOps.allLines, allLines, customers),
  lineAnswer(customerBalanceOps.openLinesByShop, openLines, customers),
  lineAnswer(customerBalanceOps.allLinesByShop, allLines, customers),
  lineAnswer(customerBalanceOps.openLinesByParent, openLines, parentsWithChildren),
  lineAnswer(customerBalanceOps.allLinesByParent, allLines, parentsWithChildren),
  lineAnswer(providerBalanceOps.lines, allLines, providers, ofProviders),
  billAnswer(customerBalanceOps.bill),
  billAnswer(providerBalanceOps.bill),

  answer(customerBalanceOps.byDate, (params, call) => {
    requireBalances(call);
    const { set } = call;
    const { dwid, shopid, prodate1, prodate2 } = params;
    // This is a list even for one id, and it is empty if that id is not a customer.
    const partnerId = customers(call, dwid);
    const changes = accountChanges(bookOf(set), { partnerId, shopid, prodate1, prodate2 });
    // The key, such as 2020-01-10_2001, also becomes the `id` of the row. All changes of a group
    // share the day and the partner, so the first one supplies both.
    const days = sumGroups(changes, {
      by: (row) => `${row.bill.prodate}_${row.partnerId}`,
      sum: ['due', 'paid', 'change'],
    });
    const rows = [...days].map(
      ([
        id,
        {
          rows: [row],
          due,
          paid,
          change: balance,
        },
      ]) => ({
        id,
        dwid: row.partnerId,
        dwname: nameOf(set, partners, row.partnerId),
        prodate: row.bill.prodate,
        ...{ due, paid, balance },
      }),
    );
    return listOf(rows, pagingOf(params), {
      sums: ['due', 'paid', 'balance'],
      hidden: hiddenFields(call, { due: 'salesshowmoney', paid: 'salesshowmoney' }),
      // Newest day first, and within a day the most negative balance, which is the largest debt.
      order: (a, b) => b.prodate.localeCompare(a.prodate) || Number(a.balance) - Number(b.balance),
    });
  }),
];
