/*
 * Runs the customer form's store against a local test service, without rendering a screen. A test
 * typically starts a session, opens a store, fills in the form and saves, then checks the recorded
 * request, the service's table or a newly opened form. One service serves all tests in turn.
 * `start` has to come before `open`, because the store reads the user and the parameters of the
 * session.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { syncBaseData } from '@client/contract/baseData';
import { customerOps } from '@client/contract/customers';
import { userDataOps } from '@client/contract/userData';
import { CustomerDao } from '@/core/database/dao/CustomerDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { partners } from '../../../../local-server/seed/partners';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import type { PartnerFormTarget } from '../partner-form/PartnerEditStore';
import { fillForm, shownKeys } from '../partner-form/testForms';
import { CustomerEditStore } from './CustomerEditStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * Returns the service's table of partners, through which a test changes a row behind an open form
 * or reads what a save wrote. A second call within a test switches the parameters, and rows saved
 * before it stay, which the test with one address per customer relies on.
 */
async function start(params?: Record<string, string>) {
  const set = await startLoadedTestSession(service, { params });
  await container.resolve(UserStore).loadUserInfo();
  return set.table(partners);
}

async function open(target?: PartnerFormTarget) {
  const store = container.resolve(CustomerEditStore);
  await store.open(target);
  return store;
}

/**
 * Reads the latest recorded save, so after several saves it shows the newest one.
 */
const sent = () => service.callsOf(customerOps.save).at(-1)?.params['jsonparam'] as Record<string, unknown>;
const REFUSAL = { code: -1, msg: 'Refused' };

test('a new customer is in the local table before the event, and loads again with all that was entered', async () => {
  await start();
  const store = await open({ name: 'Ann Lee' });
  fillForm(store, { addr: '1', discount: '0.9', birthday: '1990-05-01' });
  // The address is typed a second time on purpose: the first text creates an entry and the second
  // must change that same entry, so that one address is sent and not two.
  fillForm(store, { addr: '12 Mill Road', 'customizeProps.shopstyle': '52' });
  store.updateItemPropsForKey('idCardFiled', { paramValue: '11', paramValue1: '12' });
  // Of these three contacts two are sent: Bob, and the nameless one with the number `2`, which
  // comes back as "Custom". The entry without a number is dropped by `phoneFields`.
  store.updateItemPropsForKey('phone', {
    paramValue: '7700900',
    subTitle: '+44',
    extraItems: [
      { inputVal1: 'Bob', inputVal2: '1', roleType: '2' },
      { inputVal2: '2' },
      { inputVal1: 'No phone' },
    ],
  });
  // Looks the customer up at the moment of the event. A lookup after the save could not tell
  // whether the local table was filled before the event or after it.
  const heard = jest.fn(async (summary) => [
    summary,
    await container.resolve(CustomerDao).getCustomerWithID(summary.id),
  ]);
  EventBus.on(EventTypes.CustomerDidChangedEvent, heard);
  const { val: id } = await store.save();
  EventBus.off(EventTypes.CustomerDidChangedEvent, heard);

  expect(await heard.mock.results[0]?.value).toMatchObject([
    { id, title: 'Ann Lee', discount: '0.9' },
    { name: 'Ann Lee' },
  ]);
  // Fields that nobody touched are sent too: `customizeProps.cycle` as an empty text, `invid` with
  // the shop that was preselected.
  expect(sent()).toMatchObject({ birthdayShowName: '1990-05-01', 'customizeProps.cycle': '', invid: '1' });
  expect(sent()['otherAddress']).toEqual([{ $$key: expect.any(String), addr: '12 Mill Road', flag: 1 }]);
  // A finished save leaves an empty form behind, so the address just sent must not linger for the
  // next new customer.
  expect(store.rowsMap.get('nameshort')?.value).toBe('');
  expect(store.otherAddress).toEqual([]);

  expect(Object.fromEntries((await open({ id })).rowsMap)).toMatchObject({
    addr: { value: '12 Mill Road' },
    idCardFiled: { paramValue: '11', paramValue1: '12' },
    'customizeProps.shopstyle': { value: '欧美', paramValue: '52' },
    phone: {
      subTitle: '+44',
      extraItems: [
        { id: '1', inputVal1: 'Bob', inputVal2: '1', roleType: '2' },
        { id: '2', inputVal1: 'Custom', inputVal2: '2' },
      ],
    },
  });
});

