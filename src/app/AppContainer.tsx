import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { NavigationContainer } from '@react-navigation/native';
import { lazy, Suspense } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { FontScaleProvider } from '@/theme/FontScaleProvider';
import { ThemeProvider } from '@/theme/ThemeProvider';
import { AppView } from './AppView';
import { openAddressedPage } from './navigation/addressedPage';
import { setMasterNavigator } from './navigation/masterNavigator';

/** A development build shows the gallery of controls at `/?demo`. */
const Gallery =
  __DEV__ && globalThis.location?.search.includes('demo')
    ? lazy(async () => ({ default: (await import('@/pages/show-demo/DemoRoot')).DemoRoot }))
    : undefined;

/** The root component: what every screen stands in, outermost first. */
export function AppContainer() {
  return (
    <GestureHandlerRootView>
      <FontScaleProvider>
        <ThemeProvider>
          <SafeAreaProvider>
            <LocalizationProvider>
              <NavigationContainer
                ref={setMasterNavigator}
                onReady={openAddressedPage}
                onStateChange={openAddressedPage}
                navigationInChildEnabled
              >
                <Suspense>{Gallery ? <Gallery /> : <AppView />}</Suspense>
                <DialogHost />
              </NavigationContainer>
            </LocalizationProvider>
          </SafeAreaProvider>
        </ThemeProvider>
      </FontScaleProvider>
    </GestureHandlerRootView>
  );
}
