import { useSplitPane } from '@/components/split-view/useSplitPane';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';

/** Opens a page in the right pane if the caller is shown there, and otherwise on the main stack. */
export function useSplitMasterNavigate(): OpenRoute {
  const navigation = useNavigation();
  return useSplitPane().pane === 'right' ? navigation.navigate : master_navigate;
}
