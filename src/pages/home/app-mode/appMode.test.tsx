/*
 * Checks the mode switch from the header button to the store, and the arithmetic that places the
 * panel.
 */
import { container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppMode, AppStore } from '@/core/app/AppStore';
import { AppModeButton } from './AppModeButton';
import { switchPanelTop } from './switchPanelTop';

test('a user with two modes can switch between them, and a user with one sees no button', async () => {
  const appStore = container.resolve(AppStore);
  // The host is rendered beside the button because the switcher appears through the modal portal,
  // not inside the button.
  render(
    <>
      <AppModeButton />
      <DialogHost />
    </>,
  );
  expect(screen.queryByText('Shop app')).toBeNull();
  // Grants both modes; until then the button renders nothing.
  act(() => appStore.setAccessAppMode('0,1'));
  await act(async () => fireEvent.press(screen.getByText('Shop app')));
  await act(async () => fireEvent.press(screen.getByText('Warehouse app')));
  expect(appStore.currentMode).toBe(AppMode.WMS);
});

// The tall bar adds 64 to 20 + 44 + 10 = 74 only on a screen that is neither wide nor foldable.
test.each([
  [[true, false, false], 138],
  [[true, false, true], 74],
  [[true, true, false], 74],
  [[false, false, false], 74],
])('the panel is placed below the bars above it: %j', (flags, top) => {
  expect(switchPanelTop(20, 44, ...(flags as [boolean, boolean, boolean]))).toBe(top);
});
