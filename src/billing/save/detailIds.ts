/*
 * Copies the ids of stored bill lines into the lines of a form that have none. After an edit is
 * saved, the bill is read again, the form is checked to be still on it, and a plan made from both
 * sets of lines is applied. The plan refers to lines by index, so `skus` and `skuDetails` must
 * stay parallel. Skipped keys and failures go to the log.
 */
import { numberOf } from '@client/base/math/numberOf';
import { groupBy } from '@client/base/util/groupBy';
import type { Id } from '@client/contract/session';
import { toError } from '@client/platform/crash-report/toError';
import { type BillLine } from '../lines/billLine';

export interface BackfilledForm {
  readonly skus: readonly BillLine[];
  /** `skus` as a save sends them, in the same order. */
  readonly skuDetails: readonly BillLine[];
  getModel(): { pk?: Id };
  updateLines(change: (line: BillLine) => BillLine): void;
}

const idText = (id: Id | undefined) => String(id ?? '').trim() || '0';

const hasId = ({ pk }: BillLine) => idText(pk) !== '0';

/**
 * The quantity is fixed to three decimals, so '1.5' and 1.5 both end in `|1.500`. Missing ids
 * count as 0.
 */
export const billDetBackfillKey = (line: BillLine): string =>
  [
    ...[line.mat_propdres_styleid, line.mat_propdres_colorid, line.mat_propdres_sizeid].map(idText),
    numberOf(line.num).toFixed(3),
  ].join('|');

/** Server ids by index of the local line. Lines of a key are paired in order, unless their counts differ. */
export function planBillDetIdBackfill(local: readonly BillLine[], server: readonly BillLine[]) {
  // Ids that local lines hold already are withheld, or a new line equal to an old one could be
  // given the same id.
  const usedIds = new Set(local.filter(hasId).map(({ pk }) => idText(pk)));
  const offered = groupBy(
    server.filter((line) => hasId(line) && !usedIds.has(idText(line.pk))),
    billDetBackfillKey,
  );
  const waiting = groupBy(
    [...local.entries()].filter(([, line]) => !hasId(line)),
    ([, line]) => billDetBackfillKey(line),
  );

  const plan = new Map<number, string>();
  const skipped: string[] = [];
  for (const [key, entries] of waiting) {
    const saved = offered.get(key) ?? [];
    if (saved.length !== entries.length)
      skipped.push(`key=${key} local=${entries.length} server=${saved.length}`);
    else for (const [at, [index]] of entries.entries()) plan.set(index, idText(saved[at]?.pk));
  }
  return { plan, skipped };
}

export function applyBillDetIdBackfill(form: BackfilledForm, server: readonly BillLine[]) {
  const { plan, skipped } = planBillDetIdBackfill(form.skuDetails, server);
  // Keyed by the line object itself: a line that `updateLines` passes as a copy is not found and
  // keeps its pk.
  const ids = new Map(form.skus.map((line, index) => [line, plan.get(index)]));
  form.updateLines((line) => ({ ...line, pk: ids.get(line) ?? line.pk }));
  return { filled: plan.size, skipped };
}

/** Gives the lines that an edit added their server ids, so that the next edit keeps them. Never rejects. */
export async function backfillDetIdsAfterEditSaved(
  form: BackfilledForm,
  pk: string,
  readBill: () => Promise<{ details?: readonly BillLine[] }>,
): Promise<void> {
  try {
    const { details = [] } = await readBill();
    // The form may have moved to another bill during the read, and that bill's lines must not get
    // these ids.
    if (String(form.getModel().pk) !== pk) return kwlog(`BUG1216 backfillDetIds skip, bill changed pk=${pk}`);
    const { skipped } = applyBillDetIdBackfill(form, details);
    if (skipped.length) kwlog(`BUG1216 backfillDetIds skipped pk=${pk}: ${skipped.join(';')}`);
  } catch (error) {
    kwlog(`BUG1216 backfillDetIds failed pk=${pk}: ${toError(error).message}`);
  }
}
