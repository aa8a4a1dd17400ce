import { container } from '@client/base/container/storeContainer';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Theme, ThemeContext, useTheme } from '@client/base/theme/theme';
import { PaneOverlayContext } from '@client/base/window/PaneOverlayContext';
import { usePanePopup } from '@client/base/window/usePanePopup';
import { deviceInfo } from '@client/platform/device/simulator';
import {
  NavigationContainer,
  type NavigationProp,
  type ParamListBase,
  useNavigation,
  useRoute,
} from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { Dimensions, Text, View } from 'react-native';
import { useBackRequest } from '@/components/navigation-header/useBackRequest';
import { UserStore } from '@/core/session/UserStore';
import { deviceTheme } from '@/theme/deviceTheme';
import { DetailStackContext, type DetailStackProps } from './DetailStackContext';
import { leftTheList } from './detailSelection';
import { goodsColumnCount } from './goodsColumns';
import { LandscapeSplitContainer } from './LandscapeSplitContainer';
import { openListDetail, shouldUseListSplit } from './listSplit';
import { PaneThemeProvider } from './PaneThemeProvider';
import { useReportNavigate, withReportSplit } from './reportSplit';
import { calcSplitPaneWidths } from './splitLayout';
import { getSplitStyles } from './splitStyles';
import { type SplitPane, SplitPaneContext, useSplitPane } from './useSplitPane';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const Main = createStackNavigator();
const Details = createStackNavigator();

function DetailStack({ emptyPage }: DetailStackProps) {
  return (
    <Details.Navigator
      initialRouteName={emptyPage.name}
      screenOptions={{ headerShown: false, animation: 'none' }}
    >
      <Details.Screen name={emptyPage.name} getComponent={emptyPage.getComponent} />
      <Details.Screen name="NewBillDetail" component={Bill} />
      <Details.Screen name="Line" component={Bill} />
      <Details.Screen name="SaleBillForm" component={Form} />
    </Details.Navigator>
  );
}

function Bill() {
  const { pane, paneWidth } = useSplitPane();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { id } = useRoute().params as { id: string };
  return (
    <View>
      <Text>{`bill ${id} in ${pane} ${paneWidth}`}</Text>
      <Text onPress={() => navigation.navigate('Line', { id: 'next' })}>deeper</Text>
      <Text onPress={() => navigation.navigate('Scanner')}>scan</Text>
      <Text onPress={() => navigation.goBack()}>back</Text>
    </View>
  );
}

const askToLeave = jest.fn();

function Form() {
  useBackRequest((done, quietly) => {
    done(false);
    if (!quietly) askToLeave();
  }, undefined);
  return <Text>unsaved</Text>;
}

let list: SplitPane;

function List() {
  list = useSplitPane();
  return <Text>{`list ${list.pane} ${list.selectedKey}`}</Text>;
}

const Scanner = () => <Text>scanner</Text>;

const Page = () => (
  <LandscapeSplitContainer enabled>
    <LandscapeSplitContainer enabled>
      <List />
    </LandscapeSplitContainer>
  </LandscapeSplitContainer>
);

const setWidth = (width: number) => {
  const window = { width, height: 800, scale: 1, fontScale: 1 };
  act(() => Dimensions.set({ window, screen: window }));
};

async function renderSplit(width = 1366) {
  setWidth(width);
  render(
    <LocalizationProvider>
      <NavigationContainer>
        <DetailStackContext value={DetailStack}>
          <Main.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
            <Main.Screen name="Page" component={Page} />
            <Main.Screen name="Scanner" component={Scanner} />
          </Main.Navigator>
        </DetailStackContext>
      </NavigationContainer>
    </LocalizationProvider>,
  );
  await screen.findByText(/^list/);
  settle();
}

/** Stack transitions finish asynchronously. */
const settle = () => act(() => jest.runAllTimers());

function open(id: string, route: 'NewBillDetail' | 'SaleBillForm' = 'NewBillDetail') {
  act(() => list.openDetail(route, { id }));
  settle();
}

function press(text: string) {
  fireEvent.press(screen.getAllByText(text).at(-1)!);
  settle();
}

