import { useMemo, useSyncExternalStore } from 'react';
import {
  Platform,
  type ScaledSize,
  StatusBar,
  Dimensions as ToolkitDimensions,
  useWindowDimensions as useToolkitWindow,
} from 'react-native';
import { useDuoWidthDeduction } from './DuoWidthDeduct';
import { desktopFrameWidth } from './desktopFrame';
import { isDuoHardware } from './duoHardware';
import { getDuoWindowSnapshot, subscribeDuoWindow } from './duoWindowSource';
import { usePaneWidth } from './PaneWidthContext';

export interface WindowDimensions extends ScaledSize {
  /** The height with the status bar, where the toolkit leaves it out. */
  fullScreenHeight: number;
}

function useDuoWindow(): ScaledSize {
  return useSyncExternalStore(subscribeDuoWindow, getDuoWindowSnapshot);
}

/** The window as the caller may use it: without the frame, gutters and panes beside it. */
export function useWindowDimensions(): WindowDimensions {
  const useSource = isDuoHardware() ? useDuoWindow : useToolkitWindow;
  const source = useSource();
  const { left, right } = useDuoWidthDeduction();
  const paneWidth = usePaneWidth();
  const frame = desktopFrameWidth();

  return useMemo(() => {
    const statusBar = Platform.OS === 'ios' ? 0 : (StatusBar.currentHeight ?? 0);
    return {
      ...source,
      width: paneWidth ?? source.width - frame - left - right,
      fullScreenHeight: source.height + statusBar,
    };
  }, [source, paneWidth, frame, left, right]);
}

/** The toolkit's dimensions, asked for the whole window or screen only. */
export const Dimensions: Omit<typeof ToolkitDimensions, 'get'> & {
  get(name: string): ScaledSize | undefined;
} = Object.assign(Object.create(ToolkitDimensions), {
  get: (name: string) => (name === 'window' || name === 'screen' ? ToolkitDimensions.get(name) : undefined),
});
