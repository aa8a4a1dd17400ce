/*
 * Runs the navigation functions against a real navigator tree and checks the route names in the
 * resulting state. Each test starts from a new tree whose container is bound as the main navigator
 * by its ref. The right pane is not bound by that, so the phone behaviour applies until a test
 * binds a pane itself. That binding lives in a module and outlasts the tree, so the test must also
 * remove it.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react-native';
import { setDetailsNavigator } from './detailsNavigator';
import * as nav from './masterDetailNav';
import { setMasterNavigator } from './masterNavigator';
import type { ScreenNavigation } from './Navigator';
import { useNavigation } from './useNavigation';

const Empty = () => null;
const Stack = createStackNavigator();
const Pane = createStackNavigator();
const Tabs = createBottomTabNavigator();

/**
 * Set whenever a `List` renders, so read it after the `act` that opens the page.
 */
let screen: ScreenNavigation;

const List = () => {
  screen = useNavigation();
  return null;
};

const MainTabs = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="HomeTab" component={Empty} />
    <Tabs.Screen name="ApplicationTab" component={Empty} />
  </Tabs.Navigator>
);

/** A list with a detail pane that also has the main stack's routes. */
const Split = () => (
  <Pane.Navigator>
    <Pane.Screen name="Empty" component={Empty} />
    <Pane.Screen name="IMWebView" component={Empty} />
    <Pane.Screen name="SaleBillForm" component={Empty} />
  </Pane.Navigator>
);

/**
 * The default is evaluated per call and also replaces an `undefined` argument: a pane without
 * state would yield the main stack's names.
 */
const routesIn = (state = nav.master_get_root_state()) => state?.routes.map(({ name }) => name);

beforeEach(() => {
  render(
    <NavigationContainer ref={setMasterNavigator}>
      <Stack.Navigator>
        <Stack.Screen name="HomeTab" component={MainTabs} />
        <Stack.Screen name="CustomerList" component={Split} />
        <Stack.Screen name="SaleBillForm" component={List} />
        <Stack.Screen name="IMWebView" component={List} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
});

test('on a phone each detail is pushed on the main stack, except a replacement', () => {
  act(() => nav.detail_push('IMWebView'));
  act(() => nav.detail_navigate('IMWebView'));
  act(() => nav.detail_reset('IMWebView'));
  expect(routesIn()).toEqual(['HomeTab', 'IMWebView', 'IMWebView', 'IMWebView']);
  act(() => nav.detail_replace('SaleBillForm', { id: '7' }));
  expect(nav.master_get_root_state()?.routes.at(-1)).toMatchObject({
    name: 'SaleBillForm',
    params: { id: '7' },
  });
  // Both the main stack and the tabs have a `HomeTab`. The outer one is found first, so the whole
  // stack is reset.
  act(() => nav.master_reset('HomeTab'));
  expect(routesIn()).toEqual(['HomeTab']);
});

test('details open in the right pane while it is mounted, other pages on the main stack', () => {
  act(() => nav.master_push('CustomerList'));
  // Index 1 is `CustomerList`, above `HomeTab`. A function, because each action yields a new
  // state.
  const pane = () =>
    nav.master_get_root_state()?.routes[1]?.state as ReturnType<ScreenNavigation['getState']>;
  const dispatch = nav.master_dispatch;
  // Stands in for the pane's own navigation object: actions enter at the root and reach the pane
  // by its state's key.
  setDetailsNavigator({ dispatch: (action) => dispatch({ ...action, target: pane()?.key }), getState: pane });
  act(() => nav.detail_push('IMWebView'));
  act(() => nav.detail_push('IMWebView'));
  expect(routesIn(pane())).toEqual(['Empty', 'IMWebView', 'IMWebView']);
  act(() => nav.detail_reset('SaleBillForm'));
  expect(routesIn(pane())).toEqual(['SaleBillForm']);
  act(() => nav.master_push('SaleBillForm'));
  expect(routesIn()).toEqual(['HomeTab', 'CustomerList', 'SaleBillForm']);

  act(() => nav.master_reset('HomeTab'));
  // Without this, `detail_push` would still choose the pane, which the reset has just unmounted.
  setDetailsNavigator(null);
  act(() => nav.detail_push('IMWebView'));
  expect(routesIn()).toEqual(['HomeTab', 'IMWebView']);
});

test('goes back to the first page of a name, or opens it', () => {
  act(() => nav.master_push('SaleBillForm'));
  const bill = screen;
  // The page is already on top, at index 1 of 1, so nothing is dispatched.
  act(() => nav.master_pop(bill, 'SaleBillForm'));
  expect(routesIn()).toEqual(['HomeTab', 'SaleBillForm']);
  for (let depth = 0; depth < 3; depth += 1) act(() => nav.master_push('IMWebView'));
  // The bill is at index 1 and the top page at index 4, so three pages are popped.
  act(() => nav.master_pop(screen, 'SaleBillForm'));
  expect(routesIn()).toEqual(['HomeTab', 'SaleBillForm']);
  act(() => nav.master_pop(screen, 'IMWebView', { targetUserId: '1' }));
  expect(nav.master_get_root_state()?.routes.at(-1)).toMatchObject({
    name: 'IMWebView',
    params: { targetUserId: '1' },
  });
});

test('a main tab is reached from any page', () => {
  act(() => nav.master_push('SaleBillForm'));
  // Only the tabs inside `HomeTab` have this route, so they get the action, and the main stack
  // returns to `HomeTab` to show them.
  act(() => nav.master_navigate('ApplicationTab'));
  const state = nav.master_get_root_state();
  expect(routesIn()).toEqual(['HomeTab']);
  expect(state?.routes[0]?.state?.index).toBe(1);
});

test('an image view opens the image browser from a screen or from a modal', () => {
  expect(nav.canOpenImageBrowser({ mode: 'modal' })).toBe(true);
  expect(nav.canOpenImageBrowser({ hasNavigation: true })).toBe(true);
  expect(nav.canOpenImageBrowser({ mode: 'page' })).toBe(false);
});
