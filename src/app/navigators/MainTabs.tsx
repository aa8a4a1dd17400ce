import { type BottomTabBarProps, createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { observer } from 'mobx-react-lite';
import { TabBar } from '@/components/tab-bar/TabBar';
import { useVekTabs } from './useVekTabs';

const Tabs = createBottomTabNavigator();

/** Without the insets, which are a new object each time, so that the bar renders once per change of the tab. */
const renderTabBar = ({ state, descriptors, navigation }: BottomTabBarProps) => (
  <TabBar state={state} descriptors={descriptors} navigation={navigation} />
);

/** The first page of the main stack: the main tabs, each loaded when it is first opened. */
export const MainTabs = observer(function MainTabs() {
  const tabs = useVekTabs();
  return (
    <Tabs.Navigator tabBar={renderTabBar} screenOptions={{ headerShown: false }}>
      {tabs.map(({ name, component, options }) => (
        <Tabs.Screen key={name} name={name} component={component} options={options} />
      ))}
    </Tabs.Navigator>
  );
});
