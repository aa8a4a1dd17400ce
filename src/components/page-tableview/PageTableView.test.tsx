import { setTimeout } from 'node:timers/promises';
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { NavigationContext } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { type ReactElement, useLayoutEffect } from 'react';
import { SearchType } from '@/components/list-filter/filterRow';
import { UserStore } from '@/core/session/UserStore';
import { type ListQuestion, PageTableBaseStore, type SearchConfig } from './PageTableBaseStore';
import { PageTableView, type PageTableViewProps } from './PageTableView';

interface Bill {
  id: string;
}

/** A list of one page. */
class BillStore extends PageTableBaseStore<Bill> {
  readonly asked: ListQuestion[] = [];
  /** The results of the next loads. */
  answers: (string[] | Error)[] = [];

  async requestPage(question: ListQuestion) {
    if (this.pageNo > 1) return {};
    this.asked.push(question);
    const answer = this.answers.shift() ?? [];
    if (answer instanceof Error) throw answer;
    return { dataList: answer.map((id) => ({ id })) };
  }
  setUpFilterSearchData(): void {
    const option = (title: string, isSelected = false) => ({ title, paramValue: title, isSelected });
    this.setFilterRows([
      {
        key: 'state',
        type: SearchType.SearchTypeSingleSelect,
        title: 'State',
        data: [option('Open', true), option('Closed')],
      },
    ]);
  }
  getItemFormModel(originData: Bill) {
    return { key: originData.id, header: { title: `Bill ${originData.id}` }, originData };
  }
  protected getBottomItems() {
    return [{ title: 'Pieces', titleValue: 7 }];
  }
}

async function show(answers: BillStore['answers'], props: Partial<PageTableViewProps<Bill>> = {}) {
  const store = new BillStore();
  store.answers = answers;
  store.sortItems = sortItemsOf([
    ['default', 'Default'],
    ['money', 'Money'],
  ]);
  await draw(<PageTableView store={store} {...props} />);
  return store;
}

async function draw(page: ReactElement) {
  render(
    <LocalizationProvider>
      <NavigationContext value={{ addListener: () => () => {} } as never}>{page}</NavigationContext>
      <DialogHost />
    </LocalizationProvider>,
  );
  await act(async () => {});
}

function Screen({ store }: { store: BillStore }) {
  useLayoutEffect(() => store.setSearchText('coat'), [store]);
  return <PageTableView store={store} />;
}

const press = (text: string) => act(async () => fireEvent.press(await screen.findByText(text)));
const bills = () => screen.queryAllByText(/^Bill /).map(({ props }) => props.children);

beforeEach(() => {
  jest.spyOn(container.resolve(UserStore), 'canShowSumBar').mockReturnValue(true);
});

test('loads when it opens and when it is sorted', async () => {
  const store = await show([['1', '2'], ['2']]);
  expect(bills()).toEqual(['Bill 1', 'Bill 2']);
  await press('Money');
  expect(store.asked[1]?.sort).toEqual({ sortField: 'money', sortfieldOrder: 1 });
  expect(bills()).toEqual(['Bill 2']);
});

test('the first load uses the values that the screen sets in a layout effect', async () => {
  const store = new BillStore();
  await draw(<Screen store={store} />);
  expect(store.asked.map(({ searchText }) => searchText)).toEqual(['coat']);
});

test.each<[string, SearchConfig, number]>([
  ['in the search bar', {}, 1],
  ['at the end of the sort bar where the search bar is hidden', { hidden: true }, 1],
  ['in both where a page asks for it', { sortFilterHidden: false }, 2],
  ['nowhere where a page has none', { filterHidden: true, sortFilterHidden: true }, 0],
])('the filter button is %s', async (_, config, count) => {
  const store = await show([['1']]);
  act(() => store.updateSearchConfig(config));
  expect(screen.queryAllByLabelText('Filter')).toHaveLength(count);
});

test('a pause in typing searches once', async () => {
  const store = await show([['1'], ['2']]);
  const field = screen.getByTestId('list-search');
  for (const text of ['c', 'co', 'coat']) fireEvent.changeText(field, text);
  await waitFor(() => expect(bills()).toEqual(['Bill 2']));
  expect(store.asked.map(({ searchText }) => searchText)).toEqual(['', 'coat']);
});

test('a typed text is not searched for again if the list was sorted during the pause', async () => {
  const store = await show([['1'], ['2'], ['3']]);
  fireEvent.changeText(screen.getByTestId('list-search'), 'coat');
  await press('Money');
  await act(() => setTimeout(400));
  expect(store.asked.map(({ searchText }) => searchText)).toEqual(['', 'coat']);
});

test('a failed first page shows an error and can be retried', async () => {
  await show([new Error('No network'), ['1']]);
  expect(screen.getByText('No network')).toBeTruthy();
  await press('Try again');
  expect(bills()).toEqual(['Bill 1']);
});

test('loads with the filter that was confirmed', async () => {
  const store = await show([['1'], ['2']]);
  await act(async () => fireEvent.press(screen.getByLabelText('Filter')));
  await press('Closed');
  expect(store.asked).toHaveLength(1);
  await act(async () => fireEvent.press(screen.getByTestId('filter-confirm')));
  expect(store.asked[1]?.filter).toEqual({ state: 'Closed' });
  expect(bills()).toEqual(['Bill 2']);
});

test.each<[string, string[], Partial<PageTableViewProps<Bill>>, boolean]>([
  ['with rows', ['1'], {}, true],
  ['without rows', [], {}, false],
  ['while rows are checked', ['1'], { checkbox: true }, false],
])('sums %s', async (_, rows, props, isShown) => {
  await show([rows], props);
  expect(screen.queryAllByText('Pieces')).toHaveLength(isShown ? 1 : 0);
});

test('the filter button and the empty state show which filters are set', async () => {
  await show([[], []]);
  expect(screen.getByText('Nothing to show yet')).toBeTruthy();
  expect(screen.queryByTestId('filter-count')).toBeNull();
  await act(async () => fireEvent.press(screen.getByLabelText('Filter')));
  await press('Closed');
  await act(async () => fireEvent.press(screen.getByTestId('filter-confirm')));
  expect(screen.getByText(/Nothing matches the filter\sState: Closed/)).toBeTruthy();
  expect(screen.getByTestId('filter-count')).toHaveTextContent('1');
});