test("typing edits the default entry of what the address book returns, and an existing customer's save sends it", async () => {
  await start();
  const store = await open({ id: '2003' });
  const depot = {
    type: 1,
    name: 'Ann',
    mobile: '1',
    province: 'A',
    city: 'B',
    area: 'C',
    detail: 'D',
    contactId: '',
  };
  store.updateMupltiAddress([
    { ...depot, id: '7' },
    { ...depot, id: 'local', isManuadd: true },
  ]);
  store.updateOtherAddress([
    { id: '1', addr: 'Removed', flag: -1 },
    { id: '0', addr: 'Main' },
    { id: 'local', addr: 'Depot', flag: 1 },
  ]);
  // The entry with the flag -1 is passed over and `Main` is shown. Its id `0` counts as an id,
  // because `updateAddressVal` compares with undefined, so typing now edits this entry.
  expect(store.rowsMap.get('addr')?.value).toBe('Main');
  fillForm(store, { addr: 'Main Street' });
  await store.save();

  // The id `local` is left out of the request, whereas the stored entry keeps its `7`.
  expect(sent()['addressBook']).toEqual([
    { ...depot, id: '7' },
    { ...depot, isManuadd: true },
  ]);
  // The removed address is still sent, with its flag, and is gone at the next load. The edited
  // entry goes out marked as the default.
  expect(sent()['otherAddress']).toEqual([
    { id: '1', addr: 'Removed', flag: -1 },
    { id: '0', addr: 'Main Street', defaultFlag: '1' },
    { addr: 'Depot', flag: 1 },
  ]);
  const { otherAddress } = (await open({ id: '2003' })).customerModel!;
  expect(otherAddress.map(({ addr }) => addr)).toEqual(['Main Street', 'Depot']);
});

test('a save keeps what was changed elsewhere since the customer was loaded, except where the form changes it too', async () => {
  const table = await start();
  const store = await open({ id: '2003' });
  fillForm(store, { rem: 'Typed here', discount: '0.8' });
  // Changes the row while the form is open. `phone` was not typed, so the stored number has to
  // survive; `discount` and `rem` were, so the typed values win.
  table.change('2003', { phone: '7700901', discount: '0.7', rem: 'From elsewhere' });
  await store.save();
  expect(table.get('2003')).toMatchObject({ phone: '7700901', discount: '0.8', rem: 'Typed here' });

  // Makes the state just saved the new starting point. In the second round `discount` alone counts
  // as typed, and the phone number changed in between must survive again.
  store.markUnchanged();
  table.change('2003', { phone: '7700902' });
  fillForm(store, { discount: '0.9' });
  await store.save();
  expect(table.get('2003')).toMatchObject({ phone: '7700902', discount: '0.9', rem: 'Typed here' });
});

test('with one address per customer the list of a new one is sent empty, and an edit keeps further addresses', async () => {
  const otherAddress = [{ addr: 'Main', defaultFlag: '1' }, { addr: 'Depot' }];
  const table = await start();
  // Gives the customer a second address before `dwxx_multi_addr` is set to `0`, so that the edit
  // below has something to lose.
  await testRequester(service)(customerOps.save, {
    pk: '2004',
    jsonparam: { ...(await open({ id: '2004' })).customerModel, addr: 'Main', otherAddress },
  });
  await start({ dwxx_multi_addr: '0' });
  const edited = await open({ id: '2004' });
  fillForm(edited, { phone: '7700900' });
  await edited.save();
  expect((await open({ id: '2004' })).customerModel).toMatchObject({ phone: '7700900', otherAddress });

  fillForm(edited, { addr: '' });
  await edited.save();
  expect(table.get('2004').addr).toBe('');
  const { rowsMap, customerModel } = await open({ id: '2004' });
  // Clearing the text empties the default entry but does not remove it, so `Depot` is still found
  // at index 1.
  expect([rowsMap.get('addr')?.value, customerModel?.otherAddress[1]?.addr]).toEqual(['', 'Depot']);

  const added = await open();
  fillForm(added, { nameshort: 'New', addr: 'Only one' });
  const { val } = await added.save();
  // The single address of a new customer travels in `addr` alone, and the table still receives its
  // text.
  expect(sent()['otherAddress']).toEqual([]);
  expect(table.get(String(val)).addr).toBe('Only one');
});

