/*
 * Mounts a real stack navigator in which each page renders the header, and checks the back key, a
 * custom left item, the home button and the status bar. Tests hand props to a page through the
 * shared `header` variable, so it has to be set before the page is opened. Calls on `container`
 * come from outside any screen and stand for the back key, while the text "leave by itself" calls
 * `goBack` from within the page.
 */
import { NavigationContainer, type NavigationContainerRef, useNavigation } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, useState } from 'react';
import { StatusBar, Text } from 'react-native';
import { StatusBarDark } from '@/components/status-bar/FocusAwareStatusBar';
import { NavigationHeader, type NavigationHeaderProps } from './NavigationHeader';

const Stack = createStackNavigator();
const container = createRef<NavigationContainerRef<Record<string, undefined>>>();

let header: NavigationHeaderProps;

function Page({ route }: { route: { name: string } }) {
  // Keeps the props that were current when the page was opened. Without the state, a later change
  // of `header` would also reach the pages lower in the stack when they render again.
  const [props] = useState(header);
  const navigation = useNavigation();
  return (
    <>
      <NavigationHeader titleItem={route.name} {...props} />
      <Text onPress={() => navigation.goBack()}>leave by itself</Text>
    </>
  );
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Timers run in a second `act`, after the step has rendered, so that a transition it started has
 * ended before the next check.
 */
function go(step: () => void) {
  act(step);
  act(() => jest.runAllTimers());
}

function renderPages(...names: string[]) {
  header = {};
  render(
    <NavigationContainer ref={container}>
      <Stack.Navigator screenOptions={{ headerShown: false }}>
        {['HomeTab', 'List', 'Bill', 'Customer'].map((name) => (
          <Stack.Screen key={name} name={name} component={Page} />
        ))}
      </Stack.Navigator>
    </NavigationContainer>,
  );
  // `HomeTab` is the first screen and is open from the start, so `renderPages('List')` gives a
  // stack of two.
  for (const name of names) go(() => container.current?.navigate(name));
}

function openBill(props: NavigationHeaderProps) {
  renderPages('List');
  // Set after `List` is mounted, so only `Bill` gets these props.
  header = props;
  go(() => container.current?.navigate('Bill'));
}

const page = () => container.current?.getCurrentRoute()?.name;
const pressBackKey = () => go(() => container.current?.goBack());

test("the back key asks the page before leaving, but the page's own navigation does not", () => {
  const onGoBack = jest.fn();
  openBill({ leftItemHidden: true, onGoBack });
  pressBackKey();
  expect(page()).toBe('Bill');
  // The first argument of `onGoBack` is `done`. False drops the held action; true dispatches it
  // again, and the count of 1 below shows that this does not ask a second time.
  go(() => onGoBack.mock.lastCall![0](false));
  expect(page()).toBe('Bill');
  go(() => onGoBack.mock.lastCall![0](true));
  expect([page(), onGoBack.mock.calls.length]).toEqual(['List', 1]);

  openBill({ onGoBack });
  go(() => fireEvent.press(screen.getAllByText('leave by itself').at(-1)!));
  expect([page(), onGoBack.mock.calls.length]).toEqual(['List', 1]);
});

test('the back key triggers a custom left item', () => {
  const cancel = jest.fn();
  openBill({ leftItem: <Text onPress={cancel}>Cancel</Text> });
  pressBackKey();
  expect([page(), cancel.mock.calls.length]).toEqual(['Bill', 1]);
});

test('a page deep in the stack has a home button', () => {
  renderPages('List');
  expect(screen.queryByTestId('header_home')).toBeNull();
  // `List` has index 1 in the stack and no home button; `Bill` has index 2, the least depth that
  // gets one.
  go(() => container.current?.navigate('Bill'));
  go(() => fireEvent.press(screen.getByTestId('header_home')));
  expect([page(), container.current?.getRootState()?.routes.length]).toEqual(['HomeTab', 1]);
});

test('the home button asks every page that it would close', () => {
  const bill = jest.fn();
  openBill({ onGoBack: bill });
  header = {};
  // The stack is now HomeTab, List, Bill, Customer. Going home closes the upper three, so `Bill`
  // is asked although `Customer` is on top.
  go(() => container.current?.navigate('Customer'));
  // Covered pages stay mounted, and `Bill` has a home button too; the last match belongs to the
  // top page.
  const pressHome = () => go(() => fireEvent.press(screen.getAllByTestId('header_home').at(-1)!));
  pressHome();
  expect(page()).toBe('Customer');
  go(() => bill.mock.lastCall![0](false));
  expect(page()).toBe('Customer');

  // `Customer` has no `onGoBack`, so it closes at once. The second question comes from pressing
  // home on `Bill` itself, which makes two calls in all.
  go(() => container.current?.goBack());
  pressHome();
  expect(page()).toBe('Bill');
  go(() => bill.mock.lastCall![0](true));
  expect([page(), bill.mock.calls.length]).toEqual(['HomeTab', 2]);
});

test('the top page controls the status bar', () => {
  const styles = () => screen.UNSAFE_queryAllByType(StatusBar).map(({ props }) => props.barStyle);
  renderPages();
  header = { statusBarStyle: 'light-content' };
  go(() => container.current?.navigate('List'));
  header = {};
  go(() => container.current?.navigate('Bill'));
  // `List` is still mounted below with its light style, yet only one status bar is rendered, the
  // one of `Bill`.
  expect(styles()).toEqual(['dark-content']);
  pressBackKey();
  expect(styles()).toEqual(['light-content']);

  // Rendered without any navigator, the component still applies its own `barStyle`.
  render(<StatusBarDark barStyle="light-content" />);
  expect(styles()).toEqual(['light-content']);
});
