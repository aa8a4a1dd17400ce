import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/** Styles for the cards of rows on settings pages. */
export const getMatPropertyScrenStyles = ({ colors, fonts, space, radius, list, fixFont }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    /** A pad also shows the cards in one column. */
    column: { width: '100%', maxWidth: 720, alignSelf: 'center' },
    card: {
      margin: space.hSpacingSm,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingSm,
    },
    line: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.divideLineColor },
    label: { flex: 1, fontSize: fixFont(fonts.sizeBase), color: colors.primaryInfoColor },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
  });
