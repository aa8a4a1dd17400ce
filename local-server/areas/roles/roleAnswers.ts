/*
 * Reads and saves what a post may do: its rights trees, visible columns, parameters and data
 * rights. All four are parts of one `postRights` row per post, and each saving goes through
 * `save`, which checks the right, merges the part and tells the clients. Reading works without
 * such a row, because a post that was never edited has none.
 */
import { permissionMap } from '@client/contract/permissions';
import {
  type RoleChange,
  type RoleParam,
  RoleTree,
  roleOps,
  roleParamCodes,
  sensitiveColumnGroups,
} from '@client/contract/roles';
import { departmentsOfPost, grantsOf, restrictedKinds } from '../../book/dataRights';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { pushRoleChange } from '../../core/pushRoleChange';
import { columnOfPost, paramOfPost, requireRight, rightsOfPost } from '../../core/rights';
import { type PostRights, postRights, posts } from '../../seed/organisation';
import { rightName } from './rightNames';
import { rightTree, treeNameOf } from './rightTrees';

/**
 * The parts are the property names of the row. `pushedAs` is keyed by this type, so a new part
 * does not compile until its pushes are decided.
 */
type SavedPart = keyof Omit<PostRights, 'id'>;

/** Clients keep no copy of the data rights, so those need no push. A column follows the parameter "show_money". */
const pushedAs: Record<SavedPart, RoleChange[]> = {
  trees: ['permission'],
  columns: ['sensitive'],
  params: ['roleparam', 'sensitive'],
  dataRights: [],
};

/**
 * Saves one part of the rights of a post and leaves the other three alone.
 */
function save<Part extends SavedPart>(call: Call, roleid: string, part: Part, values: PostRights[Part]) {
  requireRight(call, permissionMap.basicMessage.staff.edit);
  const { id } = call.set.table(posts).get(roleid);
  const table = call.set.table(postRights);
  // The first save for a post creates its row, with all parts empty.
  const saved = table.find(id) ?? table.add({ id, trees: {}, columns: {}, params: {}, dataRights: {} });
  // The merge goes one level deep. Saving the notification tree keeps the menu tree, and saving
  // `show_money` keeps the other parameters, but the list of one tree is replaced as a whole.
  table.change(id, { [part]: { ...saved[part], ...values } });
  for (const change of pushedAs[part]) pushRoleChange(call, change, [id]);
  return {};
}

function roleParam(set: AccountSet, roleid: string, code: string): RoleParam {
  const no = { id: '0', name: set.say(['不允许', 'Not allowed']) };
  const yes = set.say(['允许', 'Allowed']);
  // The value "1" means allowed for ordinary parameters, but only "with approval" for
  // `modifyafterprint`, where "2" is the full permission.
  const listOption =
    code === 'modifyafterprint'
      ? [no, { id: '1', name: set.say(['授权后允许', 'With approval']) }, { id: '2', name: yes }]
      : [no, { id: '1', name: yes }];
  return { code, name: set.say(rightName(code)), curval: paramOfPost(set, roleid, code), listOption };
}

export const roleAnswers = [
  answer(roleOps.tree, ({ roleId, productId }, { set }) => {
    const { id } = set.table(posts).get(roleId);
    const name = treeNameOf(productId);
    const granted =
      name === RoleTree.menu ? rightsOfPost(set, id) : set.table(postRights).find(id)?.trees[name];
    // A service tree that was never saved has no list, and then every node is checked. A saved
    // empty list is different: it checks none.
    return { children: rightTree(set, name, (right) => granted?.includes(right) ?? true) };
  }),
  answer(roleOps.saveTree, ({ roleid, productId, targetids = '' }, call) =>
    save(call, roleid, 'trees', { [treeNameOf(productId)]: targetids.split(',').filter(Boolean) }),
  ),
  answer(roleOps.columns, ({ roleid }, { set }) => {
    const listed = (codes: string[]) =>
      codes.map((code) => ({ code, curval: columnOfPost(set, roleid, code) }));
    return { 1: listed(sensitiveColumnGroups[1]), 2: listed(sensitiveColumnGroups[2]) };
  }),
  answer(roleOps.saveColumns, ({ roleid, params }, call) => save(call, roleid, 'columns', params)),
  answer(roleOps.params, ({ roleid }, { set }) => ({
    general: roleParamCodes.map((code) => roleParam(set, roleid, code)),
    printing: [roleParam(set, roleid, 'modifyafterprint')],
  })),
  answer(roleOps.saveParams, ({ roleid, params }, call) => save(call, roleid, 'params', params)),

  answer(roleOps.dataRightFunctions, (_, { set }) => ({
    data: { rows: restrictedKinds.map(({ type, name }) => ({ id: type, name: set.say(name) })) },
  })),
  answer(roleOps.dataRightTree, ({ roleId, target }, { set }) => ({
    data: { rows: departmentsOfPost(set, set.table(posts).get(roleId).id, target) },
  })),
  answer(roleOps.saveDataRights, ({ jsonParam: { roleId, dataList } }, call) => {
    // The part is keyed by kind of bill, so kinds that are not in the list keep their saved
    // grants. The post comes from the outer `roleId`; one inside a row is not read.
    const granted = dataList.map(({ target, depIds }) => [target, grantsOf(call.set, depIds.split(','))]);
    return save(call, String(roleId), 'dataRights', Object.fromEntries(granted));
  }),
];
