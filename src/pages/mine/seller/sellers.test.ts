/*
 * Runs the staff stores against a local test service and checks what they send as well as what
 * they hold afterwards. One service and one loaded session serve all the tests; before each test
 * the service is reset and the event spy cleared, so the calls and events examined belong to that
 * test. Expected sales figures are worked out from the service's own bills and are not written
 * down here.
 */
import { container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { saleSumOps } from '@client/contract/saleSums';
import { staffOps } from '@client/contract/staff';
import { AppMode } from '@client/contract/values';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { sameValue } from '@/components/form-edit/formItem';
import { DBSvc } from '@/core/database/DBSvc';
import { StaffDao } from '@/core/database/dao/StaffDao';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { colorDocsOf } from '../../../../local-server/areas/goods/styleRecord';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { sumRows } from '../../../../local-server/core/sums';
import { styles } from '../../../../local-server/seed/goods';
import { staff } from '../../../../local-server/seed/organisation';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { AuthDeviceManageStore } from './auth-device-manage/AuthDeviceManageStore';
import { AuthDeviceStore } from './auth-device-manage/AuthDeviceStore';
import { SellerDetailStore } from './SellerDetailStore';
import { SellerEditStore } from './SellerEditStore';
import { SellerListViewStore } from './SellerListViewStore';

/**
 * Answer used to make a request fail; its message must turn up in the error.
 */
const BUSY = { code: -1, msg: 'Busy' };
const onChanged = jest.fn();

let service: TestService;
let set: AccountSet;
// The session needs the running service, and gives back the account set through which tests read
// or change the service's data directly.
beforeAll(async () => {
  service = await TestService.start();
  set = await startLoadedTestSession(service);
  EventBus.on(EventTypes.SellerDidChangedEvent, onChanged);
});
beforeEach(() => {
  service.reset();
  onChanged.mockClear();
});
afterAll(() => service.stop());

/**
 * An empty id opens the form for a new person. setID is awaited, so the items exist before a test
 * changes them.
 */
async function openForm(id = '') {
  const store = container.resolve(SellerEditStore);
  await store.setID(id);
  return store;
}

/**
 * Undefined when no save was sent, which is how the tests show that one was held back.
 */
const lastSave = () => service.callsOf(staffOps.save).at(-1)?.params;

/**
 * Reads the local table and not the service, so a match shows that the change was synchronised
 * after the save.
 */
const localStaff = async (filterStr: string) => container.resolve(StaffDao).getStaffItems({ filterStr });

describe('the staff form', () => {
  test('a new staff member reaches the local table, and is read back', async () => {
    const code = { qrContent: 'pay', rem: 'Vera', qrFullImg: '9' };
    const added = await openForm();
    added.updateItemPropsForKey('name', sameValue('Vera'));
    // Two codes are entered, but the reading back further down expects only the first.
    added.updateItemPropsForKey('qrcode', { qrcodes: [code, { qrContent: 'second' }] });
    // Deliberately not in ascending order: the roles must come back as "4,3".
    added.setRoles(['4', '3']);
    added.setLoginModes([AppMode.WMS, AppMode.VEK]);
    const { pk } = await added.save();
    // A pk and the action "edit" mark a change to an existing person, as the second save of this
    // test shows, so an addition must carry neither.
    expect(lastSave()).not.toHaveProperty('pk');
    expect(lastSave()).not.toHaveProperty('jsonparam.action');
    expect(await localStaff('Vera')).toMatchObject([{ id: pk, depid: '1' }]);
    expect(onChanged.mock.calls).toEqual([[{ pk: null }]]);
    // jsonparam still holds what was saved, while the form has been emptied for the next person.
    expect([added.jsonparam.name, added.paramOf('name')]).toEqual(['Vera', '']);

    // Adds a field to the loaded record that must not be sent back; the last check of this test
    // looks for it.
    service.change(staffOps.load, { fileidUrl: 'https://example.com/9' });
    const edited = await openForm(pk);
    expect(edited.rowsMap.get('roleids')).toMatchObject({ value: '销售员,仓管员', paramValue: '4,3' });
    expect(edited.paramOf('loginMode')).toBe('0,1');
    expect(edited.rowsMap.get('qrcode')?.qrcodes).toEqual([code]);
    expect(edited.navRightItems).toEqual([]);

    // Removing the code has to send its fields as empty strings, since leaving them out would not
    // say that the code is gone.
    edited.updateItemPropsForKey('qrcode', { qrcodes: [] });
    edited.setRoles(['1']);
    // Role 1 is a general manager's. The item is hidden, yet the next check still expects its
    // value "0,1" in the request.
    expect(edited.rowsMap.get('loginMode')?.hidden).toBe(true);
    await edited.save();
    expect(lastSave()).toMatchObject({
      pk,
      jsonparam: { action: 'edit', loginMode: '0,1', qrContent: '', qrTopic: '', qrFileid: '' },
    });
    expect(lastSave()).not.toHaveProperty('jsonparam.fileidUrl');
  });

  // The session belongs to 101, so only that change of name may reach its user.
  test.each([
    ['101', true],
    ['102', false],
  ])('renaming %s renames the session’s user: %s', async (id, isOwn) => {
    const store = await openForm(id);
    store.updateItemPropsForKey('name', sameValue(`New ${id}`));
    await store.save();
    expect(container.resolve(UserStore).user?.name === `New ${id}`).toBe(isOwn);
  });

  // Each case pairs the typed text with the number sent, where undefined means a refusal. Spaces
  // and the prefixes +86, 0086 and 86 are removed, so "8613900000077" is sent as "13900000077". An
  // empty number is accepted, but twelve digits after 86 are one too many.
  test.each([
    ['+86 139 0000 0077', '13900000077'],
    ['008613900000077', '13900000077'],
    ['8613900000077', '13900000077'],
    ['139 0000 0078', '13900000078'],
    ['', ''],
    ['86139000000771', undefined],
    ['0571 8888 0000', undefined],
  ])('the mobile number "%s" is saved as %s', async (typed, saved) => {
    const store = await openForm('104');
    store.updateItemPropsForKey('mobile', sameValue(typed));
    const saving = store.save();
    if (saved === undefined) await expect(saving).rejects.toThrow('valid mobile number');
    else await saving;
    expect(lastSave()?.jsonparam).toEqual(
      saved === undefined ? undefined : expect.objectContaining({ mobile: saved }),
    );
  });

  test('a colleague with a foreign number can still be renamed', async () => {
    // Written straight into the service's table, so the form meets the number as a stored one.
    // Left unchanged it must pass, though it lacks the form that typed numbers need.
    set.table(staff).change('105', { mobile: '85291234567' });
    const store = await openForm('105');
    store.updateItemPropsForKey('name', sameValue('Nina'));
    await store.save();
    expect(lastSave()?.jsonparam).toMatchObject({ name: 'Nina', mobile: '85291234567' });
  });

  test('sends nothing after a failed load', async () => {
    // No record stands behind the form after this, so save has to throw before it sends fields
    // that were never filled in.
    service.fail(staffOps.load, BUSY);
    await expect((await openForm('103')).save()).rejects.toThrow();
    expect(lastSave()).toBeUndefined();
  });

  test('a failed synchronisation does not fail the save', async () => {
    // The service has already accepted the save when the synchronisation fails, so the error must
    // not reach the caller and the change is still announced.
    jest.spyOn(container.resolve(DBSvc), 'syncDataWithTypes').mockRejectedValueOnce(new Error('offline'));
    await (await openForm('103')).save();
    expect(onChanged.mock.calls).toEqual([[{ pk: '103' }]]);
  });
});

test('a staff member who is disabled in the list leaves the pickers until enabled again', async () => {
  const list = container.resolve(SellerListViewStore);
  list.setSearchText('Y009');
  await list.load(true);
  await list.disableSeller(list.rows[0]!);
  expect(await localStaff('Y009')).toEqual([]);
  // The row is read again because the first call has put a new one in its place.
  await list.disableSeller(list.rows[0]!);
  expect(await localStaff('Y009')).toHaveLength(1);
});

describe('a staff member’s sales', () => {
  // Sets the person and the period before init, the order in which the store needs them.
  async function openDetail(start: string, end: string) {
    const store = container.resolve(SellerDetailStore);
    store.setSeller('103');
    store.updateDate({ start, end });
    await store.init();
    return store;
  }

  test('add up to their bills, the biggest first, each with the picture of its colour', async () => {
    const store = await openDetail('2000-01-01', '2099-12-31');
    expect(store.saleList).toHaveLength(20);
    // The rows add up to the totals only when all pages are in; the first one holds just twenty.
    while (store.refreshState !== RefreshState.NoMoreData) await store.loadSaleList(false);

    const bills = bookOf(set).validBills(saleKind);
    const lines = bills.filter(({ staffId }) => staffId === '103').flatMap((bill) => bill.lines);
    const sums = { num: sumRows(lines, 'num'), mat_money: sumRows(lines, 'total') };
    expect(store.sumrow).toEqual(sums);
    expect(sumRows(store.saleList, 'mat_money')).toBe(sums.mat_money);
    const amounts = store.saleList.map(({ mat_money }) => Number(mat_money));
    // toSorted returns a copy, so the amounts are compared with a sorted version and not with
    // themselves.
    expect(amounts).toEqual(amounts.toSorted((a, b) => b - a));

    // Takes a row whose docIndex is not 0, so always using the first picture would fail here.
    // fileid is a comma-separated list, and docIndex 1 means its second entry.
    const { mat_code, colorid, fileid = '', docIndex = 0 } = store.saleList.find((row) => row.docIndex)!;
    const style = set
      .table(styles)
      .all()
      .find(({ code }) => code === mat_code)!;
    expect(colorDocsOf(style)).toContainEqual({ colorId: colorid, docId: fileid.split(',')[docIndex] });
  });

  test('are limited to the period', async () => {
    const store = await openDetail('2004-05-01', '2004-05-31');
    expect(service.callsOf(saleSumOps.byStyleCode)[0]?.params).toMatchObject({
      prodate1: '2004-05-01',
      prodate2: '2004-05-31',
    });
    expect(store.saleList).toEqual([]);
    expect(store.showDate).toEqual({ startDate: '04.05.01', endDate: '04.05.31' });

    const bills = bookOf(set)
      .validBills(saleKind)
      .filter(({ staffId }) => staffId === '103');
    // Uses the day of a known bill as both start and end, which shows that both ends belong to the
    // period.
    const day = bills[0]!.prodate;
    const lines = bills.filter(({ prodate }) => prodate === day).flatMap((bill) => bill.lines);
    expect((await openDetail(day, day)).sumrow?.mat_money).toBe(sumRows(lines, 'total'));
  });
});

describe('login devices', () => {
  // The epid matches the session, while staffName differs from the name stored for 104, so a test
  // can tell which of the two names is used.
  const device = {
    deviceIdentity: 'd1',
    deviceName: 'Pixel',
    staffId: '104',
    staffName: 'Someone else',
    epid: '7001',
  };

  // The first code carries another epid than the session's. The second has an object as its only
  // value, which is filtered out, so no field remains.
  test.each([
    [{ ...device, epid: '7002' }, /another company/],
    [{ deviceIdentity: { nested: 1 } }, /incomplete/],
  ])('the code %j is refused', async (code, fault) => {
    const store = container.resolve(AuthDeviceStore);
    await store.open(code);
    // open does not throw for a refused code; it keeps the reason, and allow throws it.
    await expect(store.allow()).rejects.toThrow(fault);
    expect(service.callsOf(staffOps.allowDevice)).toEqual([]);
  });

  test('unknown fields of a code are passed on, but they cannot choose the operation or the session', async () => {
    const store = container.resolve(AuthDeviceStore);
    // sessionId is written in mixed case to check that reserved names are matched regardless of
    // case. The number 7 is sent as "7".
    await store.open({ deviceKey: 'd1', userCode: 7, interfaceid: 'cs-1110-2', sessionId: 'stolen' });
    service.respond(staffOps.allowDevice, { code: 0 });
    await store.allow();
    const [call] = service.callsOf(staffOps.allowDevice);
    expect(call?.params).toMatchObject({ deviceKey: 'd1', userCode: '7' });
    // Checks the value and not the field's absence, as the request may carry a session id of its
    // own.
    expect(call?.params['sessionId']).not.toBe('stolen');
  });

  test('a device is allowed under the stored name of its user, and taken off again', async () => {
    const page = container.resolve(AuthDeviceStore);
    await page.open(device);
    expect(page.request?.staffName).toBe('张小强');
    // Opening a code only looks up the name; the device is not allowed until allow is called.
    expect(service.callsOf(staffOps.allowDevice)).toEqual([]);
    await page.allow();

    const list = container.resolve(AuthDeviceManageStore);
    list.setSearchText('Pixel');
    const [allowed] = await list.load(true);
    // Two removals that must leave the row in place: one whose request fails, and one for a device
    // whose flag is no longer 0.
    service.fail(staffOps.refuseDevice, BUSY);
    await expect(list.removeDevice(allowed!)).rejects.toThrow('Busy');
    await list.removeDevice({ ...allowed!, flag: '1' });
    expect(list.rows).toHaveLength(1);

    await list.removeDevice(allowed!);
    expect(list.rows).toEqual([]);
    // The new load shows that the service has withdrawn the device too, not just the store's rows.
    expect(await list.load(true)).toEqual([]);
  });

  test('the service lets no salesperson allow a device', async () => {
    // Goes to the service directly as another user, without the stores' own checks, so the refusal
    // has to come from the service.
    await expect(testRequester(service, '13800000005')(staffOps.allowDevice, device)).rejects.toThrow('权限');
  });
});
