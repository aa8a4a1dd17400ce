/*
 * Runs the sale order stores against a local test service, from saving an order to the request,
 * rows and sums that follow. The service is shared by the tests, so it is reset and a new session
 * is loaded before each of them. Orders are saved and disabled through a separate requester, so
 * the stores learn of a change only by loading again.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { saleOrderOps } from '@client/contract/saleOrders';
import { waitFor } from '@testing-library/react-native';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { testRequester } from '../../../../local-server/testRequester';
import { BillCenterSaleOrderByDetailsStore } from './BillCenterSaleOrderByDetailsStore';
import { BillCenterSaleOrderListStore } from './BillCenterSaleOrderListStore';
import { BillCenterSaleOrderStore } from './BillCenterSaleOrderStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(async () => {
  // The reset comes before the session, which loads its data from the service.
  service.reset();
  await startLoadedTestSession(service);
});

const order = (num: number) =>
  testRequester(service)(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: '2002', details: [testLine({ sku: '10001_1_1', num })] },
  });

test('a disabled order stays in the list, and leaves the sums', async () => {
  const store = container.resolve(BillCenterSaleOrderListStore);
  // Reads the first bottom item, the total number, so this depends on the order of the bottom
  // items.
  const total = () => Number(store.bottomItems[0]?.titleValue);
  const { pk } = await order(5);
  await store.load(true);
  const before = total();
  const today = dateUtil.currentDate();
  expect(service.callsOf(saleOrderOps.list)[0]?.params.jsonparam).toEqual({
    billNoOrClientName: '',
    invalidflag: '',
    prodate1: today,
    prodate2: today,
  });

  await testRequester(service)(saleOrderOps.disable, { pk });
  await store.reloadShown();
  expect(store.rows[0]).toMatchObject({ key: pk, originData: { invalidflag: '1' }, swipeoutItems: [] });
  // The order had 5 pieces, so the sum must drop by 5 although its row remains. Waiting keeps the
  // test independent of whether the sums are already current when the rows are.
  await waitFor(() => expect(total()).toBe(before - 5));
});

test('the checked orders are approved, except the voided ones', async () => {
  const [voided, valid] = [await order(1), await order(2)];
  // Voided before the list loads, so that the row carries the flag by which the store leaves it
  // out.
  await testRequester(service)(saleOrderOps.disable, { pk: voided.pk });
  const list = container.resolve(BillCenterSaleOrderListStore);
  await list.load(true);
  const store = new BillCenterSaleOrderStore([]);
  store.addList('byBill', list);
  store.changeSelectMode(true);
  store.handleSelectAll(true);
  // Called directly, which skips the question to the user.
  await store.auditBatch();
  await list.reloadShown();
  const flagOf = ({ pk }: { pk: string }) => list.rows.find(({ key }) => key === pk)?.originData.auditflag;
  expect([voided, valid].map(flagOf)).toEqual(['0', '1']);
});

test('the lines of an order have keys of their own, and the export names the search text differently', async () => {
  const store = container.resolve(BillCenterSaleOrderByDetailsStore);
  const line = { mainid: '1', mainOrderno: 'XD1', propdresStyleCode: 'A' };
  service.change(saleOrderOps.lineList, { dataList: [line, line] });
  await store.load(true);
  // Both lines have the same order number, so the second key gets a suffix.
  expect(store.rows.map(({ key }) => key)).toEqual(['XD1', 'XD1_1']);

  store.setSearchText('A');
  await store.load(true);
  expect(service.callsOf(saleOrderOps.lineList)[1]?.params.jsonparam).toMatchObject({
    propdresStyleName: 'A',
    invalidflag: '0',
  });
  expect(store.getPdfParam()).toMatchObject({ concatPropdresStyleCodePropdresStyleName: 'A' });
});
