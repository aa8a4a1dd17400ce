import type { Id } from '@client/contract/session';

/** A selected item. Codes are compared as text. */
export interface TreeEntry {
  code: Id;
  value: string;
}

export interface TreeItem<Self = unknown> extends TreeEntry {
  /** Empty for a root. */
  parentCode?: Id;
  items?: Self[];
  isExpand?: boolean;
  /** 1: disabled. */
  flag?: number;
}

export interface TreeNode extends TreeItem<TreeNode> {}

export interface TreeRow<Item> {
  item: Item;
  depth: number;
  isExpanded: boolean;
}

export const codeOf = ({ code }: Pick<TreeEntry, 'code'>) => String(code);

const uniqueByCode = <Entry extends TreeEntry>(entries: readonly Entry[]): Entry[] => {
  const seen = new Set<string>();
  return entries.filter((entry) => !seen.has(codeOf(entry)) && seen.add(codeOf(entry)));
};

/**
 * Links items by `parentCode` and returns the roots. Children that an item already has are kept; an item whose
 * parent is missing is left out. The input is not changed.
 */
export function flatDataToTree<Item extends TreeItem<Item>>(items: readonly Item[]): Item[] {
  const copies = uniqueByCode(items).map((item) => ({ ...item }));
  const byCode = new Map(copies.map((item) => [codeOf(item), item]));
  for (const item of copies) {
    const parent = item.parentCode ? byCode.get(String(item.parentCode)) : undefined;
    if (parent && !parent.items?.some((child) => codeOf(child) === codeOf(item))) {
      parent.items = [...(parent.items ?? []), item];
    }
  }
  return copies.filter(({ parentCode }) => !parentCode);
}

/** The items and all their descendants, in pre-order. */
export const flattenTree = <Item extends TreeItem<Item>>(items: readonly Item[]): Item[] =>
  items.flatMap((item) => [item, ...flattenTree(item.items ?? [])]);

/** The visible rows: every item, followed by its children if it is expanded. Each code appears once. */
export function getListData<Item extends TreeItem<Item>>(
  items: readonly Item[],
  isExpanded = (item: Item) => Boolean(item.isExpand),
  isShown = (_item: Item) => true,
): TreeRow<Item>[] {
  const rows = new Map<string, TreeRow<Item>>();
  const visit = (level: readonly Item[], depth: number) => {
    for (const item of level) {
      if (rows.has(codeOf(item)) || !isShown(item)) continue;
      rows.set(codeOf(item), { item, depth, isExpanded: isExpanded(item) });
      if (isExpanded(item)) visit(item.items ?? [], depth + 1);
    }
  };
  visit(items, 0);
  return [...rows.values()];
}

/** The codes of the items that pass `test`, and of their ancestors. */
export function codesLeadingTo<Item extends TreeItem<Item>>(
  items: readonly Item[],
  test: (item: Item) => boolean,
): string[] {
  return items.flatMap((item) => {
    const below = codesLeadingTo(item.items ?? [], test);
    return below.length || test(item) ? [codeOf(item), ...below] : [];
  });
}

/** True if the item and all its descendants are selected, "mixed" if only some of them are. */
export function getItemChecked(item: TreeNode, selectedCodes: ReadonlySet<string>): boolean | 'mixed' {
  const states = flattenTree([item]).map((each) => selectedCodes.has(codeOf(each)));
  return states.every(Boolean) || (states.some(Boolean) && 'mixed');
}

/** The entries of the items and all their descendants. */
export const checkAll = (items: readonly TreeNode[]): TreeEntry[] =>
  uniqueByCode(flattenTree(items)).map(({ value, code }) => ({ value, code }));

/** The selection with the item and all its descendants added or removed. */
export function setItemChecked(
  selection: readonly TreeEntry[],
  item: TreeNode,
  checked: boolean,
): TreeEntry[] {
  const branch = checkAll([item]);
  if (checked) return uniqueByCode([...selection, ...branch]);
  const removed = new Set(branch.map(codeOf));
  return selection.filter((entry) => !removed.has(codeOf(entry)));
}
