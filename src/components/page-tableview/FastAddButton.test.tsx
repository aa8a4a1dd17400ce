/*
 * Checks the add button's size on a phone and on a foldable, and that it disappears while a
 * keyboard shortens the window. Both simulators hold state shared between tests, so it is put back
 * after use.
 */
import { LocalizationProvider } from '@client/base/i18n/localization';
import { ThemeContext } from '@client/base/theme/theme';
import { deviceInfo } from '@client/platform/device/simulator';
import { keyboard } from '@client/platform/keyboard/simulator';
import { act, render, screen } from '@testing-library/react-native';
import { Dimensions } from 'react-native';
import { deviceTheme } from '@/theme/deviceTheme';
import { FastAddButton } from './FastAddButton';

afterEach(() => {
  deviceInfo.simulatedFoldable = undefined;
});

// The theme below doubles sizes. On a phone the box is 59 * 2 = 118 and the icon 55 * 2 / 2 = 55;
// on a foldable nothing is scaled, which leaves 59 and 55 / 2 = 27.5.
test.each([
  ['scales with the screen on a phone', undefined, 118, 55],
  ['keeps its size on a foldable', { insets: { top: 0, right: 0, bottom: 0, left: 0 } }, 59, 27.5],
])('the add button %s', async (_, foldable, box, icon) => {
  deviceInfo.simulatedFoldable = foldable;
  render(
    <LocalizationProvider>
      <ThemeContext value={{ ...deviceTheme, remStyle: (size) => size * 2 }}>
        <FastAddButton onPress={jest.fn()} />
      </ThemeContext>
    </LocalizationProvider>,
  );
  expect(await screen.findByRole('button')).toHaveStyle({ width: box, height: box });
  expect(screen.UNSAFE_getByProps({ name: 'add' }).props['size']).toBe(icon);
});

test('the add button is gone while a keyboard takes part of the window', async () => {
  const resize = (height: number) =>
    act(async () => {
      const window = { width: 360, height, scale: 1, fontScale: 1 };
      Dimensions.set({ window, screen: window });
    });
  // Sets the full height before the first render, so that the later 340 counts as a loss of 300.
  await resize(640);
  render(
    <LocalizationProvider>
      <FastAddButton onPress={jest.fn()} />
    </LocalizationProvider>,
  );
  await screen.findByRole('button');
  keyboard.isOpen = true;
  await resize(340);
  expect(screen.queryByRole('button')).toBeNull();
  // `isOpen` is still true here: the button returns because the window has its full height again.
  await resize(640);
  screen.getByRole('button');
  keyboard.isOpen = false;
});
