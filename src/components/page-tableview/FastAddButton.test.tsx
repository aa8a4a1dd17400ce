import { LocalizationProvider } from '@client/base/i18n/localization';
import { ThemeContext } from '@client/base/theme/theme';
import { deviceInfo } from '@client/platform/device/simulator';
import { render, screen } from '@testing-library/react-native';
import { deviceTheme } from '@/theme/deviceTheme';
import { FastAddButton } from './FastAddButton';

afterEach(() => {
  deviceInfo.simulatedFoldable = undefined;
});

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
