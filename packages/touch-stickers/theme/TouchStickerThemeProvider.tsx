/*
 * Keeps a theme and its type together in one state value and hands them, with their setters, to
 * descendants through a context. The state starts from the props, is rebuilt when they change, and
 * is replaced by the setters in between. Readers recognise a provider by the presence of
 * `setTheme`.
 */
import { createContext, type PropsWithChildren, useContext, useEffect, useMemo, useState } from 'react';
import { getDefaultTheme, type TouchStickerTheme } from './touchStickerTheme';

export interface ThemeContextValue {
  theme: TouchStickerTheme;
  themeType: string;
  /** Absent without a provider. */
  setTheme?(changes: Partial<TouchStickerTheme>): void;
  setThemeType?(themeType: string): void;
}

/**
 * Has no setters, which is how the fallback hook notices that there is no provider.
 */
const ThemeContext = createContext<ThemeContextValue>({
  theme: getDefaultTheme('light'),
  themeType: 'light',
});

interface TouchStickerThemeProviderProps {
  /** Laid over the default theme of the type. */
  theme?: Partial<TouchStickerTheme>;
  themeType?: string;
  onThemeChange?(theme: TouchStickerTheme): void;
  onThemeTypeChange?(themeType: string): void;
}

export function TouchStickerThemeProvider(props: PropsWithChildren<TouchStickerThemeProviderProps>) {
  const { theme: changes, themeType = 'light', onThemeChange, onThemeTypeChange, children } = props;
  const themeOf = (type: string) => ({ ...getDefaultTheme(type), ...changes });
  const [held, setHeld] = useState(() => ({ themeType, theme: themeOf(themeType) }));
  // Compares `theme` by identity and drops what `setTheme` added. A host should pass the same
  // object between renders, or each of its renders resets the theme.
  useEffect(() => setHeld({ themeType, theme: themeOf(themeType) }), [changes, themeType]);

  const value = useMemo(
    () => ({
      ...held,
      setTheme(further: Partial<TouchStickerTheme>) {
        const theme = { ...held.theme, ...further };
        setHeld({ ...held, theme });
        onThemeChange?.(theme);
      },
      // Intended: what `setTheme` changed is dropped.
      setThemeType(type: string) {
        setHeld({ themeType: type, theme: themeOf(type) });
        onThemeTypeChange?.(type);
      },
    }),
    [held, changes, onThemeChange, onThemeTypeChange],
  );
  return <ThemeContext value={value}>{children}</ThemeContext>;
}

export const useTouchStickerTheme = (): ThemeContextValue => useContext(ThemeContext);

/** Outside a provider: the default theme of the type. Under one, the type is ignored. */
export function useTouchStickerThemeWithFallback(themeType = 'light'): ThemeContextValue {
  const value = useTouchStickerTheme();
  // The default theme is a shared object, so style sheets cached by theme are found again.
  return value.setTheme ? value : { theme: getDefaultTheme(themeType), themeType };
}
