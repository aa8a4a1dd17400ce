/*
 * Runs the navigation functions on real stack and tab navigators and reads the outcome from the
 * root state. A new tree is rendered before each test, and its container's ref registers it as the
 * main navigator, so the stack starts at `HomeTab`. The right pane is registered by hand in the
 * one test that needs it. Calls that navigate are wrapped in `act`, so that React has applied the
 * change before the state is read.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, render } from '@testing-library/react-native';
import { setDetailsNavigator } from './detailsNavigator';
import * as nav from './masterDetailNav';
import { setMasterNavigator } from './masterNavigator';
import type { ScreenNavigation } from './Navigator';

const Empty = () => null;
const Stack = createStackNavigator();
const Pane = createStackNavigator();
const Tabs = createBottomTabNavigator();

/**
 * Overwritten whenever a `List` page renders. After a push it holds the new page's navigation
 * object, which `master_pop` needs as its starting point.
 */
let screen: ScreenNavigation;

const List = () => {
  screen = useNavigation() as unknown as ScreenNavigation;
  return null;
};

const MainTabs = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="HomeTab" component={Empty} />
    <Tabs.Screen name="TaskTab" component={Empty} />
  </Tabs.Navigator>
);

/** A list beside its details, which know the pages of the main stack, too. */
const Split = () => (
  <Pane.Navigator>
    <Pane.Screen name="Empty" component={Empty} />
    <Pane.Screen name="Detail" component={Empty} />
    <Pane.Screen name="Bill" component={Empty} />
  </Pane.Navigator>
);

/**
 * The default also applies to an undefined argument, so a pane that has no state yet would yield
 * the routes of the main stack.
 */
const routesIn = (state = nav.master_get_root_state()) => state?.routes.map(({ name }) => name);

beforeEach(() => {
  render(
    <NavigationContainer ref={setMasterNavigator}>
      <Stack.Navigator>
        <Stack.Screen name="HomeTab" component={MainTabs} />
        <Stack.Screen name="Split" component={Split} />
        <Stack.Screen name="Bill" component={List} />
        <Stack.Screen name="Detail" component={List} />
      </Stack.Navigator>
    </NavigationContainer>,
  );
});

test('on a phone each detail is a new page of the main stack, only a replacement is not', () => {
  act(() => nav.detail_push('Detail'));
  act(() => nav.detail_navigate('Detail'));
  // Without a pane even a reset adds a page, which gives the third `Detail` below.
  act(() => nav.detail_reset('Detail'));
  expect(routesIn()).toEqual(['HomeTab', 'Detail', 'Detail', 'Detail']);
  act(() => nav.detail_replace('Bill', { id: 7 }));
  expect(nav.master_get_root_state()?.routes.at(-1)).toMatchObject({ name: 'Bill', params: { id: 7 } });
  act(() => nav.master_reset('HomeTab'));
  expect(routesIn()).toEqual(['HomeTab']);
});

test('details go to the right pane while it is there, the rest to the main stack', () => {
  act(() => nav.master_push('Split'));
  // Read again on each call, because navigation replaces state objects instead of changing them.
  // `Split` is at index 1, above `HomeTab`.
  const pane = () =>
    nav.master_get_root_state()?.routes[1]?.state as ReturnType<ScreenNavigation['getState']>;
  const dispatch = nav.master_dispatch;
  // Both stacks have a `Detail` and a `Bill`, so the target key is what directs an action to the
  // pane's stack.
  setDetailsNavigator({ dispatch: (action) => dispatch({ ...action, target: pane()?.key }), getState: pane });
  act(() => nav.detail_push('Detail'));
  act(() => nav.detail_push('Detail'));
  expect(routesIn(pane())).toEqual(['Empty', 'Detail', 'Detail']);
  act(() => nav.detail_reset('Bill'));
  expect(routesIn(pane())).toEqual(['Bill']);
  act(() => nav.master_push('Bill'));
  expect(routesIn()).toEqual(['HomeTab', 'Split', 'Bill']);

  act(() => nav.master_reset('HomeTab'));
  // The pane was registered by hand, so it has to be removed by hand. Otherwise the next detail,
  // and later tests, would still be sent to a pane that is gone.
  setDetailsNavigator(null);
  act(() => nav.detail_push('Detail'));
  expect(routesIn()).toEqual(['HomeTab', 'Detail']);
});

test('a page goes back to the first of a name, or opens it', () => {
  act(() => nav.master_push('Bill'));
  const bill = screen;
  // The page already has the requested name, so the stack stays as it is, with no second `Bill`.
  act(() => nav.master_pop(bill, 'Bill'));
  expect(routesIn()).toEqual(['HomeTab', 'Bill']);
  for (let depth = 0; depth < 3; depth += 1) act(() => nav.master_push('Detail'));
  // `screen` now belongs to a `Detail`. Going back to `Bill` drops all three pages above it.
  act(() => nav.master_pop(screen, 'Bill'));
  expect(routesIn()).toEqual(['HomeTab', 'Bill']);
  // No `Detail` is left in the stack to go back to, so one is opened with the given parameters.
  act(() => nav.master_pop(screen, 'Detail', { id: 1 }));
  expect(nav.master_get_root_state()?.routes.at(-1)).toMatchObject({ name: 'Detail', params: { id: 1 } });
});

test('a main tab is reached from any page', () => {
  act(() => nav.master_push('Bill'));
  // `TaskTab` belongs to the tabs inside `HomeTab`, not to the main stack. Reaching it removes
  // `Bill` and selects the tab at index 1.
  act(() => nav.master_navigate('TaskTab'));
  const state = nav.master_get_root_state();
  expect(routesIn()).toEqual(['HomeTab']);
  expect(state?.routes[0]?.state?.index).toBe(1);
});

test('an image view opens the browser from a screen or from a modal', () => {
  expect(nav.canOpenImageBrowser({ mode: 'modal' })).toBe(true);
  expect(nav.canOpenImageBrowser({ hasNavigation: true })).toBe(true);
  expect(nav.canOpenImageBrowser({ mode: 'page' })).toBe(false);
});
