/*
 * Works out what the match page shows for each line of a partner's bill and whether the bill can
 * be exported. `isMatched` is the basis: the row view, the statistics and, through them, the
 * export gate all rest on it, so a row's card and the gate can't disagree. Removed rows stay in
 * the list and are only noted by key in a separate set, which the callers pass in. The functions
 * are pure, and `applySkuRelRow` returns a new list in which just the rematched row is replaced.
 */
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { sumField } from '@client/base/math/sumField';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { type SelvoDetail, type SelvoMatch, SelvoState } from '@client/contract/selvo';

export type SelvoActionKey =
  'change' | 'relate' | 'select' | 'matchColor' | 'createGoods' | 'remove' | 'restore';

export interface SelvoAction {
  key: SelvoActionKey;
  i18nKey: TextKey;
  variant: 'primary' | 'normal';
}

/** The own style, colour and size of a matched row. */
export interface SelvoMatchedLabel {
  styleCode?: string;
  styleName?: string;
  colorName?: string;
  sizeName?: string;
  fileUrl?: string;
  fileid?: string;
}

export interface OwnStyle {
  styleId: string;
  styleCode: string;
  styleName: string;
}

/**
 * A matched row has `matchedLabel`, an unmatched one a description instead, and a removed one has
 * neither, just its action.
 */
export interface SelvoRowView {
  matchedLabel?: SelvoMatchedLabel;
  /** What is missing for a match. */
  descI18nKey?: TextKey;
  descParams?: Record<string, string | number>;
  actions: SelvoAction[];
}

/**
 * `all` is `kept` plus `removed`, and `kept` is `pend` plus `ok`. The `Pcs` fields add up the
 * quantities, the others count rows.
 */
export interface SelvoStats {
  all: number;
  allPcs: number;
  kept: number;
  keptPcs: number;
  pend: number;
  ok: number;
  removed: number;
}

export interface SelvoExportGate {
  canExport: boolean;
  primaryTextKey: TextKey;
  primaryTextParams?: { count: number };
  hintKey?: TextKey;
}

/**
 * Holds `rowKey` values. As the rows themselves are untouched, a restored row still has its match.
 */
export type RemovedRows = ReadonlySet<string>;

/**
 * `matchColor` and `select` show the same text; the key is what tells the page which of the two
 * was pressed.
 */
const actions: Record<SelvoActionKey, SelvoAction> = {
  change: { key: 'change', i18nKey: 'selvoActionChange', variant: 'normal' },
  relate: { key: 'relate', i18nKey: 'selvoActionRelate', variant: 'primary' },
  select: { key: 'select', i18nKey: 'selvoActionSelect', variant: 'primary' },
  matchColor: { key: 'matchColor', i18nKey: 'selvoActionSelect', variant: 'primary' },
  createGoods: { key: 'createGoods', i18nKey: 'selvoActionCreateGoods', variant: 'normal' },
  remove: { key: 'remove', i18nKey: 'selvoActionRemove', variant: 'normal' },
  restore: { key: 'restore', i18nKey: 'selvoActionRestore', variant: 'normal' },
};

/**
 * These states outweigh the ids: a row of a disabled style stays unmatched even if its style,
 * colour and size ids are all set.
 */
const UNMATCHED: readonly string[] = [
  SelvoState.colorPending,
  SelvoState.candidates,
  SelvoState.styleDisabled,
];

/** The service has several words for matched rows, so what counts is an own style, colour and size. */
export const isMatched = (row: SelvoMatch): boolean =>
  !UNMATCHED.includes(row.matchState) && [row.localStyleId, row.localColorId, row.localSizeId].every(isIdSet);

/** A row that is neither matched nor removed would be missing in the exported bill without notice. */
export const isPending = (row: SelvoMatch): boolean => !isMatched(row);

/**
 * In this state a style is already known and colour or size is still open, so relating the style
 * alone doesn't finish the match.
 */
export const needsColorSheetAfterRelate = (state: string): boolean => state === SelvoState.colorPending;

/**
 * Makes names from two sources comparable. Spaces within the name are kept, so `'Light  grey'` and
 * `'light grey'` differ.
 */
export const normName = (name = ''): string => name.trim().toLowerCase();

/** The own style of a row, or the first that the service proposes. */
export function ownStyleOf({
  localStyleId,
  localStyleCode,
  localStyleName,
  candidates,
}: SelvoDetail): OwnStyle {
  const [first] = candidates ?? [];
  // Id, code and name are taken from one source together, so the code of one style never appears
  // beside the id of another. With neither an own style nor a candidate, all three come out blank.
  const { styleId, code, name } = isIdSet(localStyleId)
    ? { styleId: localStyleId, code: localStyleCode, name: localStyleName }
    : (first ?? {});
  return { styleId: String(styleId ?? ''), styleCode: code ?? '', styleName: name ?? '' };
}

