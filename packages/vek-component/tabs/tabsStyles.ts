import { StyleSheet } from 'react-native';
import type { KitTheme } from '../theme/theme';

export const UNDERLINE_WIDTH = 44;

export const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    bar: {
      flexGrow: 0,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    /** At least as wide as the bar, so that few tabs spread over it. */
    row: { flexGrow: 1, flexDirection: 'row', alignItems: 'center' },
    /** Grows with the bar, because a browser reports a new size, but not a move alone. */
    place: { flexGrow: 1, alignItems: 'center' },
    tab: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      height: 44,
      minWidth: 44,
    },
    icon: { width: 20, height: 20, marginRight: 5 },
    text: { color: colors.primaryInfoColor, fontSize: fonts.sizeBase },
    activeText: { color: colors.navKeyInfoColor, fontSize: fonts.sizeBase, fontWeight: '500' },
    badge: {
      minWidth: 18,
      height: 18,
      marginLeft: 4,
      paddingHorizontal: 5,
      borderRadius: 9,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.redColor,
    },
    badgeText: { color: colors.depthBgInfoColor, fontSize: fonts.sizeSm, fontWeight: '700' },
    underline: {
      position: 'absolute',
      left: 0,
      height: 3,
      width: UNDERLINE_WIDTH,
      backgroundColor: colors.primaryThemeColor,
    },
    view: { flex: 1 },
    content: { flex: 1 },
  });
