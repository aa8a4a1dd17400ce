/*
 * Tests the stores of the address list and of the edit form against a local test service, without
 * rendering a screen. One service runs for the whole file, and a new session is started before
 * each test. Most tests open a form or a list through the small helpers, act on it and then check
 * either the store's lists or the calls that the service received. Canned answers and changed
 * records stand for cases that the seeded data does not give.
 */
import { container } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { logisticsOps } from '@client/contract/logistics';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { LogisticsSvc } from '../LogisticsSvc';
import type { LogisticsAddressListParams } from './addressListParams';
import type { LogisticsAddressEditParams } from './LogisticsAddressEditParams';
import { LogisticsAddressEditStore } from './LogisticsAddressEditStore';
import { LogisticsAddressListStoreV2 } from './LogisticsAddressListStoreV2';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(async () => {
  await startLoadedTestSession(service);
});

/**
 * The order matters, since load() builds its request from the params. With the tag 'customer'
 * load() returns at once, and the lists are those in the params.
 */
async function listOf(params: LogisticsAddressListParams) {
  const store = container.resolve(LogisticsAddressListStoreV2);
  store.setRouteParams(params);
  await store.load();
  return store;
}

/**
 * Opens a receiver form by default; the given params override each of these values.
 */
async function edit(params: Partial<LogisticsAddressEditParams>) {
  const store = container.resolve(LogisticsAddressEditStore);
  await store.open({ type: 1, tag: 'receive', callBack: () => {}, ...params });
  return store;
}

/**
 * Maps only the rows that the form shows, so a hidden field has no key here at all. One test below
 * relies on the difference between a missing key and an empty value.
 */
const fields = (store: LogisticsAddressEditStore) =>
  Object.fromEntries(store.rows.map(({ key, value }) => [key, value]));

test('a pasted address fills the form, is stored for the customer and can be deleted', async () => {
  const form = await edit({ dwid: '2003' });
  // An empty form is refused, and the message begins with the contact name.
  await expect(form.finish()).rejects.toThrow(/^Contact name/);
  // Line breaks alone count as nothing pasted.
  form.setFormatAddress('\n\r');
  await expect(form.getFormatAddressData()).rejects.toThrow('Please paste an address first');
  // The three lines give name, number and address, and the address is split into a region of three
  // parts and the rest, "文三路1号".
  form.setFormatAddress('李华\n13812345678\n浙江省杭州市西湖区文三路1号');
  expect(await form.getFormatAddressData()).toBe(true);
  expect(fields(form)).toEqual({
    name: '李华',
    mobile: '13812345678',
    addr: '浙江省/杭州市/西湖区',
    detail: '文三路1号',
  });
  const { id } = await form.finish();

  // Reads the address through a separate store, which shows that finish() stored it under the
  // customer's id.
  const list = await listOf({ tag: 'receive', dwid: '2003' });
  expect(list.shownItems).toMatchObject([{ id, name: '李华', contactId: '2003', area: '西湖区' }]);
  await list.deleteAddress(id!);
  // deleteAddress() does not touch the list, so only a new load can show that the entry is gone.
  await list.load();
  expect(list.shownItems).toEqual([]);
});

test('an address without a province is found, and not stored a second time', async () => {
  // City, area and detail joined give exactly the text searched for below, although the province
  // is missing.
  const entry = { id: '7', name: 'Ann', city: '北京市', area: '朝阳区', detail: '建国路88号' };
  service.respond(logisticsOps.addresses, { data: { rows: [entry] } });
  // The service is shared by the tests, so earlier calls are dropped before the check that nothing
  // was saved.
  service.calls.length = 0;
  const given = { addr: '北京市朝阳区建国路88号', name: 'Ann' };
  const found = await container.resolve(LogisticsSvc).saveNotSameAddr(given, { type: 1, contactId: '2003' });
  expect(found).toMatchObject(entry);
  expect(service.callsOf(logisticsOps.saveAddress)).toEqual([]);
});

