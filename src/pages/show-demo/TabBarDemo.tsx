/*
 * Mounts the app's own tab bar in a real bottom-tab navigator, with the same dates page behind all
 * five tabs so that only the bar differs.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { TabBar } from '@/components/tab-bar/TabBar';
import { DatesDemo } from './DatesDemo';

const Tabs = createBottomTabNavigator();

export function TabBarDemo() {
  const { t } = useTranslation();
  // The keys are route names and the values their translated labels; their order here is the order
  // of the tabs.
  const labels = {
    HomeTab: t('home'),
    CloudBillTab: t('cloud_bill'),
    TaskTab: t('task'),
    InformationTab: t('data'),
    ApplicationTab: t('apps'),
  };
  return (
    <Tabs.Navigator tabBar={(props) => <TabBar {...props} />} screenOptions={{ headerShown: false }}>
      {Object.entries(labels).map(([name, tabBarLabel]) => (
        <Tabs.Screen key={name} name={name} component={DatesDemo} options={{ tabBarLabel }} />
      ))}
    </Tabs.Navigator>
  );
}
