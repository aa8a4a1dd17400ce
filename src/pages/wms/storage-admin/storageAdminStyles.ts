/*
 * Turns the colours, fonts, radius and spacing of the theme into the styles of a page with two
 * columns. The areas keep a basis of 33% without growing, and the locations take the rest of the
 * width.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/**
 * An entry styled as location and one styled as gap come out equally wide in a row only while both
 * keep the same flex and horizontal padding. The mark and remove styles are absolute, so they take
 * no room from their neighbours; remove reaches 6 beyond the top right corner, which a parent that
 * clips its content would cut off.
 */
export const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    search: { paddingHorizontal: space.hSpacingSm, paddingVertical: 6 },
    columns: { flex: 1, flexDirection: 'row' },
    areas: {
      flexGrow: 0,
      flexBasis: '33%',
      borderRightWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    area: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    areaName: { flex: 1, minHeight: 44, justifyContent: 'center' },
    mark: {
      position: 'absolute',
      left: 0,
      width: 3,
      height: 16,
      backgroundColor: colors.primaryThemeColor,
    },
    text: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    link: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
    locations: { flex: 1 },
    section: {
      minHeight: 38,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 8,
      paddingHorizontal: 10,
    },
    row: { minHeight: 54, flexDirection: 'row', gap: 10, padding: 5, paddingHorizontal: 10 },
    location: {
      flex: 1,
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingHorizontal: 8,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    gap: { flex: 1, paddingHorizontal: 8 },
    locationName: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    remove: { position: 'absolute', top: -6, right: -6 },
  });
