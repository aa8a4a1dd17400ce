import { createContext, useContext } from 'react';
import { buildThemeMetrics, type ThemeMetrics } from './metrics';
import { type Palette, palettes } from './palettes';

export interface Theme extends ThemeMetrics {
  colors: Palette;
  /** Scales a base font size to the device or, inside a pane, to the pane. */
  fixFont(size: number): number;
  fixListHeight(height: number): number;
  remStyle(value: number): number;
  remScale(): number;
  isPadLayout(): boolean;
  /** Scales a height that must grow with the user's font size. */
  fontFunScaling(value: number): number;
  fontScaleFactor: number;
  lightOrangeGradientBackground: readonly [string, string];
}

const unscaled = (value: number) => value;

/** The theme outside any provider: a phone, the default palette, no scaling. */
export const baseTheme: Theme = {
  ...buildThemeMetrics(false),
  colors: palettes.default,
  fixFont: unscaled,
  fixListHeight: unscaled,
  remStyle: unscaled,
  remScale: () => 1,
  isPadLayout: () => false,
  fontFunScaling: unscaled,
  fontScaleFactor: 1,
  lightOrangeGradientBackground: [palettes.default.lightOrangeBackgroundColor, '#ffffff'],
};

/** The one theme context of the client and all kits. */
export const ThemeContext = createContext(baseTheme);

export function useTheme(): Theme {
  return useContext(ThemeContext);
}

type GetStyles<Styles> = (theme: Theme) => Styles;

const sheetsByTheme = new WeakMap<Theme, WeakMap<GetStyles<unknown>, unknown>>();

/** Calls `getStyles` once per theme and caches the style sheet. */
export function withPropsStyles<Styles>(theme: Theme, getStyles: GetStyles<Styles>): Styles {
  const sheets = sheetsByTheme.get(theme) ?? new WeakMap();
  sheetsByTheme.set(theme, sheets);
  if (!sheets.has(getStyles)) sheets.set(getStyles, getStyles(theme));
  return sheets.get(getStyles) as Styles;
}

/** `getStyles` must be a module-level function, or the cache never hits. */
export function useStyles<Styles>(getStyles: GetStyles<Styles>): Styles {
  return withPropsStyles(useTheme(), getStyles);
}
