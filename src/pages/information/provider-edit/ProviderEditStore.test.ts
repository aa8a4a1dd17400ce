/*
 * Runs the provider form's store against a local test service and checks both the requests it
 * sends and the records read back. The service is shared by the tests, while each test begins with
 * a newly loaded session.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { providerOps } from '@client/contract/providers';
import { userDataOps } from '@client/contract/userData';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import type { PartnerFormTarget } from '../partner-form/PartnerEditStore';
import { fillForm, shownKeys } from '../partner-form/testForms';
import { ProviderEditStore } from './ProviderEditStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(() => startLoadedTestSession(service));
afterAll(() => service.stop());

/**
 * Awaits the opening, so a test finds the items set up and, for an id, the record loaded.
 */
async function open(target?: PartnerFormTarget) {
  const store = container.resolve(ProviderEditStore);
  await store.open(target);
  return store;
}

// The sign turns on the way: an opening payable of 120.5 is money owed to the provider and reads
// back as the balance '-120.5'. Editing it to 100 gives '-100', so the new amount replaces the old
// one and is not added to it.
test('adds a provider, announces it and empties the form; the opening debt becomes its balance', async () => {
  const heard = jest.fn();
  EventBus.on(EventTypes.ProviderDidChangedEvent, heard);
  const store = await open({ name: 'North Mill' });
  fillForm(store, { openingPayable: '120.5' });
  store.updateItemPropsForKey('phone', { subTitle: '+39' });
  const { val: id } = await store.save();
  expect(heard).toHaveBeenCalledWith({ id, title: 'North Mill' });
  // The name is empty again after adding, ready for the next provider.
  expect(store.rowsMap.get('nameshort')?.value).toBe('');

  const edit = await open({ id });
  expect(edit.providerModel).toMatchObject({ balance: '-120.5', phonePrefix: '+39' });
  fillForm(edit, { openingPayable: '100' });
  await edit.save();
  // The last save must carry the pk of the added provider, or it would have added a second one.
  expect(service.callsOf(providerOps.save).at(-1)?.params).toMatchObject({
    pk: id,
    jsonparam: { action: 'edit' },
  });
  expect((await open({ id })).providerModel).toMatchObject({ balance: '-100', name: 'North Mill' });
});

test('an edit of several sends one request with the filled items, and adds nobody', async () => {
  const store = await open({ ids: '9001,9002' });
  fillForm(store, { dwxxextendCity: 'Prato' });
  await store.save();
  expect(service.callsOf(providerOps.save)).toEqual([]);
  // One request carries both ids and, besides the type, only the filled city; blank items are left
  // out and so can't overwrite stored values.
  expect(service.callsOf(customerOps.batchEdit).map(({ params }) => params['jsonparam'])).toEqual([
    { pks: '9001,9002', type: 2, dwxxextendCity: 'Prato' },
  ]);
  expect((await open({ id: '9002' })).rowsMap.get('dwxxextendCity')?.value).toBe('Prato');
});

test('the opening balance of a supplier is hidden from users who see no balances', async () => {
  // Opens the form afresh on each call, because hidden is worked out during setup from the rights
  // held at that moment.
  const isHidden = async () => (await open({ id: '9001' })).rowsMap.get('openingPayable')?.hidden;
  expect(await isHidden()).toBe(false);
  const { edit, detail } = permissionMap.basicMessage.provider;
  // Replaces the rights with edit and detail alone, leaving out the one for balances.
  container.resolve(PermissionSvc).onGetPermissionData({ powerids: `${edit.id},${detail.id}` });
  expect(await isHidden()).toBe(true);
});

test('an edit of several needs the right to edit', async () => {
  container.resolve(PermissionSvc).onGetPermissionData({ powerids: '36011' });
  // The rejection must come before any request, which the empty call list below confirms.
  await expect((await open({ ids: '9001' })).save()).rejects.toThrow(/permission/);
  expect(service.callsOf(customerOps.batchEdit)).toEqual([]);
});

// With no field views no optional item is shown. The second case has a view whose tds is spelled
// 'dwxxextendPstcode', yet the item it shows has the key 'dwxxextendPostcode'.
test.each([
  [[], []],
  [[{ viewType: '1', tds: 'dwxxextendPstcode' }], ['dwxxextendPostcode']],
])('the field views %j show the optional items %j', async (listSelfView, keys) => {
  service.change(userDataOps.selfViews, { listSelfView });
  expect(shownKeys(await open()).filter((key) => /^(dwxx|opening)/.test(key ?? ''))).toEqual(keys);
});
