/*
 * Turns the theme into one style sheet for the task list, including both looks of `TaskTabs`.
 * Shared fragments are spread into several styles, where a key written after the spread wins:
 * `retry` takes the row layout of `line` but narrows its gap from 8 to 4.
 */
import type { Theme } from '@client/base/theme/theme';
import { StyleSheet } from 'react-native';

export const getTaskStyles = ({ colors, fonts, space, radius }: Theme) => {
  // `as const` keeps 'row' and 'center' as literal types; widened to string, they would not fit
  // the style types. This fragment is also exported as a style itself.
  const line = { flexDirection: 'row', alignItems: 'center', gap: 8 } as const;
  const edge = { paddingHorizontal: space.hSpacingSm };
  // Sets only the colour. A style that spreads it shows a line on the side whose border width it
  // sets, the bottom for `tabs` and the top for `summary`.
  const hairline = { borderColor: colors.divideLineColor };
  // `failedCard` appends two hex digits of opacity to the danger colour, so the theme has to give
  // that colour as six-digit hex: #ff0000 becomes #ff00000f, about 6% opaque. A colour name or
  // rgb() value would break there.
  return StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    tabs: { flexDirection: 'row', ...hairline, borderBottomWidth: StyleSheet.hairlineWidth },
    tab: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
    underline: {
      position: 'absolute',
      bottom: 0,
      width: 30,
      height: 3,
      backgroundColor: colors.primaryThemeColor,
    },
    subTabs: { ...line, ...edge, flexWrap: 'wrap', paddingVertical: 8 },
    subTab: {
      minHeight: 36,
      justifyContent: 'center',
      paddingHorizontal: 12,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    activeSubTab: { backgroundColor: colors.lightOrangeBackgColor },
    label: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    activeLabel: { fontWeight: '600', color: colors.navKeyInfoColor },
    count: { fontWeight: '400', color: colors.secondaryInfoColor },
    card: {
      marginHorizontal: space.hSpacingSm,
      marginBottom: 8,
      padding: 12,
      gap: 4,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    failedCard: { backgroundColor: `${colors.dangerColor}0f` },
    printingCard: { backgroundColor: colors.unactiveBlueColor },
    line,
    title: { flexShrink: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    end: { marginLeft: 'auto' },
    retry: { ...line, gap: 4, minHeight: 28, marginLeft: 'auto' },
    danger: { fontSize: fonts.sizeAssist, color: colors.dangerColor },
    note: { ...edge, paddingBottom: 8, fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    error: { ...edge, paddingTop: 8 },
    backlog: { ...line, ...edge, paddingVertical: 8, backgroundColor: colors.lightOrangeBackgroundColor },
    summary: {
      ...line,
      ...edge,
      ...hairline,
      flexWrap: 'wrap',
      alignContent: 'center',
      minHeight: 44,
      paddingVertical: 8,
      borderTopWidth: StyleSheet.hairlineWidth,
    },
  });
};