/** Which of colour and size the own style lacks. */
function classifyColorPending({ candidates = [], localStyleId, colorName, sizeName }: SelvoDetail): TextKey {
  // Falls back to the first candidate when the row has no own style or that style isn't among the
  // candidates.
  const chosen =
    (localStyleId !== undefined && candidates.find(({ styleId }) => sameId(styleId, localStyleId))) ||
    candidates[0];
  // Without both lists there is nothing to compare the partner's names with, so both are asked
  // for.
  if (!chosen?.colors?.length || !chosen.sizes?.length) return 'selvoDescColorPendingBoth';
  // For a partner's `Red` in `M`, and a candidate with colour `red` and sizes `S` and `L`, the
  // colour is found and the size is not, so only the size is asked for.
  const lacks = (entries: readonly { name: string }[], wanted: string) =>
    !entries.some(({ name }) => normName(name) === normName(wanted));
  const lacksColor = lacks(chosen.colors, colorName);
  const lacksSize = lacks(chosen.sizes, sizeName);
  // Intended: a row that lacks neither asks for both.
  if (lacksColor === lacksSize) return 'selvoDescColorPendingBoth';
  return lacksColor ? 'selvoDescColorPendingColor' : 'selvoDescColorPendingSize';
}

function styleGone({ disabledReason, localStyleCode }: SelvoDetail): Omit<SelvoRowView, 'actions'> {
  // Tested before the code, because here the text is about the colour and size and not about the
  // style as a whole.
  if (disabledReason === 'SKU') return { descI18nKey: 'selvoDescSkuUnavailable' };
  return localStyleCode
    ? { descI18nKey: 'selvoDescStyleGone', descParams: { styleCode: localStyleCode } }
    : { descI18nKey: 'selvoDescStyleGoneNoCode' };
}

/** What a row's card shows and offers. */
export function getRowView(
  row: SelvoDetail,
  removed: boolean,
  { canCreateGoods }: { canCreateGoods: boolean },
): SelvoRowView {
  // Comes first, so that a removed row offers nothing but its return, whatever its match.
  if (removed) return { actions: [actions.restore] };
  if (isMatched(row)) {
    return {
      matchedLabel: {
        styleCode: row.localStyleCode,
        styleName: row.localStyleName,
        colorName: row.localColorName,
        sizeName: row.localSizeName,
        fileUrl: row.localFileUrl,
        fileid: row.localFileid,
      },
      actions: [actions.change, actions.remove],
    };
  }
  // The style is named in the text even when it is only the service's first proposal, as
  // `ownStyleOf` falls back to that.
  if (row.matchState === SelvoState.colorPending) {
    const { styleCode, styleName } = ownStyleOf(row);
    return {
      descI18nKey: classifyColorPending(row),
      descParams: {
        styleCode,
        styleName,
        color: row.colorName,
        size: row.sizeName,
      },
      actions: [actions.matchColor, actions.remove],
    };
  }
  if (row.matchState === SelvoState.candidates) {
    return {
      descI18nKey: 'selvoDescCandidates',
      descParams: { count: row.candidates?.length ?? 0 },
      actions: [actions.select, actions.remove],
    };
  }
  // Also takes rows whose state isn't among those above, such as one with a matched state that
  // lacks its size id. They get the text for a missing style and can still be related by hand.
  return {
    ...(row.matchState === SelvoState.styleDisabled ? styleGone(row) : { descI18nKey: 'selvoDescNoStyle' }),
    actions: [...(canCreateGoods ? [actions.createGoods] : []), actions.relate, actions.remove],
  };
}

/**
 * Pending rows are counted among the kept ones only, so removing an unmatched row lowers `pend`.
 * Of five rows with four pending, removing one pending row gives `kept` 4, `pend` 3, `ok` 1 and
 * `removed` 1.
 */
export function computeStats(rows: readonly SelvoDetail[], removed: RemovedRows): SelvoStats {
  const kept = rows.filter(({ rowKey }) => !removed.has(rowKey));
  const pend = kept.filter(isPending).length;
  return {
    all: rows.length,
    allPcs: sumField(rows, 'num'),
    kept: kept.length,
    keptPcs: sumField(kept, 'num'),
    pend,
    ok: kept.length - pend,
    removed: rows.length - kept.length,
  };
}

/**
 * The test for `kept` has to come first: when every row is removed, `pend` is 0 too, and the next
 * line would allow an export without lines.
 */
export function getExportGate({ kept, pend }: SelvoStats): SelvoExportGate {
  if (kept === 0) return { canExport: false, primaryTextKey: 'selvoExportKeepAtLeastOne' };
  if (pend === 0) return { canExport: true, primaryTextKey: 'selvoExportSelect' };
  return {
    canExport: false,
    primaryTextKey: 'selvoExportPending',
    primaryTextParams: { count: pend },
    hintKey: 'selvoExportPendingHint',
  };
}

/** Replaces what the row is matched to. A field that `match` lacks becomes absent. */
export const applySkuRelRow = (
  rows: readonly SelvoDetail[],
  rowKey: string,
  match: SelvoMatch,
): SelvoDetail[] =>
  rows.map((row) =>
    row.rowKey === rowKey
      ? {
          ...row,
          matchState: match.matchState,
          localStyleId: match.localStyleId,
          localMatId: match.localMatId,
          localColorId: match.localColorId,
          localSizeId: match.localSizeId,
          localStyleCode: match.localStyleCode,
          localStyleName: match.localStyleName,
          localColorName: match.localColorName,
          localSizeName: match.localSizeName,
          localFileid: match.localFileid,
          localFileUrl: match.localFileUrl,
          candidates: match.candidates,
        }
      : row,
  );
