import { container } from '@client/base/container/storeContainer';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { OrientationStore } from '@/core/app/OrientationStore';
import { useObserved } from './useObserved';

/** Whether the caller has a portrait layout. Panes always do. */
export function useIsPortraitLayout(): boolean {
  const { pane } = useSplitPane();
  const isUpright = useObserved(() => container.resolve(OrientationStore).orientation === 'vertical');
  return pane !== null || isUpright;
}
