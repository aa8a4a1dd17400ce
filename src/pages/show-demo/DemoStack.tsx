import type { ParamListBase } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { ImageBrowserScreen } from '@/components/image-view/ImageBrowserScreen';
import type { RouteParamList } from '@/core/navigation/RouteParamList';
import { DemoHome } from './DemoHome';
import { demoPages } from './demoPages';
import { demoSettings } from './demoSettings';

const Stack = createStackNavigator<ParamListBase & Pick<RouteParamList, 'ImageBrowser'>>();

export function DemoStack() {
  return (
    <Stack.Navigator
      initialRouteName={demoSettings.page in demoPages ? demoSettings.page : 'HomeTab'}
      screenOptions={{ headerShown: false, cardStyle: { flex: 1 } }}
    >
      <Stack.Screen name="HomeTab" component={DemoHome} />
      <Stack.Screen name="ImageBrowser" component={ImageBrowserScreen} />
      {Object.entries(demoPages).map(([name, Page]) => (
        <Stack.Screen key={name} name={name} component={Page} />
      ))}
    </Stack.Navigator>
  );
}
