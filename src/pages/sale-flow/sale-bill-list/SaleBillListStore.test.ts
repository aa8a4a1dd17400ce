/*
 * Checks what the sales bill list asks of the service and how it turns the answers into rows,
 * notes, sums and actions. One service runs for the whole file, so a test that needs a clean state
 * has to reset it, which newStore does before it starts a session. Rights are set through
 * PermissionSvc before the store is resolved from the container. One table also covers the sibling
 * lists, since they share the rule about who sees totals.
 */
import { container, type StoreClass } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { permissionMap } from '@client/contract/permissions';
import { type SaleBillRow, saleBillOps } from '@client/contract/saleBills';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startTestSession } from '@/core/session/testSession';
import { PurchaseBillListStore } from '@/pages/purchase-flow/purchase-lists/PurchaseBillListStore';
import { PurchaseOrderListStore } from '@/pages/purchase-flow/purchase-lists/PurchaseOrderListStore';
import { TestService } from '../../../../local-server/testing';
import { SaleOrderListStore } from '../sale-order-list/SaleOrderListStore';
import { SaleBillListStore } from './SaleBillListStore';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

type Right = keyof typeof permissionMap.sale;

/**
 * Rights are given by name and handed over as their ids joined by commas. Without arguments the
 * text is empty, which stands for a user who has none of these rights.
 */
function newStore(...rights: Right[]): SaleBillListStore {
  service.reset();
  startTestSession(service);
  const powerids = rights.map((right) => permissionMap.sale[right].id).join(',');
  container.resolve(PermissionSvc).onGetPermissionData({ powerids });
  return container.resolve(SaleBillListStore);
}

/**
 * Looks up the last recorded request whenever it is called, so it has to be called again after
 * each load.
 */
const lastAsked = () => service.callsOf(saleBillOps.list).at(-1)?.params;

test("requests today's bills by default, and others according to the filter", async () => {
  const store = newStore();
  await store.load(true);
  const today = dateUtil.currentDate();
  // There are two invalidflag values: the outer one names three states, while the one in jsonparam
  // narrows the default list to '0'.
  expect(lastAsked()).toMatchObject({
    type: '21',
    invalidflag: '0,1,9',
    jsonparam: { prodate1: today, prodate2: today, invalidflag: '0' },
  });
  // The default sorting and an unset filter are left out of the request instead of being sent as
  // empty values.
  expect(lastAsked()).not.toHaveProperty('sortField');
  expect(lastAsked()).not.toHaveProperty('jsonparam.paywayid');

  store.setSearchText('17');
  store.onSortItemClick({ key: 'prodate1' });
  // Emptying both dates removes the period altogether, which the last expectation of this test
  // checks.
  store.changeFilterParam('prodate', { startDate: '', endDate: '' });
  store.changeFilterParam('billno', { start: '3', end: '9' });
  // The selected paramValue '1' has to replace the '0' that the common parameters put into
  // jsonparam.
  store.updateFilterRow('invalidflag', { data: [{ title: '', paramValue: '1', isSelected: true }] });
  await store.load(true);
  expect(lastAsked()).toMatchObject({
    sortField: 'prodate1',
    jsonparam: { billNoOrClientName: '17', billno1: '3', billno2: '9', invalidflag: '1' },
  });
  expect(lastAsked()).not.toHaveProperty('jsonparam.prodate1');
});

test('a list without sums shows zeros', async () => {
  const store = newStore();
  // An answer without a sum row must still give three figures, not blanks or an error.
  service.change(saleBillOps.list, { sumrow: undefined });
  await store.load(true);
  expect(store.bottomItems.map(({ titleValue }) => titleValue)).toEqual(['0', '¥0', '¥0']);
});

test.each<[string, Right[], Partial<SaleBillRow>, string[]]>([
  ['a valid bill', ['disable', 'printer'], {}, ['disable', 'print']],
  ['a disabled bill', ['disable', 'printer'], { invalidflag: '1' }, ['print']],
  ['a user who only reads', ['detail'], {}, []],
])('offers the permitted actions for %s', (_, rights, bill, actions) => {
  const store = newStore(...rights);
  const row = store.getItemFormModel({ id: '1', ...bill } as SaleBillRow);
  expect(row.swipeoutItems?.map(({ key }) => key)).toEqual(actions);
  // The right 'detail' alone decides this flag. The first two users lack it, so the store is
  // disabled for them although their rows offer actions; the third has it, but no actions.
  expect(store.disabled).toBe(!rights.includes('detail'));
});

