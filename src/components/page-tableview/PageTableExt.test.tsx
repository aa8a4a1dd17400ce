/*
 * Exercises the dated list store and its view through a small concrete store, with a local test
 * service answering the gallery requests. Some tests call the store directly and check filters,
 * export parameters, restored dates and chips. The others mount the view through `show` and press
 * what is on screen, then look at the rendered text, the store's rows or the parameters the
 * service received. All tests share one service and session, so checks on requests look at the
 * latest call.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { send } from '@client/base/request/send';
import { localStorage } from '@client/base/storage/localStorage';
import { type GalleryRow, galleryOps } from '@client/contract/gallery';
import { deviceInfo } from '@client/platform/device';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { sortItemsOf } from '@client/vek-component/list/sortItems';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { runInAction } from 'mobx';
import { View } from 'react-native';
import { SearchType } from '@/components/list-filter/filterRow';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../local-server/testing';
import type { ListQuestion } from './PageTableBaseStore';
import { PageTableExtBaseStore } from './PageTableExtBaseStore';
import {
  BillCenterTableModeCacheKey,
  PageTableExtView,
  type PageTableExtViewProps,
} from './PageTableExtView';

class ReportStore extends PageTableExtBaseStore<GalleryRow> {
  /**
   * Part of the storage key of a saved filter. Two stores with the same value share saved filters,
   * which the restore test relies on.
   */
  pageKey = 'report';
  pageSize = 3;
  protected searchParam = 'search';

  /**
   * With no keys, `loadLastFilter` returns before it reads storage, so the period stays at its
   * default.
   */
  constructor(private readonly savedKeys: string[] = []) {
    super();
    this.updateSearchConfig({ showDate: true });
    runInAction(() => {
      this.sortItems = sortItemsOf([['price', 'Price']]);
      this.columns = [
        { dataIndex: 'code', title: 'Code' },
        { dataIndex: 'amount', key: 'money', title: 'Amount' },
      ];
    });
  }
  setUpFilterSearchData(): void {
    this.setFilterRows([{ key: 'shop', type: SearchType.SearchTypeSearch, title: 'Shop' }]);
  }
  filterKeysShouldSaved() {
    return this.savedKeys;
  }
  protected async requestPage(question: ListQuestion) {
    // `pageNo` is read before anything is awaited, as `requestAt` resets it once this call
    // returns. The empty answer for page 2 has no records, which `isLastPage` takes as the end of
    // the list.
    return this.pageNo > 1
      ? {}
      : send(galleryOps.rows, { ...this.getCommonParam(), ...this.paramsOf(question) });
  }
  getItemFormModel(row: GalleryRow) {
    // The "Card" title appears only in list mode, so the tests use it to tell that cards are
    // shown.
    return { key: row.id, header: { title: `Card ${row.code}` }, tableData: { ...row }, originData: row };
  }
}

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  startTestSession(service);
});
afterAll(() => service.stop());
afterEach(() => jest.restoreAllMocks());

const today = dateUtil.currentDate();
const lastSort = () => {
  // Parameters arrive as text, so order 0 is compared as '0'. A sort that was not sent reads as
  // undefined.
  const { sortField, sortfieldOrder } = service.callsOf(galleryOps.rows).at(-1)!.params;
  return [sortField, sortfieldOrder];
};

function show(props: Partial<PageTableExtViewProps<GalleryRow>> = {}) {
  const store = new ReportStore();
  render(
    <LocalizationProvider>
      <PageTableExtView store={store} {...props} />
      <DialogHost />
    </LocalizationProvider>,
  );
  return store;
}

test('the dates are added on request, also when empty, and an export gets the whole query', () => {
  const store = new ReportStore();
  store.setDate('2024-01-01', '');
  store.changeFilterParam('shop', '7', 'Market');
  // The empty label becomes undefined on its way to the base class, so the value changes to 8
  // while the label stays "Market".
  store.changeFilterParam('shop', '8', '');
  store.setSearchText('coat');
  expect(store.filterRowsMap.get('shop')?.value).toBe('Market');
  expect(store.getFilterParam()).toEqual({ shop: '8' });
  expect(store.getFilterParam({ splitDate: true, dateKey: 'optime' })).toEqual({
    shop: '8',
    optime1: '2024-01-01',
    optime2: '',
  });
  // `getPdfParam` goes through `getQuestion`, which adds the dates under `prodate` because
  // `showDate` is on. The open end is sent as an empty text.
  expect(store.getPdfParam()).toEqual({
    ...{ sortField: 'price', sortfieldOrder: 0, search: 'coat' },
    ...{ shop: '8', prodate1: '2024-01-01', prodate2: '' },
  });
});

