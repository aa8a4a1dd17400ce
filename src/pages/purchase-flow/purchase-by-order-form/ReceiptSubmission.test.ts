/*
 * Runs receipt submissions against a local test service and checks when a receipt stays
 * unconfirmed and when it is dropped. Each test that calls `order()` gets a saved order of 10
 * pieces, a submission that has opened it and a builder for receipts. The tests then make the
 * service lose an answer, fail or refuse, and look at `hasUnconfirmedAttempt`, at what a new
 * submission finds on the device, and at the hash keys that were sent. The order has to be opened
 * before a save, because the save compares the current session with the one taken at opening.
 */
import { container } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { runInAction } from 'mobx';
import { resultFilter } from '@/app/network/resultFilter';
import { testLine } from '@/billing/lines/testLines';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { PurchaseOrderApi } from '@/core/api/PurchaseOrderApi';
import { startTestSession } from '@/core/session/testSession';
import { UserStore } from '@/core/session/UserStore';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { type Receipt, ReceiptSubmission } from './ReceiptSubmission';

const { saveByOrder } = purchaseBillOps;
const AUDITOR_LOGIN = '13800000013';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  // It marks the final refusals.
  netRequest.setRequestConfig({ defaultResultFilterInterceptor: resultFilter });
});
beforeEach(() => {
  service.reset();
  startTestSession(service, ENGLISH_LOGIN);
});
afterAll(() => service.stop());

const line = (num: number) => testLine({ sku: '10001_2_3', num, price: 20 });
const newSubmission = () => new ReceiptSubmission(container.resolve(PurchaseFlowApi));

/** An order of 10 pieces. */
async function order() {
  const jsonparam = { action: 'add', dwid: '9001', details: [line(10)] } as const;
  // `as const` turns `details` into a readonly tuple, so the spread replaces it with a plain array
  // of the same line.
  const { pk } = await container
    .resolve(PurchaseOrderApi)
    .savePurchaseOrderForm({ jsonparam: { ...jsonparam, details: [line(10)] } });
  // Returns a builder rather than a receipt, since `saveOnce` calls it just when no unconfirmed
  // receipt is held. `fields` is spread last and can therefore add to or override the body.
  const receive =
    (num: number, fields: object = {}) =>
    () =>
      ({
        jsonparam: { action: 'add', billid: pk, invid: '1', dwid: '9001', details: [line(num)], ...fields },
        order: {},
        form: { spu: [], specialSKU: [], formData: [] },
      }) as unknown as Receipt;
  const submission = newSubmission();
  await submission.open(pk);
  return { pk, submission, receive };
}

/**
 * One key means that the same receipt was sent again; two different keys mean that two receipts
 * were built.
 */
const sentKeys = () =>
  service.callsOf(saveByOrder).map(({ params }) => (params['jsonparam'] as { hashkey: string }).hashkey);

test('a receipt whose answer was lost is found again after a restart, and is booked once', async () => {
  const { pk, submission, receive } = await order();
  service.loseAnswer(saveByOrder);
  // The lookup that would show that the bill was stored fails, too.
  service.fail(purchaseBillOps.loadByOrder, 'disconnect', 9);
  // A lost answer is no clear refusal, so the receipt of 4 stays on the device and is held as
  // unconfirmed.
  await expect(submission.saveOnce(receive(4))).rejects.toThrow();
  expect(submission.hasUnconfirmedAttempt).toBe(true);

  service.reset();
  const reopened = newSubmission();
  // The new instance shares no memory with the first one, so the 4 pieces can only come from the
  // device's storage.
  expect(await reopened.open(pk)).toMatchObject({ jsonparam: { details: [{ num: 4 }] } });
  // The builder for 9 pieces is never called: the stored receipt goes first, which is why the
  // total is 4.
  const bill = await reopened.saveOnce(receive(9));
  expect(bill).toMatchObject({ totalnum: '4', billno: expect.any(String) });
  expect([reopened.hasUnconfirmedAttempt, await reopened.open(pk)]).toEqual([false, undefined]);
});

test('a final refusal of the first attempt lets the user correct the receipt', async () => {
  const { pk, submission, receive } = await order();
  // 11 pieces exceed the 10 ordered. Because this is the first attempt, the refusal proves that
  // nothing was stored, and the receipt is forgotten.
  await expect(submission.saveOnce(receive(11))).rejects.toThrow('only 10 still to receive');
  expect([submission.hasUnconfirmedAttempt, await newSubmission().open(pk)]).toEqual([false, undefined]);
  await submission.saveOnce(receive(10));
  expect(new Set(sentKeys()).size).toBe(2);
});

test('a receipt that is refused for lack of the right is known not to be saved', async () => {
  const { submission, receive } = await order();
  startTestSession(service, AUDITOR_LOGIN);
  // Opening takes over the session of the new login; without it, the session check would reject
  // before anything is sent. The id just selects which stored receipt is looked up.
  await submission.open('1');
  await expect(submission.saveOnce(receive(10))).rejects.toThrow('权限');
  expect(submission.hasUnconfirmedAttempt).toBe(false);
});

test.each([
  [
    'a used deposit',
    'have been settled',
    (pk: string) => ({ finpay_verifybillids: pk, finpay_verifysum: 50 }),
  ],
  ['a pay way without an account', 'choose another way to pay', () => ({ finpay_mobilePay: 50 })],
])('a receipt that is refused because of %s can be corrected', async (_, message, fieldsFor) => {
  // `fieldsFor` gets the id of the order, which the deposit case names as the bill to settle.
  const { pk, submission, receive } = await order();
  await expect(submission.saveOnce(receive(10, fieldsFor(pk)))).rejects.toThrow(message);
  expect(submission.hasUnconfirmedAttempt).toBe(false);
  expect(await submission.saveOnce(receive(10))).toMatchObject({ billno: expect.any(String) });
});

test('a refusal after an unconfirmed attempt keeps the receipt until the user gives it up', async () => {
  const { pk, submission, receive } = await order();
  service.fail(saveByOrder, 500, 3);
  await expect(submission.saveOnce(receive(11))).rejects.toThrow();
  // The 11 pieces are sent again in place of the 5, hence the refusal. It is not final here, as
  // the earlier attempt may have been stored.
  await expect(submission.saveOnce(receive(5))).rejects.toThrow('only 10 still to receive');
  expect([submission.hasUnconfirmedAttempt, new Set(sentKeys()).size]).toEqual([true, 1]);
  await submission.discard();
  expect([submission.hasUnconfirmedAttempt, await newSubmission().open(pk)]).toEqual([false, undefined]);
});

// A valid id is a digit from 1 to 9 followed by any digits: "0" and "012" fail on the leading
// zero, "x" on the letter.
test.each(['0', '012', 'x'])('a response with the id "%s" does not confirm the receipt', async (pk) => {
  const { submission, receive } = await order();
  service.change(saveByOrder, { pk });
  await expect(submission.saveOnce(receive(1))).rejects.toThrow('has changed');
  expect(submission.hasUnconfirmedAttempt).toBe(true);
});

test('nothing is sent once the user has logged in again', async () => {
  const { submission, receive } = await order();
  const userStore = container.resolve(UserStore);
  runInAction(() => {
    userStore.user = { ...userStore.user, sessionid: 'another' };
  });
  // The session check comes before the builder is called or the receipt is stored, so the service
  // sees no save.
  await expect(submission.saveOnce(receive(1))).rejects.toThrow('has changed');
  expect(sentKeys()).toEqual([]);
});
