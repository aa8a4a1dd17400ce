import { toast } from '@client/base/dialogs/toast';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { useEffect, useState } from 'react';
import type { PagedRows } from './PagedRows';

/** The paging state, which the caller's store owns. */
export interface Pagination {
  /** The last page loaded; 0 before the first load. */
  page: number;
  hasMore: boolean;
  /** A load is running that the store started itself. */
  loading?: boolean;
  /** Why the store has no rows to show. */
  error?: Error;
  /** Another value for another search, filter or order, with which the list starts at the top. */
  version?: number;
  /** Loads a page; 1 replaces the list. The list reports a rejection and offers a retry. */
  onLoadData(page: number): unknown;
  onUnmount?(): void;
}

/** The paging state of rows that load through `PagedRows`. */
export function paginationOf(
  {
    pageNo: page,
    hasMore,
    isLoading: loading,
    error,
  }: Pick<PagedRows<unknown>, 'pageNo' | 'hasMore' | 'isLoading' | 'error'>,
  onLoadData: Pagination['onLoadData'],
): Pagination {
  // A failed reload may have kept the rows.
  return { page, hasMore: page > 0 && hasMore, loading, error: page ? undefined : error, onLoadData };
}

interface Load {
  page: number;
  isPulled?: boolean;
  error?: Error;
}

/** Tracks the running or failed load of a list. `load` is undefined while the list is idle. */
export function usePaging(pagination: Pagination, items: readonly unknown[], initFetch: boolean) {
  const [requests] = useState(() => new LatestRequest());
  const [load, setLoad] = useState<Load | undefined>(initFetch ? { page: 1 } : undefined);

  async function loadPage(page: number, isPulled = false) {
    const isLatest = requests.start();
    setLoad({ page, isPulled });
    try {
      await pagination.onLoadData(page);
      if (isLatest()) setLoad(undefined);
    } catch (error) {
      if (!isLatest()) return;
      // With no rows the list shows the error itself.
      if (items.length > 0) toast.show((error as Error).message);
      setLoad(page === 1 && items.length > 0 ? undefined : { page, error: error as Error });
    }
  }

  useEffect(() => {
    if (initFetch) loadPage(1);
    return () => {
      requests.start();
      pagination.onUnmount?.();
    };
  }, []);

  // The store may load other rows itself, to which the failure does not apply.
  useEffect(() => setLoad((old) => (old?.error ? undefined : old)), [items[0], items.length]);

  // If the reload of an empty list fails, page 1 is requested again, not page 2.
  const loadMore = () => loadPage(load?.error ? load.page : pagination.page + 1);

  return { load, loadPage, loadMore };
}
