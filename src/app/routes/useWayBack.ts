import { useNavigation } from '@react-navigation/native';
import { useContext } from 'react';
import { InSidePanelContext } from '@/components/side-panel/InSidePanelContext';

/** The go-back function of the calling page. Undefined on a main tab, where going back would switch tabs. */
export function useWayBack(): (() => void) | undefined {
  const navigation = useNavigation();
  const isTab = navigation.getState()?.type === 'tab';
  const isInPanel = useContext(InSidePanelContext);
  return !isTab && (isInPanel || navigation.canGoBack()) ? navigation.goBack : undefined;
}
