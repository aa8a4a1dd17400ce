/*
 * Checks the list of sales bills against a local test service: which parameters a list request and
 * the two exports carry, and how rows and sums follow a bill that is sold and then disabled. Every
 * test gets a reset service, a loaded session and a store resolved afterwards.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { saleBillOps } from '@client/contract/saleBills';
import { waitFor } from '@testing-library/react-native';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { BillCenterSaleListStore } from './BillCenterSaleListStore';

let service: TestService;
let store: BillCenterSaleListStore;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(async () => {
  service.reset();
  await startLoadedTestSession(service);
  // Resolved after the session has loaded, because the constructor already reads the business
  // parameters.
  store = container.resolve(BillCenterSaleListStore);
});

/**
 * Takes the latest call, so earlier requests do not matter. It fails if the list was never
 * requested.
 */
const lastRequest = () => service.callsOf(saleBillOps.list).at(-1)!.params;
const sums = () => store.bottomItems.map(({ titleValue }) => titleValue);

/** Sells 3 pieces for 300, paid in cash and by card. */
async function sell(): Promise<string> {
  const details = [testLine({ sku: '10001_1_1', num: 3, price: 100 })];
  // The payments add up to the price of the goods: 50 + 250 = 3 × 100.
  const jsonparam = { action: 'add', dwid: '2002', details, finpay_cash: 50, finpay_card: 250 } as const;
  return (await testRequester(service)(saleBillOps.save, { jsonparam })).pk;
}

test('a table column sorts the list, and an export keeps the order of the sort bar', async () => {
  const today = dateUtil.currentDate();
  store.setSearchText('XS');
  // Chooses the amount in the sort bar; the table column chosen below must win for the list, but
  // not for the export.
  store.onSortItemClick({ key: 'totalmoney' });
  store.changeFilterParam('billno', { start: '3', end: '9' });
  store.changeFilterParam('rem', 'Paid');
  store.updateFilterRow('invdisflag', { data: [{ title: '', paramValue: '2', isSelected: true }] });
  store.setMode('table');
  store.onColSortItemClick({ dataIndex: 'opTime' });
  await store.load(true);
  const { sortField, sortfieldOrder, jsonparam } = lastRequest();
  expect({ sortField, sortfieldOrder }).toEqual({ sortField: 'opTime', sortfieldOrder: '0' });
  // The range of bill numbers is split into `billno1` and `billno2`, and the state '2' has become
  // `shipFlag: '1'`. The comparison is exact, so a leftover `invdisflag` would fail the test.
  expect(jsonparam).toEqual({
    searchSpecialSum: 1,
    billNoOrClientName: 'XS',
    invalidflag: '0',
    prodate1: today,
    prodate2: today,
    billno1: '3',
    billno2: '9',
    rem: 'Paid',
    shipFlag: '1',
    returnDresCountFlag: 1,
  });

  // What both exports share. Here `invdisflag` keeps its value '2'.
  const exported = {
    sortField: 'totalmoney',
    billNoOrClientName: 'XS',
    invalidflag: '0',
    prodate1: today,
    prodate2: today,
    invdisflag: '2',
  };
  expect(store.getPdfParam()).toMatchObject({ ...exported, billno1: '3', billno2: '9', rem: 'Paid' });
  // The sort direction is taken out because the next comparison is exact. That also proves that
  // `billno1`, `billno2` and `rem` are gone once they are renamed.
  const { sortfieldOrder: _, ...lines } = store.getDetailPdfParam();
  expect(lines).toEqual({ ...exported, billNoGte: '3', billNoLte: '9', mainRemark: 'Paid' });
});

test('the column of the clerk has the field `seller`', async () => {
  // The row has no `delivername`, so the name can only come from `seller`.
  service.change(saleBillOps.list, { dataList: [{ id: '1', seller: 'Ann' }] });
  await store.load(true);
  expect(store.rows.map(({ tableData }) => tableData?.['seller'])).toEqual(['Ann']);
});

test('a disabled bill leaves the list of valid bills and its sums', async () => {
  await store.load(true);
  // Taken before the sale, so that disabling the bill must bring back exactly these values.
  const before = sums();
  const pk = await sell();
  await store.reloadShown();
  const row = store.rows[0]!;
  expect([row.key, row.tableData?.['payType']]).toEqual([pk, 'Cash , Card']);

  await testRequester(service)(saleBillOps.disable, { pk });
  await store.reloadShown();
  expect(store.rows.some(({ key }) => key === pk)).toBe(false);
  await waitFor(() => expect(sums()).toEqual(before));
});

test('the lines of a bill are requested once', async () => {
  const pk = await sell();
  await store.load(true);
  const opened = await store.onExpandItemClick(store.rows[0]!);
  // The last values are the price, 3 pieces, and the amount 3 × 100. The check for `length` picks
  // the items that are arrays of cells; another kind of item would give false.
  expect(
    opened.expandContentItems?.map((line) => 'length' in line && line.map(({ value }) => value)),
  ).toEqual([[expect.any(String), expect.any(String), expect.any(String), '¥100', '3', '1', '¥300']]);
  // Opening the row again must not send a second request for the bill.
  await store.onExpandItemClick(store.rows[0]!);
  expect(service.callsOf(saleBillOps.load)).toMatchObject([{ params: { jsonparam: { pk } } }]);
});
