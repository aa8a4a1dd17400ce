export interface SortItem {
  title: string;
  /** The server's sort field; "default" leaves the order to the server. */
  key: string;
  /** Has no direction. */
  sortHidden?: boolean;
  /** One item is selected at a time. */
  selected: boolean;
  /** 1: descending. */
  sortMode: 0 | 1;
  width?: number;
  hide?: boolean;
}

export const DEFAULT_SORT = 'default';

/** Builds sort items, with the first one selected. */
export function sortItemsOf(fields: readonly (readonly [key: string, title: string])[]): SortItem[] {
  return fields.map(([key, title], index) => ({
    key,
    title,
    sortHidden: key === DEFAULT_SORT,
    selected: index === 0,
    sortMode: 0,
  }));
}

/** The items after a press: a newly selected one sorts descending, and another press reverses it. */
export function pressSortItem<Item extends Partial<Omit<SortItem, 'title'>>>(
  items: readonly Item[],
  pressed: Pick<Item, 'key'>,
): Item[] {
  return items.map((item) => {
    if (item.key !== pressed.key) return { ...item, selected: false, sortMode: 0 };
    const isDescending = !item.sortHidden && !(item.selected && item.sortMode === 1);
    return { ...item, selected: true, sortMode: isDescending ? 1 : 0 };
  });
}

/** The chosen order as request parameters. */
export function sortParamsOf(items: readonly SortItem[]): { sortField?: string; sortfieldOrder?: 0 | 1 } {
  const chosen = items.find(({ selected }) => selected);
  if (!chosen || chosen.key === DEFAULT_SORT) return {};
  return { sortField: chosen.key, sortfieldOrder: chosen.sortMode === 1 ? 1 : 0 };
}

/** The name under which the kit's list pages call `pressSortItem`. */
export const handleSortBarClick = pressSortItem;
