import { PagedRows, type PageRequest } from './PagedRows';
import { RefreshState } from './RefreshState';

interface Bill {
  id: string;
  num?: number;
}

const bill = (id: string, num?: number): Bill => ({ id, num });

/** A server's list. Its requests wait for `answer` or `fail`, which end the oldest one. */
class Bills {
  readonly requests: (PageRequest & { answer(): void; fail(): void })[] = [];

  constructor(public records: readonly Bill[]) {}

  readonly fetchPage = (page: PageRequest) =>
    new Promise<{ rows: readonly Bill[] }>((resolve, reject) => {
      const start = (page.pageNo - 1) * page.pageSize;
      this.requests.push({
        ...page,
        answer: () => resolve({ rows: this.records.slice(start, start + page.pageSize) }),
        fail: () => reject(new Error('no network')),
      });
    });

  answer() {
    this.requests.shift()!.answer();
  }

  fail() {
    this.requests.shift()!.fail();
  }
}

const [a, b, c, d, e, x] = [...'abcdex'].map((id) => bill(id)) as [Bill, Bill, Bill, Bill, Bill, Bill];
const shown = (list: PagedRows<Bill>) => list.rows.map(({ id, num = '' }) => id + num).join('');

async function load(list: PagedRows<Bill>, bills: Bills, refresh = false, query?: string) {
  const loading = list.load(refresh, bills.fetchPage, query);
  bills.answer();
  await loading;
}

/** Shows the first pages, of two bills each. */
async function open(bills: Bills, pages: number, options = {}) {
  const list = new PagedRows<Bill>({ pageSize: 2, keyOf: ({ id }) => id, ...options });
  for (let page = 1; page <= pages; page += 1) await load(list, bills, page === 1, 'all');
  return list;
}

test.each<[string, Bill[], string]>([
  ['added', [x, a, b, c, d], 'abcd'],
  ['added and another changed', [x, a, bill('b', 9), c, d], 'ab9cd'],
  // Nothing tells that c has moved to page 1. It is back after a reload.
  ['removed', [b, c, d, e], 'abde'],
])('each record is listed once if one was %s on the server between two pages', async (_, records, rows) => {
  const bills = new Bills([a, b, c, d]);
  const list = await open(bills, 1);
  bills.records = records;
  await load(list, bills);
  await load(list, bills);
  expect(shown(list)).toBe(rows);
  const reloading = list.reloadShown();
  bills.answer();
  await reloading;
  expect(list.rows).toEqual(records);
});

test('rows without a key are all listed, even if they are equal', async () => {
  const list = await open(new Bills([a, a, a]), 2, { keyOf: undefined });
  expect(shown(list)).toBe('aaa');
});

test.each([
  ['a', 2, 'bcde'],
  ['abc', 1, 'de'],
])(
  'after the user has removed "%s", page %i comes again, so that no row is skipped',
  async (ids, page, rows) => {
    const bills = new Bills([a, b, c, d, e]);
    const list = await open(bills, 2);
    for (const id of ids) list.remove(id);
    bills.records = bills.records.filter(({ id }) => !ids.includes(id));
    const loading = list.load(false, bills.fetchPage);
    expect(bills.requests[0]!.pageNo).toBe(page);
    bills.answer();
    await loading;
    expect(shown(list)).toBe(rows);
  },
);

test('only the newest search is shown, and the callers of earlier loads wait for it', async () => {
  const bills = new Bills([a, b, c]);
  const list = await open(bills, 1);
  const next = list.load(false, bills.fetchPage);
  const search = list.load(true, new Bills([x]).fetchPage, 'old');
  const found = new Bills([d, e]);
  const newest = list.load(true, found.fetchPage, 'new');
  bills.answer();
  await Promise.resolve();
  expect([shown(list), list.refreshState]).toEqual(['ab', RefreshState.HeaderRefreshing]);
  found.answer();
  await Promise.all([next, newest]);
  void search;
  expect(shown(list)).toBe('de');
});

test.each([
  ['the same search', 'all', 'abcd', 2],
  ['another search', 'other', '', 0],
  ['an unknown search', undefined, '', 0],
])('rows stay only if they belong to the first page that failed: %s', async (_, query, rows, pageNo) => {
  const bills = new Bills([a, b, c, d, e]);
  const list = await open(bills, 2);
  const failing = list.load(true, bills.fetchPage, query);
  bills.fail();
  await expect(failing).rejects.toThrow('no network');
  expect([shown(list), list.pageNo, list.error?.message]).toEqual([rows, pageNo, 'no network']);
  await load(list, bills);
  expect(shown(list)).toBe(rows ? 'abcde' : 'ab');
});

test('a further page that failed is requested again, with the search of the rows shown', async () => {
  const bills = new Bills([a, b, c]);
  const list = await open(bills, 1);
  const failing = list.load(false, bills.fetchPage);
  bills.fail();
  await expect(failing).rejects.toThrow('no network');
  expect([shown(list), list.refreshState]).toEqual(['ab', RefreshState.Failure]);
  const again = list.load(false, new Bills([x]).fetchPage);
  expect(bills.requests[0]!.pageNo).toBe(2);
  bills.answer();
  await again;
  expect(shown(list)).toBe('abc');
});

