/*
 * Drives the list store through a subclass whose requests stay open until the test answers or
 * fails them, so a test decides in which order answers arrive. Each request, for rows or only for
 * sums, is appended to `asked`, and its index there is its place in time. Many tests start from
 * `twoPages`, which uses up the first two entries, so their own requests begin at index 2.
 */
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { comparer, reaction } from 'mobx';
import { type ListQuestion, type PageAnswer, PageTableBaseStore } from './PageTableBaseStore';
import { getPageTableFilterSignature } from './splitListSync';

interface Bill {
  id: string;
  num?: string;
}
type Answer = PageAnswer<Bill, { num: string }>;

interface Request {
  page: number;
  size: number;
  question: ListQuestion;
  answer(...ids: string[]): void;
  fail(): void;
}

/**
 * Page number and size are recorded at the moment of the request, since the store may change them
 * before the answer comes.
 */
class BillStore extends PageTableBaseStore<Bill, { num: string }> {
  asked: Request[] = [];

  protected requestPage(question: ListQuestion): Promise<Answer> {
    return new Promise((resolve, reject) => {
      this.asked.push({
        page: this.pageNo,
        size: this.pageSize,
        question,
        // The sum is the number of records in the answer, which shows whose sums are on display.
        answer: (...ids) =>
          resolve({ dataList: ids.map((id) => ({ id })), sumrow: { num: String(ids.length) } }),
        fail: () => reject(new Error('no network')),
      });
    });
  }
  getItemFormModel(originData: Bill) {
    return { key: originData.id, originData };
  }
  protected getBottomItems({ num }: Partial<{ num: string }>) {
    return [{ title: 'Pieces', titleValue: num }];
  }
}

/**
 * One string covers the keys, their order and their number.
 */
const shown = (store: BillStore) => store.rows.map(({ key }) => key).join(' ');

/** A store that shows pages 1 and 2. */
async function twoPages() {
  const store = new BillStore();
  const first = store.load(true);
  store.asked[0]!.answer('1', '2');
  await first;
  const second = store.load();
  // Page 2 repeats record 2, so the list shows `1 2 3` and not four rows.
  store.asked[1]!.answer('3', '2');
  await second;
  return store;
}

test('a first page replaces rows and sums, a next page appends, and a repeated record keeps its position', async () => {
  const store = await twoPages();
  expect([shown(store), store.bottomItems[0]?.titleValue, store.pageNo]).toEqual(['1 2 3', '2', 2]);
  // Not answered yet: a refresh leaves the old rows in place while it runs.
  const again = store.load(true);
  expect([shown(store), store.refreshState]).toEqual(['1 2 3', RefreshState.HeaderRefreshing]);
  store.asked[2]!.answer('9');
  await again;
  expect([shown(store), store.bottomItems[0]?.titleValue, store.pageNo]).toEqual(['9', '1', 1]);
});

test('only the most recently requested first page is shown', async () => {
  const store = await twoPages();
  const slow = store.load(true);
  store.setSearchText('coat');
  const quick = store.load(true);
  store.asked[3]!.answer('7');
  await quick;
  // The older request is answered last. Its rows are ignored, and its promise resolves with the
  // records of the newer one.
  store.asked[2]!.answer('5', '6');
  expect(await slow).toEqual([{ id: '7' }]);
  expect([shown(store), store.refreshState]).toEqual(['7', RefreshState.Idle]);
});

test('a next page is dropped if a new first page was requested meanwhile', async () => {
  const store = await twoPages();
  const next = store.load();
  const first = store.load(true);
  // The next page arrives while the first page is still open and is dropped at once. It does not
  // come back when that first page fails.
  store.asked[2]!.answer('4');
  store.asked[3]!.fail();
  await expect(first).rejects.toThrow('no network');
  expect(await next).toEqual([]);
  expect(shown(store)).toBe('1 2 3');
});

test('all that is shown is reloaded in one request, with its own query, and the next page follows it', async () => {
  const store = await twoPages();
  store.setSearchText('typed, but not searched');
  const reloaded = store.reloadShown();
  // Two pages of 20 become one request for 40. The query is the one the rows were loaded with, not
  // the text typed since.
  expect(store.asked[2]).toMatchObject({ page: 1, size: 40, question: { searchText: '' } });
  store.asked[2]!.answer('1', '3', '4');
  await reloaded;
  expect([shown(store), store.bottomItems[0]?.titleValue]).toEqual(['1 3 4', '3']);

  const failed = store.reloadShown();
  store.asked[3]!.fail();
  await expect(failed).rejects.toThrow('no network');
  expect(shown(store)).toBe('1 3 4');
  // After the failure the store is back at two pages of 20, so the next request is page 3 and not
  // a continuation of the large one.
  const next = store.load();
  expect(store.asked[4]).toMatchObject({ page: 3, size: 20 });
  store.asked[4]!.answer();
  await next;
});

