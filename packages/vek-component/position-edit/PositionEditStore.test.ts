/*
 * Drives the role editor's store through loading, editing and saving against a test session, and
 * checks both its state and the requests that the service received. `open` selects a role and
 * waits for its trees; the tests then change items and save. To see what a save really stored,
 * they open the role again or read the data through another operation.
 */
import { container } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { paramOps } from '@client/contract/params';
import { permissionMap } from '@client/contract/permissions';
import { roleOps } from '@client/contract/roles';
import { userDataOps } from '@client/contract/userData';
import { when } from 'mobx';
import { withKitSession } from '../testing/kitTestSession';
import { PositionEditStore } from './PositionEditStore';
import { findItem, type PermissionItem, selectedAllSub } from './permissionTree';

const [MANAGER, SELLER] = ['1', '3'];
const REFUSAL = { code: -1, msg: 'Not now' };
const session = withKitSession();

async function open(role: string) {
  const store = container.resolve(PositionEditStore);
  // The first id is the user's own role, so opening MANAGER edits their own rights and opening
  // SELLER those of another role.
  store.setRole(role, `${MANAGER},5`);
  await store.loadAll();
  // `loadAll` waits for the menu tree but not for the other two, which `loadPermissions` only
  // starts. A save before they arrive would skip them.
  await when(() => store.isLoaded('notify') && store.isLoaded('cloudBill'));
  return store;
}

const named = (items: PermissionItem[] | undefined, name: string) =>
  items!.find((item) => item.name === name)!;
const savedTrees = () => session.service.callsOf(roleOps.saveTree).map(({ params }) => params.productId);

test('a revoked right is gone when the role is opened again, and from its users', async () => {
  const store = await open(MANAGER);
  const { id } = permissionMap.sale.refund;
  // This flips the node, so the refund right has to be granted at this point for the call to
  // revoke it.
  store.handleChildren(findItem(id, store.permissions)!, 2);
  store.checkedNotifyItem(store.notifySections[0]!, false);
  await store.savePositionPermissions();

  expect(savedTrees()).toEqual(['altimoVek', 'notifyRole', 'cloudBill']);
  const again = await open(MANAGER);
  expect(findItem(id, again.permissions)?.checked).toBe(false);
  expect(again.notifySections.map(({ checked }) => checked)).toEqual([false, true]);
  const granted = (await send(userDataOps.permissions, {})).powerids?.split(',');
  expect(granted).toContain(permissionMap.sale.add.id);
  expect(granted).not.toContain(id);
});

test('a menu tick grants its ancestors either way, except from the fourth column', async () => {
  const store = await open(SELLER);
  const [bills, sales] = [store.permissions[0]!, store.permissions1[0]!];
  const pending = named(store.permissions2, 'Held bills');
  store.selectedOneItem(pending, 2);
  // Clears the ticks only; the columns opened by the line above stay filled, so `permissions3`
  // still holds the children of `pending`.
  selectedAllSub(store.permissions, false);
  await expect(store.savePositionPermissions()).rejects.toThrow('Please choose at least one permission');
  // The check for an empty grant list comes before the first request, so nothing was sent.
  expect(savedTrees()).toEqual([]);

  // Level 3 grants no ancestors: the node itself becomes ticked while the three above it stay
  // false.
  store.handleChildren(store.permissions3[0]!, 3);
  expect([bills.checked, sales.checked, pending.checked]).toEqual([false, false, false]);

  pending.checked = true;
  // `pending` goes from true to false and takes its child along, yet its parent and grandparent
  // become true.
  store.handleChildren(pending, 2);
  expect([bills.checked, sales.checked, pending.checked, store.permissions3[0]?.checked]).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

test('a cloud-bill tick grants its ancestors but not their other children', async () => {
  const store = await open(SELLER);
  const goods = store.cloudBillSections[0]!;
  store.checkedCloudBillItem(goods, false);
  // `cloudBillGroup2` is derived from the current marks, so the section has to be marked first and
  // then its child.
  store.setCurrentCloudBillItem(goods, store.cloudBillSections);
  store.setCurrentCloudBillItem(named(goods.children, 'Prices'), goods.children!);
  store.checkedCloudBillItem(named(store.cloudBillGroup2?.children, 'Edit'), true);

  const states = (items?: PermissionItem[]) => items?.map(({ checked }) => checked);
  expect([goods.checked, states(goods.children), states(store.cloudBillGroup2?.children)]).toEqual([
    true,
    [false, true],
    [false, true],
  ]);
});

test('trees that failed to load or are still loading are not saved', async () => {
  const store = await open(MANAGER);
  store.setRole(SELLER);
  await store.loadPermissions();
  // The menu tree has arrived and the other two requests are under way, so the two refusals fall
  // on those.
  session.service.fail(roleOps.tree, REFUSAL, 2);
  await store.savePositionPermissions();
  await when(() => Boolean(store.failures.notify && store.failures.cloudBill));
  await store.savePositionPermissions();
  // Both saves, one during loading and one after the failures, sent the menu tree alone.
  expect(savedTrees()).toEqual(['altimoVek', 'altimoVek']);
});

test('another role shows nothing of the previous one, even from a late response', async () => {
  const store = await open(MANAGER);
  expect(store.sensitiveObj['purprice']).toBe(true);
  // Left pending on purpose: the request carries the manager's id, and its response is dropped
  // because the role changes before it is applied.
  const late = store.loadRoleColumnConfig();
  store.setRole(SELLER);
  await late;
  await store.loadRoleColumnConfig();
  // Undefined rather than false, because loading a configuration only ever sets columns to true.
  expect(store.sensitiveObj['purprice']).toBeUndefined();
  expect(store.stdpriceItem.map(({ value }) => value)).toEqual(Array(5).fill(true));
});

test('a column is saved at once, and keeps its state when that fails', async () => {
  const store = await open(MANAGER);
  session.service.fail(roleOps.saveColumns, REFUSAL);
  await expect(store.saveRoleColumnConfigByRoleId('mobile', false)).rejects.toThrow('Not now');
  expect(store.sensitiveObj['mobile']).toBe(true);

  await store.saveRoleColumnConfigByRoleId('mobile', false);
  expect((await send(paramOps.sensitiveFields, { codes: 'mobile' })).dataList).toEqual([
    { code: 'mobile', val: '0' },
  ]);
});

test("the user's own parameters follow a successful save only, and keep codes that are not shown", async () => {
  // Two responses are changed because opening a role fetches parameters twice, for the edited role
  // and for the user's own.
  session.service.change(roleOps.params, { other: [{ code: 'internal', name: '', curval: '7' }] }, 2);
  const store = await open(MANAGER);
  const own = (code: string) => store.hasRoleParamInUserRoleParams(code)?.curval;
  const afterPrint = store.roleParamSectionsShow
    .flatMap(({ items }) => items)
    .find(({ code }) => code === 'modifyafterprint');
  // Option "1" of this parameter is filtered out before display.
  expect(afterPrint?.listOption?.map(({ id }) => id)).toEqual(['0', '2']);

  store.setRoleParam('show_money', '0');
  session.service.fail(roleOps.saveParams, REFUSAL);
  await expect(store.saveRoleParam()).rejects.toThrow('Not now');
  // The edited list already holds "0", but the user's own copy is updated only after the request
  // succeeds.
  expect(own('show_money')).toBe('1');

  await store.saveRoleParam();
  // "internal" is not among the saved values, so the update falls back to its present value, "7".
  expect([own('show_money'), own('internal')]).toEqual(['0', '7']);
  expect(session.service.callsOf(roleOps.saveParams).at(-1)?.params.params).not.toHaveProperty('internal');
});
