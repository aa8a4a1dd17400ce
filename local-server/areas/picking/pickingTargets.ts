/*
 * Answers the lists of shops, providers and customers that goods can be picked for. Each list
 * keeps the records whose delflag is '0', cuts them down to id and name, and pages them with one
 * shared selection that searches the name.
 */
import { type PartnerName, pickingTargetOps } from '@client/contract/pickingBills';
import { PartnerKind } from '@client/contract/values';
import { RETURNS_LOCATION } from '../../book/LocationStock';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { pageOf, type Selection } from '../../core/selectRows';
import { locationName } from '../../seed/locations';
import { shops } from '../../seed/organisation';
import { partners } from '../../seed/partners';

/**
 * What shops and partners have in common, so that namesOf can serve both.
 */
interface Named {
  id: string;
  name: string;
  delflag: string;
}

/**
 * The rows carry no codeName to compare with, so one in a request takes no part in the selection.
 */
const selection: Selection<PartnerName> = { search: { text: ['name'] }, ignores: ['codeName'] };

const namesOf = (records: Named[]) =>
  records.filter(({ delflag }) => delflag === '0').map(({ id, name }) => ({ id, name }));

const targets = (operation: typeof pickingTargetOps.customers, recordsOf: (set: AccountSet) => Named[]) =>
  answer(operation, (params, { set }) => pageOf(namesOf(recordsOf(set)), params, selection));

const partnersOf = (kind: PartnerKind) => (set: AccountSet) =>
  set
    .table(partners)
    .all()
    .filter(({ dwxzcode }) => dwxzcode === kind);

export const pickingTargetAnswers = [
  answer(pickingTargetOps.shops, (params, { set }) => {
    const rows = namesOf(set.table(shops).all()).map((shop) => ({
      ...shop,
      saleBackDefaultLocatId: RETURNS_LOCATION,
      saleBackDefaultLocatName: locationName(set, RETURNS_LOCATION),
    }));
    // The 0 is a default: `params` is spread after it, so a pageSize in the request wins.
    return pageOf(rows, { pageSize: 0, ...params }, selection);
  }),
  targets(pickingTargetOps.providers, partnersOf(PartnerKind.provider)),
  targets(pickingTargetOps.customers, partnersOf(PartnerKind.customer)),
];
