/*
 * Decides what stands below the rows of a paged list, and represents the end-of-list line as an
 * extra item in the data. The state from `resolveFooterState` tells `appendNoMoreItem` whether to
 * add that item, which `isNoMoreItem` then distinguishes from real rows.
 */
import { RefreshState } from './RefreshState';

export const NO_MORE_ITEM_KEY = '__refresh_list_no_more__';

const NO_MORE_ITEM = { __refreshListNoMoreItem: true, key: NO_MORE_ITEM_KEY } as const;

export type NoMoreItem = typeof NO_MORE_ITEM;

export type FooterState = 'loading' | 'none' | 'no-more';

export function resolveFooterState(
  state: RefreshState,
  hasMore: boolean | undefined,
  count = 0,
): FooterState {
  if (state === RefreshState.FooterRefreshing) return 'loading';
  // An undefined `hasMore` counts as the end, but an empty list gets no line.
  return hasMore || count === 0 ? 'none' : 'no-more';
}

/** Appends the item that stands for the end-of-list line. */
export const appendNoMoreItem = <Item>(
  items: readonly Item[],
  footer: FooterState,
): readonly (Item | NoMoreItem)[] =>
  footer === 'no-more' && items.length > 0 ? [...items, NO_MORE_ITEM] : items;

export const isNoMoreItem = (item: unknown): item is NoMoreItem =>
  (item as Partial<NoMoreItem> | null | undefined)?.__refreshListNoMoreItem === true;

/** Measured row sizes stay valid only while rows are appended. */
export function needsLayoutCacheReset(
  previous: readonly unknown[] | undefined,
  next: readonly unknown[] | undefined,
) {
  if (!previous?.length) return false;
  // Compares by identity: [a, b] to [a, b, c] keeps the sizes, while [a, c] resets them.
  return !next || next.length < previous.length || previous.some((item, index) => item !== next[index]);
}
