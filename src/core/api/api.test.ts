/*
 * Runs the API classes against a local test service, so that the parameters which arrived there
 * can be read back. The service and the session are started once and shared by the whole suite, so
 * recorded calls are looked up by operation and later tests clear the usage spy. Covered are
 * default parameters, the moment at which a usage event is recorded, and a style's provider
 * history.
 */
import { container } from '@client/base/container/storeContainer';
import { customerOps } from '@client/contract/customers';
import { goodsOps } from '@client/contract/goods';
import { shopOps } from '@client/contract/shops';
import { transferOutOps } from '@client/contract/transfers';
import { userDataOps } from '@client/contract/userData';
import { startTestSession } from '@/core/session/testSession';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { TestService } from '../../../local-server/testing';
import { CustomerApi } from './CustomerApi';
import { GoodsApi } from './GoodsApi';
import { PositionApi } from './PositionApi';
import { SaleFlowApi } from './SaleFlowApi';
import { ShopApi } from './ShopApi';
import { TransferOutApi } from './TransferOutApi';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
  // Takes the started service, so the start has to be awaited first.
  startTestSession(service);
});
afterAll(() => service.stop());

test("a caller's field replaces the default of the same name", async () => {
  await container.resolve(ShopApi).fetchShopStaffList({ pageSize: 20 });
  // `pageNo` keeps its default of 1, while the default `pageSize` of 9999 gives way to 20. Both
  // arrive as strings.
  expect(service.callsOf(shopOps.staff)[0]?.params).toMatchObject({ pageNo: '1', pageSize: '20' });
  await container.resolve(PositionApi).fetchTicketShareSetting();
  expect(service.callsOf(userDataOps.commonColumns)[0]?.params).toMatchObject({ target: '999' });
});

test('records a customer page usage event once the response has arrived', async () => {
  const counted = jest.spyOn(container.resolve(BuryingPointSvc), 'sendBuyingPointMessage');
  const api = container.resolve(CustomerApi);
  // The failure applies to one request: the same call succeeds further down without a reset.
  service.fail(customerOps.list, { code: -1, msg: 'no' });
  await expect(api.getCustomerListData({})).rejects.toThrow('no');
  expect(counted).not.toHaveBeenCalled();

  await expect(api.getCustomerListData({ pagesize: 1 })).resolves.toMatchObject({ dataList: [{}] });
  // Comparing the whole list of calls also catches a duplicate event.
  expect(counted.mock.calls).toEqual([[{ event: 'vek-customer', key: 'customer-list' }]]);
});

test('a sales bill loads without the API instance, and only a successful load that is not silent is tracked', async () => {
  // The spy may still hold calls from the test before, which would spoil the checks below.
  const counted = jest.spyOn(container.resolve(BuryingPointSvc), 'sendBuyingPointMessage').mockClear();
  // Destructuring drops the instance, so a function that relied on `this` would fail here.
  const { fetchSalesList, fetchSalesBillForm, fetchSalesBillFormSilently } = container.resolve(SaleFlowApi);
  const { id: pk, billno } = (await fetchSalesList({ pagesize: 1 })).dataList![0]!;
  await fetchSalesBillFormSilently({ jsonparam: { pk } });
  await expect(fetchSalesBillForm({ jsonparam: { pk: '1' } })).rejects.toThrow('单据不存在');
  // Two loads have run by now: a silent one that succeeded and a normal one that was rejected.
  // Neither may leave an event.
  expect(counted).not.toHaveBeenCalled();

  await expect(fetchSalesBillForm({ jsonparam: { pk } })).resolves.toMatchObject({ billno });
  expect(counted.mock.calls).toEqual([[{ event: 'vek-sales', key: 'sales-detail' }]]);
});

test('a list of transfers is recorded as a usage event once it has loaded, and disabling one is not', async () => {
  const counted = jest.spyOn(container.resolve(BuryingPointSvc), 'sendBuyingPointMessage').mockClear();
  const { fetchList, disbaleBill } = container.resolve(TransferOutApi);
  service.fail(transferOutOps.list, { code: -1, msg: 'no' });
  await expect(fetchList({})).rejects.toThrow('no');
  const { dataList } = await fetchList({ pagesize: 1 });
  await disbaleBill({ pk: dataList![0]!.id });
  // Three requests were sent: a failed list, a successful list and a disable. Only the second may
  // appear.
  expect(counted.mock.calls).toEqual([[{ event: 'vek-moveout', key: 'moveout-list' }]]);
});

test("a style's history names its former and its new provider, but no other change", async () => {
  const { fetchGoodsForm, saveGoodsForm, fetchVendorChangeHistory } = container.resolve(GoodsApi);
  const pk = '10011';
  const { dwid, show_dwid } = await fetchGoodsForm({ pk });
  // Changes `rem` alone, so it must not add a row to the provider history.
  await saveGoodsForm({ pk, jsonparam: { rem: 'Sale' } });
  await saveGoodsForm({ pk, jsonparam: { dwid: '' } });
  await saveGoodsForm({ pk, jsonparam: { dwid } });
  const { dataList = [] } = await fetchVendorChangeHistory({ billid: pk });
  // The newest change comes first. The provider was emptied and then restored, so the restoring
  // row leads, and the rows hold the display name instead of `dwid`.
  expect(dataList.map(({ before, after }) => [before, after])).toEqual([
    ['', show_dwid],
    [show_dwid, ''],
  ]);
  // The caller passed only `billid`. `fieldName` is added on the way and limits the history to the
  // provider.
  expect(service.callsOf(goodsOps.fieldHistory)[0]?.params).toMatchObject({ billid: pk, fieldName: 'dwid' });
});
