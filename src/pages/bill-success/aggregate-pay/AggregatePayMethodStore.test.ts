/*
 * Tests the store behind the payment panel against the local test server, without rendering
 * anything. Before each test a new bill is saved and a store resolved, and the tests then drive
 * that store through open, charge, poll and close. They check how often onPaid ran and which
 * requests were sent for the bill.
 */
import { container } from '@client/base/container/storeContainer';
import { billPaymentOps } from '@client/contract/billPayments';
import { deviceLocation } from '@client/platform/location/simulator';
import { waitFor } from '@testing-library/react-native';
import { BillType } from '@/billing/BillType';
import { billSession } from '@/billing/testBillSession';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { CONFIRMATION_POLLS, samplePayCodes } from '../../../../local-server/areas/sales/codePayments';
import { sellByCode } from '../testSuccess';
import { AggregatePayMethodStore } from './AggregatePayMethodStore';

/**
 * Charging this code leaves the store waiting, so the tests use it wherever polling matters.
 */
const SLOW_CODE = '132222222222222222';
const POLL_INTERVAL = 7;
const session = billSession();
let store: AggregatePayMethodStore;
let onPaid: jest.Mock;
let pk: string;

/**
 * Keeps only the requests for the current bill. The quotes around the id matter: they stop an id
 * 12 from matching 123.
 */
const calls = (name: 'charge' | 'payStatus') =>
  session.service
    .callsOf(billPaymentOps[name])
    .filter(({ params }) => JSON.stringify(params).includes(`"${pk}"`));

const eventually = (check: () => void) => waitFor(check, { timeout: 15_000, interval: 5 });

beforeEach(async () => {
  await session.open();
  pk = await sellByCode();
  store = container.resolve(AggregatePayMethodStore);
  onPaid = jest.fn();
});

// Closing clears a timer that would otherwise poll during the next test, and the simulated
// location is shared, so a test that switched it off must not affect others.
afterEach(() => {
  store.close();
  deviceLocation.isOpen = true;
});

const open = (pollInterval?: number) => {
  // Has to be set before open, which starts a timer with the interval of that moment. The default
  // of a minute keeps polls out of tests that don't ask for them.
  store.pollInterval = pollInterval ?? 60_000;
  return store.open({ billType: BillType.Sale, pk }, onPaid);
};

test('a charge that succeeds at once is reported, and only the first of two codes is charged', async () => {
  await open();
  // Both calls start before either is answered. The first sets hasReceiveCode synchronously, so
  // the second returns without a request.
  await Promise.all([
    store.activeAggregatePay(samplePayCodes.paidAtOnce),
    store.activeAggregatePay(SLOW_CODE),
  ]);
  expect(onPaid).toHaveBeenCalledTimes(1);
  expect(calls('charge')).toHaveLength(1);
});

test('a charge that awaits the customer is polled until it is paid, also past a failed poll', async () => {
  await open();
  // Takes effect with the charge, which drops the pending timer of one minute and then polls at
  // this interval.
  store.pollInterval = POLL_INTERVAL;
  session.service.fail(billPaymentOps.payStatus, { code: -1, msg: 'Busy' });
  await store.activeAggregatePay(SLOW_CODE);
  expect(store.isPaying).toBe(true);
  await eventually(() => expect(onPaid).toHaveBeenCalledTimes(1));
  // The additional request is the poll that was made to fail above.
  expect(calls('payStatus')).toHaveLength(CONFIRMATION_POLLS + 1);
});

test("the customer's scan of the bill's code is noticed", async () => {
  await open(POLL_INTERVAL);
  expect(store.amount).toBe('30');
  await fetch(store.qrcode);
  await eventually(() => expect(onPaid).toHaveBeenCalledTimes(1));
});

// The columns are the test's name, the code, whether the device has a position, and the number of
// charge requests expected.
test.each([
  ['a refused code', samplePayCodes.refused, true, 1],
  ['a device without a position', samplePayCodes.paidAtOnce, false, 0],
])('%s fails the charge and blocks further scans', async (_, code, hasPosition, sent) => {
  await open();
  deviceLocation.isOpen = hasPosition;
  await expect(store.activeAggregatePay(code)).rejects.toThrow();
  await store.activeAggregatePay(samplePayCodes.paidAtOnce);
  expect([calls('charge').length, store.isRefused, onPaid.mock.calls.length]).toEqual([sent, true, 0]);
});

test('closing the panel ends the polling, and a charge that is answered later starts none', async () => {
  const api = container.resolve(SaleFlowApi);
  const poll = jest.spyOn(api, 'fetchBillPayStatus');
  store = new AggregatePayMethodStore(api);
  await open();
  const charge = store.activeAggregatePay(SLOW_CODE);
  // With no delay, a timer that survives close would fire before the test's own timer below and be
  // caught by the spy.
  store.pollInterval = 0;
  store.setMethod('show');
  store.close();
  await charge;
  // A timer of the store would have been set earlier, and so would run first.
  await new Promise((resolve) => setTimeout(resolve, 0));
  expect(store.isPaying).toBe(true);
  expect(poll).not.toHaveBeenCalled();
});
