import type { ListResult } from '@client/contract/operation';

const withoutNull = (rows: unknown[]) => (rows.includes(null) ? rows.filter((row) => row !== null) : rows);

/** Leaves out the nulls that the server may send among the rows of a list. */
export function dropNullRows<Answer>(answer: Answer): Answer {
  const list = answer as Partial<ListResult<unknown>> | undefined;
  if (Array.isArray(list?.dataList)) list.dataList = withoutNull(list.dataList);
  if (Array.isArray(list?.data?.rows)) list.data.rows = withoutNull(list.data.rows);
  return answer;
}
