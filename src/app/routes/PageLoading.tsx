import { View } from 'react-native';
import { useTheme } from '@/theme/useTheme';

/** The page's background while its code is loaded: a spinner would only flash. */
export function PageLoading() {
  return <View style={{ flex: 1, backgroundColor: useTheme().colors.primaryGroupBackgroundColor }} />;
}
