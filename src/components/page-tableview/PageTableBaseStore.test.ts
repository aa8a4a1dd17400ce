import { RefreshState } from '@/components/refresh-list/RefreshState';
import { type ListQuestion, type PageAnswer, PageTableBaseStore } from './PageTableBaseStore';

interface Bill {
  id: string;
  num?: string;
}
type Answer = PageAnswer<Bill, { num: string }>;

interface Request {
  page: number;
  question: ListQuestion;
  answer(...ids: string[]): void;
  fail(): void;
}

class BillStore extends PageTableBaseStore<Bill, { num: string }> {
  asked: Request[] = [];

  protected requestPage(question: ListQuestion): Promise<Answer> {
    return new Promise((resolve, reject) => {
      this.asked.push({
        page: this.pageNo,
        question,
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

const shown = (store: BillStore) => store.rows.map(({ key }) => key).join(' ');

/** A store that shows pages 1 and 2. */
async function twoPages() {
  const store = new BillStore();
  const first = store.load(true);
  store.asked[0]!.answer('1', '2');
  await first;
  const second = store.load();
  store.asked[1]!.answer('3', '2');
  await second;
  return store;
}

test('a first page replaces rows and sums, a next page appends, and a repeated record keeps its position', async () => {
  const store = await twoPages();
  expect([shown(store), store.bottomItems[0]?.titleValue, store.pageNo]).toEqual(['1 2 3', '2', 2]);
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
  store.asked[2]!.answer('5', '6');
  expect(await slow).toEqual([{ id: '7' }]);
  expect([shown(store), store.refreshState]).toEqual(['7', RefreshState.Idle]);
});

test('a next page is dropped if a new first page was requested meanwhile', async () => {
  const store = await twoPages();
  const next = store.load();
  const first = store.load(true);
  store.asked[2]!.answer('4');
  store.asked[3]!.fail();
  await expect(first).rejects.toThrow('no network');
  expect(await next).toEqual([]);
  expect(shown(store)).toBe('1 2 3');
});

test('a failed page is requested again, and later pages use the query of the rows shown', async () => {
  const store = await twoPages();
  const failing = store.load();
  store.asked[2]!.fail();
  await expect(failing).rejects.toThrow('no network');
  expect([store.pageNo, store.refreshState, store.failedPage]).toEqual([2, RefreshState.Idle, 'next']);

  store.setSearchText('coat');
  const search = store.load(true);
  store.asked[3]!.fail();
  await expect(search).rejects.toThrow('no network');
  const next = store.load();
  expect(store.asked[4]).toMatchObject({ page: 3, question: { searchText: '' } });
  store.asked[4]!.answer();
  await next;
  expect(store.refreshState).toBe(RefreshState.NoMoreData);
});

test('removing a row does not make the next page skip a record', async () => {
  const store = await twoPages();
  store.removeItemForKey('1');
  const again = store.load();
  store.asked[2]!.answer('2', '4');
  await again;
  expect([store.asked[2]!.page, shown(store)]).toEqual([2, '2 3 4']);
  const next = store.load();
  expect(store.asked[3]!.page).toBe(3);
  store.asked[3]!.answer();
  await next;
});

test('a changed row replaces itself, even next to a row with the same key', async () => {
  const store = new BillStore();
  store.useArray = true;
  const loading = store.load(true);
  store.asked[0]!.answer('1', '1', '2');
  await loading;
  const titles = () => store.rows.map(({ title }) => title);
  store.updateItemPropsForItem({ ...store.rows[1]!, title: 'open' });
  expect(titles()).toEqual([undefined, 'open', undefined]);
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
  store.enableDeduplicate = true;
  expect(shown(store)).toBe('1 2');
  store.rowsList = [store.getItemFormModel({ id: '1' }), store.getItemFormModel({ id: '' })];
  expect(shown(store)).toBe('1');
});

test("default filter values apply only to the list's own rows", () => {
  const store = new BillStore();
  const setUp = jest.spyOn(store, 'setUpFilterSearchData');
  store.defaultFilterUpdate({ unknown: { paramValue: '1' }, custname: { value: 'Ann', paramValue: '7' } });
  expect(setUp.mock.calls).toEqual([[undefined], [{ custname: 'Ann' }]]);
  expect(store.getFilterParam()).toEqual({ custname: '7' });
});
