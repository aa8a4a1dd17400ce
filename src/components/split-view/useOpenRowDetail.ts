import { useGlobalData } from '@client/base/container/storeContainer';
import { useCallback } from 'react';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { useOptionalNavigation } from '@/core/navigation/useNavigation';
import { UserStore } from '@/core/session/UserStore';
import { openListDetail, shouldUseListSplit } from './listSplit';
import { useSplitPane } from './useSplitPane';

/** Opens a page from a list's row: beside the list where that is split, else on the page's own stack. */
export function useOpenRowDetail(): <Name extends RouteName>(
  route: Name,
  params: RouteParams<Name>,
  key: string | number,
) => void {
  const split = useSplitPane();
  const navigation = useOptionalNavigation();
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