test('the addresses of a customer without other addresses are listed', async () => {
  service.respond(logisticsOps.addresses, { data: { rows: [{ id: '7' }] } });
  // Covers the default in loadOtherAddresses(): the record lacks the field, and the list has to be
  // empty rather than undefined.
  service.change(customerOps.load, { otherAddress: undefined });
  const list = await listOf({ tag: 'receive', dwid: '2003' });
  expect([list.shownItems.length, list.shownOtherItems]).toEqual([1, []]);
});

test('a region that is recognised in part is cleared, and the other fields are filled', async () => {
  const form = await edit({ dwid: '2003' });
  // Both fields are filled beforehand to show what recognition does to each: the region is
  // emptied, while the typed name stays because the pasted text has none.
  form.updateFormItemsMap('addr', { value: '浙江省/杭州市/西湖区' });
  form.updateFormItemsMap('name', { value: 'Typed' });
  // The text names a city but no area, and the phone number follows the house number without a
  // space. The result is false, yet the number is still taken over.
  form.setFormatAddress('广州新港路1号13812345678');
  expect(await form.getFormatAddressData()).toBe(false);
  expect(fields(form)).toMatchObject({ name: 'Typed', mobile: '13812345678', addr: '' });
});

// With an empty province the region field stays blank instead of showing a part of it. City and
// detail are joined as text for recognition, and finish() rejects as long as no region is chosen.
test('an address without its province is offered for recognition, and its region must be chosen', async () => {
  const originItem = {
    name: 'Ann',
    mobile: '1',
    province: '',
    city: '石家庄市',
    area: '',
    detail: '人民路1号',
  };
  const form = await edit({ tag: 'customer', dwid: '2003', originItem });
  expect(fields(form)['addr']).toBe('');
  expect(form.formatAddress).toBe('石家庄市人民路1号');
  await expect(form.finish()).rejects.toThrow();
});

test('an edited address keeps its town until another region is chosen', async () => {
  const originItem = {
    name: 'Ann',
    mobile: '1',
    province: 'A',
    city: 'B',
    area: 'C',
    town: 'T',
    detail: 'D',
  };
  const form = await edit({ tag: 'customer', dwid: '2003', originItem });
  // A change to another field must not lose the town.
  form.updateFormItemsMap('mobile', { value: '2' });
  expect(await form.finish()).toMatchObject({ mobile: '2', area: 'C', town: 'T' });
  // The new region has only three parts, so the old town "T" no longer belongs to it and becomes
  // empty.
  form.setRegion(['A', 'B', 'E']);
  expect(await form.finish()).toMatchObject({ area: 'E', town: '' });
});

test("a sender's address is edited in its own form, and stays the only default one", async () => {
  const list = await listOf({ tag: 'send', dwid: '2003' });
  // The customer id is given but must not be sent for a sender: the request has the type 0 and
  // nothing else.
  expect(service.callsOf(logisticsOps.addresses).at(-1)?.params['jsonParam']).toEqual({ type: 0 });
  // Needs at least two sender addresses in the seeded data; the second is made the default.
  const [first, second] = list.shownItems;
  const form = await edit({ type: 0, tag: 'send', originItem: second, contactId: '', id: second!.id });
  expect(fields(form)['name']).toBe('门店');
  form.setAddrDefaultFlag('1');
  await form.finish();
  await list.load();
  // The edited address now comes first with "1", and the former first one has "0".
  expect(list.list.map(({ id, defaultFlag }) => [id, defaultFlag])).toEqual([
    [second!.id, '1'],
    [first!.id, '0'],
  ]);
});

