/*
 * Holds the measures and themed styles that the parts of the landscape bill header share, so that
 * partner, shops and details line up. The two functions with `isDuo` add spacing for duo hardware
 * only.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

export const DUO_BILL_HEADER_HEIGHT = 90;
export const DETAILS_TAG_WIDTH = 30;
export const DETAILS_TAG_HEIGHT = 16;

/**
 * `undefined` adds nothing to a style array, so on other devices the remaining styles apply
 * unchanged.
 */
export const duoBillHeaderStyle = (isDuo: boolean) =>
  isDuo ? { minHeight: DUO_BILL_HEADER_HEIGHT } : undefined;

export const duoDetailsTopRowStyle = (isDuo: boolean) => (isDuo ? { marginTop: 8 } : undefined);

/**
 * `value` and `control` may shrink, because React Native does not shrink children by default: a
 * long name is cut off and does not push its neighbours out of the row.
 */
export const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    band: { minHeight: 80, flexDirection: 'row', padding: 5, gap: 5 },
    block: {
      flex: 1,
      justifyContent: 'center',
      paddingHorizontal: 10,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    grow: { flex: 1, minWidth: 0 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    value: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    danger: { color: colors.dangerColor },
    prompt: { color: colors.navKeyInfoColor },
    control: { flexShrink: 1, minHeight: 35, flexDirection: 'row', alignItems: 'center', gap: 4 },
    option: {
      minHeight: 44,
      paddingHorizontal: 12,
      paddingVertical: 6,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
    },
  });