test('a named period is restored on the next visit', async () => {
  const start = dayjs().subtract(6, 'day').format('YYYY-MM-DD');
  const first = new ReportStore(['prodate1', 'prodate2']);
  first.setDate(start, today);
  // Loading the first page is what saves the filters. Both date keys map to one storage key,
  // `listFilter_report_prodate`.
  await first.load(true);
  const next = new ReportStore(['prodate1', 'prodate2']);
  await next.prepareFilter();
  expect(next.DateItem).toEqual({ start, end: today });
  expect(service.callsOf(galleryOps.rows).at(-1)?.params['prodate1']).toBe(start);
});

test('only positive amounts become pay-method chips', () => {
  // Zero and -3 fail the check for more than 0, and `other` has no title in `payType`.
  // `toMatchObject` also compares array lengths, so a second chip would fail the test.
  expect(new ReportStore().getPayMethods({ cash: '12.5', card: 0, remit: -3, other: 9 })).toMatchObject([
    { type: 'cash', value: '¥12.5' },
  ]);
});

test('a failed reload after a change of dates is reported, and leaves no old rows', async () => {
  show();
  // The first load must finish before the failure is set up, or there would be no old rows to
  // lose.
  await screen.findAllByText(/^Card/);
  service.fail(galleryOps.rows, { code: -1, msg: 'Too long a period' });
  act(() => screen.UNSAFE_getByType(ListSearchBar).props.onDateChange({ start: '2020-01-01', end: today }));
  await screen.findByText('Too long a period');
  expect(screen.queryByText(/^Card/)).toBeNull();
});

test('an empty list names its period, and offers to change it', async () => {
  const place = jest.spyOn(View.prototype as unknown as View, 'measureInWindow');
  // Gives the measured view a fixed position and size, as the test renderer does no layout.
  place.mockImplementation((tell) => tell(10, 80, 100, 30));
  service.change(galleryOps.rows, { dataList: [] });
  show();
  await screen.findByText('Nothing found\nDate: Today');
  fireEvent.press(screen.getByText('Change period'));
  fireEvent.press(await screen.findByText('Yesterday'));
  fireEvent.press(screen.getByText('Confirm'));
  await screen.findAllByText(/^Card/);
});

test('a tablet restores the table mode, which sorts by its columns until the list mode is back', async () => {
  jest.replaceProperty(deviceInfo, 'isTablet', true);
  await localStorage.save({ key: BillCenterTableModeCacheKey, data: 'table' });
  show();
  await screen.findByText('Amount');
  // Table mode takes its sort from the columns, and none has been pressed yet, so the `price` sort
  // of the list is not sent.
  await waitFor(() => expect(lastSort()).toEqual([undefined, undefined]));
  for (const sort of [
    ['money', '0'],
    ['money', '1'],
  ]) {
    fireEvent.press(screen.getByText('Amount'));
    // Each press builds on the column's current order, so its request is awaited before the next
    // press: first 0, then 1.
    await waitFor(() => expect(lastSort()).toEqual(sort));
  }
  fireEvent.press(screen.getByLabelText('Show as list'));
  await waitFor(() => expect(lastSort()).toEqual(['price', '0']));
  await screen.findAllByText(/^Card/);
  expect(await localStorage.load({ key: BillCenterTableModeCacheKey })).toBe('list');
});

test.each([false, true])('in select mode a press checks its row (oldStyle: %s)', async (oldStyle) => {
  const onCheckedClick = jest.fn();
  const store = show({ oldStyle, onCheckedClick });
  await screen.findAllByText(/^Card/);
  act(() =>
    runInAction(() => {
      store.isSelectMode = true;
    }),
  );
  fireEvent.press(screen.getAllByRole('checkbox')[1]!);
  // `rows` holds copies with `selectMode` and `checked` set, so the list is read again after the
  // press. The page size of 3 gives the three entries.
  expect(store.rows.map(({ checked, selectMode }) => [Boolean(checked), selectMode])).toEqual([
    [false, true],
    [true, true],
    [false, true],
  ]);
  const { originData } = store.rows[1]!;
  expect(onCheckedClick).toHaveBeenCalledWith(originData.id, true, originData);
});
