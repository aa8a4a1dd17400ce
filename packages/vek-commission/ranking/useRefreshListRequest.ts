import { LatestRequest } from '@client/base/request/LatestRequest';
import { comparer } from 'mobx';
import { useRef, useState } from 'react';

export const handleListResult = <Row>(
  page: number,
  list: readonly Row[],
  rows: readonly Row[],
): readonly Row[] => (page === 1 ? rows : [...list, ...rows]);

interface ListRequest<Params, Answer> {
  api(page: number, params: Params): Promise<Answer>;
  /** The path to the rows in the response. */
  listKey?: readonly string[];
  formatter?(answer: Answer): Answer;
}

interface ListState<Row, Params, Answer> {
  /** The last page that arrived; 0 before the first. */
  page: number;
  hasMore: boolean;
  list: readonly Row[];
  /** The parameters and the response of that page. */
  params?: Params;
  answer?: Answer;
  /** Why there is no list. */
  error?: Error;
}

const NOTHING = { page: 0, hasMore: false, list: [] };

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
}: ListRequest<Params, Answer>) {
  const [requests] = useState(() => new LatestRequest());
  const [state, setState] = useState<ListState<Row, Params, Answer>>(NOTHING);
  const latest = useRef(state);

  function update(next: typeof state) {
    latest.current = next;
    setState(next);
  }

  async function run(page: number, params: Params): Promise<readonly Row[]> {
    const isNewest = requests.start();
    if (latest.current.error) update(NOTHING);
    try {
      const answer = formatter(await api(page, params));
      const rows = (valueAt(answer, listKey) ?? []) as Row[];
      if (isNewest()) {
        update({
          page,
          params,
          answer,
          hasMore: rows.length > 0,
          list: handleListResult(page, latest.current.list, rows),
        });
      }
      return latest.current.list;
    } catch (error) {
      if (isNewest() && !comparer.structural(params, latest.current.params))
        update({ ...NOTHING, error: error as Error });
      throw error;
    }
  }

  return { ...state, run };
}
