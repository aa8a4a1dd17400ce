import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Palette, palettes } from '@client/base/theme/palettes';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { useCommonParams } from '../provider/commonParams';
import { GlobalData } from '../provider/GlobalData';
import { defaultTheme, type ProviderTheme } from '../provider/providerValue';

const byAccent = new Map<string, Palette>(
  Object.values(palettes).map((palette) => [palette.primaryThemeColor, palette]),
);

/** The palette that belongs to the host's accent; a colour of its own goes into the default one. */
function paletteFor({ primaryThemeColor = defaultTheme.primaryThemeColor }: ProviderTheme = {}): Palette {
  const known = byAccent.get(primaryThemeColor);
  if (known) return known;
  const palette = { ...palettes.default, primaryThemeColor, navKeyInfoColor: primaryThemeColor };
  byAccent.set(primaryThemeColor, palette);
  return palette;
}

export function useKitColors(): Palette {
  return paletteFor(useCommonParams().theme);
}

/** Colours and sizes for code outside components; the colours are those of the host at this moment. */
export const theme = {
  get colors() {
    return paletteFor(GlobalData.provider?.theme);
  },
  ...buildThemeMetrics(deviceInfoUtil.isPadSize()),
};

export type KitTheme = typeof theme;
