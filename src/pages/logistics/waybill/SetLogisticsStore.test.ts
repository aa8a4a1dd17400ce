/*
 * Runs the real store against a local test service that one beforeAll starts for the whole suite.
 * Each test logs in through start, picks bills that have no waybill yet, and opens the store the
 * way the screen does. Results are checked in three places: the store's fields, the requests that
 * reached the service, and the bills in its book. Because a receiver can arrive after open has
 * resolved, tests that expect a proposed one wait for it.
 */
import { container } from '@client/base/container/storeContainer';
import { AddressKind, logisticsOps } from '@client/contract/logistics';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { waitFor } from '@testing-library/react-native';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { partners } from '../../../../local-server/seed/partners';
import { TestService } from '../../../../local-server/testing';
import { LogisticsApi } from '../LogisticsApi';
import { LogisticsSvc } from '../LogisticsSvc';
import { LogisticsBillDetailStore } from '../waybill-detail/LogisticsBillDetailStore';
import { AddressType } from './AddressType';
import { emptyAddress } from './logisticsInfo';
import type { SetLogisticsParams } from './SetLogisticsParams';
import { LogisticsTab, SetLogisticsStore } from './SetLogisticsStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

const receiver = {
  ...emptyAddress(),
  name: 'Ann',
  mobile: '13812345678',
  province: 'Yorkshire',
  city: 'Leeds',
  area: 'Holbeck',
  detail: '2 Mill Road',
};

async function start(mobile?: string, params?: Record<string, string>) {
  const set = await startLoadedTestSession(service, { mobile, params });
  // Bills of partner 2001 and those that already carry a waybill number are left out, so each
  // remaining bill can be ordered for.
  const bills = bookOf(set)
    .validBills(saleKind)
    .filter(({ partnerId, extra }) => partnerId !== '2001' && !extra['logis_billno']);
  return { set, bills };
}

/**
 * Follows the screen's set-up: the prefill runs only on the order tab, after the route params are
 * in.
 */
async function open(params: SetLogisticsParams) {
  const store = container.resolve(SetLogisticsStore);
  await store.initRouteParam(params);
  if (store.activeTabIndex === LogisticsTab.order) await store.getLastLogisticsInfo();
  return store;
}

/**
 * Reads the bill through the app's own API, while waybillOn looks straight into the service's
 * book.
 */
const loadBill = (pk: string) =>
  container.resolve(SaleFlowApi).fetchSalesBillFormSilently({ jsonparam: { pk } });
const waybillOn = (set: AccountSet, id: string) => bookOf(set).get(id).marks.waybill;

test('an ordered waybill is stored on the bill, which takes no second one, and its receiver is proposed next time', async () => {
  const { bills } = await start(ENGLISH_LOGIN);
  // Both bills belong to one customer; next is undefined if that customer has a single bill, hence
  // the fallback further down.
  const [bill, next] = bills.filter(({ partnerId }) => partnerId === bills[0]!.partnerId);
  const store = await open({ id: bill!.id, dwid: bill!.partnerId });
  expect(store.sendItem).toMatchObject({ name: 'Warehouse', city: 'Leeds' });
  await waitFor(() => expect(store.receiveItem?.detail).toMatch(/\d+ .+, .+/));
  // No company is chosen yet, so the order is refused and the bill stays free for the real one
  // below.
  await expect(store.logisticsBilling()).rejects.toThrow('Choose a company');

  // Company 90 is the one with label sizes, which is why the request below carries printSize 1.
  store.setProvider({ providerId: '90', name: 'Arrow Express' });
  store.setLabelSize(1);
  store.setLogisticsAddressItem(receiver, AddressType.RECEIVE);
  await store.logisticsBilling();
  expect(service.callsOf(logisticsOps.order).at(-1)?.params['jsonParam']).toMatchObject({
    printSize: 1,
    receiverId: bill!.partnerId,
    payType: 0,
  });
  expect(await loadBill(bill!.id)).toMatchObject({
    logis_billno: store.logisticsBillCode,
    logis_dwid: '90',
    show_logis_dwid: 'Arrow Express',
  });
  // The same store orders again for a bill that now has a waybill.
  await expect(store.logisticsBilling()).rejects.toThrow('Cancel it first');

  // The second visit passes no address, so the proposal comes from the parcel just sent.
  const later = await open({ id: (next ?? bill)!.id, dwid: bill!.partnerId });
  await waitFor(() => expect(later.receiveItem).toMatchObject({ detail: '2 Mill Road', name: 'Ann' }));
});

