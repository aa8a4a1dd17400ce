import { useGlobalData } from '@client/base/container/storeContainer';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { useCallback } from 'react';
import { UserStore } from '@/core/session/UserStore';
import { openListDetail, type PageNavigation, shouldUseListSplit } from './listSplit';
import { useSplitPane } from './useSplitPane';

/** Opens a page from a list's row: beside the list where that is split, else on the page's own stack. */
export function useOpenRowDetail(): (
  route: string,
  params: object | undefined,
  key: string | number,
) => void {
  const split = useSplitPane();
  const navigation = useNavigation() as PageNavigation | undefined;
  const userStore = useGlobalData(UserStore);

  return useCallback(
    (route, params, key) => {
      if (!navigation) return;
      const isSplit = shouldUseListSplit({
        horizontalMode: userStore.horizontalMode,
        listSplitOn: userStore.isLandscapeListSplit,
        kind: 'normal',
        canEditBill: userStore.isCanEditBill,
        extraBlock: false,
      });
      if (!openListDetail(split, navigation, isSplit, route, params, String(key))) {
        navigation.navigate(route, params);
      }
    },
    [split, navigation, userStore],
  );
}
