/*
 * Turns a function from theme to styles into one that remembers its sheet for each theme object.
 * `useThemedStyles` looks up the current theme and passes it to such a function.
 */
import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { useTouchStickerThemeWithFallback } from './TouchStickerThemeProvider';
import type { TouchStickerTheme } from './touchStickerTheme';

type Sheet = Record<string, ViewStyle | TextStyle | ImageStyle>;
type GetSheet<Styles> = (theme: TouchStickerTheme) => Styles;

/** A style sheet for each theme, made once. */
export function createThemedStyles<const Styles extends Sheet>(getSheet: GetSheet<Styles>): GetSheet<Styles> {
  // Keyed by identity: two equal theme objects get a sheet each. An entry doesn't keep its theme
  // alive.
  const sheets = new WeakMap<TouchStickerTheme, Styles>();
  return (theme) => {
    const sheet = sheets.get(theme) ?? (StyleSheet.create(getSheet(theme)) as Styles);
    sheets.set(theme, sheet);
    return sheet;
  };
}

/** `getStyles` is the result of `createThemedStyles`. */
export const useThemedStyles = <Styles>(getStyles: GetSheet<Styles>, themeType = 'light'): Styles =>
  getStyles(useTouchStickerThemeWithFallback(themeType).theme);
