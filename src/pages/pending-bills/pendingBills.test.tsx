import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { localStorage } from '@client/base/storage/localStorage';
import type { PendingBillRow } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { ShareSvc } from '@/core/share/ShareSvc';
import { styles } from '../../../local-server/seed/goods';
import { TestService } from '../../../local-server/testing';
import type { PendingBillListStore } from './PendingBillListStore';
import { PurchasePendingBillListStore } from './PurchasePendingBillListStore';
import { SaleOrderPendingBillListStore } from './SaleOrderPendingBillListStore';
import { SalePendingBillListStore } from './SalePendingBillListStore';

afterEach(() => jest.restoreAllMocks());

describe('stores', () => {
  let service: TestService;
  afterEach(() => service.stop());
  beforeEach(async () => {
    service = await TestService.start();
    await localStorage.remove({ key: 'SaleListByPendingSearchLabel2' });
    await startLoadedTestSession(service);
  });

  const lastFilter = () => service.callsOf(saleBillOps.pendingList).at(-1)?.params.jsonparam;

  test('searches the chosen field, keeps it for later pages and remembers the choice', async () => {
    const store = container.resolve(SalePendingBillListStore);
    store.setSearchText('100');
    await store.load(true);
    expect(lastFilter()).toEqual({ styleCodeName: '100', invalidflag: '9' });

    store.changeSearchType(1);
    expect(store.searchText).toBe('');
    await store.load();
    expect(lastFilter()).toEqual({ styleCodeName: '100', invalidflag: '9' });
    await store.load(true);
    expect(lastFilter()).toEqual({ invalidflag: '9' });

    const next = container.resolve(SalePendingBillListStore);
    await next.readLastSearchLabel();
    next.setSearchText('Li');
    await next.load(true);
    expect(lastFilter()).toEqual({ dwName: 'Li', invalidflag: '9' });
    expect(next.searchConfig.filterTypeProps?.selectedIndex).toBe(1);
  });

  test.each<[string, () => PendingBillListStore]>([
    ['sales bill', () => container.resolve(SalePendingBillListStore)],
    ['order', () => container.resolve(SaleOrderPendingBillListStore)],
    ['purchase', () => container.resolve(PurchasePendingBillListStore)],
  ])('a disabled %s leaves the list and is found with the filter', async (_, newStore) => {
    const store = newStore();
    const [{ id }] = (await store.load(true)) as [PendingBillRow];
    await store.disableBill(id);
    expect(store.rows.map(({ key }) => key)).not.toContain(id);
    await expect(store.disableBill(id)).rejects.toThrow();

    store.updateFilterRow('invalidflag', { data: [{ title: '', paramValue: '1', isSelected: true }] });
    await store.load(true);
    expect(store.rows.map(({ key }) => key)).toEqual([id]);
  });

  test.each([
    [[], []],
    [
      ['share', 'print', 'disable'],
      ['disable', 'print', 'share'],
    ],
  ] as const)('with the rights %j a row offers %j', (rights, actions) => {
    const powerids = rights.map((right) => permissionMap.sale.pending[right].id).join();
    container.resolve(PermissionSvc).onGetPermissionData({ powerids });
    const store = container.resolve(SalePendingBillListStore);
    const row = store.getItemFormModel({ id: '1', printFlag: '1', printCount: '3' } as PendingBillRow);
    expect(row.swipeoutItems?.map(({ key }) => key)).toEqual(actions);
    expect(row.header?.tags?.[0]?.title).toMatch(/ 3$/);
    expect(store.bottomDataHidden).toBe(true);
  });

  test('a bill without a customer is titled with its time and first goods', async () => {
    const store = container.resolve(SalePendingBillListStore);
    const details = [testLine({ sku: '10002_1_1' }), testLine({ sku: '10001_2_3' })];
    const jsonparam = { action: 'add' as const, invalidflag: '9', details };
    const { pk } = await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam });
    await store.load(true);
    const { originData, header } = store.rowsMap.get(pk)!;
    const { name } = service.state.accountSet('7001').table(styles).get('10002');
    expect(header?.title).toBe(`${originData.optime.slice(11, 16)} ${name}`);
  });

  test('a purchase shows neither provider nor amounts without the rights to them', async () => {
    const params = container.resolve(BizParamsStore);
    jest.spyOn(params, 'isSensitivePurprice').mockReturnValue(false);
    jest.spyOn(params, 'isSensitiveProvide').mockReturnValue(false);
    const store = container.resolve(PurchasePendingBillListStore);
    const [{ dwname, totalmoney }] = (await store.load(true)) as [PendingBillRow];
    const shown = JSON.stringify([store.bottomItems, { ...store.rows[0], originData: undefined }]);
    expect(shown).not.toContain(dwname);
    expect(shown).not.toContain(`"${totalmoney}"`);
    expect(store.rows[0]?.swipeoutItems?.map(({ key }) => key)).toEqual(['disable', 'print']);
  });

  test('a shared order goes out as an order card and is marked as shared', async () => {
    const send = jest
      .spyOn(container.resolve(ShareSvc), 'shareMiniProgram')
      .mockImplementation(async (_, callback) => callback?.(true));
    const store = container.resolve(SaleOrderPendingBillListStore);
    const [{ id }] = (await store.load(true)) as [PendingBillRow];
    await store.share(id);
    expect(send.mock.calls[0]?.[0].path).toContain(`pk=${id}&type=2`);
    await store.load(true);
    expect(store.rows[0]?.header?.note).toBe('Shared');
  });

  test('a shared purchase goes out as a link with its shop and quantity', async () => {
    const send = jest.spyOn(container.resolve(ShareSvc), 'shareBoard').mockReturnValue();
    const store = container.resolve(PurchasePendingBillListStore);
    const [{ id, shopname, totalnum }] = (await store.load(true)) as [PendingBillRow];
    await store.share(id);
    expect(send.mock.calls[0]?.[0]).toMatchObject({
      url: expect.stringContaining(`pk=${id}`),
      text: expect.stringMatching(new RegExp(`${shopname}\n.*${totalnum}$`)),
    });
  });
});

describe('screens', () => {
  test.each([
    ['SalePendingBillList', saleBillOps, EventTypes.saleBillDidChangedSuccessEvent, { isFromPending: true }],
    ['SaleOrderPendingBillList', saleOrderOps, EventTypes.saleorderBillDidChangedSuccessEvent, {}],
    ['PurchasePendingBillList', purchaseBillOps, EventTypes.PurchaseBillDidChangedEvent, {}],
  ] as const)('%s hands back the chosen bill and reloads after a change', async (route, ops, event, more) => {
    const completeHandler = jest.fn();
    const service = await renderPage(route, { completeHandler });
    fireEvent.press((await screen.findAllByText('Recorded at', { exact: false }))[0]!);
    expect(completeHandler.mock.calls).toEqual([[{ id: expect.any(String), pendingBill: true, ...more }]]);

    act(() => DeviceEventEmitter.emit(event, {}));
    await waitFor(() => expect(service.callsOf(ops.pendingList)).toHaveLength(2));
  });

  test('the first request is restricted to the given customer', async () => {
    const service = await renderPage('SalePendingBillList', { dwItem: { value: 'Li', paramValue: '2002' } });
    await waitFor(() => expect(service.callsOf(saleBillOps.pendingList)).not.toHaveLength(0));
    expect(service.callsOf(saleBillOps.pendingList)[0]?.params).toMatchObject({
      search_sum: '1',
      jsonparam: { dwid: '2002', invalidflag: '9' },
    });
  });
});
