import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { useSplitPane } from '@/components/split-view/useSplitPane';

/** Whether the caller is laid out for a pad; a pane is laid out like a phone. */
export function usePadLayout(): boolean {
  const { pane } = useSplitPane();
  return !pane && deviceInfoUtil.isPadSize();
}
