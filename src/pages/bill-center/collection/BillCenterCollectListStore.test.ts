/*
 * Runs the collection list against a local test server, from posted payments to the sums shown
 * below the list. It also pins down the two `invalidflag` values of the request and the effect of
 * disabling a row.
 */
import { container } from '@client/base/container/storeContainer';
import { collectionOps } from '@client/contract/collections';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { bookOf } from '../../../../local-server/book/bookOf';
import { collectionKind } from '../../../../local-server/book/kinds/collection';
import { TestService } from '../../../../local-server/testing';
import { BillCenterCollectListStore } from './BillCenterCollectListStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('sums by pay way cover all pages, and a disabled collection leaves the list', async () => {
  const set = await startLoadedTestSession(service);
  const book = bookOf(set);
  // Clears the collections already in the book, so that the sums come from the two posted below
  // alone: 300 + 200 = 500.
  for (const { id } of book.validBills(collectionKind)) book.disable(id, { operatorId: '101' });
  const head = { shopId: '1', staffId: '101', partnerId: '2003' };
  for (const [way, amount] of [
    ['finpay_cash', '300'],
    ['finpay_card', '200'],
  ] as const)
    book.post(collectionKind, { ...head, payments: [{ way, amount, accountId: '' }] }, { operatorId: '101' });

  const store = container.resolve(BillCenterCollectListStore);
  const sums = () => store.bottomItems.map(({ title, titleValue }) => `${title} ${titleValue}`);
  await store.load(true);
  expect(sums()).toEqual(['Received ¥500', 'Cash ¥300', 'Card ¥200']);
  expect(service.callsOf(collectionOps.list).at(-1)?.params).toMatchObject({
    invalidflag: '0,1,9',
    jsonparam: { invalidflag: '0' },
  });

  // The first row is the card payment, posted last, so 500 - 200 leaves 300 and the card sum
  // disappears. The store doesn't refresh itself after disabling, hence the explicit reload.
  await store.disableCollectBill(String(store.rows[0]!.key));
  await store.reloadShown();
  expect(sums()).toEqual(['Received ¥300', 'Cash ¥300']);
  expect(store.rows).toHaveLength(1);
});
