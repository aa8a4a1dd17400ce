/*
 * Groups a bill's lines by style and sums them into taken and returned quantities with a short
 * label. Sums go through `totalNumOf`, which adds base quantities and rounds once at the end.
 */
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import type { SelectMatsParams } from '@/billing/goods/pickingParams';
import { type BillLine } from '@/billing/lines/billLine';
import { baseQuantity } from '@/billing/money/lineAmount';

export interface PickedEntry {
  details: readonly BillLine[];
}

export interface TakeReturnNum {
  takeNum: number;
  /** Zero or negative. */
  returnNum: number;
  leftTopText: string;
}

/** Copies of the bill's lines by style id, in the bill's order. */
export function pickedEntriesOf({ spus, skus = [] }: SelectMatsParams): Map<string, PickedEntry> {
  // A `Map` iterates in insertion order, so styles come in the order of their first line.
  const entries = new Map<string, { details: BillLine[] }>();
  // `skus` counts only when `spus` is missing. An empty `spus` array still wins and gives no
  // entries.
  for (const line of spus?.flatMap(({ details }) => details) ?? skus) {
    const styleId = String(line.mat_propdres_styleid);
    const entry = entries.get(styleId) ?? { details: [] };
    entry.details.push({ ...line });
    entries.set(styleId, entry);
  }
  return entries;
}

/** In pieces: a sum of several styles, or of a bill, has no other common unit. */
export const totalNumOf = (lines: readonly BillLine[] = []): number =>
  numberUtil.toFixed(decimalMath.plus(0, ...lines.map(baseQuantity)), getNumRound());

export function takeReturnNumOf(lines: readonly BillLine[]): TakeReturnNum | undefined {
  if (!lines.length) return undefined;
  // The sign of `num` sorts the lines, and a line with zero counts on neither side. Base
  // quantities of 5 and -2 give `takeNum` 5, `returnNum` -2 and a label showing 5 taken and 2
  // returned.
  const takeNum = totalNumOf(lines.filter(({ num }) => numberOf(num) > 0));
  const returnNum = totalNumOf(lines.filter(({ num }) => numberOf(num) < 0));
  const taken = takeNum ? `${i18n.t('take')}${takeNum}` : '';
  const returned = returnNum ? `${i18n.t('return')}${-returnNum}` : '';
  return { takeNum, returnNum, leftTopText: taken + returned };
}
