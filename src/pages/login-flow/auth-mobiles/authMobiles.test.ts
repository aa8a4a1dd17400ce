/*
 * Runs the stores for authorised mobile numbers and staff against a local test service, so that
 * the requests they send are part of what is tested. The service is started once, then reset
 * before each test, which also begins a session for the same account. Tests steer the answers with
 * `respond`, `change`, `hold` and `fail`, and then check the state of a store or the requests
 * recorded by `callsOf`.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { accountSetOps } from '@client/contract/accountSets';
import { staffOps } from '@client/contract/staff';
import { AuthType } from '@client/contract/values';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { AuthcodeStore } from './AuthcodeStore';
import { BindStaffProStore } from './BindStaffProStore';
import { BindStaffStore } from './BindStaffStore';
import { SellerAuthEditStore } from './SellerAuthEditStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});
beforeEach(() => {
  service.reset();
  startTestSession(service, '13800000002');
});

/**
 * The parameter of the latest authorise request, or `undefined` if none was sent, which shows
 * whether a rejected save got as far as the service.
 */
const binding = () => service.callsOf(accountSetOps.authorise).at(-1)?.params['jsonParam'];
const numbers = (store: AuthcodeStore) => store.sections.map(({ mobile }) => mobile);

test('a number is authorised and then removed', async () => {
  const bind = container.resolve(BindStaffStore);
  await bind.loadAccountList();
  await bind.loadStaffList();
  bind.chooseStaff(bind.staffList[1]!);
  // Seven digits are too few, so `save` must reject before it sends anything. The next value has
  // eleven, and is later listed as `13900001111`, without its spaces.
  bind.setMobile('139 0000');
  await expect(bind.save()).rejects.toThrow('valid mobile number');
  expect(binding()).toBeUndefined();
  bind.setMobile('139 0000 1111');
  await bind.save();

  const store = container.resolve(AuthcodeStore);
  await store.loadAuthList();
  await store.loadAuthCount();
  const before = store.authedCount;
  expect(numbers(store)).toContain('13900001111');
  expect(store.dataSource[0]?.item.title).toContain(`(${store.sections.length})`);

  // Made current before it is removed, so that the last check can show that a removed entry does
  // not stay selected.
  store.setCurrentItem(store.rowsMap.get('13900001111')!);
  await store.delRelateAccountSet('13900001111', { epid: bind.epid });
  // The number must be gone before the list is loaded again, so the removal itself has to update
  // the sections.
  expect(numbers(store)).not.toContain('13900001111');
  await store.loadAuthList();
  expect([store.authedCount, store.currentItem]).toEqual([before - 1, undefined]);
});

test('without their lists, responses have no mobile numbers and no staff', async () => {
  const store = container.resolve(AuthcodeStore);
  const bind = container.resolve(BindStaffStore);
  // Neither answer reports a failure, but `data` is empty. Missing lists must be read as `[]` and
  // the missing count as 0.
  service.respond(accountSetOps.authorisedMobiles, { code: 0, data: {} });
  service.respond(accountSetOps.authorisedStaff, { code: 0, data: {} });
  await Promise.all([store.loadAuthList(), bind.loadStaffList()]);
  expect([store.sections, store.authedCount, bind.staffList]).toEqual([[], 0, []]);
});

test('a late response does not overwrite the list of the other kind', async () => {
  const store = container.resolve(AuthcodeStore);
  // Holding the first answer fixes the order: the list asked for second arrives first. `main` is
  // awaited after the release, so the late answer has been handled by the time the sections are
  // checked.
  const release = service.hold(accountSetOps.authorisedMobiles);
  const main = store.loadAuthList();
  store.setAuthType(AuthType.AuthTypeSub);
  await store.loadAuthList();
  release();
  await main;
  expect(store.sections).toEqual([]);
});

// A single account set is taken even if its flag is 0. With flags 1, 0, 1 the ids are a, b and c,
// and the later of the two defaults wins, giving `c`. With 0, 0 the id stays empty.
test.each([
  ['the only one', [0], 'a'],
  ['the last default one', [1, 0, 1], 'c'],
  ['none without a default', [0, 0], ''],
])('the number is bound to %s of the account sets', async (_, defaults, epid) => {
  const dataList = defaults.map((isDefault, index) => ({ id: 'abc'[index], name: '', isDefault }));
  service.change(accountSetOps.accessible, { data: { dataList } });
  const bind = container.resolve(BindStaffStore);
  await bind.loadAccountList();
  expect(bind.epid).toBe(epid);
});

test('choosing another account set loads its staff', async () => {
  const bind = container.resolve(BindStaffProStore);
  await bind.loadAccountList();
  expect([bind.accountListName.length, bind.epid]).toEqual([2, '']);
  bind.chooseAccount(bind.accountList[0]!);
  await bind.loadStaffList();
  bind.chooseStaff(bind.staffList[0]!);
  bind.setMobile('13900002222');
  expect(bind.canEdit).toBe(true);

  bind.chooseAccount(bind.accountList[1]!);
  // Checked without awaiting a load: the switch itself must clear the list and the chosen member,
  // or a member of the first account set could be saved under the second.
  expect([bind.staffList, bind.staffItem, bind.canEdit]).toEqual([[], undefined, false]);
});

test('an edited staff member is changed and announced, and a record that failed to load is not saved', async () => {
  const onChange = jest.fn();
  EventBus.addListener(EventTypes.SellerDidChangedEvent, onChange);
  const store = container.resolve(SellerAuthEditStore);
  store.routeParams = { id: '103', epid: '7001' };
  store.id = '103';
  // The failure is used up by one load, which is why the second `loadGoodsForm` below succeeds
  // without a reset.
  service.fail(staffOps.load, { code: -1, msg: 'Offline' });
  await expect(store.loadGoodsForm()).rejects.toThrow('Offline');
  await expect(store.save()).rejects.toThrow();
  // Neither request may go out, since the form holds no loaded record that could be written back.
  expect([...service.callsOf(staffOps.addAuthorised), ...service.callsOf(staffOps.save)]).toEqual([]);

  await store.loadGoodsForm();
  store.updateItemPropsForKey('name', { paramValue: 'Anna' });
  // The country code and the spaces are dropped before sending: `+86 139 0000 0079` becomes
  // `13900000079`.
  store.updateItemPropsForKey('mobile', { paramValue: '+86 139 0000 0079' });
  await store.save();
  expect(service.callsOf(staffOps.addAuthorised)).toEqual([]);
  expect(service.callsOf(staffOps.save)[0]?.params).toMatchObject({
    pk: '103',
    jsonparam: { name: 'Anna', mobile: '13900000079' },
  });
  expect(onChange).toHaveBeenCalledWith({ pk: '103' });
});
