/*
 * Runs the filter drawer against a real `SlideFilterStore` and the rendered `DialogHost`, with
 * mocks for navigation and confirmation. A test edits or presses a row, takes the callback that
 * the drawer passed to `navigate`, and calls it in place of a picker page. The outcome is read
 * from the store's parameters or from the screen. Time is faked, so `settle` has to run after a
 * step that opens or closes a sheet, before the next look at the screen.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { slideModal } from '@client/base/dialogs/slideModal';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { Navigation } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { type FilterRow, SearchPushType, SearchType } from './filterRow';
import { inputRow, pickerRow, styleSearchRow, todayRow } from './rowMakers';
import { SlideFilterStore } from './SlideFilterStore';
import { type FilterDrawerOptions, showFilterDrawer } from './showFilterDrawer';

// Jest's default window is as wide as a tablet, where pickers open in a side panel.
deviceInfoUtil.isTablet = false;

/** Opens a drawer with the rows. Its pickers open through `navigate`. */
async function open(...rows: FilterRow[]) {
  const store = new SlideFilterStore(container.resolve(BizParamsStore), container.resolve(UserStore), {});
  // The rows must be in the store first, because `showFilterDrawer` goes through `filterSections`
  // at once to bring their dates up to today.
  store.resetFilter(rows);
  const navigate = jest.fn();
  const onConfirm = jest.fn();
  const focusListeners = new Set<() => void>();
  // The event name is ignored. The returned function removes the listener, which the drawer relies
  // on to stop waiting once it has reopened.
  const addListener = (_: string, listener: () => void) => {
    focusListeners.add(listener);
    return () => focusListeners.delete(listener);
  };
  const navigation = { navigate, addListener } as unknown as Navigation;
  render(<DialogHost />, { wrapper: LocalizationProvider });
  act(() => showFilterDrawer({ store, navigation, onConfirm, disableCheckMultiShop: true }));
  await settle();
  const goBack = async () => {
    act(() => {
      // The loop runs over a copy, since a listener that reopens the drawer removes itself from
      // the set meanwhile.
      for (const listener of [...focusListeners]) listener();
    });
    await settle();
  };
  return { store, navigate, navigation, onConfirm, goBack };
}

/** Waits for sheet transitions. */
const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));

/**
 * The text must match exactly one element, or `getByText` throws. Await the result, so that a
 * sheet opened or closed by the press has finished moving.
 */
function press(text: string) {
  fireEvent.press(screen.getByText(text));
  return settle();
}

beforeEach(() => {
  // `settle` can only advance faked timers, and the test of the next day also moves the faked
  // clock.
  jest.useFakeTimers();
});

test('the drawer reopens with the picked value and the previously typed text', async () => {
  const { store, navigate, onConfirm } = await open(
    inputRow('rem', 'Note'),
    pickerRow('dwid', SearchPushType.SearchPushTypeCustomer, 'Customer'),
  );
  fireEvent.changeText(screen.getByPlaceholderText('Enter note'), 'urgent');
  await press('Select customer');
  // The mocked `navigate` brings no new layer to the front, so the drawer takes the picker for a
  // page and hides itself.
  expect(screen.queryByText('Customer')).toBeNull();
  const [route, { completeHanlder }] = navigate.mock.calls[0];
  expect(route).toBe('CustomerSelect');
  act(() => completeHanlder([{ id: 7, title: 'Ann' }]));
  await settle();
  expect(screen.getByText('Ann')).toBeTruthy();
  await press('Confirm');
  // The reopened drawer is a second one with the same `onConfirm`, and only the confirmed one may
  // call it.
  expect(onConfirm).toHaveBeenCalledTimes(1);
  expect(store.getFilterParam()).toEqual({ rem: 'urgent', dwid: 7 });
});

test('a reset stays after a value is picked, also for a row that starts without dates', async () => {
  const { store } = await open(
    { key: 'marketdate', type: SearchType.SearchTypeDate, title: 'Market date' },
    pickerRow('dwid', SearchPushType.SearchPushTypeCustomer, 'Customer'),
  );
  store.updateFilterRow('marketdate', { start: '2026-01-01', end: '2026-01-31' });
  await press('Confirm');

  const navigate = jest.fn();
  // This navigation has no `addListener`, which is optional, so only the picker's callback can
  // reopen the drawer.
  act(() => showFilterDrawer({ store, navigation: { navigate }, onConfirm: jest.fn() }));
  await settle();
  await press('Reset');
  await press('Select customer');
  // Reopening restores the edits as they were at the press on the customer row. These must include
  // the cleared dates, or the January range confirmed before would come back.
  act(() => navigate.mock.calls[0][1].completeHanlder([{ id: 7, title: 'Ann' }]));
  await settle();
  await press('Confirm');
  expect(store.getFilterParam()).toEqual({ dwid: 7 });
});

test('edits stay if a picker page is left without a choice, and are dropped with the drawer', async () => {
  const { store, navigate, goBack } = await open(
    inputRow('rem', 'Note'),
    pickerRow('dwid', SearchPushType.SearchPushTypeCustomer, 'Customer'),
  );
  fireEvent.changeText(screen.getByPlaceholderText('Enter note'), 'urgent');
  await press('Select customer');
  expect(navigate).toHaveBeenCalledTimes(1);
  // Hiding the drawer reloads the cached rows, so the typed text is out of the store while the
  // picker page is open. The drawer keeps it aside in `edits`.
  expect(store.getFilterParam()).toEqual({});

  await goBack();
  expect(screen.getByDisplayValue('urgent')).toBeTruthy();
  // The first return removed the focus listener, so another focus event must not stack a second
  // drawer on the first.
  await goBack();
  act(() => void slideModal.hide());
  await settle();
  // Each opened drawer has its own `keepsEdits`, which is still false here, so hiding it drops the
  // restored text.
  expect(store.getFilterParam()).toEqual({});
});

