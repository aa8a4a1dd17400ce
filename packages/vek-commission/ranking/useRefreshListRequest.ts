import { PagedRows, type PageRequest, type RowKey } from '@client/vek-component/refresh-list/PagedRows';
import { useReducer, useRef, useState } from 'react';

export const handleListResult = <Row>(
  page: number,
  list: readonly Row[],
  rows: readonly Row[],
): readonly Row[] => (page === 1 ? rows : [...list, ...rows]);

interface ListRequest<Row, Params, Answer> {
  api(page: number, params: Params): Promise<Answer>;
  /** The path to the rows in the response. */
  listKey?: readonly string[];
  formatter?(answer: Answer): Answer;
  keyOf?(row: Row): RowKey | undefined;
}

const valueAt = (root: unknown, path: readonly string[]) =>
  path.reduce((value, key) => (value as Record<string, unknown> | undefined)?.[key], root);

/**
 * The pages of a list. Only the newest `run` takes effect. A failure rejects and keeps the list, unless the list
 * belongs to other parameters than those that failed.
 */
export function useRefreshListRequest<Row, Params, Answer>({
  api,
  listKey = ['data', 'rows'],
  formatter = (answer) => answer,
  keyOf,
}: ListRequest<Row, Params, Answer>) {
  const [list] = useState(() => new PagedRows<Row>({ keyOf }));
  /** The parameters and the response of the last page that arrived. */
  const shown = useRef<{ params?: Params; answer?: Answer }>({});
  const [, update] = useReducer((count: number) => count + 1, 0);

  async function run(page: number, params: Params): Promise<readonly Row[]> {
    const fetchPage = async ({ pageNo }: PageRequest) => {
      const answer = formatter(await api(pageNo, params));
      const show = () => {
        shown.current = { params, answer };
      };
      return { rows: valueAt(answer, listKey) as Row[] | undefined, show };
    };
    try {
      const loading = list.load(page === 1, fetchPage, params);
      update();
      await loading;
      return list.rows;
    } finally {
      if (!list.pageNo) shown.current = {};
      update();
    }
  }

  const { pageNo: page, hasMore, rows, error } = list;
  return {
    page,
    hasMore: page > 0 && hasMore,
    list: rows,
    ...shown.current,
    /** Why there is no list. */
    error: page ? undefined : error,
    run,
  };
}
