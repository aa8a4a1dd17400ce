/*
 * Answers two queries about balances with logistics companies: one row for each company and shop,
 * and the bills behind one company's balance. Both start from the same entries, already checked
 * for rights and narrowed to what the caller may see, so without a period the bills of a company
 * and shop add up to its balance.
 */
import { logisBalanceOps } from '@client/contract/balances';
import { permissionMap } from '@client/contract/permissions';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { agencyEntries } from '../../book/money';
import { isReportedFor } from '../../book/shopFilter';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { hiddenFields, requireRight } from '../../core/rights';
import { listOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { logisticsCompanies } from '../../seed/logistics';
import { shops } from '../../seed/organisation';
import { requireBalances } from './requireBalances';

/**
 * The rights are checked before the book is read. Entries without a company id are dropped,
 * because the list keys and names its rows by it.
 */
function entriesFor(call: Call) {
  requireBalances(call);
  requireRight(call, permissionMap.billCenter.agency.received);
  return agencyEntries(bookOf(call.set))
    .filter(({ companyId }) => companyId)
    .filter(isReportedFor(call));
}

export const logisBalanceAnswers = [
  answer(logisBalanceOps.list, (params, call) => {
    const { set } = call;
    const accounts = sumGroups(entriesFor(call), {
      // Company 3 with entries in shops 1 and 2 gives the keys 3_1 and 3_2, so two rows can share
      // the same `id`.
      by: ({ companyId, shopId }) => `${companyId}_${shopId}`,
      sum: ['amount'],
    });
    // All entries of a group have the same company and shop, so the first one supplies both.
    const rows = [...accounts.values()].map(({ amount: balance, rows: [{ companyId, shopId }] }) => ({
      id: companyId,
      shopid: shopId,
      name: nameOf(set, logisticsCompanies, companyId),
      shopname: nameOf(set, shops, shopId),
      balance,
    }));
    return listOf(rows, params, {
      search: { name: ['name'] },
      sums: ['balance'],
      hidden: hiddenFields(call, { balance: 'salesshowmoney' }),
      // Largest balance first, compared as numbers; as text, 900 would come before 1000.
      order: (a, b) => Number(b.balance) - Number(a.balance),
    });
  }),

  answer(logisBalanceOps.lines, (params, call) => {
    const { set } = call;
    const isInPeriod = isInScope({ prodate1: params.prodate1, prodate2: params.prodate2 });
    const bills = sumGroups(entriesFor(call), {
      // `dwid` has to match, while a missing `shopid` takes the company's bills from all shops
      // that entriesFor lets through.
      where: ({ companyId, shopId, bill }) =>
        companyId === params.dwid && (!params.shopid || shopId === params.shopid) && isInPeriod(bill),
      // Several entries of one bill become one row: 30 and -10 give a balance of 20.
      by: ({ bill }) => bill.id,
      sum: ['amount'],
    });
    const rows = [...bills.values()].map(({ amount: balance, rows: [{ bill, shopId }] }) => ({
      id: bill.id,
      billno: bill.billno,
      typeName: set.say(bill.kind.name),
      prodate: bill.prodate,
      shopname: nameOf(set, shops, shopId),
      dwname: billNames(set, bill).partner,
      balance,
    }));
    return listOf(rows, pagingOf(params), {
      sums: ['balance'],
      hidden: hiddenFields(call, { balance: 'salesshowmoney' }),
      order: newestFirst,
    });
  }),
];
