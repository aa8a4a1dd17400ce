import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/** The rows of the line area share their columns. */
export const getStyles = ({ colors, fonts, radius, fontFunScaling }: Theme) =>
  StyleSheet.create({
    area: {
      flex: 1,
      marginHorizontal: 5,
      overflow: 'hidden',
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { flexDirection: 'row', alignItems: 'center', paddingLeft: 10 },
    heads: { minHeight: 34 },
    styleRow: { minHeight: 52, paddingRight: 0, backgroundColor: colors.primaryGroupBackgroundColor },
    lineRow: { minHeight: 45, paddingLeft: 40, paddingRight: 0 },
    names: {
      flex: 1,
      minWidth: 0,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      columnGap: 8,
    },
    num: { width: fontFunScaling(70) },
    price: { width: fontFunScaling(80) },
    discount: { width: fontFunScaling(72) },
    total: { width: fontFunScaling(100) },
    action: { width: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    strong: { fontWeight: '600' },
    caption: { maxWidth: '100%', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    unit: { fontWeight: '400' },
    link: { color: colors.navKeyInfoColor },
    figure: { paddingHorizontal: 6, textAlign: 'right', fontVariant: ['tabular-nums'] },
    negative: { color: colors.greenColor },
    field: { minHeight: 34, marginLeft: 6, borderWidth: 1, borderColor: colors.borderColor },
    fieldArea: { paddingHorizontal: 4 },
    fieldText: { textAlign: 'right', fontSize: fonts.sizeBase, fontWeight: '400' },
  });
