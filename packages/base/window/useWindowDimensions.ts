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
  /** The height including the status bar, which React Native may leave out. */
  fullScreenHeight: number;
}

function useDuoWindow(): ScaledSize {
  return useSyncExternalStore(subscribeDuoWindow, getDuoWindowSnapshot);
}

/** The window size available to the caller, excluding the desktop frame, gutters and other panes. */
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

/** React Native's `Dimensions`, for the size of the whole window or screen only. */
export const Dimensions: Omit<typeof ToolkitDimensions, 'get'> & {
  get(name: string): ScaledSize | undefined;
} = Object.assign(Object.create(ToolkitDimensions), {
  get: (name: string) => (name === 'window' || name === 'screen' ? ToolkitDimensions.get(name) : undefined),
});
