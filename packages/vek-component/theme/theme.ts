import { buildThemeMetrics, type ThemeMetrics } from '@client/base/theme/metrics';
import { type Palette, palettes } from '@client/base/theme/palettes';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { GlobalData } from '../provider/GlobalData';
import { defaultTheme, type ProviderTheme } from '../provider/providerValue';

/** Colours and sizes that the kit's style sheets are made from. */
export interface KitTheme extends ThemeMetrics {
  colors: Palette;
}

const metrics = buildThemeMetrics(deviceInfoUtil.isPadSize());

const themes = new Map<string, KitTheme>(
  Object.values(palettes).map((colors) => [colors.primaryThemeColor, { ...metrics, colors }]),
);

/** The theme whose accent is the host's; a colour that no palette has goes into the default one. */
export function themeFor({
  primaryThemeColor = defaultTheme.primaryThemeColor,
}: ProviderTheme = {}): KitTheme {
  const known = themes.get(primaryThemeColor);
  if (known) return known;
  const colors = { ...palettes.default, primaryThemeColor, navKeyInfoColor: primaryThemeColor };
  const own = { ...metrics, colors };
  themes.set(primaryThemeColor, own);
  return own;
}

/** The theme for code outside components, in the host's colours of this moment. */
export const theme: KitTheme = {
  ...metrics,
  get colors() {
    return themeFor(GlobalData.provider?.theme).colors;
  },
};
