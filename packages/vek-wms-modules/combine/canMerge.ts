/*
 * Decides from the bills' data alone, without a request, whether they may be merged, and if not,
 * which message explains it. The checks run in a fixed order and the first that fails gives the
 * reason.
 */
import type { Id } from '@client/contract/session';
import { PickingBillFlag } from '@client/contract/warehouse';

export interface MergeCandidate {
  pickingBillId: string;
  flag: PickingBillFlag;
  bizOwnerId: Id;
  shopId: Id;
  assignStaffId: Id;
}

type Refusal = 'select_at_least_2' | 'status_not_prepared' | 'diff_customer' | 'diff_shop' | 'diff_staff';

export type MergeAnswer = { ok: true } | { ok: false; msgKey: `pre_pick_merge_${Refusal}` };

const refuse = (reason: Refusal): MergeAnswer => ({ ok: false, msgKey: `pre_pick_merge_${reason}` });

/** Whether picking bills can be merged before they are picked. `allowSingle`: one bill is enough. */
export function canMerge(
  candidates: readonly MergeCandidate[],
  { allowSingle = false }: { allowSingle?: boolean } = {},
): MergeAnswer {
  // Compares as strings, so the ids 7 and "7" are equal. Two missing values are equal, too.
  const differ = (name: 'bizOwnerId' | 'shopId' | 'assignStaffId') =>
    new Set(candidates.map((candidate) => String(candidate[name]))).size > 1;
  // An empty list is refused even with `allowSingle`, since 0 < 1.
  if (candidates.length < (allowSingle ? 1 : 2)) return refuse('select_at_least_2');
  if (candidates.some(({ flag }) => flag !== PickingBillFlag.Prepared)) return refuse('status_not_prepared');
  if (differ('bizOwnerId')) return refuse('diff_customer');
  if (differ('shopId')) return refuse('diff_shop');
  return differ('assignStaffId') ? refuse('diff_staff') : { ok: true };
}
