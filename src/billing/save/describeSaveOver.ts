import { decimalMath } from '@client/base/math/decimalMath';
import { compareField, type SaveMineTexts } from '@/components/save-failure/saveMineTexts';
import type { DraftRecord } from '../draft/draftRecord';
import { DISCOUNT_KEY } from '../items/billDiscount';
import { type BillFormItem, itemText } from '../items/billFormItem';
import { type BillLine, isOtherCharge, type StyleGroup, waitsForLastPrice } from '../lines/billLine';
import { chargesSum } from '../lines/chargeLines';
import { linesOf, mapLines, regroup } from '../lines/groups';
import type { BillRounding } from '../money/BillRounding';
import { roundLine } from '../money/priceLine';
import type { RoundingSettings } from '../money/rounding';
import { billTotal, roundQuantity, sumGroups } from '../money/totals';
import { lineTexts, type MoneyText, type Totals, totalTexts } from './goodsTexts';
import { type BillParts, contentOf, type EditStates, type MergedForm, mergeEdit, partsOf } from './mergeEdit';
import type { GoodsState } from './mergeGoods';

interface SaveOver extends Omit<EditStates<DraftRecord>, 'loaded'> {
  /** Absent if the form does not know it. */
  loaded?: EditStates<DraftRecord>['loaded'];
  /** The bill is still held, so it becomes what the user sees. */
  isReplaced: boolean;
  /** The totals of `mine`. */
  seen: Totals;
  /** That of the stored bill. */
  rounding: BillRounding;
}

const totalsWith = (
  groups: readonly StyleGroup[],
  charges: readonly BillLine[],
  settings: RoundingSettings,
) => {
  const sums = sumGroups(groups, settings);
  return {
    num: roundQuantity(decimalMath.plus(sums.takenNum, sums.returnedNum)),
    sum: billTotal(sums, chargesSum(charges, settings), settings),
  };
};

/** The totals that the form has with these lines. A bill with other goods is rounded by the form's own settings. */
export function totalsOf({ spu, specialSKU }: DraftRecord, rounding: BillRounding): Totals {
  const { useServerRound } = rounding;
  let groups = spu || [];
  if (useServerRound) rounding.updateServerRound(linesOf(groups));
  const { sysSetting } = rounding;
  if (useServerRound && !rounding.useServerRound)
    groups = mapLines(groups, (line) => roundLine(line, sysSetting));
  return totalsWith(groups, specialSKU || [], sysSetting);
}

function loadedTotals({ lines }: GoodsState, { sysSetting }: BillRounding): Totals {
  const goods = lines.filter((line) => !isOtherCharge(line));
  return totalsWith(regroup(goods, []), lines.filter(isOtherCharge), sysSetting);
}

/** The partner or the other shop, and what else users enter for the whole bill. */
function itemTexts(
  { loaded, seen, stored, saved }: Record<'seen' | 'stored' | 'saved', DraftRecord> & { loaded: BillParts },
  { partnerKey = '' }: MergedForm,
): SaveMineTexts[] {
  const [own, theirs, next] = [seen, stored, saved].map(({ formData }) => new Map(formData || []));
  return [partnerKey, 'invidref', 'targetinvid', DISCOUNT_KEY, 'remark', 'rem'].flatMap((key) => {
    const [shown, current, kept] = [own?.get(key), theirs?.get(key), next?.get(key)];
    if (!shown || !current || !kept) return [];
    // What was loaded has no text of its own.
    const texts = new Map([shown, current, kept].map((item) => [String(item.paramValue), itemText(item)]));
    const textOf = ({ paramValue }: BillFormItem) => texts.get(String(paramValue)) ?? '';
    const states = { stored: textOf(current), seen: textOf(shown), saved: textOf(kept) };
    return [compareField(kept.title ?? '', { ...states, loaded: texts.get(loaded.items[key] ?? '') })];
  });
}

/** Says what a colleague has changed, and what "Save mine" makes of it. The total comes first. */
export function describeSaveOver(
  { loaded, isReplaced, mine, stored, seen, rounding }: SaveOver,
  form: MergedForm,
  moneyText?: MoneyText,
): SaveMineTexts[] {
  const current = totalsOf(stored, rounding);
  const goods = contentOf(stored, form);
  // Drafts of earlier versions don't tell who has changed what, so the saved bill is compared with the stored one.
  const content = loaded?.content;
  const before = content ? loadedTotals(content, rounding) : current;
  const saved = isReplaced || !loaded ? mine : mergeEdit({ loaded, mine, stored }, form);
  const after = isReplaced || !loaded ? seen : totalsOf(saved, rounding);
  const savedGoods = contentOf(saved, form);
  // The prices of goods that were added for another customer are not loaded yet.
  const isPriced = !savedGoods.lines.some(waitsForLastPrice);
  const totals = { loaded: before, stored: current, seen: content ? seen : current };
  const lines = { loaded: content ?? goods, stored: goods, saved: savedGoods };
  return [
    totalTexts({ ...totals, saved: isPriced ? after : { num: after.num } }, moneyText),
    ...itemTexts(
      { loaded: loaded ?? partsOf(stored, form), seen: loaded ? mine : stored, stored, saved },
      form,
    ),
    ...lineTexts(lines, contentOf(mine, form).lines, { joinsCodes: form.joinsCodes, moneyText }),
  ];
}
