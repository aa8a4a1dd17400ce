/*
 * Runs the ranking hook and the commission store against a test session whose service can hold,
 * fail or replace an answer. The ranking tests start from a loaded first page and then disturb a
 * further page or a change of shop. The last test does the same to the store with the end of a
 * session.
 */
import { clearGlobalData } from '@client/base/container/storeContainer';
import { commissionOps, RankingKind } from '@client/contract/commission';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { commissionStore } from './commissionStore';
import { type RankingQuery, useRanking } from './ranking/useRanking';

const session = withKitSession();

const ALL_SHOPS: RankingQuery = { ruleType: RankingKind.staff, prodate1: '', prodate2: '' };
const BUSY = { code: -1, msg: 'Busy' };

async function renderRanking() {
  const hook = renderHook((query: RankingQuery) => useRanking(query, true), { initialProps: ALL_SHOPS });
  // The hook starts with no rows, so this returns only after the first page has arrived.
  await waitFor(() => expect(hook.result.current.rows).not.toEqual([]));
  return hook;
}

test('a late page of the former shop is dropped', async () => {
  const { result, rerender } = await renderRanking();
  const release = session.service.hold(commissionOps.ranking, {
    data: { rows: [{ deliver: 'late', rank: 21 }] },
  });
  // The promise is kept, not awaited, because the page can't settle before `release`.
  let nextPage: Promise<void>;
  act(() => {
    nextPage = result.current.loadMore();
  });
  // The second page has to be under way before the shop changes, or its answer would not be a late
  // one.
  await waitFor(() => expect(session.service.callsOf(commissionOps.ranking)).toHaveLength(2));
  rerender({ ...ALL_SHOPS, shopid: '2' });
  await waitFor(() => expect(result.current.shownQuery?.shopid).toBe('2'));
  const { rows } = result.current;

  release();
  await act(() => nextPage);
  expect(result.current).toMatchObject({ rows, shownQuery: { shopid: '2' } });
});

test('a failed page keeps the rows and is requested again', async () => {
  const { result } = await renderRanking();
  const { rows } = result.current;
  session.service.fail(commissionOps.ranking, BUSY);
  await act(() => result.current.loadMore());
  session.service.change(commissionOps.ranking, { data: { rows: [{ deliver: '7', rank: 21 }] } });
  await act(() => result.current.loadMore());
  // The failed page did not advance the list, so page 2 is asked for twice.
  expect(session.service.callsOf(commissionOps.ranking).map(({ params }) => params['pageNo'])).toEqual([
    '1',
    '2',
    '2',
  ]);
  // The staff ranking takes the person from `deliver`, so the key is "7-21".
  expect(result.current.rows).toEqual([...rows, { deliver: '7', rank: '21', key: '7-21' }]);
});

test("a failed change of shop does not leave the former shop's rows", async () => {
  const { result, rerender } = await renderRanking();
  session.service.fail(commissionOps.ranking, BUSY);
  rerender({ ...ALL_SHOPS, shopid: '2' });
  await waitFor(() => expect(result.current.error?.message).toBe('Busy'));
  expect(result.current).toMatchObject({ rows: [], sum: undefined });
  // The query is still the same here. Only the refresh counter makes the effect load again.
  act(() => result.current.refresh());
  await waitFor(() => expect(result.current.shownQuery?.shopid).toBe('2'));
});

test('the end of a session empties the commission store, also against a late response', async () => {
  await commissionStore.getDic('103');
  // Shows that the store was filled, without which the last check would prove nothing.
  expect(commissionStore.commisssionDic?.dict_perfCalcType).toHaveLength(6);
  const late = commissionStore.getDic('104');
  clearGlobalData();
  await late;
  expect(commissionStore.commisssionDic).toBeUndefined();
});
