/*
 * Answers the commission ranking, the detail and totals of one person, and the commission
 * dictionaries, and adds the operations on rules. Ranking and detail take their sales from the
 * same grouping by person and their figures from commissionOf, so a ranking row matches the detail
 * opened for the same person and scope. The person is a seller or a designer, depending on the
 * `ruleType` of the request.
 */
import {
  type CommissionDetailRecord,
  type CommissionScope,
  commissionOps,
  RankingKind,
  type RankingRow,
} from '@client/contract/commission';
import type { Id } from '@client/contract/session';
import { isReportedFor } from '../../book/shopFilter';
import { answer, type Call } from '../../core/answer';
import { pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { postOf, staff } from '../../seed/organisation';
import { designers } from '../../seed/styleDictionaries';
import { commissionDictionaries } from '../../seed/userData';
import { commissionOf, FIGURES } from './commissionOf';
import { ruleAnswers } from './rules';
import { type Sale, salesOf } from './salesOf';

/**
 * `ruleType` is a string here, so it is converted before it is compared with a RankingKind.
 */
type Scope = Partial<Omit<CommissionScope, 'ruleType'>> & { ruleType?: string };

const isByDesigner = ({ ruleType }: Scope) => Number(ruleType) === RankingKind.designer;

/** The sales in the scope that the user may see, by the id of their seller or of their style's designer. */
function salesByPerson(call: Call, scope: Scope) {
  const { set } = call;
  const personOf = (sale: Sale) => (isByDesigner(scope) ? sale.style?.designer : sale.staffId) ?? '';
  const people = set.table<{ id: string }>(isByDesigner(scope) ? designers : staff);
  return sumGroups(salesOf(set, scope).filter(isReportedFor(call)), {
    // Drops sales whose person is not in the table, such as those of a style without a designer.
    // The ranking later looks up each remaining id with `get` to name its row.
    where: (sale) => people.find(personOf(sale)) !== undefined,
    by: personOf,
    sum: [],
  });
}

function detailOf(call: Call, { id, ...scope }: Scope & { id?: Id }): CommissionDetailRecord {
  const { set } = call;
  // The groups have string keys, hence the conversion of `id`. A person without sales in the scope
  // still gets a detail, with an empty list of shops.
  const { figures, shopDetails } = commissionOf(set, salesByPerson(call, scope).get(String(id))?.rows ?? []);
  const detail = { ...figures, shopDetails };
  // Designers have a name only; the code and post below exist for staff.
  if (isByDesigner(scope)) return { ...detail, deliverName: set.table(designers).get(String(id)).name };
  const seller = set.table(staff).get(String(id));
  return {
    ...detail,
    deliverName: seller.name,
    deliverCode: seller.code,
    deliverRole: postOf(set, seller.id).name,
  };
}

export const commissionAnswers = [
  ...ruleAnswers,
  answer(commissionOps.ranking, (params, call) => {
    const { set } = call;
    const { roleId } = params;
    const rows = [...salesByPerson(call, params)].flatMap(([id, sales]): Omit<RankingRow, 'rank'>[] => {
      const { figures } = commissionOf(set, sales.rows);
      // Designers have no post, so `roleId` does not apply to them.
      if (isByDesigner(params))
        return [{ ...figures, designerId: id, designerName: set.table(designers).get(id).name }];
      const { name, roleids } = set.table(staff).get(id);
      // `roleids` is a comma-separated list. It is split so that role 1 does not match 10 or 21.
      return !roleId || roleids.split(',').includes(String(roleId))
        ? [{ ...figures, deliver: id, deliverName: name }]
        : [];
    });
    // Highest commission first, and the larger sales sum first among equals. Ranks are fixed
    // before pageOf applies the order and page of the request, so a person keeps the same rank
    // under another sort.
    const ranked = rows
      .sort(
        (a, b) =>
          Number(b.performance) - Number(a.performance) ||
          Number(b.actualSalesSum) - Number(a.actualSalesSum),
      )
      .map((row, index) => ({ ...row, rank: index + 1 }));
    return pageOf(ranked, pagingOf(params), { sums: FIGURES });
  }),
  answer(commissionOps.detail, (params, call) => ({ data: detailOf(call, params) })),
  answer(commissionOps.totals, (params, call) => ({
    data: { ...detailOf(call, params), shopDetails: undefined },
  })),
  answer(commissionOps.personalBaseData, (_, { set }) => ({ data: commissionDictionaries(set) })),
];
