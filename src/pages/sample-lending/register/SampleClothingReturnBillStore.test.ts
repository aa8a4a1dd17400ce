/*
 * Runs the return store against a local service that is started once for both tests. The first
 * test loses the answers to one registration and then registers samples of another customer. The
 * second feeds the store an answer in which lists are missing. Each test opens its own session,
 * and at the end the global data is cleared before the service stops.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { sampleLendingOps } from '@client/contract/sampleLendings';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { sampleLendingKind } from '../../../../local-server/book/kinds/sampleLending';
import { sampleReturnKind } from '../../../../local-server/book/kinds/sampleReturn';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import { TestService } from '../../../../local-server/testing';
import { SampleClothingReturnBillStore } from './SampleClothingReturnBillStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

test("after a lost response, another customer's samples are registered as well", async () => {
  const shop = new TestShop(service);
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  for (const [partnerId, num] of [
    [shop.ann, '5'],
    [shop.bob, '3'],
  ] as const) {
    const line = pricedLine({ styleId: COAT, colorId: '1', sizeId: '1' }, { num, price: '1', cost: '1' });
    shop.book.post(sampleLendingKind, { shopId: '1', partnerId, lines: [line] }, { operatorId: '101' });
  }
  const store = container.resolve(SampleClothingReturnBillStore);
  await store.load();
  // Unchecks all lines first, so that nothing from an earlier call stays chosen. The customer must
  // have at least one line in the list, as the quantity goes to the first.
  const choose = (customer: string, quantity: number) => {
    store.choice.check(store.choice.lines, false);
    const lines = store.choice.lines.filter(({ bill }) => bill.dwId === customer);
    store.choice.check(lines, true);
    store.choice.setQuantity(lines[0]!, quantity);
  };
  choose(shop.ann, 2);
  // With an endless count, a repeated request gets no answer either. The service still stores the
  // return, as the expectation at the end shows.
  service.loseAnswer(sampleLendingOps.register, Number.POSITIVE_INFINITY);
  await expect(store.save()).rejects.toThrow();
  // From here on answers arrive again.
  service.reset();
  choose(shop.bob, 3);
  // Lines that are checked after "Clear" are returned whole.
  store.clearCount();
  // Clearing has set Bob's quantity to 0. Checking his line anew makes quantityOnCheck put back
  // the 3 that are still out, without a call of setQuantity.
  store.choice.check(store.choice.lines, false);
  const ofBob = store.choice.lines.filter(({ bill }) => bill.dwId === shop.bob);
  store.choice.check(ofBob, true);
  await store.save();
  // Ann's 2 were stored although the answer was lost, and Bob's 3 follow as a bill of their own.
  // toMatchObject also compares the length of the array, so a second bill for Ann would fail the
  // test.
  expect(shop.bills(sampleReturnKind)).toMatchObject([
    { customer: 'Ann', num: '2' },
    { customer: 'Bob', num: '3' },
  ]);
});

test('loans and styles without lists of their goods are shown without lines', async () => {
  await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
  // The first loan has no `spus`, and the style on the second has no `skus`.
  const rows = [{ billId: '1' }, { billId: '2', spus: [{ styleCode: 'A' }] }];
  service.respond(sampleLendingOps.openBills, { data: { rows } } as object);
  const store = container.resolve(SampleClothingReturnBillStore);
  await store.load();
  // Both loans stay in the list and merely contribute no lines.
  expect([store.bills.rows.length, store.choice.lines]).toEqual([2, []]);
});
