/*
 * Records the changes that users make to partners' points, and answers the requests to list,
 * adjust, clear and restore them. Each change goes through one function, which moves the partner's
 * score and writes the record together. The detail list joins these records with the points spent
 * on bills and an opening row that is worked back from the score. Clearing writes one record per
 * partner with points, and undoing it adds an opposite record instead of removing the first.
 */
import { RESUBMITTED } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { type ScoreRow, scoreOps } from '@client/contract/scores';
import { settingOps } from '@client/contract/settings';
import { partnerPoints, pointsSpent } from '../../book/points';
import { refuseOutdatedFigure } from '../../book/refuseOutdated';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { minus, negated, sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { timeText } from '../../core/times';
import type { Wording } from '../../core/wording';
import { staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';

const KINDS = {
  adjustment: ['积分调整', 'Adjustment'],
  clearing: ['积分清空', 'Points cleared'],
  undoing: ['撤销清空', 'Clearing undone'],
} satisfies Record<string, Wording>;

/** A change that a user made. The partner's `score` includes it. */
interface PointChange {
  id: string;
  dwid: string;
  kind: keyof typeof KINDS;
  /**
   * The signed difference, not the balance after it.
   */
  score: string;
  rem: string;
  staffId: string;
  time: string;
  /**
   * Set on a clearing once it has been undone, which stops a second undoing.
   */
  isUndone?: boolean;
  /**
   * Marks one submission of an adjustment, so that sending it again can be recognised.
   */
  hashkey?: string;
}

const pointChanges = defineTable<PointChange>('pointChanges', () => []);

/**
 * Moves the score and writes the record in one place, since the opening row of the details is only
 * right while both agree. A score of 120 and a change of -20 leave 100.
 */
function changePoints({ set, session }: Call, change: Omit<PointChange, 'id' | 'staffId' | 'time'>) {
  const table = set.table(partners);
  table.change(change.dwid, { score: sumOf([table.get(change.dwid).score, change.score]) });
  return set
    .table(pointChanges)
    .add({ ...change, staffId: session.login.staffId, time: timeText(Date.now()) });
}

const at = (optime: string) => ({ optime, prodate: optime.slice(0, 10) });

/** Newest first. */
const operationRows = (set: AccountSet, dwid: string): ScoreRow[] =>
  set
    .table(pointChanges)
    .all()
    .filter((change) => change.dwid === dwid)
    .map(({ id, kind, score, rem, staffId, time, isUndone }) => ({
      ...{ id, score, rem, ...at(time) },
      typename: set.say(KINDS[kind]),
      opname: nameOf(set, staff, staffId),
      cancelFlag: kind === 'clearing' && !isUndone ? '1' : '0',
    }))
    .reverse();

function detailRows(set: AccountSet, dwid: string): ScoreRow[] {
  const { score, createoptime } = set.table(partners).get(dwid);
  const operations = operationRows(set, dwid);
  // Points spent on bills become rows with a negative score. They stay out of the opening figure,
  // which rests on the stored score and the users' changes alone.
  const spent = pointsSpent(set)
    .filter(({ bill }) => bill.partnerId === dwid)
    .map(({ bill, points }) => ({
      ...{ id: `bill-${bill.id}`, billno: bill.billno, score: String(-points), ...at(bill.createdAt) },
      typename: set.say(['积分抵扣', 'Points discount']),
    }));
  // Works backwards from the present score. With a score of 100 and changes of +30 and -50, which
  // sum to -20, the opening is 120.
  const opening = {
    ...{ id: 'opening', score: minus(score, sumRows(operations, 'score')), ...at(createoptime) },
    typename: set.say(['期初积分', 'Opening points']),
  };
  // Rows of the same time keep this order, because the sort is stable: the users' changes, then
  // bills, then the opening. An opening of 0 is not shown.
  return [...operations, ...spent, opening]
    .filter((row) => row.score !== '0')
    .sort((a, b) => b.optime.localeCompare(a.optime));
}

const rights = permissionMap.basicMessage.customer;

export const pointAnswers = [
  answer(scoreOps.details, ({ dwid, ...params }, { set }) =>
    listOf(detailRows(set, dwid), params, { sums: ['score'] }),
  ),
  answer(scoreOps.operations, ({ dwid, ...params }, { set }) => listOf(operationRows(set, dwid), params)),

  answer(scoreOps.adjust, ({ jsonparam: { dwid, score, seenScore, rem = '', hashkey } }, call) => {
    requireRight(call, rights.points);
    const stored =
      hashkey &&
      call.set
        .table(pointChanges)
        .all()
        .find((change) => change.hashkey === hashkey);
    // Must come before the check of the seen figure. The first submission has already changed the
    // balance, so a repeat would otherwise be refused as outdated instead of being pointed to the
    // saved record.
    if (stored) {
      throw new Refusal(['该调整已保存，请勿重复提交', 'This adjustment has already been saved.'], -1, {
        msgId: RESUBMITTED,
        pk: stored.id,
      });
    }
    // Takes '5' and '-20', but not '0', '+5', '007' or '1.5'.
    if (!/^-?[1-9]\d*$/.test(score))
      throw new Refusal(['积分须为非零整数', 'Points must be a whole number other than 0.']);
    const held = partnerPoints(call.set)(call.set.table(partners).get(dwid));
    refuseOutdatedFigure(seenScore, held, ['客户积分', 'The points balance']);
    // Only a deduction is checked against the balance. With 30 points held, -30 is accepted and
    // -40 is refused.
    if (Number(score) < 0 && Number(held) + Number(score) < 0) {
      throw new Refusal(['客户积分不足', "The customer doesn't have that many points."]);
    }
    const { id } = changePoints(call, { dwid, kind: 'adjustment', score, rem, hashkey });
    return { val: id, pk: id };
  }),

  answer(settingOps.clearScores, (_, call) => {
    requireRight(call, permissionMap.settings.systemParams);
    const pointsOf = partnerPoints(call.set);
    for (const partner of call.set.table(partners).all()) {
      // The change is the opposite of the balance: 80 points give -80, and -5 give +5. A partner
      // at 0 gets no record.
      const score = negated(pointsOf(partner));
      if (Number(score)) changePoints(call, { dwid: partner.id, kind: 'clearing', score, rem: '' });
    }
    return {};
  }),
  answer(scoreOps.undoClearing, ({ pk }, call) => {
    requireRight(call, rights.points);
    const { dwid, kind, score, isUndone } = call.set.table(pointChanges).get(pk);
    if (kind !== 'clearing' || isUndone)
      throw new Refusal(['该记录不能撤销', 'This record cannot be undone.']);
    call.set.table(pointChanges).change(pk, { isUndone: true });
    // Gives back the cleared number and doesn't restore the old balance. If 80 points were cleared
    // and 10 added since, the partner ends with 90.
    changePoints(call, { dwid, kind: 'undoing', score: negated(score), rem: '' });
    return {};
  }),
];
