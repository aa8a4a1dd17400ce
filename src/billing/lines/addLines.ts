import { i18n } from '@client/base/i18n/i18n';
import { type BillLine, isSingleSkuMat, isSpecialPriceSKU, type MatModel, type StyleGroup } from './billLine';
import { findGroup, newGroup, replaceGroup } from './groups';
import { type MergeOptions, mergeLines, replaceLines, takeEntry } from './mergeLines';

export interface AddSettings
  extends Pick<
    MergeOptions,
    'keepRestNum' | 'byGroup' | 'joinCodes' | 'keepsGifts' | 'amountDigits' | 'take'
  > {
  /** In quick-bill mode a return of a single-SKU style cancels its sale. */
  isQuickBillMode: boolean;
}

/** Adds scanned lines of one style. They count pieces, so the style goes back to its base unit. */
export function addScannedLines(
  groups: readonly StyleGroup[],
  lines: readonly BillLine[],
  matModel: MatModel,
  { isQuickBillMode, ...options }: AddSettings,
): StyleGroup[] {
  if (!lines[0]) return [...groups];
  const single = isQuickBillMode ? { isSingleSkuMat: isSingleSkuMat(matModel) } : {};
  const group = findGroup(groups, lines[0].mat_propdres_styleid);
  const added = lines.map((line) => ({ ...line, ...single }));
  const details = mergeLines(group?.details ?? [], added, {
    ...options,
    ignoreSign: single.isSingleSkuMat,
    removeZero: true,
  });
  if (group) return replaceGroup(groups, group, { ...group, details });
  return details[0] ? [...groups, { ...newGroup(details[0], details), matModel }] : [...groups];
}

export interface AddDetailsOptions {
  /** The new lines are appended, never merged. */
  isDisableMerge?: boolean;
  /** The new lines replace the style's lines. */
  isReplace?: boolean;
  isSaleGroup?: boolean;
  /** Passed by the colour and size page; has no effect here. */
  needSummary?: boolean;
}

/** A style's lines after lines from the colour and size page were merged in. */
export function addEnteredLines(
  held: readonly BillLine[],
  entered: readonly BillLine[],
  options: AddDetailsOptions &
    Pick<MergeOptions, 'keepRestNum' | 'joinCodes' | 'keepsGifts'> & { autoSpecialRemark: boolean },
): BillLine[] {
  const specialRemark = i18n.t('specialPriceRemark');
  const isRemarked = (line: BillLine) => options.autoSpecialRemark && isSpecialPriceSKU(line);
  const lines = (options.isReplace ? replaceLines : mergeLines)(held, entered, {
    appendOnly: options.isDisableMerge,
    byGroup: options.isSaleGroup,
    keepRestNum: options.keepRestNum,
    joinCodes: options.joinCodes,
    keepsGifts: options.keepsGifts,
    // The automatic remark must not replace one that the user wrote.
    take: (added, existing) => ({
      ...takeEntry(added, existing),
      ...(isRemarked(added) && added.rem === specialRemark && existing.rem && { rem: existing.rem }),
    }),
  });
  return lines.map((line) => (isRemarked(line) && !line.rem ? { ...line, rem: specialRemark } : line));
}
