import { View } from 'react-native';
import { useTheme } from '@/theme/useTheme';

/** Shows only the background while a page's code loads, because a spinner would flash. */
export function PageLoading() {
  return <View style={{ flex: 1, backgroundColor: useTheme().colors.primaryGroupBackgroundColor }} />;
}
