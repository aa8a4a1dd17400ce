import { pageColumn } from '@client/ui/theme/pageColumn';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/** Styles for the cards of rows on settings pages. */
export const settingScreenStyles = ({ colors, fonts, space, radius, list, fixFont }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    /** A pad also shows the cards in one column. */
    column: pageColumn,
    card: {
      marginHorizontal: space.hSpacingSm,
      marginTop: space.hSpacingSm,
      overflow: 'hidden',
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 6,
    },
    texts: { flexGrow: 1, flexShrink: 1, gap: 2 },
    label: { fontSize: fixFont(fonts.sizeBase), color: colors.primaryInfoColor },
    required: { color: colors.dangerColor },
    value: {
      maxWidth: '50%',
      textAlign: 'right',
      fontSize: fixFont(fonts.sizeBase),
      color: colors.secondaryInfoColor,
    },
    input: {
      width: '58%',
      flexShrink: 0,
      minHeight: 38,
      fontSize: fixFont(fonts.sizeBase),
      color: colors.primaryInfoColor,
    },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    caption: { marginTop: space.vSpacingMd, marginHorizontal: 2 * space.hSpacingSm },
    button: {
      marginHorizontal: space.hSpacingSm,
      marginTop: space.vSpacingMd,
      marginBottom: 0,
      minHeight: 44,
    },
    disabled: { color: colors.tertiaryInfoColor },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
  });
