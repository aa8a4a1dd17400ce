import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The styles that the tables of the overview share. */
export const useOverviewStyles = () => useStyles(getStyles);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: { backgroundColor: colors.primaryBackgroundColor },
    head: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    row: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    inner: { paddingLeft: 2 * space.hSpacingSm, backgroundColor: colors.primaryGroupBackgroundColor },
    grow: { flex: 1 },
    figure: { width: '27%' },
    arrow: { width: 16 },
    turned: { transform: [{ scaleY: -1 }] },
    captionRight: { textAlign: 'right' },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    amount: {
      textAlign: 'right',
      fontSize: fonts.sizeBase,
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
  });
