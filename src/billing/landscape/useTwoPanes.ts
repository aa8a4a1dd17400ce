import { useGlobalData } from '@client/base/container/storeContainer';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { UserStore } from '@/core/session/UserStore';

/** Below this, as on most upright pads and beside a list, the lines do not fit beside the goods list. */
const LEAST_WIDTH = 900;

/** Whether a bill form has room for two panes. Call it in an observer. */
export function useTwoPanes(): boolean {
  const { width } = useWindowDimensions();
  return useGlobalData(UserStore).horizontalMode && width >= LEAST_WIDTH;
}
