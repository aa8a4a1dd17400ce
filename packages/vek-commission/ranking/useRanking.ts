import {
  type CommissionScope,
  type commissionOps,
  RankingKind,
  type RankingParams,
  type RankingRow,
} from '@client/contract/commission';
import type { AnswerOf } from '@client/contract/operation';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { usePaging } from '@client/vek-component/refresh-list/usePaging';
import { useEffect, useReducer } from 'react';
import { findPerfsList } from '../commissionApi';
import { useRefreshListRequest } from './useRefreshListRequest';

const PAGE_SIZE = 20;

const NO_ROWS: readonly RankingRow[] = [];

export type RankingQuery = Omit<RankingParams, 'pageNo' | 'pageSize' | 'isNew'>;

export const personOf = (row: RankingRow, { ruleType }: CommissionScope) =>
  ruleType === RankingKind.designer ? row.designerId : row.deliver;

async function requestPage(
  pageNo: number,
  query: RankingQuery,
): Promise<AnswerOf<typeof commissionOps.ranking>> {
  const { data } = await findPerfsList({ ...query, pageNo, pageSize: PAGE_SIZE, isNew: 1 });
  const rows = (data?.rows ?? []).map((row) => ({ ...row, key: `${personOf(row, query)}-${row.rank}` }));
  return { data: { ...data, rows } };
}

/** Loads a ranking's first page whenever `query` changes, as soon as it is ready, and further pages on request. */
export function useRanking(query: RankingQuery, isReady: boolean) {
  const request = useRefreshListRequest<RankingRow, RankingQuery, AnswerOf<typeof commissionOps.ranking>>({
    api: requestPage,
    keyOf: ({ designerId, deliver }) => `${designerId} ${deliver}`,
  });
  const { page, hasMore, params: shownQuery } = request;
  // The former rows stay during a load, but those of the other ranking lack the name column.
  const isShown = shownQuery !== undefined && shownQuery.ruleType === query.ruleType;
  const rows = isShown ? request.list : NO_ROWS;

  const fetchData = (pageNo: number) => request.run(pageNo, query);
  const { load, loadPage, loadMore } = usePaging({ page, hasMore, onLoadData: fetchData }, rows, false);

  // The table asks for a refresh in the event that changes the sort, so the request has to wait for the next render.
  const [refreshes, refresh] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (isReady) void loadPage(1);
  }, [JSON.stringify(query), isReady, refreshes]);

  function refreshState(): RefreshState {
    if (!isShown) return RefreshState.Idle;
    if (load?.error) return RefreshState.Failure;
    if (load) return load.page === 1 ? RefreshState.HeaderRefreshing : RefreshState.FooterRefreshing;
    return hasMore ? RefreshState.Idle : RefreshState.NoMoreData;
  }

  return {
    rows,
    /** The query of `rows`. Undefined until a response for the current tab has arrived. */
    shownQuery: isShown ? shownQuery : undefined,
    sum: request.answer?.data?.sum,
    error: request.error,
    refreshState: refreshState(),
    refresh: () => refresh(),
    loadMore,
  };
}
