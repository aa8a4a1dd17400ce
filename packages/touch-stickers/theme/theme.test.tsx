/*
 * Renders the fallback hook with and without a provider and checks which theme it returns.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { TouchStickerThemeProvider, useTouchStickerThemeWithFallback } from './TouchStickerThemeProvider';
import { getDefaultTheme } from './touchStickerTheme';

test('the theme of a provider wins over the requested type, and a new type drops single changes', () => {
  // Checks identity: without a provider the hook returns the shared object, not a copy.
  expect(renderHook(() => useTouchStickerThemeWithFallback('dark')).result.current.theme).toBe(
    getDefaultTheme('dark'),
  );
  // Kept outside the wrapper because the provider resets its theme when this reference changes.
  const changes = { greenColor: 'green' };
  const wrapper = ({ children }: PropsWithChildren) => (
    <TouchStickerThemeProvider theme={changes}>{children}</TouchStickerThemeProvider>
  );
  const { result } = renderHook(() => useTouchStickerThemeWithFallback('dark'), { wrapper });
  const light = { ...getDefaultTheme('light'), ...changes };
  expect(result.current.theme).toEqual(light);
  act(() => result.current.setTheme?.({ redColor: 'red' }));
  expect(result.current.theme).toEqual({ ...light, redColor: 'red' });
  // The type stays light, yet `redColor` returns to its default while the provider's `greenColor`
  // remains.
  act(() => result.current.setThemeType?.('light'));
  expect(result.current.theme).toEqual(light);
});
