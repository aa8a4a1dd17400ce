import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { restoreSession } from './LaunchStore';

export function LaunchScreen() {
  const styles = useStyles(getStyles);
  useEffect(() => {
    restoreSession().catch((error) => kwlog(`launch: ${error}`));
  }, []);
  return (
    <View style={styles.page}>
      <ActivityIndicator />
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, justifyContent: 'center', backgroundColor: colors.primaryBackgroundColor },
  });
