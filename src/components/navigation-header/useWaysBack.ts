import { container } from '@client/base/container/storeContainer';
import { isDuoHardware } from '@client/base/window/duoHardware';
import { duoTabRootName } from '@client/base/window/duoNavigation';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { NavigationRouteContext, StackActions } from '@react-navigation/native';
import { useContext } from 'react';
import { useSplitPane } from '@/components/split-view/useSplitPane';
import { AppStore } from '@/core/app/AppStore';
import { leavePages } from '@/core/navigation/leavePages';

/** Pages this deep above the home tab get a home button beside the back button. */
const HOME_FROM_DEPTH = 2;

interface WaysBack {
  /** There is a page to go back to. Going back from the first page of a side panel closes the panel. */
  hasPageBefore?: boolean;
  goBack?(): void;
  goHome?(): void;
}

/** The back and home actions available to the header's screen. */
export function useWaysBack(): WaysBack {
  const navigation = useNavigation();
  const route = useContext(NavigationRouteContext);
  const { pane } = useSplitPane();
  if (!navigation) return {};

  const { routes, type } = navigation.getState();
  // Main tabs have no back action.
  if (type === 'tab') return {};
  const depth = routes.findIndex(({ key }) => key === route?.key);
  const home = isDuoHardware() ? duoTabRootName('HomeTab') : 'HomeTab';
  // The desktop frame has its menu beside every page.
  const isInFrame = container.resolve(AppStore).showMode === 'desktop';
  const hasHome = !pane && !isInFrame && depth >= HOME_FROM_DEPTH && routes[0]?.name === home;
  return {
    hasPageBefore: navigation.canGoBack(),
    goBack: () => navigation.goBack(),
    goHome: hasHome ? () => navigation.dispatch(leavePages(StackActions.popToTop())) : undefined,
  };
}