test("a row's detail opens beside its list, with its own history", async () => {
  await renderSplit();
  expect(screen.getByText(/Choose an item/)).toBeVisible();
  open('1');
  expect(screen.getByText('bill 1 in right 910')).toBeVisible();
  expect(screen.getByText('list left 1')).toBeVisible();

  press('deeper');
  expect(screen.getByText('bill next in right 910')).toBeVisible();
  press('back');
  expect(screen.getByText('bill 1 in right 910')).toBeVisible();
  press('back');
  expect(screen.getByText('list left undefined')).toBeVisible();

  open('2');
  press('scan');
  expect(screen.getByText('scanner')).toBeVisible();
});

test('a detail closes when its row is removed, unless it has unsaved input', async () => {
  await renderSplit();
  const isOpen = () => list.selectedKey !== undefined;
  const { selection } = list;
  act(() => selection.onListDataChanged(['1', '2', '3']));
  const after = (change: () => void) => {
    open('2');
    act(change);
    settle();
    return isOpen();
  };
  expect(after(() => selection.onRemoved('1'))).toBe(true);
  expect(after(() => selection.onRemoved('2'))).toBe(false);
  expect(after(() => selection.onFilterChanged())).toBe(false);
  expect(after(() => selection.onListDataChanged(['1', '3']))).toBe(false);

  open('4', 'SaleBillForm');
  act(() => selection.onFilterChanged());
  // A question would interrupt the typing in the search field.
  expect(askToLeave).not.toHaveBeenCalled();
  open('5');
  expect(askToLeave).toHaveBeenCalledTimes(1);
  expect([list.selectedKey, screen.getByText('unsaved')]).toEqual(['4', expect.anything()]);
});

test('a detail whose row has left the list stays while another page is above it, and after that', async () => {
  await renderSplit();
  const { selection } = list;
  act(() => selection.onListDataChanged(['1', '2', '3']));
  open('2');
  press('deeper');
  act(() => selection.onListDataChanged(['1', '3']));
  settle();
  expect(screen.getByText('bill next in right 910')).toBeVisible();
  press('back');
  act(() => selection.onListDataChanged(['1']));
  settle();
  expect(screen.getByText('bill 2 in right 910')).toBeVisible();

  press('deeper');
  act(() => selection.onRemoved('2'));
  settle();
  expect(screen.getByText(/Choose an item/)).toBeVisible();
});

test("a window too narrow for a detail shows only the list and keeps the detail's state", async () => {
  await renderSplit();
  open('1');
  setWidth(690);
  expect(screen.getByText('list null undefined')).toBeVisible();
  expect(screen.queryByText(/^bill 1/)).toBeNull();
  setWidth(1366);
  expect(screen.getByText('bill 1 in right 910')).toBeVisible();
});

test("a pane has a phone's metrics and contains its pop-ups", async () => {
  const onPad = { ...deviceTheme, ...buildThemeMetrics(true), isPadLayout: () => true };
  const overlay = { getOrigin: async () => ({ pageX: 0, pageY: 60 }), show: jest.fn(), hide: jest.fn() };
  const renderIn = (pane: SplitPane['pane'], origin = overlay.getOrigin) =>
    renderHook(() => ({ theme: useTheme(), popup: usePanePopup() }), {
      wrapper: ({ children }) => (
        <ThemeContext value={onPad}>
          <SplitPaneContext value={{ ...list, pane, paneWidth: 455 }}>
            <PaneOverlayContext value={pane && { ...overlay, getOrigin: origin }}>
              <PaneThemeProvider>{children}</PaneThemeProvider>
            </PaneOverlayContext>
          </SplitPaneContext>
        </ThemeContext>
      ),
    }).result.current;

  const inPane = renderIn('left');
  expect([inPane.theme.isPadLayout(), inPane.theme.list.listHeightMd, inPane.theme.fixFont(15)]).toEqual([
    false,
    50,
    15,
  ]);
  expect(await inPane.popup.getTopInPane(200)).toBe(140);
  inPane.popup.showInPane(<Text>dates</Text>);
  inPane.popup.hidePopup();
  expect([overlay.show.mock.calls.length, overlay.hide.mock.calls.length]).toEqual([1, 1]);

  const unmeasured = renderIn('left', () => Promise.reject(new Error('gone')));
  expect(await unmeasured.popup.getTopInPane(200)).toBeNull();
  unmeasured.popup.hidePopup();
  expect(overlay.hide).toHaveBeenCalledTimes(1);

  const alone = renderIn(null);
  expect(alone.theme).toBe(onPad);
  expect([alone.popup.inPane, await alone.popup.getTopInPane(200)]).toEqual([false, null]);
});

