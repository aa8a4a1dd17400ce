/*
 * Checks the layout on an unfolded device: separate stacks per tab beside a side rail, or a single
 * stack in warehouse mode. The log upload page is replaced by a probe that reports on each render
 * whether its tab is active, which shows what a page learns while another tab covers it.
 */
import { container } from '@client/base/container/storeContainer';
import { useDuoTabActive } from '@client/base/window/duoActivity';
import { deviceInfo } from '@client/platform/device/simulator';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { master_push } from '@/core/navigation/masterDetailNav';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`, hence the prefix here and on the hook's alias.
 */
const mockTabActive = jest.fn();
const mockUseDuoTabActive = useDuoTabActive;
jest.mock('@/pages/mine/log-upload/LogUploadScreen', () => ({
  LogUploadScreen() {
    mockTabActive(mockUseDuoTabActive());
    return null;
  },
}));

deviceInfo.simulatedFoldable = { insets: { top: 40, right: 0, bottom: 20, left: 0 } };

const UNFOLDED = { width: 800, height: 1000, scale: 2, fontScale: 1 };
const unfold = () => Dimensions.set({ window: UNFOLDED, screen: UNFOLDED });
const openTab = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

test('each tab has its own stack, and a page in a hidden tab knows that it is inactive', async () => {
  // The window is enlarged before the launch, so the first render already has the unfolded size.
  await renderPage('LogUpload', undefined, { beforeLaunch: unfold });
  await screen.findByTestId('duo-side-rail');
  expect(mockTabActive).toHaveBeenLastCalledWith(true);

  openTab('Apps');
  expect(currentRoute().name).toBe('DuoApplicationTabRoot');
  // The probe reported again after the switch, so the hidden page is still mounted.
  expect(mockTabActive).toHaveBeenLastCalledWith(false);
  await act(async () => master_push('PersonalCenter'));
  expect(currentRoute().name).toBe('PersonalCenter');

  openTab('Home');
  // `PersonalCenter` went onto the stack of the Apps tab, so the Home tab still has its own page
  // on top.
  expect(currentRoute().name).toBe('LogUpload');
  expect(mockTabActive).toHaveBeenLastCalledWith(true);
});

test('a warehouse mode has one stack beside the status corner', async () => {
  await renderPage('HomeTab', undefined, { beforeLaunch: unfold });
  // The mode changes while the client is running, so the side rail has to give way without a
  // restart.
  act(() => container.resolve(AppStore).setCurrentAppMode(AppMode.WMS));
  expect(await screen.findByTestId('duo-wms-corner-gap')).toHaveStyle({ width: 124 });
  expect(screen.queryByTestId('duo-side-rail')).toBeNull();
});