// Follows both lists of the customer form through adding and removing. Entries with an id from the
// params are flagged, while those added here vanish.
test("removed entries stay in the customer form's list with a flag if they are stored, also during a search", async () => {
  const stored = {
    type: 1,
    mobile: '1',
    province: 'A',
    city: 'B',
    area: 'C',
    detail: 'D',
    contactId: '2003',
  };
  const list = await listOf({
    tag: 'customer',
    adressItems: [
      { ...stored, id: '1', name: 'Ann', defaultFlag: '1' },
      { ...stored, id: '2', name: 'Bob' },
    ],
    otherAddressItems: [{ id: '7', addr: 'Market 1' }],
  });
  const form = await edit({ tag: 'customer', dwid: '2003' });
  for (const key of ['name', 'mobile', 'detail'] as const) form.updateFormItemsMap(key, { value: 'New' });
  form.updateFormItemsMap('addr', { value: 'A/B/C' });
  form.setAddrDefaultFlag('1');
  const added = await form.finish();
  expect(added).toMatchObject({ flag: 1, isManuadd: true });

  // The search is on while the list changes, to show that adding and deleting work on the whole
  // list and not on the visible part.
  list.setSearchText('Bob');
  list.addListItem(added as (typeof list.list)[number]);
  list.deleteListItem('2');
  // Nothing is visible: "Bob" matches but has the flag -1, and neither "Ann" nor "New" contains
  // the text.
  expect(list.shownItems).toEqual([]);
  list.setSearchText('');
  // Adding the new default turned Ann's "1" into "0" and gave Bob a "0" that he did not have
  // before.
  expect(list.list.map(({ name, flag, defaultFlag }) => [name, flag, defaultFlag])).toEqual([
    ['Ann', undefined, '0'],
    ['Bob', -1, '0'],
    ['New', 1, '1'],
  ]);
  // This entry has isManuadd, so it is dropped without leaving a flag.
  list.deleteListItem(added.id!);
  expect(list.list.map(({ name }) => name)).toEqual(['Ann', 'Bob']);

  // Has no id and gets a local key. The deletion below finds it by that key, although marking the
  // next address as default has replaced the list's objects by copies.
  const plain = list.putOtherAddrItem({ addr: 'Market 2', flag: 1 });
  list.putOtherAddrItem({ addr: 'Market 3', flag: 1, defaultFlag: '1' });
  await list.deleteOtherAddrItem(plain);
  // The first entry is "Market 1" with the id "7", so it stays with the flag -1.
  await list.deleteOtherAddrItem(list.otherAddressItems[0]!);
  expect(list.otherAddressItems).toMatchObject([
    { id: '7', flag: -1 },
    { addr: 'Market 3', defaultFlag: '1' },
  ]);
});

test("a customer's one-line address is stored, changed and removed at once", async () => {
  const list = await listOf({ tag: 'receive', dwid: '2004' });
  const before = list.shownOtherItems.length;
  // saveOtherAddrItem() loads the list again, which is why the entry below has an id from the
  // service.
  await list.saveOtherAddrItem(list.putOtherAddrItem({ addr: 'Market 2', defaultFlag: '1' }));
  expect(list.shownOtherItems).toHaveLength(before + 1);
  const added = list.shownOtherItems.find(({ addr }) => addr === 'Market 2')!;
  expect(added).toMatchObject({ defaultFlag: '1', id: expect.any(String) });
  // The id is passed along, so the entry is changed and not added. The final count proves it: one
  // deletion brings the list back to its first length.
  await list.saveOtherAddrItem(list.putOtherAddrItem({ ...added, addr: 'Market 5' }));
  await list.deleteOtherAddrItem(list.shownOtherItems.find(({ addr }) => addr === 'Market 5')!);
  await list.load();
  expect(list.shownOtherItems).toHaveLength(before);
});

test('without the right to phone numbers, only a number that the user enters is shown', async () => {
  // The value "0" for this field takes away the right to see phone numbers.
  container.resolve(BizParamsStore).sensitiveFieldsMap.set('mobile', { val: '0' });
  const contacts = [{ inputVal2: '13812345670' }, { inputVal1: 'Ann', inputVal2: '13812345678' }];
  const form = await edit({ dwid: '2003', contacts });
  expect(fields(form)).toHaveProperty('mobile', '');
  // The contact without a name is not offered, so index 0 below means Ann, the second of the given
  // contacts.
  expect(form.contactTexts).toEqual(['Ann']);
  form.setupContact(0);
  // The number taken from the contact is hidden by removing the whole row, but the form still
  // holds its value for saving.
  expect(fields(form)).not.toHaveProperty('mobile');
  expect(form.formItemsMap.get('mobile')?.value).toBe('13812345678');

  // The restriction does not apply to the sender's form, which shows the number.
  const sender = await edit({ type: 0, tag: 'send', originItem: { mobile: '13812345678' } });
  expect(fields(sender)).toHaveProperty('mobile', '13812345678');
});
