import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { NavigationContainer } from '@react-navigation/native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { FontScaleProvider } from '@/theme/FontScaleProvider';
import { ThemeProvider } from '@/theme/ThemeProvider';
import { AppView } from './AppView';
import { setMasterNavigator } from './navigation/masterNavigator';

/** The root component: what every screen stands in, outermost first. */
export function AppContainer() {
  return (
    <GestureHandlerRootView>
      <FontScaleProvider>
        <ThemeProvider>
          <SafeAreaProvider>
            <LocalizationProvider>
              <NavigationContainer ref={setMasterNavigator}>
                <AppView />
                <DialogHost />
              </NavigationContainer>
            </LocalizationProvider>
          </SafeAreaProvider>
        </ThemeProvider>
      </FontScaleProvider>
    </GestureHandlerRootView>
  );
}