test('a reload brings back all pages shown in one request, and the next page follows them', async () => {
  const bills = new Bills([a, b, c, d, e]);
  const list = await open(bills, 2);
  const next = list.load(false, bills.fetchPage);
  bills.records = [b, c, d, e, x];
  const reloads = [list.reloadShown(), list.reloadShown()];
  expect(bills.requests.map(({ pageNo, pageSize }) => [pageNo, pageSize])).toEqual([
    [3, 2],
    [1, 4],
    [1, 4],
  ]);
  for (let request = 0; request < 3; request += 1) bills.answer();
  await Promise.all([next, ...reloads]);
  expect([shown(list), list.pageNo]).toEqual(['bcde', 2]);

  const failing = list.reloadShown();
  bills.fail();
  await expect(failing).rejects.toThrow('no network');
  expect([shown(list), list.pageNo, list.refreshState]).toEqual(['bcde', 2, RefreshState.Idle]);
  await load(list, bills);
  expect(shown(list)).toBe('bcdex');
});

test('a reload does not replace a search that is under way', async () => {
  const bills = new Bills([a]);
  const list = await open(bills, 1);
  const search = new Bills([x]);
  void list.load(true, search.fetchPage, 'x');
  const reloading = list.reloadShown();
  search.answer();
  search.answer();
  await reloading;
  expect(shown(list)).toBe('x');
});

test.each([
  ['full', [a, b], true, true],
  ['short', [a], true, false],
  ['empty', [], false, false],
])('after a last page that is %s', async (_, records, hasMore, hasMoreIfShortEnds) => {
  const list = await open(new Bills(records), 1);
  expect([list.hasMore, list.refreshState === RefreshState.Idle]).toEqual([hasMore, hasMore]);
  expect((await open(new Bills(records), 1, { endsOnShortPage: true })).hasMore).toBe(hasMoreIfShortEnds);
});

test('rows that are removed drop the response of a running request', async () => {
  const bills = new Bills([a, b, c]);
  const list = await open(bills, 1);
  const next = list.load(false, bills.fetchPage);
  list.clear();
  bills.answer();
  await next;
  expect([shown(list), list.pageNo, list.refreshState]).toEqual(['', 0, RefreshState.Idle]);
});

test.each<[string, string, Bill[], string]>([
  ['the first page is loaded again', 'all', [a, b, c, d], 'abcd'],
  ['the next search lists others', 'x', [x], 'abcd'],
  ['a colleague has removed one', 'all', [a, c, d], 'acd'],
  ['a colleague has removed the last ones', 'all', [a], 'a'],
])('rows stay checked as long as they may be on the server: %s', async (_, query, records, checked) => {
  const bills = new Bills([a, b, c, d]);
  const list = await open(bills, 2);
  list.checked.setAll();
  const failing = list.load(true, () => Promise.reject(new Error('no network')), 'failed');
  await expect(failing).rejects.toThrow('no network');
  expect(list.checked.rows).toHaveLength(4);
  await load(list, bills, true, 'all');
  await load(list, bills);
  bills.records = records;
  await load(list, bills, true, query);
  expect(list.checked.rows.map(({ id }) => id).join('')).toBe(checked);
});

test.each<[string, Bill[]]>([
  ['added one at the top', [x, a, b, c, d]],
  ['added one before the last one', [a, b, c, x, d]],
])(
  'a checked row that moves on to the next page stays checked, after a colleague has %s',
  async (_, records) => {
    const bills = new Bills([a, b, c, d]);
    const list = await open(bills, 2);
    list.checked.setAll();
    bills.records = records;
    const reloading = list.reloadShown();
    bills.answer();
    await reloading;
    expect(list.checked.rows.map(({ id }) => id).join('')).toBe('abcd');
  },
);

test('a checked row that a reload no longer lists is loaded by itself, and unchecked if it is gone', async () => {
  const bills = new Bills([a, b, c, d]);
  const list = await open(bills, 2, { loadUnlisted: async () => [] });
  list.checked.setAll();
  bills.records = [x, a, b, c];
  const reloading = list.reloadShown();
  bills.answer();
  await reloading;
  expect(list.checked.rows.map(({ id }) => id).join('')).toBe('abc');
});

test('a checked row is kept once if a search lists it again while it is loaded by itself', async () => {
  const others = new Bills([x]);
  let answer = (_rows: Bill[]) => {};
  const loadUnlisted = () => new Promise<Bill[]>((resolve) => (answer = resolve));
  const list = await open(new Bills([a]), 1, { loadUnlisted });
  list.checked.setAll();
  await load(list, others, true, 'x');
  const reloading = list.reloadShown();
  others.answer();
  await list.whenIdle();
  await load(list, new Bills([a]), true, 'all');
  answer([a]);
  await reloading;
  await load(list, others, true, 'x');
  expect(list.unlisted).toEqual([a]);
});
