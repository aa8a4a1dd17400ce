/*
 * Compares the key of the item at an index with the given one; an index outside the list gives
 * false.
 */
import type { SectionItem } from './StatisticsTabsStore';

export const isTabActive = (items: readonly SectionItem[], index: number, key: string): boolean =>
  items[index]?.key === key;
