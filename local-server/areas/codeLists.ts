/*
 * Answers lookups of ids and names, with an optional search text. One operation serves all lists:
 * the code name picks a find function from a table, and its result is cut to the requested page.
 * The type of the table demands an entry for each code name.
 */
import { type CodeName, type CodeRow, codeListOps } from '@client/contract/codeLists';
import { PartnerKind } from '@client/contract/values';
import { RETURNS_LOCATION } from '../book/LocationStock';
import type { AccountSet } from '../core/AccountSet';
import { answer } from '../core/answer';
import { matchingRows, pageOf } from '../core/selectRows';
import { locationName } from '../seed/locations';
import { shops } from '../seed/organisation';
import { partners } from '../seed/partners';

interface Named {
  id: string;
  name: string;
  delflag: string;
}

type Find = (set: AccountSet, text?: string) => CodeRow[];

/**
 * Keeps records whose `delflag` is '0' and looks for `text` in the `searched` fields. Only id and
 * name are returned, so a match on a phone or code does not show why it matched.
 */
const namesOf = <Entry extends Named>(
  records: readonly Entry[],
  text: string | undefined,
  searched: readonly (keyof Entry & string)[],
): CodeRow[] =>
  matchingRows(records, { text, delflag: '0' }, { search: { text: searched } }).map(({ id, name }) => ({
    id,
    name,
  }));

const findShops: Find = (set, text) => namesOf(set.table(shops).all(), text, ['name', 'code']);

const findPartners =
  (kind: PartnerKind): Find =>
  (set, text) => {
    const ofKind = set
      .table(partners)
      .all()
      .filter(({ dwxzcode }) => dwxzcode === kind);
    return namesOf(ofKind, text, ['name', 'phone']);
  };

const lists: Record<CodeName, Find> = {
  invcode: findShops,
  dwxxcode1: findPartners(PartnerKind.provider),
  dwxxCustomCode: findPartners(PartnerKind.customer),
  // The returns location is the same for each shop; it does not depend on the shop's own data.
  invCodeWithWmsParam: (set, text) =>
    findShops(set, text).map((shop) => ({
      ...shop,
      saleBackDefaultLocatId: RETURNS_LOCATION,
      saleBackDefaultLocatName: locationName(set, RETURNS_LOCATION),
    })),
};

export const codeListAnswers = [
  answer(codeListOps.names, ({ jsonParam, ...params }, { set }) => {
    // Values in `jsonParam` win over those beside it: `pageNo` 2 outside and 3 inside gives page
    // 3.
    const { codeName, text, pageNo = 1, pageSize = 0 } = { ...params, ...jsonParam };
    return pageOf(lists[codeName](set, text), { pageNo, pageSize });
  }),
];
