/*
 * Tests the statement store against a local service, with one session for all tests. Each test
 * makes its own store for the same customer, and the expected figures come from the service's book
 * or from the store's own parameters. Settings and shop lists changed along the way are put back,
 * since the session outlives the test.
 */
import '@/app/start-up/catalogues';
import { container } from '@client/base/container/storeContainer';
import { decimalMath } from '@client/base/math/decimalMath';
import { statementOps } from '@client/contract/statements';
import { chatApp } from '@client/platform/chat-app/simulator';
import { pageCaptures } from '@client/platform/page-capture/simulator';
import { runInAction } from 'mobx';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { partnerBalances } from '../../../../local-server/book/balances';
import { bookOf } from '../../../../local-server/book/bookOf';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { CustomerBillFlowStore } from './CustomerBillFlowStore';

let service: TestService;
let set: AccountSet;

// Starting the service and loading the session may take up to 60 seconds, more than Jest allows by
// default.
beforeAll(async () => {
  service = await TestService.start();
  set = await startLoadedTestSession(service, { mobile: ENGLISH_LOGIN });
}, 60_000);
afterAll(() => service.stop());

const newStore = () => Object.assign(container.resolve(CustomerBillFlowStore), { dwId: '2002' });
const allShops = (store: CustomerBillFlowStore) => store.shopCandidates.map(({ id }) => String(id));

test('the whole account adds up to the customer’s balance, and a month starts where the last ended', async () => {
  const store = newStore();
  await store.selectShops(allShops(store));
  const { openingBalance, receivable, received, closingBalance, ...parts } = store.summary!;
  const { plus, minus } = decimalMath;
  // Choosing every shop sends an empty `shopid` and not a list of ids. The comparison with the
  // book's balance rests on this.
  expect(store.getShareParams().shopid).toBe('');
  expect(closingBalance).toBe(partnerBalances(bookOf(set))('2002'));
  // Payments raise the balance and receivables lower it: an opening of -100 with 30 received and
  // 50 receivable closes at -120.
  expect(minus(plus(openingBalance, received), receivable)).toBe(Number(closingBalance));
  expect(minus(plus(parts.salesSum, parts.specialMoneySum.totalSum, parts.adjustSum), parts.backSum)).toBe(
    Number(receivable),
  );
  // The bills must add up to the summary's figure, so none may be missing or listed twice.
  expect(plus(0, ...store.billList.map((bill) => bill.receivable))).toBe(Number(receivable));

  await store.selectDateTab(0);
  // `openingBalance` was read for the store's initial period, before the tab changed. Last month
  // has to close on exactly that text.
  expect(store.summary?.closingBalance).toBe(openingBalance);
});

test('only the separate mode has the row of terminated goods', async () => {
  const store = newStore();
  await store.load();
  const { saleNum, salesSum } = store.summary!;
  const [sales] = store.summaryList;
  // The label groups thousands with commas and the summary doesn't, so they are removed before
  // comparing.
  expect([sales?.label, sales?.value.replaceAll(',', '')]).toEqual([
    'Sales',
    `${saleNum} pcs · ¥${salesSum}`,
  ]);
  expect(store.summaryList).toHaveLength(4);
  // Nothing is loaded again: the list has to follow the mode when it is read. The extra row is the
  // fifth, at index 4.
  const mode = jest.spyOn(store.bizParamsStore, 'getUseSaleSeparate').mockReturnValue(true);
  expect(store.summaryList.at(4)?.label).toBe('End');
  mode.mockRestore();
});

test('a day keeps the place of its first bill', async () => {
  // The index serves as the id, so bills 0 and 2 share a day with bill 1 between them. They must
  // end up in one section, ahead of the day of bill 1, with their ids turned into text.
  const billList = ['2025-03-02 10:00:00', '2025-03-01 10:00:00', '2025-03-02 09:00:00'].map(
    (createoptime, id) => ({ id, createoptime }),
  );
  service.change(statementOps.billFlow, { data: { billList } });
  const store = newStore();
  await store.load();
  expect(store.billPaylist).toMatchObject([
    { date: '25-03-02', data: [{ id: '0' }, { id: '2' }] },
    { date: '25-03-01', data: [{ id: '1' }] },
  ]);
});

test('a late response does not replace a newer period, and a failure leaves no old figures', async () => {
  const store = newStore();
  // The answer for last month is held back while the one for today arrives. After `release` the
  // older answer comes last and must be ignored.
  const release = service.hold(statementOps.billFlow);
  const lastMonth = store.selectDateTab(0);
  await store.selectDateTab(1);
  release();
  await lastMonth;
  expect(store.flow?.filter).toEqual(store.getShareParams());

  service.fail(statementOps.billFlow, { code: -1, msg: 'Busy' });
  await store.selectDateTab(2);
  // The old flow has to go, or the figures of the earlier period would stand under the newly
  // chosen tab.
  expect([store.flow, store.failure]).toEqual([undefined, 'Busy']);
});

test('a login shop outside the user’s list is offered first, and all of them are not the whole account', async () => {
  const store = newStore();
  const { userStore } = store;
  const dict = userStore.basicDictModel;
  const invid = String(userStore.user?.invid);
  expect(allShops(store).filter((id) => id === invid)).toHaveLength(1);
  // Takes the login shop out of the user's list, which the store must then make up for from the
  // user's own data.
  const invbyuser = dict.inv?.filter(({ id }) => String(id) !== invid);
  runInAction(() => Object.assign(userStore, { basicDictModel: { ...dict, invAllShop: false, invbyuser } }));
  expect(store.shopCandidates[0]).toEqual({
    id: Number(invid),
    name: userStore.user?.invname,
    typeid: 0,
    parentId: 0,
  });
  await store.selectShops(allShops(store));
  // The same choice of all candidates now sends their ids, unlike the empty `shopid` in the first
  // test.
  expect(store.getShareParams().shopid).toBe(allShops(store).join(','));
  runInAction(() => Object.assign(userStore, { basicDictModel: dict }));
});

test('a failed capture sends no card, and the next share works', async () => {
  const store = newStore();
  pageCaptures.failure = new Error('out of memory');
  // The caller gets a general message and not the text of the capture's own error.
  await expect(store.share('Ann')).rejects.toThrow('Something went wrong');
  pageCaptures.reset();
  await store.share('Ann');
  // The dates depend on the day of the run, so the expected query is built from the store.
  const { shopid, prodate1, prodate2 } = store.getShareParams();
  const query = `shopid=${shopid}&dwid=2002&prodate1=${prodate1}&prodate2=${prodate2}&separateMode=0`;
  // An array must match in length too, so a single card also proves that the failed share sent
  // none.
  expect(chatApp.cards).toMatchObject([
    {
      path: `subpackages/ticket_detail/pages/statementDetail/index?sn=880001004&epid=7007&${query}`,
      hdImageDataFilePath: '/cache/page-1.jpg',
      thumImageUrl: 'file:///cache/page-1.jpg',
    },
  ]);
});