test('a reload of what is shown does not replace a search that is under way', async () => {
  const store = await twoPages();
  store.setSearchText('coat');
  void store.load(true);
  // The search at index 2 has no answer yet, so the reload repeats that search as an ordinary
  // first page instead of asking for 40 records of the old query.
  const reloaded = store.reloadShown();
  expect(store.asked[3]).toMatchObject({ size: 20, question: { searchText: 'coat' } });
  store.asked[3]!.answer('7');
  await reloaded;
  expect(shown(store)).toBe('7');
});

test('a failed page is requested again, and a failed refresh keeps the rows', async () => {
  const store = await twoPages();
  const failing = store.load();
  store.asked[2]!.fail();
  await expect(failing).rejects.toThrow('no network');
  // `pageNo` is back at 2, the last page that was loaded, so another `load` asks for page 3 again.
  expect([store.pageNo, store.refreshState, store.failedPage]).toEqual([2, RefreshState.Idle, 'next']);

  const refresh = store.load(true);
  store.asked[3]!.fail();
  await expect(refresh).rejects.toThrow('no network');
  const next = store.load();
  // An empty page means the end of the list, hence `NoMoreData` below.
  store.asked[4]!.answer();
  await next;
  expect([store.asked[4]!.page, shown(store), store.refreshState]).toEqual([
    3,
    '1 2 3',
    RefreshState.NoMoreData,
  ]);
});

// Each case changes the question itself. Unlike after a failed refresh, the old rows would no
// longer match what the list claims to show.
test.each<[string, (store: BillStore) => void]>([
  ['search', (store) => store.setSearchText('coat')],
  [
    'sort',
    (store) => {
      store.sortItems = sortItemsOf([['money', 'Money']]);
    },
  ],
  ['filter', (store) => store.changeFilterParam('custname', '7')],
])('a failed %s drops the old rows and sums, and the next load starts at page 1', async (_, change) => {
  const store = await twoPages();
  change(store);
  const failing = store.load(true);
  store.asked[2]!.fail();
  await expect(failing).rejects.toThrow('no network');
  expect([shown(store), store.bottomItems, store.failedPage]).toEqual(['', [], 'first']);
  // A plain `load` normally asks for a following page. With no page of the new query loaded, it
  // asks for the first one, with the same question.
  void store.load();
  expect(store.asked[3]).toMatchObject({ page: 1, question: store.asked[2]!.question });
});

// Outer spaces are cut. Inner spaces go only from the long number, so it can be typed in groups,
// while a name and `12 34` keep theirs.
test.each([
  [' Ann Lee ', 'Ann Lee'],
  ['138 0013 8000', '13800138000'],
  ['12 34', '12 34'],
])('a search for "%s" sends "%s"', (typed, sent) => {
  const store = new BillStore();
  store.setSearchText(typed);
  void store.load(true);
  expect(store.asked[0]!.question.searchText).toBe(sent);
});

describe('the sums', () => {
  // The changes below give the test no promise for the request of new sums. `setImmediate` runs
  // after the promise callbacks already queued, by which time that request has been made or its
  // answer handled.
  const settle = () => new Promise((resolve) => setImmediate(resolve));

  // `forEach` gets `store` as its second argument because the method is passed unbound and would
  // otherwise lose its `this`. Both removals happen in one turn and share a single request.
  test.each<[string, (store: BillStore) => void, number]>([
    ['once after two rows are removed', (store) => ['1', '2'].forEach(store.removeItemForKey, store), 1],
    [
      'after a record changes',
      (store) => store.updateItemPropsForItem(store.getItemFormModel({ id: '1', num: '5' })),
      1,
    ],
    [
      'not after a row is checked',
      (store) => store.updateItemPropsForItem({ ...store.rows[0]!, checked: true }),
      0,
    ],
  ])('are requested %s', async (_, change, requests) => {
    const store = await twoPages();
    change(store);
    await settle();
    // Skips the two requests of `twoPages`. Sums come with a first page, so a request for them has
    // page 1; `Array(0)` stands for no request.
    expect(store.asked.slice(2).map(({ page }) => page)).toEqual(Array(requests).fill(1));
  });

  test('are replaced without touching the rows, and hidden if the request fails', async () => {
    const store = await twoPages();
    store.removeItemForKey('1');
    await settle();
    // Three records are answered, but only the sum becomes 3. The rows stay `2 3` and `pageNo`
    // stays 2.
    store.asked[2]!.answer('7', '8', '9');
    await settle();
    expect([shown(store), store.bottomItems[0]?.titleValue, store.pageNo]).toEqual(['2 3', '3', 2]);
    store.removeItemForKey('2');
    await settle();
    // The sum on display still counts the removed row, so after a failure it is hidden rather than
    // kept.
    store.asked[3]!.fail();
    await settle();
    expect(store.bottomItems).toEqual([]);
  });
});

