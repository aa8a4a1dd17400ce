/*
 * Builds the trees of checkboxes in which the rights of a post are edited. The menu tree is
 * derived from `permissionMap`, with the kinds of bill gathered under one entry, while two smaller
 * service trees are written out here. `rightTree` walks any of them and asks its caller which ids
 * are granted.
 */
import { OWE_CLEAR_ALL_PERMISSION_IDS, permissionMap } from '@client/contract/permissions';
import { type PermissionNode, RoleTree } from '@client/contract/roles';
import type { AccountSet } from '../../core/AccountSet';
import { rightName } from './rightNames';

const BILL_KINDS = new Set(
  `sale saleOrder purchase purchaseOrder returnNotice requireGoods sampleLending transferOut transferIn
  inventory`.split(/\s+/),
);

/**
 * Called with true and with false, it splits `permissionMap` in two, so each area lands in the
 * menu once.
 */
const areas = (ofBills: boolean) =>
  Object.fromEntries(Object.entries(permissionMap).filter(([key]) => BILL_KINDS.has(key) === ofBills));

/**
 * The last entry replaces the `sendGoods` that the spread above brought in, keeping its place and
 * its other rights.
 */
const menu = {
  billKinds: areas(true),
  ...areas(false),
  sendGoods: { ...permissionMap.sendGoods, clearAll: { id: OWE_CLEAR_ALL_PERMISSION_IDS[0] } },
};

const serviceTrees: Record<string, object | undefined> = {
  [RoleTree.notify]: { alerts: { lowStock: {}, overdue: {} }, billNews: { newOrder: {}, billVoided: {} } },
  [RoleTree.cloudBill]: {
    goodsManage: { listing: { add: {}, cancel: {} }, prices: { detail: {}, edit: {} } },
    customer: { orders: { detail: {}, handle: {} }, visitors: {} },
  },
};

/** Every product code other than those of the two service trees stands for the menu tree. */
export const treeNameOf = (productId: string) => (productId in serviceTrees ? productId : RoleTree.menu);

/** A tree with the granted nodes checked. An entry without an id of its own is identified by its path. */
export function rightTree(set: AccountSet, treeName: string, isGranted: (id: string) => boolean) {
  const nodesOf = (entries: object, path: string, parentid?: string): PermissionNode[] =>
    Object.entries(entries).flatMap(([key, entry]: [string, string | { id?: string }]) => {
      // An area keeps its own `id` as a string beside its child entries, and that string is not a
      // node.
      if (typeof entry === 'string') return [];
      const id = entry.id ?? `${path}.${key}`;
      const children = nodesOf(entry, `${path}.${key}`, id);
      // An entry with an id of its own depends on its grant alone. A mere group is also checked
      // when a child is: with only "lowStock" granted, "alerts" is checked too. The children must
      // therefore be built first.
      const checked = isGranted(id) || (!entry.id && children.some((child) => child.checked));
      const name = set.say(rightName(key));
      return { id, name, parentid, checked: Number(checked), ...(children.length > 0 && { children }) };
    });
  return nodesOf(serviceTrees[treeName] ?? menu, treeName);
}
