/*
 * Builds the style sheet of the customer statement page from a theme. Colours, font sizes, corner
 * radii and most side spacing come from the theme, while gaps and fixed sizes are written out
 * here. Some entries, such as `negative` and `goodsFigure`, hold a colour alone; in an array of
 * styles they take effect when placed after the text style, since the later one wins. The result
 * is fixed once built, so a new theme needs a new call.
 */
import { pageColumn } from '@client/ui/theme/pageColumn';
import { StyleSheet, type TextStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/**
 * Digits of equal width, aligned to the right, keep amounts lined up below each other. It is
 * spread first in the styles that use it, so their own properties can override it.
 */
const figure: TextStyle = { fontVariant: ['tabular-nums'], textAlign: 'right' };

/**
 * `isPadLayout` is asked while the sheet is built: `flowTabs` starts at 320 wide in the pad layout
 * and at 220 otherwise, and may shrink from there. In a `line`, `leader` fills the space that is
 * left with a dashed rule, and `label` may shrink to leave room for the value. `expanded` turns
 * its element upside down by a vertical scale of -1.
 */
export const getCustomerBillFlowStyles = ({ colors, fonts, radius, space, isPadLayout }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    column: pageColumn,
    filters: { paddingVertical: 8, paddingHorizontal: space.hSpacingSm },
    shops: { alignSelf: 'center', minHeight: 44 },
    spinner: { marginTop: 80 },

    overview: { gap: 10, padding: space.hSpacingSm },
    customer: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 10 },
    customerName: {
      flexShrink: 1,
      fontSize: fonts.sizeDisplay,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    mainBlock: {
      gap: 6,
      padding: space.hSpacingSm,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    largeAmount: {
      ...figure,
      fontSize: fonts.sizeDisplayXl,
      fontWeight: '600',
      color: colors.primaryThemeColor,
    },
    line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
    subLine: { paddingLeft: 16 },
    leader: { flex: 1, borderBottomWidth: 1, borderStyle: 'dashed', borderColor: colors.divideLineColor },
    label: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { ...figure, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },

    band: { height: 8, backgroundColor: colors.primaryGroupBackgroundColor },
    flowHeader: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
    },
    flowBar: { width: 3, height: 14, backgroundColor: colors.primaryThemeColor },
    flowTitle: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    flowTabs: { flexBasis: isPadLayout() ? 320 : 220, flexShrink: 1 },
    day: {
      minHeight: 38,
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },

    row: {
      gap: 4,
      paddingVertical: 10,
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    name: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    keyFigure: { ...figure, fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { ...figure, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    negative: { color: colors.greenColor },

    picture: { width: 44, height: 44, borderRadius: radius.radiusSm },
    goodsBody: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
    goodsTexts: { flex: 1, gap: 4 },
    goodsCode: { maxWidth: '70%' },
    goodsFigure: { color: colors.navKeyInfoColor },
    expanded: { transform: [{ scaleY: -1 }] },
    table: { marginTop: 6, borderWidth: StyleSheet.hairlineWidth, borderColor: colors.borderColor },
  });
