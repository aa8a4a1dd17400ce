/*
 * Checks the ranking store against a local test service: the parameters of its request, the
 * refresh state after pages of several sizes, the stored shop, the current rule and the labels of
 * periods. The service starts once; before each test it is reset, and a new session and its shop
 * are set up before the store is resolved. Tests shape the answers of the service first, then call
 * the store and look at its state or at the last request.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { localStorage } from '@client/base/storage/localStorage';
import { commissionOps } from '@client/contract/commission';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { runInAction } from 'mobx';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { getTimeRangeItem } from './commissionPeriods';
import { StaffCommissionListStore } from './StaffCommissionListStore';

let service: TestService;
let store: StaffCommissionListStore;

beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(() => {
  service.reset();
  const userStore = startTestSession(service, '13800000015');
  runInAction(() => {
    userStore.basicDictModel = { invbyuser: [{ id: 2, name: 'Riverside Arcade' }] };
  });
  store = container.resolve(StaffCommissionListStore);
});
afterAll(() => service.stop());

const lastParams = () => service.callsOf(commissionOps.ranking).at(-1)!.params;

function respondWith(count: number) {
  // Ids start from 0 on each page, so a second page brings no new ones. A count of 0 answers
  // without `rows` rather than with an empty list.
  const rows = Array.from({ length: count }, (_, index) => ({ deliver: index, rank: index + 1 }));
  service.change(commissionOps.ranking, { data: count ? { rows } : {} });
}

test('sends the shop, the period and the sort', async () => {
  await store.load(true);
  // Holds while no key contains either word, so `orderByDesc` is ruled out too.
  expect(Object.keys(lastParams())).not.toEqual(
    expect.arrayContaining([expect.stringMatching(/shopid|orderBy/)]),
  );

  store.setCurrentInv(store.shopSelectItems[1]!);
  // Months count from 0, so 2 is March.
  store.setPeriod({ start: new Date(2025, 2, 1), end: new Date(2025, 2, 9) });
  store.onColSortItemClick({ dataIndex: 'performance' });
  store.onColSortItemClick({ dataIndex: 'performance' });
  await store.load(true);
  expect(lastParams()).toMatchObject({
    ...{ shopid: '2', prodate1: '2025-03-01', prodate2: '2025-03-09', isNew: '1' },
    ...{ pageNo: '1', pageSize: '20', orderBy: 'performance', orderByDesc: '1' },
  });
});

// A first page of 19, one short of the page size of 20, ends the list at once. A later page ends
// it when empty: after 20 and 5 rows it is still idle.
test.each([
  [[19], RefreshState.NoMoreData],
  [[20], RefreshState.Idle],
  [[20, 5], RefreshState.Idle],
  [[20, 0], RefreshState.NoMoreData],
])('after pages of %j rows the state is %s', async (pages, state) => {
  for (const [index, count] of pages.entries()) {
    respondWith(count);
    await store.load(index === 0);
  }
  expect(store.refreshState).toBe(state);
  // Later pages repeat the ids of the first.
  expect(store.rows).toHaveLength(pages[0]!);
});

// The session knows just shop 2, so a stored 1 matches no shop.
test.each([
  ['2', 'Riverside Arcade'],
  ['1', 'All shops'],
])('the stored shop %s opens as "%s"', async (data, name) => {
  await localStorage.save({ key: 'StaffCommissionListCurrentInvCacheKey', data });
  await store.restoreCurrentInv();
  expect(store.currentInv.name).toBe(name);
});

test('the current rule survives a failed request, and is emptied when there is none', async () => {
  // This first load succeeds, so that there is a rule for the failed one to leave in place.
  await store.refreshUnDeletePerfRuleInfo();
  service.fail(commissionOps.currentRule, { code: -1, msg: 'Busy' });
  await expect(store.refreshUnDeletePerfRuleInfo()).rejects.toThrow('Busy');
  expect(store.currentRuleConfigInfo.name).toBe('Sales tiers');
  service.change(commissionOps.currentRule, { data: null });
  await store.refreshUnDeletePerfRuleInfo();
  expect(store.currentRuleConfigInfo).toEqual({});
});

// Both ends count, so 6 to 0 is seven days. 7 to 1 is as long but does not end today, and 14 to 0
// is the hidden preset of 15 days; both become custom.
test.each([
  [0, 0, false, /^Today$/],
  [6, 0, false, /^Last 7 days$/],
  [7, 1, false, /^Custom$/],
  [14, 0, false, /^Custom$/],
  [0, 0, true, /^\d\d-\d\d to \d\d-\d\d $/],
  [400, 0, true, /^\d\d-\d\d-\d\d to \d\d-\d\d-\d\d $/],
])('the period from %d to %d days ago (dates shown: %s) is labelled %s', (from, to, showDetail, label) => {
  const [start, end] = [from, to].map(dateUtil.transferDaySinceToday);
  expect(getTimeRangeItem(start, end, showDetail).label).toMatch(label);
});
