import { buildThemeMetrics, type ThemeMetrics } from '@client/base/theme/metrics';
import { type Palette, palettes } from '@client/base/theme/palettes';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { createContext, useContext } from 'react';
import { withFixFontSize, withFixListHeight, withRemUnit } from './deviceSize';

export interface Theme extends ThemeMetrics {
  colors: Palette;
  /** The font size to draw for a base size; inside a pane, on the pane's scale. */
  fixFont(size: number): number;
  fixListHeight(height: number): number;
  remStyle(value: number): number;
  remScale(): number;
  isPadLayout(): boolean;
  /** A height that must grow with the user's font size. */
  fontFunScaling(value: number): number;
  fontScaleFactor: number;
  lightOrangeGradientBackground: readonly [string, string];
}

/** The theme as the device gives it, before mode and font size. */
export const deviceTheme: Theme = {
  ...buildThemeMetrics(deviceInfoUtil.isPadSize()),
  colors: palettes.default,
  fixFont: (size) => withFixFontSize(size),
  fixListHeight: (height) => withFixListHeight(height),
  remStyle: withRemUnit,
  remScale: () => withRemUnit(1),
  isPadLayout: deviceInfoUtil.isPadSize,
  fontFunScaling: (value) => value,
  fontScaleFactor: 1,
  lightOrangeGradientBackground: [palettes.default.lightOrangeBackgroundColor, '#ffffff'],
};

export const ThemeContext = createContext<Theme>(deviceTheme);

export function useTheme(): Theme {
  return useContext(ThemeContext);
}
