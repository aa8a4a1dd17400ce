/*
 * Builds the styles of the strip of tabs and of the page around it from the theme.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/**
 * The bar has its height in both states and is merely transparent until its tab is active, so no
 * space has to be made for it. The growing items spread the tabs over a strip that is wider than
 * they are.
 */
export const getStaticsScrenStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    switcher: { flexGrow: 0, backgroundColor: colors.primaryBackgroundColor },
    items: { flexGrow: 1, justifyContent: 'space-around', paddingHorizontal: space.hSpacingXs },
    item: {
      minWidth: 44,
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      paddingHorizontal: space.hSpacingXs,
    },
    title: { fontSize: fonts.sizeBase, color: colors.tertiaryInfoColor },
    activeTitle: { fontSize: fonts.sizeHeading, fontWeight: '700', color: colors.navKeyInfoColor },
    bar: { width: 20, height: 3, borderRadius: 2, backgroundColor: colors.transparent },
    activeBar: { backgroundColor: colors.primaryThemeColor },
  });
