/*
 * Builds the root of the app: nested providers around one navigation container, which holds the
 * pages and, beside them, the hosts for page captures and dialogs. The callbacks of the container
 * connect navigation with screen tracking, addressed pages and the browser's back button:
 * `onReady` starts them, and later state changes let them follow. Lazy page code suspends to a
 * loading view. In a development build with `demo` in the query, a gallery takes the place of the
 * app view.
 */
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { repeatFailedReload } from '@client/base/request/send';
import { DuoSafeAreaGutter } from '@client/base/window/duoGutter';
import { GestureRoot } from '@client/platform/gestures';
import { KeyboardProvider as SystemKeyboardProvider } from '@client/platform/keyboard';
import { PageCaptureHost } from '@client/platform/page-capture';
import { VAREdavider } from '@client/vek-commission/VAREdavider';
import { KeyboardProvider } from '@client/vek-component/number-keys/KeyboardProvider';
import {
  DefaultTheme,
  NavigationContainer,
  type NavigationContainerRef,
  type ParamListBase,
} from '@react-navigation/native';
import { lazy, Suspense, useMemo, useRef } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { EmbeddedGoodsListContext } from '@/billing/landscape/EmbeddedGoodsListContext';
import { SidePanelPagesContext } from '@/components/side-panel/SidePanelPagesContext';
import { setMasterNavigator } from '@/core/navigation/masterNavigator';
import { UserStore } from '@/core/session/UserStore';
import { FontScaleProvider } from '@/theme/FontScaleProvider';
import { ThemeProvider } from '@/theme/ThemeProvider';
import { useFontSizeMode } from '@/theme/useFontSizeMode';
import { useTheme } from '@/theme/useTheme';
import { AppView } from './AppView';
import { DoubleTapGuard } from './double-tap/DoubleTapGuard';
import { ErrorPage } from './error-page/ErrorPage';
import { KitSettings } from './KitSettings';
import { openAddressedPage } from './navigation/addressedPage';
import { browserBack } from './navigation/browserBack';
import { screenTracking } from './navigation/screenTracking';
import { mainStackPage } from './navigators/AppMainPushStackScreens';
import { SidePanelPages } from './navigators/SidePanelPages';
import { setupNetWork } from './network/setupNetWork';
import { PageLoading } from './routes/PageLoading';

/** A development build shows the gallery of controls at `/?demo`. */
const Gallery =
  __DEV__ && globalThis.location?.search.includes('demo')
    ? lazy(async () => {
        // The gallery replaces AppView, whose first render would otherwise set up the network
        // through `watchApp`. So this has to happen here, before a demo page is loaded.
        setupNetWork(container.resolve(UserStore));
        // Imported on demand, so that opening the gallery is what loads these modules from here.
        // The printing slots are filled before the demo pages are imported.
        const { registerPrinting } = await import('./app-state/registerPrinting');
        registerPrinting();
        const { DemoRoot } = await import('@/pages/show-demo/DemoRoot');
        const { PDFScreen } = await import('@/pages/pdf/PDFScreen');
        return { default: () => <DemoRoot PDFScreen={PDFScreen} /> };
      })
    : undefined;

/**
 * Created once for the module, because a new component type on each render would make React
 * remount the page and lose its state. Both context providers below pass this same component.
 */
const GoodsListPage = mainStackPage('SelectMats');

/**
 * The dialog host is outside the Suspense of the pages, so a page that is still loading doesn't
 * replace open dialogs with the loading view. It is therefore also outside the first goods list
 * context, which is why that context is provided a second time.
 */
function Navigation() {
  const navigation = useRef<NavigationContainerRef<ParamListBase>>(null);
  const background = useTheme().colors.primaryGroupBackgroundColor;
  // Keeps the same theme object until the background colour changes, so that a render for another
  // reason doesn't look like a new theme to the navigation container.
  const theme = useMemo(
    () => ({ ...DefaultTheme, colors: { ...DefaultTheme.colors, background } }),
    [background],
  );
  return (
    <NavigationContainer
      ref={(container) => {
        // This function is new on each render, so React calls it with null and then with the
        // container again whenever Navigation renders, and with null when it unmounts.
        // `setMasterNavigator` has to accept null.
        navigation.current = container;
        setMasterNavigator(container);
      }}
      theme={theme}
      documentTitle={{ enabled: false }}
      // Pages navigate to a main tab by name, which only the nested tab navigator knows.
      navigationInChildEnabled
      onReady={() => {
        // The ref has been set by the time the container is ready, so the assertion holds.
        // Tracking starts before an addressed page can open, so it already knows the container
        // when that page changes the state.
        screenTracking.start(navigation.current!);
        openAddressedPage();
        browserBack.start(navigation.current!);
      }}
      onStateChange={() => {
        screenTracking.followPage();
        openAddressedPage();
        browserBack.follow();
        // Opening another page is one occasion to repeat a reload that failed. The return of the
        // connection is the other, in `watchApp`.
        repeatFailedReload();
      }}
    >
      <ErrorPage>
        <Suspense fallback={<PageLoading />}>
          <EmbeddedGoodsListContext value={GoodsListPage}>
            <KitSettings>
              <VAREdavider>{Gallery ? <Gallery /> : <AppView />}</VAREdavider>
            </KitSettings>
          </EmbeddedGoodsListContext>
        </Suspense>
      </ErrorPage>
      <PageCaptureHost />
      <ErrorPage>
        <SidePanelPagesContext value={SidePanelPages}>
          <EmbeddedGoodsListContext value={GoodsListPage}>
            <DialogHost />
          </EmbeddedGoodsListContext>
        </SidePanelPagesContext>
      </ErrorPage>
    </NavigationContainer>
  );
}

/** The root component, with the providers that every screen needs. */
export function AppContainer() {
  // Runs above all the providers below, so it can't read a context that they supply.
  useFontSizeMode();
  return (
    <GestureRoot>
      <FontScaleProvider>
        <ThemeProvider>
          <SystemKeyboardProvider>
            <SafeAreaProvider initialMetrics={initialWindowMetrics}>
              <DuoSafeAreaGutter>
                <LocalizationProvider>
                  <KeyboardProvider>
                    <DoubleTapGuard>
                      <Navigation />
                    </DoubleTapGuard>
                  </KeyboardProvider>
                </LocalizationProvider>
              </DuoSafeAreaGutter>
            </SafeAreaProvider>
          </SystemKeyboardProvider>
        </ThemeProvider>
      </FontScaleProvider>
    </GestureRoot>
  );
}
