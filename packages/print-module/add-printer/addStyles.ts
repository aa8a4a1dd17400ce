/*
 * Turns a theme into the React Native style sheet of a two-pane form with label and value rows,
 * boxed inputs, a footer and overlays. Colours, font sizes and corner radii come from the theme,
 * while many gaps and heights are plain numbers. Row components pass the function itself to
 * `useStyles`.
 */
import type { Theme } from '@client/base/theme/theme';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { StyleSheet } from 'react-native';

/**
 * `label` takes 38% of its row and `value` fills what is left; its `minWidth: 0` lets a long text
 * shrink instead of pushing a trailing icon out. `video` gets its height from its width: 320 wide
 * gives 180 high.
 */
export const getAddStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    fill: { flex: 1 },
    cover: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
    panes: { flex: 1, flexDirection: 'row' },
    leftPane: { width: '40%', borderRightWidth: StyleSheet.hairlineWidth, borderColor: colors.borderColor },
    inert: { pointerEvents: 'none' },
    block: { marginTop: 8 },
    panel: {
      marginTop: 8,
      padding: space.hSpacingSm,
      gap: 12,
      backgroundColor: colors.primaryBackgroundColor,
    },
    bound: { flexDirection: 'row', alignItems: 'center' },
    centred: { textAlign: 'center' },
    label: { width: '38%' },
    value: { flex: 1, minWidth: 0, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    input: { minHeight: 40 },
    boxedInput: {
      minHeight: 44,
      paddingHorizontal: 12,
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
    help: { alignItems: 'center', gap: 8, padding: 24 },
    sampleLabel: {
      alignItems: 'center',
      gap: 8,
      padding: 16,
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    sampleNumber: { padding: 4, borderWidth: 2, borderColor: colors.primaryThemeColor },
    foot: {
      paddingHorizontal: space.hSpacingSm,
      paddingTop: 8,
      backgroundColor: colors.primaryBackgroundColor,
    },
    footButton: pageColumn,
    tip: { width: 320, maxWidth: '90%', marginTop: 0, borderRadius: radius.radiusModal },
    video: {
      aspectRatio: 16 / 9,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.blackColor,
    },
  });
