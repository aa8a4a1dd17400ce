/*
 * Builds the theme from three sources: the device's base theme, the palette of the client's mode
 * and the user's font size. The palette is read from the stores once and then follows the
 * `ThemeChanged` event. It uses `useFontScale`, so the font scale provider has to be above it for
 * the user's choice to count.
 */
import { container } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { numberWithFontScale } from '@client/base/theme/fontScale';
import { type Palette, paletteOf, type ThemeFlags } from '@client/base/theme/palettes';
import { type Theme, ThemeContext } from '@client/base/theme/theme';
import { setDesktopFrameSource } from '@client/base/window/desktopFrame';
import { type PropsWithChildren, useEffect, useMemo, useState } from 'react';
import { AppStore } from '@/core/app/AppStore';
import { UserStore } from '@/core/session/UserStore';
import { deviceTheme } from './deviceTheme';
import { useFontScale } from './FontScaleProvider';

// Registered when the module loads, but the mode is read at each call, so it is the current one.
setDesktopFrameSource(() => container.resolve(AppStore).showMode === 'desktop');

/** The initial palette, from the current session. Later changes arrive with `ThemeChanged`. */
function currentPalette(): Palette {
  const { isWms, isVavUzo } = container.resolve(AppStore);
  return paletteOf({ isPro: container.resolve(UserStore).isProProductMode, isWms, isVavUzo });
}

/** Provides the theme for the client's mode and the user's font size. */
export function ThemeProvider({ children }: PropsWithChildren) {
  const { fontScale, fontScaleFactor, fontFunScaling } = useFontScale();
  // The function itself is passed, so the stores are read on the first render only.
  const [colors, setColors] = useState(currentPalette);

  // Removed on unmount, so no event reaches a provider that is gone.
  useEffect(() => {
    const listener = DeviceEventEmitter.addListener(EventTypes.ThemeChanged, (flags: ThemeFlags) =>
      setColors(paletteOf(flags)),
    );
    return () => listener.remove();
  }, []);

  // Memoised, so that consumers of the context render again only when the colours or the font size
  // change.
  const theme = useMemo<Theme>(() => {
    // Heights are scaled from the base values each time, so changing the level repeatedly does not
    // add up.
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

  return <ThemeContext value={theme}>{children}</ThemeContext>;
}
