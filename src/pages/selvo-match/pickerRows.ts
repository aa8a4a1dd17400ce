/*
 * Turns goods into rows for a picker and decides what follows once a colour and size are known or
 * missing. Search results and the candidates of a partner's line are both brought to the same
 * style shape with string ids, then pass through `buildRelListRows`, which crosses colours with
 * sizes. The row's `kind` tells callers whether a full colour and size or just a style can be
 * related. Nothing here loads or stores data: where options are lacking, the result says so and
 * the caller acts.
 */
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { GoodsRow } from '@client/contract/selectMats';
import type { SelvoCandidate, SelvoNamedId } from '@client/contract/selvo';
import type { SelvoGoodsSaveResult } from '@/pages/goods-flow/form/selvoGoodsRules';
import { normName } from './selvoRows';

/** A colour or a size to choose. */
export interface SelvoOption {
  sid: string;
  name: string;
}

export interface ColorSizeOptions {
  colors: SelvoOption[];
  sizes: SelvoOption[];
}

interface PickerStyle {
  styleId: string;
  code: string;
  name: string;
  fileid?: string;
}

/** An own style that is to be listed with its colours and sizes. */
export interface StyleForSkuExpand extends PickerStyle {
  colorIds: string[];
  sizeIds: string[];
}

export interface SkuPickerRow extends PickerStyle {
  kind: 'sku';
  key: string;
  colorSid: string;
  colorName: string;
  sizeSid: string;
  sizeName: string;
}

/** A style without colours or sizes that could be listed. */
export interface StylePickerRow extends PickerStyle {
  kind: 'style';
  key: string;
}

export type PickerRow = SkuPickerRow | StylePickerRow;

export type AfterCreateGoods =
  | {
      kind: 'relateSku';
      styleId: string;
      colorSid: string;
      sizeSid: string;
      colorName: string;
      sizeName: string;
    }
  | { kind: 'pickSku'; rows: PickerRow[] }
  | { kind: 'relateStyleOnly'; styleId: string };

/**
 * The filter matters for a blank list: `''.split(',')` yields one blank entry, which would pass
 * for an id. So `'1,,2'` gives `['1', '2']`, and an absent list gives an empty array.
 */
export const splitIds = (ids = ''): string[] => ids.split(',').filter(Boolean);

/**
 * Leaves out rows whose `delflag` is 1, be it a number or a string. A row without the flag counts
 * as present.
 */
export const mapSearchResultToStyleForSkuExpand = (rows: readonly GoodsRow[]): StyleForSkuExpand[] =>
  rows
    .filter(({ delflag = '0' }) => String(delflag) !== '1')
    .map(({ id, code, name, fileid, colorids, sizeids }) => ({
      styleId: String(id),
      code,
      name,
      fileid,
      colorIds: splitIds(colorids),
      sizeIds: splitIds(sizeids),
    }));

/** One row per colour and size, or one for a style that has none among the options. */
export const buildRelListRows = (
  styles: readonly StyleForSkuExpand[],
  colorOptions: readonly SelvoOption[],
  sizeOptions: readonly SelvoOption[],
): PickerRow[] =>
  styles.flatMap(({ colorIds, sizeIds, ...style }): PickerRow[] => {
    // Filtering the options, not the ids, gives the rows the order and the names of the options.
    // An id without an option is dropped.
    const colors = colorOptions.filter(({ sid }) => colorIds.includes(sid));
    const sizes = sizeOptions.filter(({ sid }) => sizeIds.includes(sid));
    // One empty side is enough: a style with three colours and no listed size gives a single style
    // row, since the product below would otherwise be empty and the style would vanish from the
    // list.
    if (!colors.length || !sizes.length) return [{ ...style, kind: 'style', key: `style_${style.styleId}` }];
    // Two colours and three sizes give six rows, all sizes of the first colour first. The key
    // joins the three ids, such as `10001_1_2`, so it is unique as long as a style is listed once.
    return colors.flatMap((color) =>
      sizes.map((size) => ({
        ...style,
        kind: 'sku' as const,
        key: `${style.styleId}_${color.sid}_${size.sid}`,
        colorSid: color.sid,
        colorName: color.name,
        sizeSid: size.sid,
        sizeName: size.name,
      })),
    );
  });

const optionsOf = (entries: readonly SelvoNamedId[] = []): SelvoOption[] =>
  entries.map(({ id, name }) => ({ sid: String(id), name }));

/**
 * A candidate's own colours and sizes serve as ids and as options at once, so the filters in
 * `buildRelListRows` let all of them through. Only a candidate that lacks colours or sizes becomes
 * a style row.
 */
export const buildCandidateListRows = (candidates: readonly SelvoCandidate[] = []): PickerRow[] =>
  candidates.flatMap(({ styleId, code, name, fileid, ...candidate }) => {
    const [colors, sizes] = [optionsOf(candidate.colors), optionsOf(candidate.sizes)];
    const colorIds = colors.map(({ sid }) => sid);
    const sizeIds = sizes.map(({ sid }) => sid);
    const style = { styleId: String(styleId), code, name, fileid, colorIds, sizeIds };
    return buildRelListRows([style], colors, sizes);
  });

/** The colours and sizes of a row's candidate. `fallback`: the caller must load them. */
export function resolveColorSheetOptions({
  candidates = [],
  styleId,
}: {
  candidates?: readonly SelvoCandidate[];
  styleId?: string | number;
}): ColorSizeOptions & { fallback: boolean } {
  // The first candidate stands in only when no style is given. A given style that isn't among the
  // candidates leads to `fallback`, so the user is not offered the colours of another style.
  const chosen = isIdSet(styleId) ? candidates.find((one) => sameId(one.styleId, styleId)) : candidates[0];
  const [colors, sizes] = [optionsOf(chosen?.colors), optionsOf(chosen?.sizes)];
  // Both lists must have entries. A candidate with colours but no sizes returns two empty lists,
  // so the caller loads both.
  if (colors.length && sizes.length) return { colors, sizes, fallback: false };
  return { colors: [], sizes: [], fallback: true };
}

/**
 * Names are compared without outer spaces and case, so `' Red '` finds `'red'`. The first hit
 * wins, and without one nothing is preselected.
 */
export const findPreselectedSid = (options: readonly SelvoOption[], wanted: string): string | undefined =>
  options.find(({ name }) => normName(name) === normName(wanted))?.sid;

/** What follows when a style was created for a partner's line. `rows`: the style's picker rows. */
export function decideRelateAfterCreateGoods(
  { styleId, colorId, colorName, sizeId, sizeName }: SelvoGoodsSaveResult,
  rows: readonly PickerRow[],
): AfterCreateGoods {
  // The names are needed as well as the ids, because the result carries them on. If one of the
  // four is missing, the picker rows decide.
  if (isIdSet(colorId) && isIdSet(sizeId) && colorName && sizeName)
    return { kind: 'relateSku', styleId, colorSid: colorId, colorName, sizeSid: sizeId, sizeName };
  const skuRows = rows.filter((row) => row.kind === 'sku');
  const [only] = skuRows;
  // With no colour and size row only the style can be related, with exactly one there is nothing
  // to choose, and with more the user has to pick.
  if (!only) return { kind: 'relateStyleOnly', styleId };
  if (skuRows.length > 1) return { kind: 'pickSku', rows: skuRows };
  const { colorSid, sizeSid } = only;
  return {
    kind: 'relateSku',
    styleId,
    colorSid,
    sizeSid,
    colorName: only.colorName,
    sizeName: only.sizeName,
  };
}
