import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { useMemo } from 'react';
import { withFixFontSize, withFixListHeight } from '@/theme/deviceSize';
import type { Theme } from '@/theme/useTheme';
import { type SplitPane, useSplitPane } from './useSplitPane';

type PaneName = NonNullable<SplitPane['pane']>;

const SCALE_LIMITS: Record<PaneName, number> = { left: 1, right: 1 };

/** A pane shows more of a page than a phone, not a larger one. */
export function paneScaleLimit(pane: PaneName): number {
  return SCALE_LIMITS[pane];
}

/** The theme's size functions for a scale of its own; a pane is laid out like a phone. */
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

/** The scale and the size functions for the place that the caller is drawn in. */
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
