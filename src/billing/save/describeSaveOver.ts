import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import type { DraftRecord } from '../draft/draftRecord';
import { DISCOUNT_KEY } from '../items/billDiscount';
import { type BillFormItem, itemText } from '../items/billFormItem';
import { chargesSum } from '../lines/chargeLines';
import { linesOf, mapLines } from '../lines/groups';
import type { BillRounding } from '../money/BillRounding';
import { roundLine } from '../money/priceLine';
import { billTotal, roundQuantity, sumGroups } from '../money/totals';
import { contentOf, type EditStates, type MergedForm, mergeEdit } from './mergeEdit';
import { type MoneyText, overwriteText, type Totals } from './overwriteText';

interface SaveOver extends Omit<EditStates<DraftRecord>, 'loaded'> {
  /** Absent if the form does not know it. */
  loaded?: EditStates<DraftRecord>['loaded'];
  /** The bill becomes what the user sees: it is still held, or the form does not know what the user has changed. */
  isReplaced: boolean;
  /** The totals of `mine`. */
  seen: Totals;
  /** That of the stored bill. */
  rounding: BillRounding;
}

/** The totals that the form has with these lines. A bill with other goods is rounded by the form's own settings. */
export function totalsOf({ spu, specialSKU }: DraftRecord, rounding: BillRounding): Totals {
  const { useServerRound } = rounding;
  let groups = spu || [];
  if (useServerRound) rounding.updateServerRound(linesOf(groups));
  const { sysSetting } = rounding;
  if (useServerRound && !rounding.useServerRound)
    groups = mapLines(groups, (line) => roundLine(line, sysSetting));
  const sums = sumGroups(groups, sysSetting);
  return {
    num: roundQuantity(decimalMath.plus(sums.takenNum, sums.returnedNum)),
    sum: billTotal(sums, chargesSum(specialSKU || [], sysSetting), sysSetting),
  };
}

/**
 * Names the partner and the receiving shop if they will not be those that the user sees, and what a colleague has entered
 * if the save replaces it.
 */
function itemTexts(
  { loaded, mine, stored }: Pick<SaveOver, 'loaded' | 'mine' | 'stored'>,
  saved: DraftRecord,
  { partnerKey = '' }: MergedForm,
): string[] {
  const [own, theirs, next] = [mine, stored, saved].map(({ formData }) => new Map(formData || []));
  const receivers = [partnerKey, 'invidref'];
  return [...receivers, DISCOUNT_KEY, 'remark'].flatMap((key) => {
    const [seen, current, kept] = [own?.get(key), theirs?.get(key), next?.get(key)];
    if (!seen || !current || !kept) return [];
    const differs = ({ paramValue }: BillFormItem) => String(paramValue) !== String(kept.paramValue);
    const isReplaced = differs(current) && String(current.paramValue) !== loaded?.items[key];
    const isUnseen = receivers.includes(key) && differs(seen);
    if (!isReplaced && !isUnseen) return [];
    const value = [isReplaced ? current : seen, kept].map((item) => itemText(item) || '-').join(' → ');
    return [i18n.t('labelValue', { label: kept.title, value })];
  });
}

/** Says what a save over a colleague's change does. Nothing if the bill will be what the user sees. */
export function describeSaveOver(
  { loaded, isReplaced, seen, rounding, ...states }: SaveOver,
  form: MergedForm,
  moneyText?: MoneyText,
): string[] {
  const stored = contentOf(states.stored, form);
  const before = totalsOf(states.stored, rounding);
  const known = loaded?.content ?? { ...stored, lines: [] };
  const { joinsCodes } = form;
  if (isReplaced || !loaded) {
    const saved = contentOf(states.mine, form);
    const items = itemTexts({ ...states, loaded }, states.mine, form);
    return overwriteText(
      { loaded: known, stored, saved, before, after: seen, items },
      { joinsCodes, moneyText },
    );
  }
  const merged = mergeEdit({ ...states, loaded }, form);
  const saved = contentOf(merged, form);
  const after = totalsOf(merged, rounding);
  const items = itemTexts({ ...states, loaded }, merged, form);
  // The prices of goods that were added for another customer are not loaded yet.
  const isPriced = saved.lines.every(({ loadLastPriceFlag }) => loadLastPriceFlag !== false);
  return overwriteText(
    { loaded: known, stored, saved, before: seen, after, items },
    { joinsCodes, moneyText: isPriced ? moneyText : undefined },
  );
}
