import { container } from '@client/base/container/storeContainer';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Platform } from 'react-native';
import { UserStore } from '@/core/session/UserStore';
import { useObserved } from '@/hooks/useObserved';
import { type SplitKind, shouldUseListSplit } from './listSplit';

/** Whether lists open their details beside them. */
export function useLandscapeListSplitEnabled({ kind = 'normal' }: { kind?: SplitKind } = {}): boolean {
  // Re-render on resize: the settings below depend on the window but are not observable.
  useWindowDimensions();
  const isOn = useObserved(() => {
    const { horizontalMode, isLandscapeListSplit: listSplitOn, isCanEditBill } = container.resolve(UserStore);
    return shouldUseListSplit({
      horizontalMode,
      listSplitOn,
      kind,
      canEditBill: isCanEditBill,
      extraBlock: false,
    });
  });
  return isOn && (Platform.OS as string) !== 'harmony';
}
