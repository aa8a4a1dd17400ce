import { useGlobalData } from '@client/base/container/storeContainer';
import { FontScaleLevel } from '@client/base/theme/fontScale';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { goodsColumnCount, goodsPadLayout } from '@/components/split-view/goodsColumns';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { AppStore } from '@/core/app/AppStore';
import { UserStore } from '@/core/session/UserStore';
import { useObserved } from '@/hooks/useObserved';
import { usePadLayout } from '@/hooks/usePadLayout';
import { useFontScale } from '@/theme/FontScaleProvider';
import { fontSizeModeVar } from '@/theme/useFontSizeMode';

function useNumberOfCols(width: number): number {
  const { fontScale } = useFontScale();
  const { pane } = useSplitPane();
  const isPad = usePadLayout();
  const { horizontalMode } = useGlobalData(UserStore);
  const { showMode } = useGlobalData(AppStore);

  const isBig = useObserved(() => fontSizeModeVar.value === 'big') || fontScale !== FontScaleLevel.Standard;
  const isWideDuo = !pane && isDuoHardware();
  const padLayout = goodsPadLayout(isPad, isWideDuo, isWideDuo && horizontalMode, showMode);
  return goodsColumnCount(width, padLayout, isBig);
}

/**
 * A hook: the number of columns of a goods grid at that width. Use it as the grid's key, because a list
 * cannot change its column count.
 */
export const getNumberOfCols = useNumberOfCols;
