/*
 * Decides whether the cutting quantity is on and adds it to sort lists and table columns. The
 * first row of a list is the sign for it; `detectScmCuttingEnabled` falls back to a parameter only
 * when there are no rows. `syncScmCuttingSortItem` can be repeated, while `appendScmCuttingCol`
 * does not look for an existing column.
 */
import { i18n } from '@client/base/i18n/i18n';

// The quantity that a linked supply-chain system has in cutting production.

export const SCM_CUTTING_FIELD = 'scmCuttingInProdNum';
export const SCM_CUTTING_PARAM = 'sc_link_scm_cutting';
export const SCM_CUTTING_AVAIL_FLAG = 'scmCuttingAvailFlag';

type Rows = readonly object[] | undefined;

export const scmCuttingTitle = (): string => i18n.t('_list._inv.scmCuttingInProdNum');

export const withScmCuttingAvail = <Params extends object>(params: Params) =>
  ({ ...params, [SCM_CUTTING_AVAIL_FLAG]: 1 }) as const;

/**
 * Zero counts as present; null, undefined and empty text do not.
 */
export const rowHasScmCuttingField = (row: object | undefined): boolean =>
  row !== undefined && SCM_CUTTING_FIELD in row && (row[SCM_CUTTING_FIELD] ?? '') !== '';

/** The first row decides; without rows, the value of `SCM_CUTTING_PARAM`. */
export const detectScmCuttingEnabled = (rows: Rows, paramValue: string | undefined): boolean =>
  rows?.length ? rowHasScmCuttingField(rows[0]) : paramValue === '1';

export const buildScmCuttingSortItem = () =>
  ({
    key: SCM_CUTTING_FIELD,
    title: scmCuttingTitle(),
    selected: false,
    sortHidden: false,
    sortMode: 0,
  }) as const;

/** Returns the same list when it needs no change. */
export function syncScmCuttingSortItem<Item extends { key: string }>(
  items: readonly Item[],
  isOn: boolean,
): readonly (Item | ReturnType<typeof buildScmCuttingSortItem>)[] {
  const others = items.filter(({ key }) => key !== SCM_CUTTING_FIELD);
  // A shorter list after filtering means that the item was there.
  const isPresent = others.length < items.length;
  if (isOn === isPresent) return items;
  return isOn ? [...items, buildScmCuttingSortItem()] : others;
}

/**
 * A second call on its own result would add the column twice, so callers with a list that may have
 * it must check first, as `buildDefaultRows` does.
 */
export const appendScmCuttingCol = <Column>(columns: readonly Column[], rows: Rows) =>
  rowHasScmCuttingField(rows?.[0])
    ? [...columns, { name: scmCuttingTitle(), key: SCM_CUTTING_FIELD } as const]
    : columns;