test('several bills get one waybill, without the bills that were left out', async () => {
  const { set, bills } = await start();
  const [a, b, c] = bills.map(({ id }) => id);
  const store = await open({ id: [a, b, c].join(','), isMerge: true });
  expect(store.expressItems).toHaveLength(3);
  // The route's id shrinks from "a,b,c" to "a,c", and the order is made from that.
  store.leaveOut(b!);
  store.setProvider({ providerId: '701', name: '' });
  store.setLogisticsAddressItem(receiver, AddressType.RECEIVE);
  await store.logisticsBilling();
  // The bill that was left out has no mark at all, which is undefined and not an empty string.
  expect([a, b, c].map((id) => waybillOn(set, id!))).toEqual([
    store.logisticsBillCode,
    undefined,
    store.logisticsBillCode,
  ]);

  // Giving the first bill a number of its own takes it out of the shared waybill, which then lists
  // only the third bill.
  const corrected = await open({ type: 'fillCode', id: a });
  corrected.setNumber('unknown');
  await corrected.save();
  const { data } = await container.resolve(LogisticsApi).fetchLogisticsBill({ billId: c! });
  expect(data).toMatchObject({ logisBillCode: store.logisticsBillCode, billIds: c });
  expect(waybillOn(set, a!)).toBe('unknown');
});

test('the shipping of a parcel can be cancelled after one of its bills was voided', async () => {
  const { set, bills } = await start();
  // The bills at index 3 and 4 share one waybill.
  const ids = bills.slice(3, 5).map(({ id }) => id);
  const store = await open({ id: ids.join(','), isMerge: true });
  store.setProvider({ providerId: '701', name: '' });
  store.setLogisticsAddressItem(receiver, AddressType.RECEIVE);
  await store.logisticsBilling();
  // Voided behind the app's back, directly in the service's book, after the parcel was ordered.
  bookOf(set).disable(ids[0]!, { operatorId: '101' });

  const page = container.resolve(LogisticsBillDetailStore);
  await page.load(ids[1]!);
  await page.cancelBill();
  // Cancelling from the second bill also empties the mark of the voided one.
  expect(ids.map((id) => waybillOn(set, id))).toEqual(['', '']);
});

test('a receiver chosen by the user stays when the automatic one arrives later', async () => {
  const { bills } = await start();
  // Keeps the address request unanswered until release is called. open still resolves, because the
  // prefill doesn't wait for the receiver.
  const release = service.hold(logisticsOps.addresses);
  const store = await open({
    id: bills[0]!.id,
    dwid: bills[0]!.partnerId,
    addr: '浙江省杭州市西湖区文三路1号',
  });
  store.setLogisticsAddressItem(receiver, AddressType.RECEIVE);
  release();
  await waitFor(() => expect(service.callsOf(logisticsOps.addresses)).toHaveLength(1));
  // The receiver is expected not to change, so there is nothing to wait for; the pause gives the
  // late answer time to do harm.
  await new Promise((resolve) => setTimeout(resolve, 50));
  // Identity, not equality: the store keeps the very object that it was given.
  expect(store.receiveItem).toBe(receiver);
});

// Both settings must give the same result, although the store looks the receiver up in different
// ways for them.
test.each(['0', '1'])(
  "a parcel goes to the address of its own bill, with the region typed before and the customer's current phone number (several addresses: %s)",
  async (dwxx_multi_addr) => {
    const { set, bills } = await start(ENGLISH_LOGIN, { dwxx_multi_addr });
    const unsent = bills.filter(({ marks }) => !marks.waybill);
    // Three bills of one customer: the second is sent first, then the others are opened with a
    // different and with the same address.
    const [first, second, third] = unsent.filter(({ partnerId }) => partnerId === unsent[0]!.partnerId);
    const openFor = (bill: typeof first, addr: string) => open({ id: bill!.id, dwid: bill!.partnerId, addr });

    const region = { province: 'Yorkshire', city: 'Ripon', area: 'Centre' };
    const sent = await openFor(second, '2 Second Road, Ripon');
    await waitFor(() => expect(sent.receiveItem?.detail).toBe('2 Second Road, Ripon'));
    sent.setProvider({ providerId: '90', name: 'Arrow Express' });
    // The region is typed beside the full text, and the phone number differs from the one in the
    // customer's record.
    const former = { ...sent.receiveItem!, ...region, mobile: '13800001111' };
    sent.setLogisticsAddressItem(former, AddressType.RECEIVE);
    await sent.logisticsBilling();

    // Another address than the last parcel's, so the region typed for Ripon must not come along.
    const other = await openFor(first, '1 First Road, Hull');
    await waitFor(() =>
      expect(other.receiveItem).toMatchObject({ province: '', detail: '1 First Road, Hull' }),
    );
    // The detail sent before equals this address, so its region returns. The phone number comes
    // from the partners table instead of the former 13800001111.
    const same = await openFor(third, '2 Second Road, Ripon');
    const { phone: mobile } = set.table(partners).get(third!.partnerId);
    await waitFor(() =>
      expect(same.receiveItem).toMatchObject({ ...region, detail: '2 Second Road, Ripon', mobile }),
    );
  },
);