test.each([
  ['nothing to pay', { actualpay: '0', totalmoney: '0', flag: '0' }, ''],
  ['unpaid', { actualpay: '0', totalmoney: '50', flag: '0' }, '(Unpaid)'],
  ['settled without money', { actualpay: '0', totalmoney: '50', flag: '1' }, ''],
  ['paid in part', { actualpay: '20', totalmoney: '50', flag: '0' }, '(Received:¥20)'],
  ['voided', { actualpay: '0', totalmoney: '50', flag: '0', invalidflag: '1' }, ''],
])('shows the notes of a bill that is %s', (_, bill, note) => {
  const store = newStore();
  const { contentItems } = store.getItemFormModel(bill as SaleBillRow);
  // Index 1 is the money entry of the row. Its note names the received amount if there is one, and
  // otherwise says "(Unpaid)" only for a valid, unsettled bill with a total.
  expect(contentItems?.[1]?.footerText).toBe(note);
});

test('amounts that the user may not see are masked in the rows and in the sums', async () => {
  service.reset();
  // The session is started by hand because newStore would sign in the default user, whose amounts
  // are not masked.
  startTestSession(service, '13800000017');
  const store = container.resolve(SaleBillListStore);
  // Without a period the list is not limited to today's bills, so there is a first row to look at.
  store.changeFilterParam('prodate', { startDate: '', endDate: '' });
  await store.load(true);
  expect(store.rows[0]?.contentItems?.[1]).toMatchObject({ titleValue: '***', footerText: '' });
  expect(store.bottomItems.map(({ titleValue }) => titleValue)).toEqual([expect.any(String), '***', '***']);

  // As after printing the bill.
  await store.loadSingle(String(store.rows[0]?.key));
  // Reloading a single bill goes through another request than the page does, and its amounts have
  // to stay masked all the same.
  expect(store.rows[0]?.contentItems?.[1]).toMatchObject({ titleValue: '***', footerText: '' });
});

test.each<[string, StoreClass<{ bottomDataHidden: boolean }>, { id: string }]>([
  ['sales bills', SaleBillListStore, permissionMap.sale.sumData],
  ['sales orders', SaleOrderListStore, permissionMap.saleOrder.sumData],
  ['purchase bills', PurchaseBillListStore, permissionMap.purchase.sumData],
  ['purchase orders', PurchaseOrderListStore, permissionMap.purchaseOrder.sumData],
])('only users with the right to totals see them below the %s', (_, Store, { id }) => {
  startTestSession(service);
  // With '' the user has no right and the totals are hidden; with the id of sumData they are
  // shown, so bottomDataHidden is the opposite of having an id.
  for (const powerids of ['', id]) {
    container.resolve(PermissionSvc).onGetPermissionData({ powerids });
    expect(container.resolve(Store).bottomDataHidden).toBe(!powerids);
  }
});

test('a reloaded bill keeps its position, and a disabled one is removed once the request succeeds', async () => {
  const store = newStore();
  store.changeFilterParam('prodate', { startDate: '', endDate: '' });
  await store.load(true);
  const ids = store.rows.map(({ key }) => String(key));
  // The second row is reloaded, because a row wrongly moved to the top would go unnoticed with the
  // first.
  await store.loadSingle(ids[1]!);
  expect(store.rows.map(({ key }) => key)).toEqual(ids);

  // The failure has to reach the caller and leave the row in place. It applies to one request, so
  // the second attempt goes through.
  service.fail(saleBillOps.disable, { code: -1, msg: 'is paid' });
  await expect(store.disableBill(ids[1]!)).rejects.toThrow('is paid');
  expect(store.rows).toHaveLength(ids.length);
  await store.disableBill(ids[1]!);
  // toSpliced returns a copy without the second id, so the order of the remaining rows is checked
  // too.
  expect(store.rows.map(({ key }) => key)).toEqual(ids.toSpliced(1, 1));
});
