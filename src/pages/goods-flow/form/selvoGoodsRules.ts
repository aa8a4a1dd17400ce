import type { Id } from '@client/contract/session';

/** The line of a partner's bill for which a style is created. */
export interface SelvoPrefill {
  name: string;
  code: string;
  colorName: string;
  sizeName: string;
  srcEpid?: Id;
}

/** The single colour and size are set only when exactly one was chosen. */
export interface SelvoGoodsSaveResult {
  styleId: string;
  code: string;
  name: string;
  colorSids: string[];
  colorNames: string[];
  sizeSids: string[];
  sizeNames: string[];
  colorId?: string;
  colorName?: string;
  sizeId?: string;
  sizeName?: string;
}

/** The saved style's id and the values that were sent. Ids and names are joined by ",". */
export interface GoodsSaveResult {
  val: string;
  submittedCode?: string;
  submittedName?: string;
  submittedColorids?: string;
  submittedColorNames?: string;
  submittedSizeids?: string;
  submittedSizeNames?: string;
}

const split = (text = '') =>
  text
    .split(',')
    .map((piece) => piece.trim())
    .filter(Boolean);

const isSingle = (sids: string[], names: string[]) => sids.length === 1 && names.length === 1;

/** A partner's line can only be related to a style that has a colour and a size. */
export const canSaveSelvoGoods = (prefill: SelvoPrefill | undefined, colorIds: string, sizeIds: string) =>
  !prefill || Boolean(colorIds && sizeIds);

export const needsSelvoDictSelection = (entry: object | null | undefined): entry is null | undefined =>
  !entry;

export function buildSelvoGoodsSaveResult(
  prefill: SelvoPrefill | undefined,
  saved: GoodsSaveResult,
): SelvoGoodsSaveResult | null {
  if (!prefill) return null;
  const colorSids = split(saved.submittedColorids);
  const colorNames = split(saved.submittedColorNames);
  const sizeSids = split(saved.submittedSizeids);
  const sizeNames = split(saved.submittedSizeNames);
  return {
    styleId: saved.val,
    code: saved.submittedCode ?? '',
    name: saved.submittedName ?? '',
    colorSids,
    colorNames,
    sizeSids,
    sizeNames,
    ...(isSingle(colorSids, colorNames) && { colorId: colorSids[0], colorName: colorNames[0] }),
    ...(isSingle(sizeSids, sizeNames) && { sizeId: sizeSids[0], sizeName: sizeNames[0] }),
  };
}
