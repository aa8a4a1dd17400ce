import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { AppearanceContext } from '@client/base/theme/appearance';
import { numberWithFontScale } from '@client/base/theme/fontScale';
import { type Palette, paletteOf, type ThemeFlags } from '@client/base/theme/palettes';
import { setDesktopFrameSource } from '@client/base/window/desktopFrame';
import { UiThemeContext, uiThemeOf } from '@client/ui/theme/UiTheme';
import { type PropsWithChildren, useEffect, useMemo, useState } from 'react';
import { AppStore } from '@/core/app/AppStore';
import { UserStore } from '@/core/session/UserStore';
import { useFontScale } from './FontScaleProvider';
import { deviceTheme, type Theme, ThemeContext } from './useTheme';

setDesktopFrameSource(() => container.resolve(AppStore).showMode === 'desktop');

/** The palette of a session that is restored before its flags are told. */
function currentPalette(): Palette {
  const { isWms, isVavUzo } = container.resolve(AppStore);
  return paletteOf({ isPro: container.resolve(UserStore).isProProductMode, isWms, isVavUzo });
}

/** Gives the screens the theme of the client's mode at the user's font size. */
export function ThemeProvider({ children }: PropsWithChildren) {
  const { fontScale, fontScaleFactor, fontFunScaling } = useFontScale();
  const [colors, setColors] = useState(currentPalette);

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
