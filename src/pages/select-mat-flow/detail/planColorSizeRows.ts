import type { Id } from '@client/contract/session';
import { colorSizeKey } from './comboStyle';

export interface PlanRow<ColorItem, SizeItem> {
  colorItem: ColorItem;
  sizes: SizeItem[];
  /** The colour gets a row whose quantity goes to all of its sizes. */
  withOneHand: boolean;
}

/** Which sizes each colour offers. `validPairs` is given for a combination style only. */
export function planColorSizeRows<ColorItem extends { sid: Id }, SizeItem extends { sid: Id; delflag?: Id }>(
  colors: readonly ColorItem[],
  sizes: readonly SizeItem[],
  validPairs?: ReadonlySet<string>,
): PlanRow<ColorItem, SizeItem>[] {
  const live = sizes.filter(({ delflag }) => String(delflag) !== '1');
  if (!validPairs) {
    const withOneHand = live.length > 0 && sizes.length > 1 && colors.length > 1;
    return colors.map((colorItem) => ({ colorItem, sizes: live, withOneHand }));
  }
  const rows = colors
    .map((colorItem) => ({
      colorItem,
      sizes: live.filter(({ sid }) => validPairs.has(colorSizeKey(colorItem.sid, sid))),
    }))
    .filter((row) => row.sizes.length > 0);
  return rows.map((row) => ({ ...row, withOneHand: row.sizes.length > 1 && rows.length > 1 }));
}
