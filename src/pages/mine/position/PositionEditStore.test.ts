/*
 * Checks the position editor's store against a local test server, with a logged-in session shared
 * by all the tests. The main concern is what a save does to that session: it may change the user's
 * rights only if the position is the user's own, and only after the server has accepted it. The
 * tests run in order on the same service and parameters, so what one of them changes on the server
 * can reach the next unless it is reset.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { permissionMap } from '@client/contract/permissions';
import { roleOps } from '@client/contract/roles';
import { findItem } from '@client/vek-component/position-edit/permissionTree';
import { when } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { PositionEditStore } from './PositionEditStore';

const [OWN, SELLER] = ['1', '3'];

let service: TestService;
let params: BizParamsStore;
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  params = container.resolve(BizParamsStore);
});
afterAll(() => service.stop());

/**
 * Waits for two parts by name after opening, so that no test works on a store that is still
 * loading them.
 */
async function open(id: string) {
  const store = container.resolve(PositionEditStore);
  await store.open(id);
  await when(() => store.isLoaded('notify') && store.isLoaded('cloudBill'));
  return store;
}

// The ids decide, not the words: 42011 keeps "Colour" because it is not among the colour ids. In
// 42013 just the first "Colour" becomes "Shade", as a replacement by plain text stops after one.
// That id is a number here, which shows that ids are compared as text.
test("the company's names replace colour and size in their own permissions only", async () => {
  params.syncSystemParamMap('sc_show_color_prop_name', { val: 'Shade' });
  params.syncSystemParamMap('sc_show_size_prop_name', { val: 'Fit' });
  const children = [
    { id: 42013, name: 'Edit Colour Colour' },
    { id: '42020', name: 'Size' },
    { id: '42011', name: 'Add Colour' },
  ];
  service.change(roleOps.tree, { children });
  const store = await open(SELLER);
  expect(store.permissions.map(({ name }) => name)).toEqual(['Edit Shade Colour', 'Fit', 'Add Colour']);
});

test.each([
  ['another position', SELLER, true],
  ["the user's own position", OWN, false],
])('the session after hiding prices and amounts from %s', async (_, id, stillSees) => {
  const store = await open(id);
  // Read afresh at each call, to compare the session before and after the saves.
  const sees = () => [params.isSensitivePurprice(), params.isShowMoney()];
  store.setRoleParam('show_money', '0');

  // Both saves are refused once first. The session must still see prices and amounts then, since
  // nothing was stored.
  service.fail(roleOps.saveColumns, { code: -1, msg: 'Not now' });
  service.fail(roleOps.saveParams, { code: -1, msg: 'Not now' });
  await expect(store.saveRoleColumnConfigByRoleId('purprice', false)).rejects.toThrow('Not now');
  await expect(store.saveRoleParam()).rejects.toThrow('Not now');
  expect(sees()).toEqual([true, true]);

  const onChanged = jest.fn();
  EventBus.on(EventTypes.REMOTE_CONFIG_CHANGED, onChanged);
  await store.saveRoleColumnConfigByRoleId('purprice', false);
  await store.saveRoleParam();
  EventBus.off(EventTypes.REMOTE_CONFIG_CHANGED, onChanged);
  expect(sees()).toEqual([stillSees, stillSees]);
  // The event is expected for both positions, also where the user's own rights stay as they were.
  expect(onChanged.mock.calls.flat()).toEqual([
    { type: 'sensitive', codes: ['purprice'] },
    { type: 'roleparam', codes: expect.arrayContaining(['show_money']) },
  ]);
});

test("saving the user's own tree reloads the session's permissions", async () => {
  const { id } = permissionMap.sale.refund;
  const permissionSvc = container.resolve(PermissionSvc);
  const store = await open(OWN);
  expect(permissionSvc.hasPermission(id)).toBe(true);
  store.handleChildren(findItem(id, store.permissions)!, 2);
  await store.savePositionPermissions();
  // The store starts the reload without waiting for it, so the save is over before the new
  // permissions are there.
  await when(() => !permissionSvc.hasPermission(id));
  // A right that was not touched must remain, which tells a reload from a list that was merely
  // emptied.
  expect(permissionSvc.hasPermission(permissionMap.sale.add.id)).toBe(true);
});

// The lookup of the right finds no node here, and undefined is not the false that checkGranted
// looks for, so the save goes through.
test("the user's own position is saved if its tree does not list the right to edit staff", async () => {
  service.reset();
  service.change(roleOps.tree, { children: [{ id: 'wms1', name: 'Sales', checked: 1 }] }, 9);
  service.respond(roleOps.saveTree, { code: 0 }, 3);
  await (await open(OWN)).savePositionPermissions();
  expect(service.callsOf(roleOps.saveTree)[0]?.params).toMatchObject({ targetids: 'wms1' });
  service.reset();
});

test('users cannot take the right to edit staff from themselves', async () => {
  const store = await open(OWN);
  store.handleChildren(findItem(permissionMap.basicMessage.staff.edit.id, store.permissions)!, 2);
  // Forgets the requests made while loading, so the empty list below proves that saveAll stopped
  // before sending anything.
  service.reset();
  await expect(store.saveAll()).rejects.toThrow('from yourself');
  expect(service.calls).toEqual([]);
});