test('a row that its page answers without a picker leaves one drawer open', async () => {
  const { store, navigation } = await open();
  act(() => void slideModal.hide());
  await settle();
  store.resetFilter([
    { ...pickerRow('dwid', SearchPushType.SearchPushTypeCustomer, 'Customer'), searchPushType: undefined },
  ]);
  // The answer comes synchronously, while the drawer still counts as open, so `reopen` returns
  // early and the drawer is never hidden.
  const openPicker: FilterDrawerOptions['openPicker'] = (_, onChosen) =>
    onChosen({ value: 'Ann', paramValue: 7 });
  act(() => showFilterDrawer({ store, navigation, openPicker, onConfirm: jest.fn() }));
  await settle();
  await press('Select customer');
  await press('Confirm');
  // A second drawer underneath would still show its button here.
  expect(screen.queryByText('Confirm')).toBeNull();
  expect(store.getFilterParam()).toEqual({ dwid: 7 });
});

test('a typed style is not ignored if it was not chosen from the matches', async () => {
  const { store, onConfirm } = await open(styleSearchRow('styleid'));
  fireEvent.changeText(screen.getByPlaceholderText(/style/i), 'coat');
  await press('Confirm');
  expect(onConfirm).not.toHaveBeenCalled();
  // Stands for a choice from the matches: it sets `paramValue` along with the text, and the next
  // press on "Confirm" goes through.
  act(() => store.updateFilterRow('styleid', { value: 'Coat', paramValue: '10001' }));
  await press('Confirm');
  expect(store.getFilterParam()).toEqual({ styleid: '10001' });
});

test('on the next day, the drawer and its reset show the dates that "Confirm" applies', async () => {
  const { store, navigate } = await open(todayRow());
  await press('Confirm');
  const yesterday = dateUtil.currentDate();
  // Moves the clock on by 24 hours, so the confirmed dates are now those of yesterday.
  jest.setSystemTime(Date.now() + 86_400_000);
  const today = dateUtil.currentDate();
  act(() => showFilterDrawer({ store, navigation: { navigate }, onConfirm: jest.fn() }));
  await settle();
  expect(store.getFilterParam()).toEqual({ prodate1: today, prodate2: today });
  // "All" opens both ends of the range, so the reset has something to undo and must bring back
  // today, not the confirmed day.
  await press('All');
  await press('Reset');
  expect(store.getFilterParam()).toEqual({ prodate1: today, prodate2: today });
  act(() => void slideModal.hide());
  await settle();
  // The rows that are still listed open with these.
  expect(store.getFilterParam()).toEqual({ prodate1: yesterday, prodate2: yesterday });
});

const SHOPS = [
  { id: 1, title: 'West' },
  { id: 2, title: 'East' },
];
/**
 * The brand's parameter is the `sid` in `originData`, so the row gets "b5" and not the id 5.
 */
const BRAND = [{ id: 5, title: 'Linen', originData: { sid: 'b5' } }];
const COLORS = [
  { sid: 'c1', name: 'Red' },
  { sid: 'c2', name: 'Blue' },
];

// A case lists the picker kind, extra row fields, the expected route, the name of the route
// parameter that holds the callback, what the page passes to it, and the resulting row. Several
// picks are joined by commas in the order given: West with id 1 and East with id 2 become
// "West,East" and "1,2".
test.each<[SearchPushType, Partial<FilterRow>, string, string, unknown, Partial<FilterRow>]>([
  [
    SearchPushType.SearchPushTypeShop,
    { canMultiple: true },
    'ShopSelect',
    'completeHanlder',
    SHOPS,
    { value: 'West,East', paramValue: '1,2' },
  ],
  [
    SearchPushType.SearchPushTypeBrand,
    {},
    'BrandSelect',
    'completeHanlder',
    BRAND,
    { value: 'Linen', paramValue: 'b5' },
  ],
  [
    SearchPushType.SearchPushTypeColor,
    {},
    'ColorSizeEdit',
    'callback',
    COLORS,
    { value: 'Red,Blue', paramValue: 'c1,c2' },
  ],
  [
    SearchPushType.SearchPushTypeMats,
    {},
    'SelectMats',
    'onChoose',
    [{ id: 's1', name: 'Coat' }],
    { value: 'Coat', paramValue: 's1' },
  ],
])(
  'a value of type "%s" is chosen on its picker page',
  async (kind, more, route, callback, picked, choice) => {
    const { store, navigate } = await open({
      key: 'k',
      type: SearchType.SearchTypeSearch,
      searchPushType: kind,
      title: 'Title',
      placeholder: 'Choose',
      ...more,
    });
    await press('Choose');
    expect(navigate.mock.calls[0]![0]).toBe(route);
    act(() => navigate.mock.calls[0]![1][callback](picked));
    await settle();
    expect(store.filterRowsMap.get('k')).toMatchObject(choice);
  },
);
