/*
 * Runs the history store against the local test service with bills posted for one partner and one
 * style. It covers paging with its drag gate, retry and duplicates, then the masking of purchase
 * prices, and finally the parsing of broken lines. Sections are compared by their number of bills.
 */
import { container } from '@client/base/container/storeContainer';
import { selectMatOps } from '@client/contract/selectMats';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { BillType } from '@/billing/BillType';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { setUpDetailTests } from '../detail/testDetailStore';
import { GoodsBuyHistoryModalStore } from './GoodsBuyHistoryModalStore';
import { parseDetail } from './historyRows';

const prepare = setUpDetailTests();
const billsOf = (store: GoodsBuyHistoryModalStore) => store.sections.map(({ data }) => data.length);

test('pages load after a drag, and a bill that comes again is listed once', async () => {
  const { service, goods, styleid, dwid } = await prepare();
  // The first 3 bills are 9 days old, the other 18 are 5 days old. With the newest first, a page
  // of 20 holds 18 and 2.
  for (let bill = 0; bill < 21; bill += 1)
    goods.post(dwid, styleid, [{ num: 2 }], { daysAgo: bill < 3 ? 9 : 5 });
  const store = container.resolve(GoodsBuyHistoryModalStore);
  await store.open({ styleid, dwid, billType: BillType.Sale });
  // No drag has been noted yet, so this call loads nothing.
  await store.loadMore();
  expect(billsOf(store)).toEqual([18, 2]);

  // A newer bill moves the last bill of the first page onto the second.
  goods.post(dwid, styleid, [{ num: -1 }], { daysAgo: 1 });
  store.noteDrag();
  service.fail(selectMatOps.buyHistory, { code: -1, msg: 'Down' });
  await store.loadMore();
  expect(store.refreshState).toBe(RefreshState.Failure);
  service.reset();
  // The second page now brings two bills, of which one is listed already, so the older group grows
  // from 2 to 3.
  await store.loadMore();
  expect([billsOf(store), store.refreshState]).toEqual([[18, 3], RefreshState.NoMoreData]);

  await store.refresh();
  // The refresh has closed the gate, so the list stays at the first 20 of 22 bills.
  await store.loadMore();
  expect(billsOf(store)).toEqual([1, 18, 1]);
  // 21 bills of 2 pieces give 42, at 150 each 6300. The return adds 1 piece and 150.
  expect(store.summary.map(({ value }) => value)).toEqual(['42', '6300', '1', '150']);
});

test('a user who may not see purchase prices sees quantities only', async () => {
  const { goods, styleid, dwid } = await prepare();
  goods.post(dwid, styleid, [{ num: 2 }], { kind: purchaseKind });
  jest.spyOn(container.resolve(BizParamsStore), 'isSensitivePurprice').mockReturnValue(false);
  const store = container.resolve(GoodsBuyHistoryModalStore);
  await store.open({ styleid, dwid, billType: BillType.Purchase });
  expect(store.summary.map(({ label }) => label)).toEqual(['Quantity traded', 'Quantity returned']);
  expect(store.sections.flatMap(({ data }) => data.map((row) => store.masksPrices(row)))).toEqual([true]);
});

test('a line that is no JSON is empty', () => {
  // The first text fails to parse. The second parses to null, and reading a property of it throws
  // inside the same try block.
  expect([parseDetail('{'), parseDetail('null')]).toEqual([{}, {}]);
});
