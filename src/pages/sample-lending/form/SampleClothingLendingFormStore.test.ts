/*
 * Checks the store of the lending form against a local service that each test starts and stops for
 * itself: the customer's points, copying into other bills, saving a pending lending and the
 * delivering shop. Signing in comes before the store is used. `setModel(null)` begins a new
 * lending, while `setID` followed by `loadForm` opens a stored one. The tests that choose a
 * customer also cancel the draft's timer before they end.
 */
import { container } from '@client/base/container/storeContainer';
import { BillState } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { sampleLendingOps } from '@client/contract/sampleLendings';
import { testLine } from '@/billing/lines/testLines';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { sampleLendingKind } from '../../../../local-server/book/kinds/sampleLending';
import { sampleReturnKind } from '../../../../local-server/book/kinds/sampleReturn';
import { pricedLine } from '../../../../local-server/book/lines';
import { followingLine } from '../../../../local-server/book/progress';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import { TestService } from '../../../../local-server/testing';
import { SampleClothingLendingFormStore } from './SampleClothingLendingFormStore';

test("the customer's points are shown once after the balance, also when a reload fails", async () => {
  const service = await TestService.start();
  const { ann } = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN, params: { usescore: '1' } });
  const store = container.resolve(SampleClothingLendingFormStore);
  store.setModel(null);
  await store.chooseCustomer({ id: ann, name: 'Ann' });
  const shown = store.partnerItem?.subTitle;
  // The anchors make a repeated points text fail. The dot accepts any one character in front of
  // the amount.
  expect(shown).toMatch(/^Balance: .0 Points: 0$/);
  // The failing answer must neither remove the points nor append them again, so the text has to
  // equal the one from before.
  service.fail(customerOps.balanceAndScore, { code: -1, msg: 'Busy' });
  await store.loadCustomerInfo();
  expect(store.partnerItem?.subTitle).toBe(shown);
  // A timer left running could fire after the service has stopped.
  store.draft.cancelTimer();
  await service.stop();
});

test('a sale of a lending sells what the customer has kept', async () => {
  const service = await TestService.start();
  const { ann, book } = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  // The text serves as both size and quantity: 3 pieces of size 3 and 2 pieces of size 2.
  const lines = ['3', '2'].map((num) =>
    pricedLine({ styleId: COAT, colorId: '1', sizeId: num }, { num, price: '10', cost: '1' }),
  );
  const lending = book.post(sampleLendingKind, { shopId: '1', partnerId: ann, lines }, { operatorId: '101' });
  // Two pieces of each line come back, so the customer keeps 3 - 2 = 1 of the first and 2 - 2 = 0
  // of the second.
  const returned = lending.lines.map((line) => followingLine(lending, line, '2'));
  book.post(sampleReturnKind, { shopId: '1', partnerId: ann, lines: returned }, { operatorId: '101' });
  const store = container.resolve(SampleClothingLendingFormStore);
  store.setID(lending.id);
  await store.loadForm();
  const copied = (route: string) => store.getCopySaleData(route).map(({ num }) => Number(num));
  // Only the sales bill is cut down to what was kept, and its line with 0 disappears. The sale
  // order copies the full 3 and 2.
  expect([copied('SaleBillForm'), copied('SaleOrderBillForm')]).toEqual([[1], [3, 2]]);
  await service.stop();
});

test('a pending lending that is saved is told to be valid', async () => {
  const service = await TestService.start();
  const { ann, book } = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  const store = container.resolve(SampleClothingLendingFormStore);
  store.setModel(null);
  await store.chooseCustomer({ id: ann, name: 'Ann' });
  await store.setSkus([testLine({ sku: '10003_2_3' })]);
  await store.saveAsCancelled();
  // The book is asked for the pending lending, since the test needs its stored id to open it
  // again.
  const parked = book.bills(sampleLendingKind).find(({ isPending }) => isPending);
  store.setID(parked!.id);
  await store.loadForm();
  await store.save();
  // The latest save is the one that matters. It must carry the valid state, as the service
  // otherwise keeps the lending pending.
  expect(service.callsOf(sampleLendingOps.save).at(-1)?.params['jsonparam']).toMatchObject({
    action: 'edit',
    invalidflag: BillState.valid,
  });
  store.draft.cancelTimer();
  await service.stop();
});

// A '0' and a missing id both fail the test for a number above 0, so the user's own shop is taken
// in these two cases.
test.each([
  [{ deliverInvid: '2', show_deliverInvid: 'Riverside Arcade' }, ['2', 'Riverside Arcade']],
  [{ deliverInvid: '0' }, ['1', 'Market Street']],
  [{}, ['1', 'Market Street']],
])('the samples leave the shop that delivers for the user: %j', async (shopMessage, expected) => {
  const service = await TestService.start();
  await startLoadedTestSession(service, {
    mobile: ENGLISH_LOGIN,
    params: { sales_remote_deliver_mode: '1' },
  });
  const store = container.resolve(SampleClothingLendingFormStore);
  // The shop message has to be there before the form is set up, because the shop item takes its
  // value from it when it is built.
  await store.usertStore.loadUserShopMessage(shopMessage);
  store.setModel(null);
  const { paramValue, value } = store.fromItemsMap.get('invid')!;
  expect([String(paramValue), value]).toEqual(expected);
  await service.stop();
});
