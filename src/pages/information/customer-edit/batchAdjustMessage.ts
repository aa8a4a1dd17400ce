/*
 * Turns the result of a batch edit into one sentence for the user. The small readers accept a
 * missing or oddly shaped result and give an empty list or zero, so the builder itself needs no
 * checks. The builder groups the first skipped customers by translated reason, adds a count for
 * the rest, and puts that detail into the overall text. Its wording and separators all come from
 * the `t` that the caller passes in.
 */
import type { Localization } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { BatchEditResult, SkippedPartner } from '@client/contract/customers';

type Translate = Localization['t'];

/**
 * Limits the customers listed by name, not the reasons. The total in the message still counts all
 * of them.
 */
export const MAX_SKIPPED_SHOWN = 5;

/**
 * A Map finds just the codes set here. A plain object would also find inherited names such as
 * 'toString'.
 */
const REASONS = new Map<string, TextKey>([
  ['dwxx_super_is_self', '_customer.batchAdjustReasonSuperIsSelf'],
  ['dwxx_has_child', '_customer.batchAdjustReasonHasChild'],
  ['dwxx_super_has_super', '_customer.batchAdjustReasonSuperHasSuper'],
  ['not_belong_this_fin_year', '_customer.batchAdjustReasonNotInFinYear'],
  ['dwxx_not_allow_remove_superdw', '_customer.batchAdjustReasonNotAllowRemoveSuperdw'],
]);

export const getSkippedItems = (result?: BatchEditResult): SkippedPartner[] =>
  Array.isArray(result?.skipped) ? result.skipped : [];

/**
 * Reads numbers and numeric text alike: '3.7' gives 3, while 'abc' or a missing count gives NaN
 * and so 0.
 */
export const getSuccessCount = (result?: BatchEditResult): number =>
  Number.parseInt(String(result?.successCount), 10) || 0;

export const translateReason = (reason: string | undefined, t: Translate): string =>
  t(REASONS.get(reason ?? '') ?? '_customer.batchAdjustReasonOther');

/** Says how many customers were changed, and which were skipped and why. Null if none was skipped. */
export function buildBatchAdjustMessage(result: BatchEditResult | undefined, t: Translate): string | null {
  const skipped = getSkippedItems(result);
  if (!skipped.length) return null;

  // Keyed by the translated text, not the code, so that different unknown codes fall into one
  // group. The Map keeps the order in which the reasons first appear.
  const namesByReason = new Map<string, string[]>();
  for (const { name, dwid, reason } of skipped.slice(0, MAX_SKIPPED_SHOWN)) {
    const text = translateReason(reason, t);
    // An empty name falls back to the customer's `dwid`, as in the test where the name is empty
    // and 345 is shown.
    namesByReason.set(text, [...(namesByReason.get(text) ?? []), name || String(dwid ?? '')]);
  }
  const parts = [...namesByReason].map(([reason, names]) =>
    t('_customer.batchAdjustReasonGroup', { reason, names: names.join(t('_customer.batchAdjustNameSep')) }),
  );
  // With 7 skipped this is 2, and with 5 or fewer it is zero or negative and adds nothing.
  const unnamed = skipped.length - MAX_SKIPPED_SHOWN;
  if (unnamed > 0) parts.push(t('_customer.batchAdjustMore', { count: unnamed }));

  const count = getSuccessCount(result);
  return t('_customer.batchAdjustResult', {
    success: count > 0 ? t('_customer.batchAdjustSuccess', { count }) : t('_customer.batchAdjustNoneSuccess'),
    skipped: t('_customer.batchAdjustSkipped', {
      count: skipped.length,
      detail: parts.join(t('_customer.batchAdjustGroupSep')),
    }),
  });
}
