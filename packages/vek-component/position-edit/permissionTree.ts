import { sameId } from '@client/base/util/sameId';
import type { PermissionNode } from '@client/contract/roles';
import type { Id } from '@client/contract/session';

export interface PermissionItem extends Omit<PermissionNode, 'checked' | 'children'> {
  checked: boolean;
  /** Open in its column: the next column lists its children. */
  current: boolean;
  /** The depth, from 0. */
  level: number;
  children?: PermissionItem[];
}

type Tree = readonly PermissionItem[];

/** Converts the service's nodes. `read` supplies a node's state and may replace its name. */
export function handleResult(
  nodes: readonly PermissionNode[],
  read: (node: PermissionNode) => { checked: boolean; name?: string },
  level = 0,
): PermissionItem[] {
  return nodes.map((node) => ({
    ...node,
    ...read(node),
    current: false,
    level,
    children: node.children && handleResult(node.children, read, level + 1),
  }));
}

/** All nodes, depth first. */
const flatten = (tree: Tree): PermissionItem[] =>
  tree.flatMap((item) => [item, ...flatten(item.children ?? [])]);

export const findItem = (id: Id | undefined, tree: Tree) => flatten(tree).find((item) => sameId(item.id, id));

export const getAllSelectedTargetids = (tree: Tree): Id[] =>
  flatten(tree).flatMap(({ id, checked }) => (checked ? [id] : []));

export function selectedAllSub(tree: Tree, checked: boolean): void {
  for (const item of flatten(tree)) item.checked = checked;
}

/** Granting a node also grants its ancestors, up to the first one that is granted already. */
export function checkItem(
  tree: Tree,
  item: PermissionItem,
  checked: boolean,
  skipsDescendants = false,
): void {
  item.checked = checked;
  if (!skipsDescendants) selectedAllSub(item.children ?? [], checked);
  const parent = checked && item.parentid !== undefined && findItem(item.parentid, tree);
  if (parent && !parent.checked) checkItem(tree, parent, true, true);
}

/** Makes `item` the only open node among the nodes of its level in `tree`. */
export function markCurrent(item: PermissionItem, tree: Tree): void {
  for (const other of flatten(tree)) if (other.level === item.level) other.current = other.id === item.id;
}

export const currentOf = (items: Tree = []) => items.find(({ current }) => current);
