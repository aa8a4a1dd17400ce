/*
 * Answers the balances of providers, as one row for each provider or one for each provider and
 * shop. Both operations come from the same factory, which narrows the book's partner entries to
 * providers, sums them under a key and adds the partner's name and phone. Without filters, the two
 * views therefore add up to the same total.
 */
import { type ProviderBalance, providerBalanceOps } from '@client/contract/balances';
import { permissionMap } from '@client/contract/permissions';
import { PartnerKind } from '@client/contract/values';
import { bookOf } from '../../book/bookOf';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { shops } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { bySign, debtsFirst } from './balanceRows';
import { requireBalances } from './requireBalances';

/** `isByShop` gives each shop a row of its own. */
const balanceAnswer = (operation: typeof providerBalanceOps.totals, isByShop: boolean) =>
  answer(operation, (params, call) => {
    // Provider balances have their own balance right, so the customer default of requireBalances
    // is replaced.
    requireBalances(call, 'show_money');
    requireRight(call, permissionMap.basicMessage.provider.balanceSum);
    const { set } = call;
    const all = set.table(partners);
    const accounts = sumGroups(bookOf(set).partnerEntries, {
      // The entries of the book also cover customers, so the kind of each entry's partner is
      // looked up.
      where: ({ partnerId }) => all.get(partnerId).dwxzcode === PartnerKind.provider,
      // Provider 5 with 100 in shop 1 and -30 in shop 2 gives one row of 70 under 5, or two rows
      // under 5_1 and 5_2.
      by: ({ partnerId, shopId }) => (isByShop ? `${partnerId}_${shopId}` : partnerId),
      sum: ['amount'],
    });
    // The first entry of a group supplies its partner. Its shop stands for the group only when the
    // key includes the shop.
    const rows = [...accounts].map(
      ([
        id,
        {
          amount: balance,
          rows: [entry],
        },
      ]): ProviderBalance => {
        const { name: dwname, phone } = all.get(entry.partnerId);
        const shopid = isByShop ? entry.shopId : '';
        const shopname = shopid && nameOf(set, shops, shopid);
        return { id, dwid: entry.partnerId, shopid, dwname, phone, shopname, balance };
      },
    );
    return listOf(rows, params, {
      search: { dwname: ['dwname', 'phone'] },
      filters: { balanceType: bySign('balance', { debts: '2', credits: '1' }) },
      sums: ['balance'],
      order: debtsFirst,
    });
  });

export const providerBalanceAnswers = [
  balanceAnswer(providerBalanceOps.totals, false),
  balanceAnswer(providerBalanceOps.byShop, true),
];
