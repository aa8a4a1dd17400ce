/*
 * Gives components the host's config and services, and the styles to draw with. A themed style
 * starts from the theme, which touchStickerStyles turns into style groups, and deepMerge then lays
 * the host's changes over them.
 */
import { useContext, useMemo } from 'react';
import { type ThemeContextValue, useTouchStickerThemeWithFallback } from '../theme/TouchStickerThemeProvider';
import { type TouchStickerStyles, touchStickerStyles } from '../theme/touchStickerStyles';
import type { TouchStickerTheme } from '../theme/touchStickerTheme';
import { deepMerge } from './deepMerge';
import { TouchStickerContext, type TouchStickerContextValue } from './TouchStickerContext';

export function useTouchSticker(): TouchStickerContextValue {
  const value = useContext(TouchStickerContext);
  // The context has a default, so a missing provider does not lead here; an empty value given to a
  // provider does.
  if (!value) throw new Error('useTouchSticker must be used within a TouchTickerProvider');
  return value;
}

export const useTouchStickerConfig = () => useTouchSticker().config;
export const useTouchStickerConstant = () => useTouchStickerConfig().constant;
export const useTouchStickerHandler = () => useTouchStickerConfig().handler;

/** The package's style groups for the theme, with the host's changes. */
export function useTouchStickerStyle(theme: TouchStickerTheme): TouchStickerStyles {
  // Merging is repeated only when the theme or style is a different object, so a host should keep
  // its style stable between renders.
  const { style } = useTouchStickerConfig();
  return useMemo(
    () => deepMerge(touchStickerStyles(theme), typeof style === 'function' ? style(theme) : style),
    [theme, style],
  );
}

export const useTouchStickerTheme = (themeType = 'light'): ThemeContextValue =>
  useTouchStickerThemeWithFallback(themeType);

export const useTouchStickerThemedStyle = (themeType = 'light'): TouchStickerStyles =>
  useTouchStickerStyle(useTouchStickerTheme(themeType).theme);
