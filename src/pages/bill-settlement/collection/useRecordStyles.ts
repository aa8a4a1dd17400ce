/*
 * Turns the theme's colours, font sizes and spacing into one style sheet, which the pages get
 * through a hook, so a change to an entry shows on all pages that use it.
 */
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The styles that the pages about collections share. */
export const useRecordStyles = () => useStyles(getStyles);

/**
 * Defined outside the hook so that `useStyles` receives the same function on every render. It may
 * stand below the hook, since the hook's body runs only when a component renders, after the module
 * has loaded. `owing` and `left` set nothing but a colour, so they need a text style such as
 * `figure` or `value` beside them for size and weight.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    card: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 10,
      gap: 6,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { minHeight: 24, flexDirection: 'row', alignItems: 'center', gap: 12 },
    grow: { flex: 1 },
    name: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    number: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    wrapping: { flexWrap: 'wrap', rowGap: 0 },
    right: { flexGrow: 1, textAlign: 'right' },
    value: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    fact: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    figure: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    danger: { fontSize: fonts.sizeBase, color: colors.dangerColor },
    owing: { color: colors.redColor },
    left: { color: colors.blueColor },
    section: { flexDirection: 'row', alignItems: 'center', gap: 6, padding: space.hSpacingSm },
    mark: { width: 3, height: 12, borderRadius: 2, backgroundColor: colors.redColor },
    sectionTitle: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    picture: { width: 64, height: 64, borderRadius: 4 },
    pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  });
