import { decimalMath } from '@client/base/math/decimalMath';
import type { DraftRecord } from '../draft/draftRecord';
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
function totalsOf({ spu, specialSKU }: DraftRecord, rounding: BillRounding): Totals {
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
    return overwriteText({ loaded: known, stored, saved, before, after: seen }, { joinsCodes, moneyText });
  }
  const merged = mergeEdit({ ...states, loaded }, form);
  const saved = contentOf(merged, form);
  const after = totalsOf(merged, rounding);
  // The prices of goods that were added for another customer are not loaded yet.
  const isPriced = saved.lines.every(({ loadLastPriceFlag }) => loadLastPriceFlag !== false);
  return overwriteText(
    { loaded: known, stored, saved, before: seen, after },
    { joinsCodes, moneyText: isPriced ? moneyText : undefined },
  );
}
