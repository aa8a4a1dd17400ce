import { pickingTargetOps } from '@client/contract/pickingBills';
import { PartnerKind } from '@client/contract/values';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { pageOf } from '../../core/selectRows';
import { shops } from '../../seed/organisation';
import { partners } from '../../seed/partners';

interface Named {
  id: string;
  name: string;
  delflag: string;
}

const targets = (operation: typeof pickingTargetOps.shops, recordsOf: (set: AccountSet) => Named[]) =>
  answer(operation, (params, { set }) => {
    const rows = recordsOf(set)
      .filter(({ delflag }) => delflag === '0')
      .map(({ id, name }) => ({ id, name }));
    return pageOf(rows, params, { search: { text: ['name'] }, ignores: ['codeName'] });
  });

const partnersOf = (kind: PartnerKind) => (set: AccountSet) =>
  set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === kind);

export const pickingTargetAnswers = [
  targets(pickingTargetOps.shops, (set) => set.table(shops).all()),
  targets(pickingTargetOps.providers, partnersOf(PartnerKind.provider)),
  targets(pickingTargetOps.customers, partnersOf(PartnerKind.customer)),
];
