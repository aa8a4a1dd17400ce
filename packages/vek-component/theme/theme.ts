import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Palette, palettes } from '@client/base/theme/palettes';
import { baseTheme, type Theme } from '@client/base/theme/theme';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { GlobalData } from '../provider/GlobalData';

export type KitTheme = Theme;

/** The palette that has this accent, or the default palette with its accent replaced. */
function paletteFor(primaryThemeColor: string): Palette {
  const known = Object.values(palettes).find((colors) => colors.primaryThemeColor === primaryThemeColor);
  return known ?? { ...palettes.default, primaryThemeColor, navKeyInfoColor: primaryThemeColor };
}

/** Applies the accent that a host passes to the kit's provider. */
export function withAccent(base: Theme, accent: string | undefined): Theme {
  return !accent || accent === base.colors.primaryThemeColor ? base : { ...base, colors: paletteFor(accent) };
}

/** The theme for code outside components, in the host's current colours. */
export const theme: KitTheme = {
  ...baseTheme,
  ...buildThemeMetrics(deviceInfoUtil.isPadSize()),
  get colors() {
    return withAccent(baseTheme, GlobalData.provider?.theme?.primaryThemeColor).colors;
  },
};
