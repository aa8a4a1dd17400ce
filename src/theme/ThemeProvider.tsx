import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { AppearanceContext } from '@client/base/theme/appearance';
import { numberWithFontScale } from '@client/base/theme/fontScale';
import { paletteOf, palettes, type ThemeFlags } from '@client/base/theme/palettes';
import { UiThemeContext, uiThemeOf } from '@client/ui/theme/UiTheme';
import { type PropsWithChildren, useEffect, useMemo, useState } from 'react';
import { useFontScale } from './FontScaleProvider';
import { deviceTheme, type Theme, ThemeContext } from './useTheme';

export function ThemeProvider({ children }: PropsWithChildren) {
  const { fontScale, fontScaleFactor, fontFunScaling } = useFontScale();
  const [colors, setColors] = useState(palettes.default);

  useEffect(() => {
    const listener = DeviceEventEmitter.addListener(EventTypes.ThemeChanged, (flags: ThemeFlags) =>
      setColors(paletteOf(flags)),
    );
    return () => listener.remove();
  }, []);

  const theme = useMemo<Theme>(() => {
    const { list } = deviceTheme;
    return {
      ...deviceTheme,
      colors,
      list: {
        ...list,
        listHeightSm: numberWithFontScale(fontScale, list.listHeightSm),
        listHeightMd: numberWithFontScale(fontScale, list.listHeightMd),
      },
      fontFunScaling,
      fontScaleFactor,
      lightOrangeGradientBackground: [colors.lightOrangeBackgroundColor, '#ffffff'],
    };
  }, [colors, fontScale, fontScaleFactor, fontFunScaling]);

  const uiTheme = useMemo(() => uiThemeOf(colors), [colors]);

  return (
    <AppearanceContext value={theme}>
      <UiThemeContext value={uiTheme}>
        <ThemeContext value={theme}>{children}</ThemeContext>
      </UiThemeContext>
    </AppearanceContext>
  );
}
