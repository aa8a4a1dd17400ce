/*
 * Exercises `PagedRows` against an in-memory array in place of a server. Loading, reloading, a
 * failing request and paging onward run in one sequence, so each step starts from the rows and
 * page that the step before it left.
 */
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { PagedRows, type PageRequest } from './PagedRows';

test('a reload brings back all pages shown, and a failed one changes nothing', async () => {
  const list = new PagedRows<number>(2);
  const records = [1, 2, 3, 4, 5];
  let isOnline = true;
  const fetchPage = async ({ pageNo, pageSize }: PageRequest) => {
    if (!isOnline) throw new Error('no network');
    return { rows: records.slice((pageNo - 1) * pageSize, pageNo * pageSize) };
  };
  // Before any load there is no stored `fetchPage`, so this returns without a request.
  await list.reloadShown();
  expect(list.wasRequested).toBe(false);
  await list.load(true, fetchPage);
  await list.load(false, fetchPage);

  records.splice(0, 1);
  // Page 2 at size 2 becomes one request for page 1 at size 4, which gives 2 to 5.
  await list.reloadShown();
  expect([list.rows, list.pageNo]).toEqual([[2, 3, 4, 5], 2]);

  isOnline = false;
  await expect(list.reloadShown()).rejects.toThrow('no network');
  expect([list.rows, list.pageNo, list.refreshState]).toEqual([[2, 3, 4, 5], 2, RefreshState.Idle]);

  isOnline = true;
  records.push(6);
  // Still on page 2, so this asks for page 3: `slice(4, 6)` holds only the 6.
  await list.load(false, fetchPage);
  expect(list.rows).toEqual([2, 3, 4, 5, 6]);
});

test('a null among the rows of a response is left out', async () => {
  const list = new PagedRows<object>();
  const row = {};
  await list.load(true, async () => ({ rows: [null as never, row] }));
  expect(list.rows).toEqual([row]);
});