test("with the customer's own addresses, the service splits what the client can't", async () => {
  const { set, bills } = await start(undefined, { sc_logis_use_dwxx_addr: '1' });
  const [bill] = bills;
  // The text is put on the service's bill and not into the route params, so the store gets it only
  // with the service's answer. It lacks the province and the usual suffixes, yet the result has
  // all parts.
  bookOf(set).get(bill!.id).extra['addr'] = '杭州西湖文三路1号';
  const store = await open({ id: bill!.id, dwid: bill!.partnerId });
  await waitFor(() =>
    expect(store.receiveItem).toMatchObject({
      province: '浙江省',
      city: '杭州市',
      area: '西湖区',
      detail: '文三路1号',
    }),
  );
});

test('a typed number is registered with its own company, whatever was chosen or typed before', async () => {
  const { set, bills } = await start(ENGLISH_LOGIN);
  const store = await open({ id: bills[5]!.id, dwid: bills[5]!.partnerId });
  store.setProvider({ providerId: '90', name: 'Arrow Express' });
  // Holds the answer for TD1 back while HY2 is typed, so two look-ups overlap.
  const release = service.hold(saleDeliveryOps.companyOfWaybill);
  store.setNumber('TD1');
  const first = store.getProviderInfo();
  store.setNumber('HY2');
  store.setMobile('13812345678');
  const saved = store.save();
  release();
  await first;
  // Company 703 belongs to HY2; neither the chosen Arrow Express nor the earlier look-up for TD1
  // may show through.
  expect(await saved).toEqual({ providerId: '703', name: 'Swift Parcel' });
  expect(store.numberProvider?.name).toBe('Swift Parcel');
  expect(service.callsOf(saleDeliveryOps.subscribeWaybill).at(-1)?.params).toMatchObject({
    number: 'HY2',
    providerId: '703',
  });

  // No company knows this number, so save resolves with undefined but still stores it on the bill.
  store.setNumber('unknown');
  expect(await store.save()).toBeUndefined();
  expect(waybillOn(set, bills[5]!.id)).toBe('unknown');

  // A failed look-up is not the same as an unknown number: save rejects, and the bill keeps
  // "unknown" instead of getting TD4.
  service.fail(saleDeliveryOps.companyOfWaybill, { code: -1, msg: 'Lookup failed' });
  store.setNumber('TD4');
  await expect(store.save()).rejects.toThrow('Lookup failed');
  expect(waybillOn(set, bills[5]!.id)).toBe('unknown');
});

test('an address that contains a phone number is added once, and used with the present number of the customer', async () => {
  const { bills } = await start(undefined, { dwxx_multi_addr: '0' });
  const { id, partnerId: dwid } = bills[0]!;
  const addr = '浙江省杭州市西湖区文三路1号 13812345678';
  // The first visit adds the address to the customer's list; the second has to find it there,
  // although the text also contains a phone number.
  for (let visit = 0; visit < 2; visit += 1) {
    const store = await open({ id, dwid, addr });
    await waitFor(() => expect(store.receiveItem?.detail).toBe('文三路1号'));
  }
  expect(service.callsOf(logisticsOps.saveAddress)).toHaveLength(1);
  const query = { type: AddressKind.receiver, contactId: dwid };
  // The phone passed in wins over the one inside the text: 13900000002, not 13812345678.
  const address = await container
    .resolve(LogisticsSvc)
    .saveNotSameAddr({ addr, phone: '13900000002' }, query);
  expect(address).toMatchObject({ detail: '文三路1号', mobile: '13900000002' });
});

test("a typed waybill number is registered with the receiver's phone number, unless another one was typed", async () => {
  const { bills } = await start(ENGLISH_LOGIN);
  const store = await open({ id: bills[0]!.id, dwid: bills[0]!.partnerId });
  const expectSaved = async (mobile: string) => {
    await store.save();
    expect(service.callsOf(saleDeliveryOps.subscribeWaybill).at(-1)?.params).toMatchObject({ mobile });
  };
  store.setNumber('HY2');
  // Nothing is typed yet, so the number follows each change of the receiver. Every save subscribes
  // again, even though the waybill number stays the same.
  for (const mobile of ['13812345678', '13900000000']) {
    store.setLogisticsAddressItem({ ...receiver, mobile }, AddressType.RECEIVE);
    await expectSaved(mobile);
  }
  // From here on the typed number hides the receiver's.
  store.setMobile('13700000000');
  await expectSaved('13700000000');
});
