import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/** The cells of the goods grid have a padding of their own. */
export const GRID_EDGE = 5;

export const searchStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    fill: { flex: 1 },
    card: { marginTop: 10, backgroundColor: colors.primaryBackgroundColor },
    line: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
    },
    title: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    link: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: GRID_EDGE },
    gridList: { paddingHorizontal: GRID_EDGE },
    chips: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      paddingBottom: 16,
    },
    chip: {
      minWidth: 60,
      maxWidth: 200,
      minHeight: 30,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 17,
      borderRadius: 15,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.primaryGroupBackgroundColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    detail: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    owed: { fontSize: fonts.sizeAssist, fontWeight: '600', color: colors.navKeyInfoColor },
    foot: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 10 },
    close: {
      minHeight: 50,
      alignItems: 'center',
      justifyContent: 'center',
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.borderColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    toggle: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
    checkBox: { flexShrink: 0 },
    confirm: { minWidth: 112, minHeight: 36 },
  });
