/*
 * Checks the theme layer from the outside: a session event or a font level goes in, and the
 * palette, row heights and fonts that components receive come out. The first two tests mount the
 * real providers and read the hooks' current result after each change. The style sheet and uptime
 * tests call plain functions, while the goods font test drives the shared user store from the
 * container.
 */
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { localStorage } from '@client/base/storage/localStorage';
import { FontScaleLevel } from '@client/base/theme/fontScale';
import { palettes, type ThemeFlags } from '@client/base/theme/palettes';
import { useTheme } from '@client/base/theme/theme';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { UserStore } from '@/core/session/UserStore';
import { deviceTheme } from './deviceTheme';
import { EStyleSheet } from './EStyleSheet';
import { FontScaleProvider, useFontScale } from './FontScaleProvider';
import { ThemeProvider } from './ThemeProvider';
import { formatUptime } from './uptime';
import { fontSizeModeVar, fontSizeModeWrapper, personSettingCode, useFontSizeMode } from './useFontSizeMode';
import { withPropsStyles } from './withPropsStyles';

const wrapper = ({ children }: PropsWithChildren) => (
  <FontScaleProvider>
    <ThemeProvider>{children}</ThemeProvider>
  </FontScaleProvider>
);

/**
 * Both hooks run in one component, so a level set through `setFontScale` shows up in the `theme`
 * of the same result.
 */
const renderTheme = () =>
  renderHook(() => ({ theme: useTheme(), setFontScale: useFontScale().setFontScale }), { wrapper });

test('the palette follows the mode of the session', () => {
  const { result } = renderTheme();
  const colorsIn = (flags: ThemeFlags) => {
    act(() => DeviceEventEmitter.emit(EventTypes.ThemeChanged, flags));
    return result.current.theme.colors;
  };
  // `isWms` outranks `isPro`: with both set, `isVavUzo` decides between `wmsPro` and `wms`, and
  // `pro` appears once `isWms` is off.
  expect(colorsIn({ isPro: true, isWms: true, isVavUzo: true })).toBe(palettes.wmsPro);
  expect(colorsIn({ isPro: true, isWms: true, isVavUzo: false })).toBe(palettes.wms);
  expect(colorsIn({ isPro: true, isWms: false, isVavUzo: false })).toBe(palettes.pro);
  expect(colorsIn({ isPro: false, isWms: false, isVavUzo: false })).toBe(palettes.default);
});

test('row heights scale from their base with the font size, which is stored on the device', async () => {
  const { result, unmount } = renderTheme();
  const heights = () => Object.values(result.current.theme.list);
  const own = Object.values(deviceTheme.list);
  act(() => result.current.setFontScale(FontScaleLevel.Big));
  act(() => result.current.setFontScale(FontScaleLevel.Huge));
  // Huge applies to the base heights, not to those Big left behind: 44 gives 57.2 and 50 gives 65.
  expect(heights()).toEqual([44 * 1.3, 50 * 1.3, 60]);
  unmount();

  const { result: next } = renderTheme();
  // The stored level reaches a fresh mount asynchronously, hence the wait until 10 scales to 13.
  await waitFor(() => expect(next.current.theme.fontFunScaling(10)).toBe(13));
  act(() => next.current.setFontScale(FontScaleLevel.Standard));
  expect(Object.values(next.current.theme.list)).toEqual(own);
  await localStorage.remove({ key: 'CustomFontScale' });
});

test('a style sheet is built once per theme and accepts sizes in rem', () => {
  const getStyles = jest.fn(() =>
    EStyleSheet.create({ box: { width: '10rem', flexBasis: '50%', height: 3 } }),
  );
  const sheet = withPropsStyles(deviceTheme, getStyles);
  // `toBe` demands the same object, so an equal but rebuilt sheet fails.
  expect(withPropsStyles(deviceTheme, getStyles)).toBe(sheet);
  expect(getStyles).toHaveBeenCalledTimes(1);
  expect(sheet.box).toEqual({ width: 10 * deviceTheme.remScale(), flexBasis: '50%', height: 3 });
});

test('the large goods font follows the personal settings and is written back to them', async () => {
  const userStore = container.resolve(UserStore);
  const { result } = renderHook(useFontSizeMode);
  expect([result.current[0], fontSizeModeWrapper(14)]).toEqual(['normal', 14]);

  const item = { code: personSettingCode, name: '', value: 1 };
  act(() => userStore.setPersonalSetting([{ title: '', data: [{ ...item }] }]));
  // A truthy value selects big: 14 * 1.5 is 21, while the explicit 18 is returned unscaled.
  expect([result.current[0], fontSizeModeWrapper(14), fontSizeModeWrapper(14, 18)]).toEqual(['big', 21, 18]);

  // With the save mocked, the stored setting stays 1, so the switch to normal comes from the
  // setter's own write to `fontSizeModeVar`.
  const save = jest.spyOn(userStore, 'setValueByCode').mockResolvedValue();
  await act(() => result.current[1]());
  expect(save).toHaveBeenCalledWith(personSettingCode, 0);
  expect([result.current[0], fontSizeModeVar.value]).toEqual(['normal', 'normal']);
});

// Strings aren't coerced, and partial minutes are dropped: 59,999 ms is still 0m, while 3,660,000
// ms is 61 minutes, or 1h1m.
test.each([
  [-1, '0m'],
  [Number.NaN, '0m'],
  ['5' as unknown as number, '0m'],
  [59_999, '0m'],
  [3_600_000, '1h0m'],
  [3_660_000, '1h1m'],
])('%p ms are %s', (ms, text) => {
  expect(formatUptime(ms)).toBe(text);
});
