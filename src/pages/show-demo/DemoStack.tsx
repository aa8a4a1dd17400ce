/*
 * Registers the demo pages in one stack navigator, next to the home page, the image browser and a
 * PDF screen that the caller passes in. The demo routes are generated from `demoPages`, so a new
 * entry there becomes a route under its own key.
 */
import type { ParamListBase } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import type { ComponentType } from 'react';
import { ImageBrowserScreen } from '@/components/image-view/ImageBrowserScreen';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { RouteParamList } from '@/core/navigation/RouteParamList';
import { DemoHome } from './DemoHome';
import { demoPages } from './demoPages';
import { demoSettings } from './demoSettings';

/**
 * The base list admits any string as a route name, which the generated routes need; the two picked
 * routes add their parameter types.
 */
const Stack = createStackNavigator<ParamListBase & Pick<RouteParamList, 'ImageBrowser' | 'PDF'>>();

/** Pages of other areas that the demos open. */
export interface DemoScreens {
  PDFScreen: ComponentType<ScreenProps<'PDF'>>;
}

export function DemoStack({ PDFScreen }: DemoScreens) {
  // A page name that is not a key of `demoPages` falls back to `HomeTab`.
  return (
    <Stack.Navigator
      initialRouteName={demoSettings.page in demoPages ? demoSettings.page : 'HomeTab'}
      screenOptions={{ headerShown: false, cardStyle: { flex: 1 } }}
    >
      <Stack.Screen name="HomeTab" component={DemoHome} />
      <Stack.Screen name="ImageBrowser" component={ImageBrowserScreen} />
      <Stack.Screen name="PDF" component={PDFScreen} />
      {Object.entries(demoPages).map(([name, Page]) => (
        <Stack.Screen key={name} name={name} component={Page} />
      ))}
    </Stack.Navigator>
  );
}
