import { type CodeName, type CodeRow, codeListOps } from '@client/contract/codeLists';
import { PartnerKind } from '@client/contract/values';
import { RETURNS_LOCATION } from '../book/LocationStock';
import type { AccountSet } from '../core/AccountSet';
import { answer } from '../core/answer';
import { pageOf } from '../core/selectRows';
import { locationName } from '../seed/locations';
import { shops } from '../seed/organisation';
import { partners } from '../seed/partners';

interface Named {
  id: string;
  name: string;
  delflag: string;
}

const namesOf = (records: Named[]): CodeRow[] =>
  records.filter(({ delflag }) => delflag === '0').map(({ id, name }) => ({ id, name }));

const shopsOf = (set: AccountSet) => namesOf(set.table(shops).all());

const partnersOf = (kind: PartnerKind) => (set: AccountSet) =>
  namesOf(
    set
      .table(partners)
      .all()
      .filter(({ dwxzcode }) => dwxzcode === kind),
  );

const lists: Record<CodeName, (set: AccountSet) => CodeRow[]> = {
  invcode: shopsOf,
  dwxxcode1: partnersOf(PartnerKind.provider),
  dwxxCustomCode: partnersOf(PartnerKind.customer),
  invCodeWithWmsParam: (set) =>
    shopsOf(set).map((shop) => ({
      ...shop,
      saleBackDefaultLocatId: RETURNS_LOCATION,
      saleBackDefaultLocatName: locationName(set, RETURNS_LOCATION),
    })),
};

export const codeListAnswers = [
  answer(codeListOps.names, ({ jsonParam, ...params }, { set }) => {
    const { codeName, text, pageNo = 1, pageSize = 0 } = { ...params, ...jsonParam };
    return pageOf(lists[codeName](set), { text, pageNo, pageSize }, { search: { text: ['name'] } });
  }),
];
