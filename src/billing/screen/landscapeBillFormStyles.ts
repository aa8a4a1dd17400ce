import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/** The two panes of a bill form in the landscape layout, and its header. */
export const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    panes: { flex: 1, flexDirection: 'row', backgroundColor: colors.primaryGroupBackgroundColor },
    leftPane: { flex: 1 },
    rightPane: { width: '30%', minWidth: 375, flexGrow: 0, flexShrink: 0 },
    title: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
    headerOptions: { flexDirection: 'row', alignItems: 'center' },
    smartCodeRow: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    collectButton: { minWidth: 128, marginLeft: space.hSpacingSm, borderRadius: radius.radiusSm },
  });
