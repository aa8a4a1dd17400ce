/*
 * Builds the styles shared by the label page's parts from the current theme. Components pass the
 * function to `useStyles` and read the results by name, so a change here shows in the style header
 * and the quantity lines alike.
 */
import { pageColumn } from '@client/ui/theme/pageColumn';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

export const labelStyles = ({ colors, fonts, space, radius }: Theme) => {
  // The base of the style header, the column head and the quantity lines, so their left edges
  // match. `as const` keeps 'row' and 'center' as literal types, which the style types require.
  const row = {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: space.hSpacingSm,
    backgroundColor: colors.primaryBackgroundColor,
  } as const;
  // Spread after `row` to add a hairline above the column head and the quantity lines.
  const line = { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.divideLineColor };
  return StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    list: { flex: 1 },
    style: { ...row, marginTop: 8, paddingVertical: 8 },
    picture: { width: 44, height: 44, borderRadius: radius.radiusSm },
    fill: { flex: 1, justifyContent: 'center', alignSelf: 'stretch' },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor, fontVariant: ['tabular-nums'] },
    icon: { width: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
    head: { ...row, ...line, minHeight: 32, paddingRight: 14 },
    headText: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    headName: { flex: 1 },
    line: { ...row, ...line, minHeight: 44 },
    lineName: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    foot: pageColumn,
  });
};