test('removing a row does not make the next page skip a record', async () => {
  const store = await twoPages();
  store.removeItemForKey('1');
  // With one record gone, the later ones move up by one place, and the first of page 3 is now the
  // last of page 2. Page 2 is therefore asked for again: record 2 is already shown and only 4 is
  // added. After that, paging goes on with page 3.
  const again = store.load();
  store.asked[2]!.answer('2', '4');
  await again;
  expect([store.asked[2]!.page, shown(store)]).toEqual([2, '2 3 4']);
  const next = store.load();
  const last = store.asked.at(-1)!;
  expect(last.page).toBe(3);
  last.answer();
  await next;
});

test('a changed row replaces itself, even next to a row with the same key', async () => {
  const store = new BillStore();
  store.useArray = true;
  const loading = store.load(true);
  store.asked[0]!.answer('1', '1', '2');
  await loading;
  const titles = () => store.rows.map(({ title }) => title);
  // Rows 0 and 1 both have the key 1, so the key alone could not tell which one to replace. The
  // copy of row 1 changes row 1 only.
  store.updateItemPropsForItem({ ...store.rows[1]!, title: 'open' });
  expect(titles()).toEqual([undefined, 'open', undefined]);
  // This item is built anew instead of copied from a shown row, and it replaces the row with its
  // key.
  store.updateItemPropsForItem({ ...store.getItemFormModel({ id: '2' }), title: 'new' });
  expect(titles()).toEqual([undefined, 'open', 'new']);
});

test('a list either allows duplicates, or shows each record once and drops those without an id', async () => {
  const store = new BillStore();
  store.useArray = true;
  const loading = store.load(true);
  store.asked[0]!.answer('1', '2', '1');
  await loading;
  expect(shown(store)).toBe('1 2 1');
  // Takes effect on the rows already loaded, without a new request.
  store.enableDeduplicate = true;
  expect(shown(store)).toBe('1 2');
  const again = store.load(true);
  store.asked[1]!.answer('1', '', '1');
  await again;
  expect(shown(store)).toBe('1');
});

test("default filter values apply only to the list's own rows", () => {
  const store = new BillStore();
  const setUp = jest.spyOn(store, 'setUpFilterSearchData');
  // `unknown` has no row in this list and is left out. For `custname`, the text `Ann` goes to the
  // filter rows and `7` to the query.
  store.defaultFilterUpdate({ unknown: { paramValue: '1' }, custname: { value: 'Ann', paramValue: '7' } });
  expect(setUp.mock.calls).toEqual([[undefined], [{ custname: 'Ann' }]]);
  expect(store.getFilterParam()).toEqual({ custname: '7' });
});

test('the query that closes the detail beside the list changes with a confirmed filter, not with edits', () => {
  const store = new BillStore();
  const onChange = jest.fn();
  // The structural comparison keeps the reaction quiet when the signature is a new object with
  // equal content.
  const stop = reaction(() => getPageTableFilterSignature(store), onChange, { equals: comparer.structural });
  const edit = () => store.updateFilterRow('custname', { value: 'Ann', paramValue: '7' });
  edit();
  store.onLoadFilterDataFromCache();
  expect(onChange).not.toHaveBeenCalled();
  edit();
  // Confirming is what puts the edited value into the signature, so the reaction runs once here.
  store.onFilterConfirm(store.filterSections);
  expect(onChange).toHaveBeenCalledTimes(1);
  // Ends the reaction, which would otherwise go on observing the store.
  stop();
});
