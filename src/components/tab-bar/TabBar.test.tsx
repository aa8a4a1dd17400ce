/*
 * Runs `TabBar` inside a real tab navigator and checks the emitted events, the tab shown and the
 * hiding of the bar. The steps build on each other's navigation state, so their order matters.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { NavigationContainer, useNavigation, useRoute } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { TabBar } from './TabBar';

const Tabs = createBottomTabNavigator();

function Page() {
  const navigation = useNavigation();
  // Sets the option on the focused route, where `isTabBarHidden` looks for it.
  const hideBar = () => navigation.setOptions({ tabBarVisible: false });
  return <Text onPress={hideBar}>{`on ${useRoute().name}`}</Text>;
}

test('a press is emitted to the tab, which may prevent it, and otherwise switches tab', () => {
  const heard: string[] = [];
  // A route key is the route's name, a hyphen and a generated part, so only the name can be
  // compared.
  const hear = (event: { type: string; target?: string }) =>
    heard.push(`${event.type} ${event.target?.split('-')[0]}`);
  render(
    <NavigationContainer>
      <Tabs.Navigator
        tabBar={(props) => <TabBar {...props} />}
        screenOptions={{ headerShown: false }}
        screenListeners={{ tabPress: hear, tabLongPress: hear }}
      >
        <Tabs.Screen name="HomeTab" component={Page} options={{ tabBarLabel: 'Home', title: 'Start' }} />
        <Tabs.Screen name="TaskTab" component={Page} options={{ title: 'Tasks' }} />
        <Tabs.Screen
          name="ApplicationTab"
          component={Page}
          listeners={{ tabPress: (event) => event.preventDefault() }}
        />
      </Tabs.Navigator>
    </NavigationContainer>,
  );
  const press = (label: string) => act(() => fireEvent.press(screen.getByText(label)));

  // This tab is already focused, yet its event is still expected. Finding it by "Home" also shows
  // that `tabBarLabel` wins over the title "Start".
  press('Home');
  // Without a label or title the route's name is shown. Its listener prevents the event, so the
  // page must not open.
  press('ApplicationTab');
  expect(screen.queryByText('on ApplicationTab')).toBeNull();
  // A long press emits its event but doesn't navigate.
  fireEvent(screen.getByText('Tasks'), 'longPress');
  expect(screen.queryByText('on TaskTab')).toBeNull();
  press('Tasks');
  expect(screen.getByRole('tab', { name: 'Tasks', selected: true })).toBeVisible();
  expect(heard).toEqual([
    'tabPress HomeTab',
    'tabPress ApplicationTab',
    'tabLongPress TaskTab',
    'tabPress TaskTab',
  ]);

  // Pressing the page's text hides the bar. "Tasks" is matched as a whole, so the page's own "on
  // TaskTab" doesn't count.
  press('on TaskTab');
  expect(screen.queryByText('Tasks')).toBeNull();
});
