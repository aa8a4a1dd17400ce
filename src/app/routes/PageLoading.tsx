import { useEffect, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';

/** A spinner that comes earlier would flash. */
const SPINNER_AFTER_MS = 1000;

/** The background of a page whose code loads, and after a second a spinner. */
export function PageLoading() {
  const { colors } = useTheme();
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(setSlow, SPINNER_AFTER_MS, true);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={{ flex: 1, justifyContent: 'center', backgroundColor: colors.primaryGroupBackgroundColor }}>
      {isSlow && <ActivityIndicator size="large" color={colors.primaryThemeColor} />}
    </View>
  );
}
