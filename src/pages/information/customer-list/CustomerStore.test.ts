/*
 * Runs the customer store against a local test service and checks what it requests and how its
 * rows change. One service is started for all tests, and each test gets its store from a helper
 * that resets the service first, so changed or failing answers do not carry over. Requests are
 * checked through the calls the service has recorded, results through the store's rows.
 */
import { container } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { waitFor } from '@testing-library/react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { CustomerStore } from './CustomerStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/** The store of a user who may edit customers. */
function newStore(params: Record<string, string> = {}): CustomerStore {
  service.reset();
  startTestSession(service);
  // Rights and system parameters must be set before the store is resolved, because its constructor
  // reads both for the add button and the sort items.
  container.resolve(PermissionSvc).onGetPermissionData({ powerids: '35010,35011' });
  // `{ usescore: '1' }` becomes `[{ name: 'usescore', val: '1' }]`.
  const dataList = Object.entries(params).map(([name, val]) => ({ name, val }));
  container.resolve(BizParamsStore).onGetSystemParams({ dataList });
  return container.resolve(CustomerStore);
}

/**
 * The parameters of the latest list request, or undefined if there was none.
 */
const lastAsked = () => service.callsOf(customerOps.list).at(-1)?.params;

const KEYS = ['prodate', 'shopid', 'sellerid', 'typeid', 'delflag', 'special', 'extCity'];
/**
 * The space at the end of 'createoptime ' has to stay, as the store uses the same key.
 */
const SORTS = ['dwname', 'lastbalance', 'createoptime ', 'lastBuyDays', 'lastPaidDate'];

// `toSpliced` returns a copy, so the base lists stay intact for the other case. Index 5 puts
// `xpUserFlag` between `delflag` and `special`, index 2 puts `totalscore` right after
// `lastbalance`.
test.each([
  ['neither points nor receipts', {}, KEYS, SORTS],
  [
    'both',
    { usescore: '1', sc_dwxxShowXpUserFlag: '1' },
    KEYS.toSpliced(5, 0, 'xpUserFlag'),
    SORTS.toSpliced(2, 0, 'totalscore'),
  ],
])('filter and sort order with %s', (_, params: Record<string, string>, filters, sorts) => {
  const store = newStore(params);
  expect(store.filterSections.map(({ key }) => key)).toEqual(filters);
  expect(store.sortItems.map(({ key }) => key)).toEqual(sorts);
});

test('requests enabled customers, for the chosen shop and sort order', async () => {
  const store = newStore();
  // Neither "0" nor an empty id selects a shop, so their names must not become the filter's label.
  store.setParam('0', 'All shops');
  store.setParam('', 'None');
  expect(store.shopName).toBe('');
  store.setParam('2', 'West Street');
  store.setSearchText('ann');
  store.onSortItemClick({ key: 'lastbalance' });
  await store.load(true);
  expect(lastAsked()).toMatchObject({
    curpageno: '1',
    sortField: 'lastbalance',
    sortfieldOrder: '1',
    jsonparam: { dwname: 'ann', shopid: '2', delflag: '0' },
  });
  // Needs its own check, since `toMatchObject` ignores additional properties.
  expect(lastAsked()).not.toHaveProperty('jsonparam.special');
  expect(store.filterRowsMap.get('shopid')?.value).toBe('West Street');
});

test('a debtor of a shop is reloaded with the debt in that shop, and leaves the list once it is paid', async () => {
  const store = newStore();
  store.startWith({ debtorsOnly: true });
  await store.load(true);
  const totals = new Map(store.rows.map(({ originData: { id, lastbalance } }) => [id, lastbalance]));
  store.startWith({ debtorsOnly: true, shopId: '2', shopName: 'West Street' });
  await store.load(true);
  const debtors = store.rows.map(({ originData }) => originData);
  // Picks a debtor whose debt in the shop differs from the total. With equal amounts the check
  // below could not tell whether the reload had kept the shop.
  const debtor = debtors.find(({ id, lastbalance }) => totals.get(id) !== lastbalance)!;
  await store.load(true, debtor.id);
  expect(store.rowsMap.get(debtor.id)?.originData.lastbalance).toBe(debtor.lastbalance);
  // Resetting the filters returns to the shop the list was started with, not to all shops.
  store.onRestFilterDataToInit();
  expect([store.debtShop, store.getFilterParam()['shopid']]).toEqual([
    { name: 'West Street', value: '2' },
    '2',
  ]);

  // An empty answer stands for a paid debt: the customer is no longer found among the debtors.
  service.change(customerOps.list, { dataList: [] });
  await store.load(true, debtor.id);
  expect(store.rowsMap.has(debtor.id)).toBe(false);
});

test('disables and re-enables a customer; a rejected request leaves the row unchanged', async () => {
  const store = newStore();
  await store.load(true);
  // A function, so that each check reads the row the store holds at that moment.
  const row = () => store.rows[0]!;
  await store.disableCustomer(row());
  expect(row()).toMatchObject({
    originData: { delflag: '1' },
    swipeoutItems: [{ text: 'Enable', backgroundColor: 'green' }],
  });
  service.fail(customerOps.enable, { code: -1, msg: 'no' });
  await expect(store.disableCustomer(row())).rejects.toThrow('no');
  expect(row().originData.delflag).toBe('1');
  // The rejected request left the row disabled, so this call enables the customer again.
  await store.disableCustomer(row());
  expect(row()).toMatchObject({ originData: { delflag: '0' }, swipeoutItems: [{ text: 'Disable' }] });
});

test('a batch runs for the checked customers only', async () => {
  const store = newStore();
  await store.load(true);
  expect(store.checkedIds).toEqual([]);
  const [first, second] = store.rows;
  // Checked in reverse, so the expected calls show that the batch follows the order of checking
  // and not that of the rows.
  store.toggleCheckState(second!);
  store.toggleCheckState(first!);
  await store.setCheckedEnabled(false);
  expect(service.callsOf(customerOps.disable).map(({ params }) => params.pk)).toEqual([
    second!.key,
    first!.key,
  ]);
  store.uncheckAll();
  expect(store.checkedIds).toEqual([]);
  // The default filter asks for enabled customers, so the one just disabled is missing after the
  // reload.
  await store.load(true);
  expect(store.rowsMap.has(first!.originData.id)).toBe(false);
});

test('shows the binding of the most recently requested customer', async () => {
  const store = newStore();
  const release = service.hold(customerOps.ticketInfo);
  const slow = store.ticket.loadTicketInfo({ dwid: '2010', shopid: '1' });
  // The first request must have reached the service before the second is sent, or the second could
  // be the one held back. The answer for 2010 then arrives last and must not replace that for
  // 2011.
  await waitFor(() => expect(service.callsOf(customerOps.ticketInfo)).toHaveLength(1));
  store.ticket.clearTicketInfo();
  await store.ticket.loadTicketInfo({ dwid: '2011', shopid: '' });
  release();
  await slow;
  expect(store.ticket.customerTicketInfo).toMatchObject({ dwid: '2011', flag: 0, bindCode: '2011' });
});