test('an existing customer’s numbers are hidden without the right to see them, and kept by a save', async () => {
  const table = await start();
  table.change('2004', { phone: '7700901' });
  const hiddenKeys = async (id?: string) => {
    const { rowsMap } = await open({ id });
    return [...rowsMap.values()].flatMap(({ key, hidden }) => (hidden ? key : []));
  };
  expect(await hiddenKeys('2004')).toEqual([]);
  container.resolve(BizParamsStore).updateSensitiveField('mobile', '0');
  expect(await hiddenKeys('2004')).toEqual(['phone', 'buyerPhone']);
  // A new customer has no stored number to hide, so the form shows both items even without the
  // right.
  expect(await hiddenKeys()).toEqual([]);
  const store = await open({ id: '2004' });
  fillForm(store, { rem: 'Typed' });
  await store.save();
  expect(table.get('2004')).toMatchObject({ phone: '7700901', rem: 'Typed' });
});

test('extra price types are offered while bills use them, and to a customer who has one', async () => {
  const offered = async (target?: PartnerFormTarget) => {
    const store = await open(target);
    // Called for its side effect: it fills `oprationList`, which is read below.
    store.getDropDownOprationList(
      store.rowsMap.get('pricetype')!,
      container.resolve(UserStore).basicDictModel,
    );
    return store.oprationList.map(({ value }) => value);
  };
  const standard = ['9', '1', '2', '3', '4', '5'];
  await start({ sales_show_ext_price: '1' });
  expect(await offered()).toEqual([...standard, '10']);
  const table = await start({ sales_show_ext_price: '0' });
  expect(await offered()).toEqual(standard);
  table.change('2004', { pricetype: '10' });
  // The parameter is off, but type `10` is the customer's own, so it is added after the standard
  // ones.
  expect(await offered({ id: '2004' })).toEqual([...standard, '10']);
});

test('an edit of several customers sends only what was filled in, and reports who was skipped', async () => {
  const table = await start({ add_dwxx_auto_bind_deliver: '1' });
  // With this parameter a new customer gets the user, `101`, as seller. The batch request below
  // must not contain `sellerid`, or all chosen customers would change hands.
  expect((await open()).rowsMap.get('sellerid')?.paramValue).toBe('101');
  // Gives 2011 a sub-customer, which is the reason for the service to skip it below.
  table.change('2020', { superid: '2011' });
  const store = await open({ ids: '2010,2011,2012' });
  expect(shownKeys(store)).not.toContain('nameshort');
  expect(store.rowsMap.get('superid')?.extInfo).toMatchObject({ excludeIds: '2010,2011,2012' });
  fillForm(store, { superid: '2013' });

  expect(await store.save()).toMatchObject({
    successCount: '2',
    skipped: [{ dwid: '2011', reason: 'dwxx_has_child' }],
  });
  // `toEqual` tolerates no further values, so a blank item that was sent as an empty text would
  // fail here.
  expect(service.callsOf(customerOps.batchEdit)[0]?.params['jsonparam']).toEqual({
    pks: '2010,2011,2012',
    type: 1,
    superid: '2013',
  });
  expect(['2010', '2011'].map((id) => table.get(id).superid)).toEqual(['2013', '0']);
});

// Each of the first three rows grants one right, but not the one it needs. The last row grants
// both, so its refusal must come from the failed load.
test.each<[string, PartnerFormTarget, string, RegExp]>([
  ['a new customer needs the right to add', { name: 'Zed' }, '35011', /permission/],
  ['an edit needs the right to edit', { id: '2005' }, '35010', /permission/],
  ['an edit of several needs the right to edit', { ids: '2005' }, '35010', /permission/],
  ['a form whose load failed saves nothing', { id: '404' }, '35010,35011', /Loading failed/],
])('%s', async (_, target, powerids, message) => {
  await start();
  container.resolve(PermissionSvc).onGetPermissionData({ powerids });
  await expect((await open(target)).save()).rejects.toThrow(message);
  // The refusal has to happen before a request is made, for a single save as well as for a batch.
  expect([...service.callsOf(customerOps.save), ...service.callsOf(customerOps.batchEdit)]).toEqual([]);
});