test('a list outside a split navigates itself; a detail stays in its pane', () => {
  const navigation = { navigate: jest.fn() };
  const openDetail = jest.fn();
  const openFrom = (pane: SplitPane['pane'], enabled = true) =>
    openListDetail({ pane, openDetail }, navigation, enabled, 'NewBillDetail', { id: '1' }, '1');
  expect([openFrom(null), openFrom('left', false), openFrom('left'), openFrom('right')]).toEqual([
    false,
    false,
    true,
    true,
  ]);
  expect(openDetail.mock.calls).toEqual([['NewBillDetail', { id: '1' }, '1']]);
  expect(navigation.navigate.mock.calls).toEqual([['NewBillDetail', { id: '1' }]]);
});

test('a report opens pages with parameters beside it, each under its own key', () => {
  const userStore = container.resolve(UserStore);
  deviceInfo.isTablet = true;
  const on = (code: string) => ({ code, name: '', value: 1 });
  userStore.setPersonalSetting([{ title: '', data: [on('ipad_separate'), on('landscape_list_split')] }]);
  const navigation = { navigate: jest.fn() };
  const openDetail = jest.fn();
  const { result } = renderHook(() => useReportNavigate(navigation), {
    wrapper: ({ children }) => (
      <SplitPaneContext value={{ ...list, pane: 'left', openDetail }}>{children}</SplitPaneContext>
    ),
  });
  const circular: Record<string, unknown> = {};
  circular.self = circular;
  result.current('SaleBillForm', { id: '12' });
  result.current('SaleBillForm', circular);
  result.current('SaleBillForm', {}, 7);
  result.current('SaleBillForm', undefined);
  expect(openDetail.mock.calls.map(([, , key]) => key)).toEqual([
    'SaleBillForm:{"id":"12"}',
    'SaleBillForm',
    '7',
  ]);
  expect(navigation.navigate.mock.calls).toEqual([['SaleBillForm', undefined]]);
  expect(withReportSplit(Scanner).displayName).toBe('withReportSplit(Scanner)');
  deviceInfo.isTablet = false;
});

test.each([
  [1024, 380, 643],
  [1366, 455, 910],
  [1440, 480, 959],
  [2000, 480, 1519],
])('a window %i wide has panes of %i and %i', (width, left, right) => {
  expect(calcSplitPaneWidths(width)).toEqual({ left, right });
});

test.each([
  ['an editable bill has its form to itself', { kind: 'bill-editable', canEditBill: true }, false],
  ['a bill that is only read stands beside the list', { kind: 'bill-editable' }, true],
  ['the right to edit bills changes no other list', { canEditBill: true }, true],
  ['a screen may have its own reason', { extraBlock: true }, false],
  ['the setting is off', { listSplitOn: false }, false],
] as const)('%s', (_, conditions, expected) => {
  const usual = { horizontalMode: true, listSplitOn: true, kind: 'normal', canEditBill: false } as const;
  expect(shouldUseListSplit({ ...usual, extraBlock: false, ...conditions })).toBe(expected);
});

test.each([
  ['#FF5500', 'rgba(255,85,0,0.14)', 'rgb(255,231,219)'],
  ['#f50', 'rgba(255,85,0,0.14)', 'rgb(255,231,219)'],
  ['orange', '#fed', '#fed'],
])('the chosen row is tinted in %s', (primaryThemeColor, row, swipe) => {
  const colors = { ...deviceTheme.colors, primaryThemeColor, lightOrangeBackgColor: '#fed' };
  const styles = getSplitStyles({ ...deviceTheme, colors } as Theme);
  expect([styles.splitSelectedRow, styles.splitSelectedSwipeContent]).toEqual([
    { backgroundColor: row },
    { backgroundColor: swipe },
  ]);
});

test.each([
  ['deleted', ['a', 'c'], true],
  ['still there among new rows', ['x', 'a', 'b'], false],
  ['on a later page of a list that starts again', ['x', 'y'], false],
])('a row that is %s', (_, now, expected) => {
  expect(leftTheList(['a', 'b', 'c'], now, 'b')).toBe(expected);
});

test.each([
  [1024, true, false, 7],
  [1024, true, true, 5],
  [300, true, false, 3],
  [1024, false, false, 3],
  [1024, false, true, 2],
  [2000, true, false, 8],
])('goods at width %i, pad %s, big %s have %i columns', (width, padLayout, bigFont, columns) => {
  expect(goodsColumnCount(width, padLayout, bigFont)).toBe(columns);
});
