import { assumed } from './assumed';
import { byApiKey, byInterface, type ServerResult } from './operation';
import type { Id } from './session';

/** The `productId` of each permission tree. A client may load the menu tree under its own product code. */
export const RoleTree = { menu: 'altimoVek', notify: 'notifyRole', cloudBill: 'cloudBill' } as const;

/** The `tagOne` of a push that announces a change to the roles in its `roleIds`, by what their users reload. */
export const roleChangeTags = { permission: '155', basedata: '156', roleparam: '157', sensitive: '158' };

export type RoleChange = keyof typeof roleChangeTags;

export interface PermissionNode {
  id: Id;
  name: string;
  /** Absent on top nodes. */
  parentid?: Id;
  /** Granted: any truthy value in the menu tree, and 1 in the other two. */
  checked?: number;
  children?: PermissionNode[];
}

/** The sensitive columns, by the group in which the service lists them: 1 prices, 2 the others. */
export const sensitiveColumnGroups = {
  1: ['purprice', 'stdprice1', 'stdprice2', 'stdprice3', 'stdprice4', 'stdprice5', 'processunitprice'],
  2: ['mobile', 'styleproviderid', 'movepricemoney'],
};

/** `curval` "1": the role sees the column. */
export type ColumnConfig = Partial<Record<1 | 2, { code: string; curval: string }[]>>;

/** The role parameters of the group "general"; "0" forbids. */
export const roleParamCodes = [
  'sale_allow_modify_pagmoney',
  assumed('sale_allow_modify_price'),
  assumed('sale_allow_modify_special_rem'),
  assumed('show_customer_balance'),
  assumed('show_money'),
] as const;

export interface RoleParam {
  code: string;
  name: string;
  curval: string;
  listOption?: { id: string; name: string }[];
}

/** The departments and sub-departments whose records a role sees in the function `target`. */
export interface DataRight {
  roleId: Id;
  target: Id;
  /** Joined by ",". */
  depIds: string;
}

interface RoleValues {
  roleid: string;
  /** Values by code. Codes that are left out keep theirs. */
  params: Record<string, string>;
}

export const roleOps = {
  tree: byInterface<{ roleId: string; productId: string }, ServerResult & { children?: PermissionNode[] }>(
    'cs-findRolePadMeu',
    { numbers: { checked: 1 } },
  ),
  /** `targetids` are all granted ids of the tree, joined by ",". */
  saveTree: byInterface<{ roleid: string; targetids: string; productId: string }>('cs-saveRolePadMeu'),
  columns: byInterface<{ roleid: string }, ServerResult & ColumnConfig>('cs-getRoleColumnConfigByRoleId'),
  saveColumns: byInterface<RoleValues>('cs-saveRoleColumnConfigByRoleId'),
  /** Every field of the response that is a list is one group of `RoleParam`. */
  params: byInterface<{ roleid: string }, ServerResult & Record<string, unknown>>(
    'cs-getRoleParamConfigByRoleId',
  ),
  saveParams: byInterface<RoleValues>('cs-saveRoleParamConfigByRoleId'),

  dataRightFunctions: byApiKey<object, ServerResult<{ rows: PermissionNode[] }>>(
    'qv-vek-buildDataRightFuncTree',
    { numbers: { checked: 1 } },
  ),
  /** The departments whose data the role sees in the function `target`. */
  dataRightTree: byApiKey<{ target: Id; roleId: Id }, ServerResult<{ rows: PermissionNode[] }>>(
    'qv-vek-buildDataRightTree',
    { numbers: { checked: 1 } },
  ),
  /** Functions that are left out keep their rights. */
  saveDataRights: byApiKey<{ jsonParam: { roleId: Id; dataList: DataRight[] } }>('qv-vek-saveDataRightBatch'),
};
