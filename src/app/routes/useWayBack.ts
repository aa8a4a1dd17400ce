import { useNavigation } from '@react-navigation/native';

/** The go-back function of the calling page. Undefined on a main tab, where going back would switch tabs. */
export function useWayBack(): (() => void) | undefined {
  const navigation = useNavigation();
  const isTab = navigation.getState()?.type === 'tab';
  return !isTab && navigation.canGoBack() ? navigation.goBack : undefined;
}
