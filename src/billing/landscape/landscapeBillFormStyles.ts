import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/** The two panes of a bill form in the landscape layout. */
export const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    panes: { flex: 1, flexDirection: 'row', backgroundColor: colors.primaryGroupBackgroundColor },
    leftPane: { flex: 1 },
    rightPane: { flexDirection: 'row', borderLeftWidth: 1, borderColor: colors.divideLineColor },
    hidden: { display: 'none' },
  });
