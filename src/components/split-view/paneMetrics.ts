import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { useMemo } from 'react';
import { withFixFontSize, withFixListHeight } from '@/theme/deviceSize';
import type { Theme } from '@/theme/useTheme';
import { type SplitPane, useSplitPane } from './useSplitPane';

type PaneName = NonNullable<SplitPane['pane']>;

const SCALE_LIMITS: Record<PaneName, number> = { left: 1, right: 1 };

/** Limits a pane's scale, so that a wider pane shows more content instead of larger content. */
export function paneScaleLimit(pane: PaneName): number {
  return SCALE_LIMITS[pane];
}

/** The theme's size functions for a custom scale. A pane is laid out like a phone. */
export function buildPaneThemeFixers(
  scale: number,
): Pick<Theme, 'fixFont' | 'fixListHeight' | 'remStyle' | 'remScale' | 'isPadLayout'> {
  const scaled = (size: number) => size * scale;
  return {
    fixFont: scaled,
    fixListHeight: scaled,
    remStyle: scaled,
    remScale: () => scale,
    isPadLayout: () => false,
  };
}

export interface PaneMetrics {
  inPane: boolean;
  scale: number;
  isPad: boolean;
  fixFont(size: number): number;
  fixListHeight(height: number): number;
}

/** The scale and size functions for the caller's pane or window. */
export function usePaneMetrics(): PaneMetrics {
  const { pane, paneWidth } = useSplitPane();
  const usedRem = deviceInfoUtil.getUsedRemValue();
  const isPadSize = deviceInfoUtil.isPadSize();
  return useMemo(() => {
    const isPad = !pane && isPadSize;
    return {
      inPane: pane !== null,
      scale: pane ? Math.min(paneWidth / 375, paneScaleLimit(pane), usedRem) : usedRem,
      isPad,
      fixFont: (size) => withFixFontSize(size, isPad),
      fixListHeight: (height) => withFixListHeight(height, isPad),
    };
  }, [pane, paneWidth, usedRem, isPadSize]);
}
