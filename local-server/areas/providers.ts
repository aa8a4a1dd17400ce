import { type ProviderRecord, type ProviderRow, providerOps } from '@client/contract/providers';
import { PartnerKind } from '@client/contract/values';
import type { AccountSet } from '../core/AccountSet';
import { recordAnswers } from '../core/recordAnswers';
import { searchKey } from '../core/searchKey';
import { newPartner, type Partner, partners } from '../seed/partners';

type Provider = Partner & { nameshort?: string };

const row = ({ id, name, rem, phone, addr, startbalance, delflag }: Partner): ProviderRow => ({
  id,
  name,
  rem,
  phone,
  addr,
  balance: startbalance,
  delflag,
});

const providersOf = (set: AccountSet) =>
  set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === PartnerKind.provider);

export const providerAnswers = [
  ...recordAnswers<Provider, ProviderRow, ProviderRecord>(providerOps, {
    table: partners,
    listed: (set) => providersOf(set).map(row),
    selection: {
      search: { name: ['name', 'phone', 'rem'], dwname: ['name', 'phone', 'rem'] },
      sums: ['balance'],
    },
    form: (provider) => ({ ...provider, ...row(provider), pk: provider.id, nameshort: provider.name }),
    derived: ({ nameshort, name }) => ({ name: nameshort ?? name, namepy: searchKey(nameshort ?? name) }),
    blank: (set) => newPartner(set, PartnerKind.provider),
  }),
];
