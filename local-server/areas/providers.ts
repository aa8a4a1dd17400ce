/*
 * Supplies the list, form and save rules for providers, which share the `partners` table with
 * other kinds of partner. The generic record answers do the work; the functions here pick out the
 * providers, add their balances and translate between the form's fields and the stored ones.
 */
import { permissionMap } from '@client/contract/permissions';
import { type ProviderRecord, type ProviderRow, providerOps } from '@client/contract/providers';
import { PartnerKind } from '@client/contract/values';
import { partnerBalances } from '../book/balances';
import { bookOf } from '../book/bookOf';
import type { AccountSet } from '../core/AccountSet';
import { recordAnswers } from '../core/recordAnswers';
import { searchKey } from '../core/searchKey';
import { newPartner, type Partner, partners } from '../seed/partners';

type Provider = Partner & { nameshort?: string };

function rowMaker(set: AccountSet) {
  // The balance lookup is prepared once and shared by all rows that the returned function makes.
  const balanceOf = partnerBalances(bookOf(set));
  return ({ id, name, rem, phone, addr, delflag }: Partner): ProviderRow => ({
    id,
    name,
    rem,
    phone,
    addr,
    balance: balanceOf(id),
    delflag,
  });
}

const providersOf = (set: AccountSet) =>
  set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === PartnerKind.provider);

export const providerAnswers = [
  ...recordAnswers<Provider, ProviderRow, ProviderRecord>(providerOps, {
    table: partners,
    rights: permissionMap.basicMessage.provider,
    listed: (set) => providersOf(set).map(rowMaker(set)),
    selection: {
      search: { name: ['name', 'phone', 'rem'], dwname: ['name', 'phone', 'rem'] },
      sums: ['balance'],
    },
    form: (provider, set) => ({
      ...provider,
      ...rowMaker(set)(provider),
      pk: provider.id,
      nameshort: provider.name,
    }),
    // The form shows the name as `nameshort`, so that field wins if it is sent. The search key is
    // built from the same choice, or a search would miss a renamed provider.
    derived: ({ nameshort, name }) => ({ name: nameshort ?? name, namepy: searchKey(nameshort ?? name) }),
    blank: (set) => newPartner(set, PartnerKind.provider),
  }),
];