test('a refusal keeps what was typed, and a failed synchronisation does not fail the save', async () => {
  await start();
  const store = await open({ name: 'Kept' });
  service.fail(customerOps.save, REFUSAL);
  await expect(store.save()).rejects.toThrow('Refused');
  expect(store.rowsMap.get('nameshort')?.value).toBe('Kept');
  // By now the service has accepted the customer. An error at this point would invite a second
  // save, and with it a second customer.
  service.fail(syncBaseData, REFUSAL);
  await expect(store.save()).resolves.toHaveProperty('val');
});

// Blanks alone do not count as a name. A discount of 1.2 is a fault unless the parameter allows
// it. In the last row nothing is typed, and the item holds just the shop's part, which counts as
// empty as well.
test.each([
  [{}, { nameshort: '  ' }, "Name can't be empty"],
  [{}, { nameshort: 'A', discount: 'abc' }, expect.stringMatching(/^Discount: /)],
  [{}, { nameshort: 'A', discount: '1.2' }, expect.stringMatching(/above 1/)],
  [{ sales_allow_discount_morethan1: '1' }, { nameshort: 'A', discount: '1.2' }, undefined],
  [{ dwxx_name_carries_shop_name: '1' }, {}, "Name can't be empty"],
])('with the parameters %j the fault of %j', async (params, texts, fault) => {
  await start(params);
  const store = await open();
  fillForm(store, texts);
  expect(store.fault).toEqual(fault);
});

test.each([
  ['0', /Not used/],
  ['2', /^$/],
])('with the discount mode %s the discount has the hint %s', async (sales_discount_mode, hint) => {
  await start({ sales_discount_mode });
  // `/^$/` matches nothing but an empty text, and `?? ''` lets an absent hint count as one.
  expect((await open()).rowsMap.get('discount')?.hint ?? '').toMatch(hint);
});

test('typed contacts and further addresses are changes, and a second address is saved', async () => {
  await start({ dwxx_multi_addr: '0' });
  const store = await open({ name: 'Ann' });
  // A name that comes with the target is where the form starts from, not a change.
  expect(store.hasChanges).toBe(false);
  store.updateItemPropsForKey('phone', { extraItems: [{ inputVal2: '1' }] });
  expect(store.hasChanges).toBe(true);
  // Takes the contact back, so that the next check can succeed through the addresses alone.
  store.updateItemPropsForKey('phone', { extraItems: undefined });
  store.updateOtherAddress([
    { $$key: 'a', addr: 'Main' },
    { $$key: 'b', addr: 'Depot' },
  ]);
  expect(store.hasChanges).toBe(true);
  await store.save();
  // The parameter allows one address, yet both are sent, because the list is emptied for fewer
  // than two entries only.
  expect(sent()['otherAddress']).toMatchObject([{ addr: 'Main' }, { addr: 'Depot' }]);
});

test("a suggested name follows the shop's name, unless the item has several hyphens", async () => {
  await start({ dwxx_name_carries_shop_name: '1' });
  const store = await open({ name: 'Lee' });
  expect(store.rowsMap.get('nameshort')?.paramValue).toBe('四季青总店-Lee');
  // `a-b-c` has three parts, so it is unclear which of them is the shop's, and the name stays.
  fillForm(store, { nameshort: 'a-b-c' });
  store.updateCustomerName('Lee');
  expect(store.rowsMap.get('nameshort')?.paramValue).toBe('a-b-c');
});

test('without a field view every optional item is shown, and a view is requested once per session', async () => {
  await start();
  // This answer serves the first request. An empty view is not kept, so the second opening asks
  // again; the view it gets serves the third. Three openings therefore make two requests.
  service.change(userDataOps.selfViews, { listSelfView: [] });
  expect(shownKeys(await open())).toContain('customizeProps.cycle');
  expect(shownKeys(await open())).not.toContain('customizeProps.cycle');
  await open();
  expect(service.callsOf(userDataOps.selfViews)).toHaveLength(2);
});
