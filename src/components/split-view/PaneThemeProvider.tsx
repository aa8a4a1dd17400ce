import { numberWithFontScale } from '@client/base/theme/fontScale';
import { buildThemeMetrics, scaleFonts } from '@client/base/theme/metrics';
import { type Theme, ThemeContext, useTheme } from '@client/base/theme/theme';
import { type PropsWithChildren, useMemo } from 'react';
import { useFontScale } from '@/theme/FontScaleProvider';
import { buildPaneThemeFixers, paneScaleLimit, usePaneMetrics } from './paneMetrics';
import { useSplitPane } from './useSplitPane';

/** Gives the pages of a pane a phone's metrics. */
export function PaneThemeProvider({ children }: PropsWithChildren) {
  const theme = useTheme();
  const { pane } = useSplitPane();
  const { scale } = usePaneMetrics();
  const { fontScale } = useFontScale();

  const paneTheme = useMemo<Theme>(() => {
    if (!pane) return theme;
    const { space, fonts, list } = buildThemeMetrics(false);
    const limit = paneScaleLimit(pane);
    const heights = scaleFonts(list, limit);
    return {
      ...theme,
      ...buildPaneThemeFixers(scale),
      space,
      fonts: scaleFonts(fonts, limit),
      list: {
        ...heights,
        listHeightSm: numberWithFontScale(fontScale, heights.listHeightSm),
        listHeightMd: numberWithFontScale(fontScale, heights.listHeightMd),
      },
    };
  }, [pane, scale, theme, fontScale]);

  return <ThemeContext value={paneTheme}>{children}</ThemeContext>;
}
