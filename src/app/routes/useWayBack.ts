import { useNavigation } from '@react-navigation/native';

/** What leads back from the calling page. From a main tab nothing does: its past is another tab. */
export function useWayBack(): (() => void) | undefined {
  const navigation = useNavigation();
  const isTab = navigation.getState()?.type === 'tab';
  return !isTab && navigation.canGoBack() ? navigation.goBack : undefined;
}
