/*
 * Builds the styles of a centred card on a dimmed background, with a title, a note, buttons and a
 * progress bar, from the current theme.
 */
import type { Theme } from '@client/base/theme/theme';
import { StyleSheet } from 'react-native';

/**
 * `bar` has no width, so whoever renders it inside `track` must set one. `tabular-nums` gives all
 * digits the same width, which keeps a changing percentage from jittering.
 */
export const getCardStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    dimmed: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.coverLightBackgroundColor,
    },
    card: {
      width: 300,
      alignItems: 'center',
      gap: 12,
      padding: 20,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: {
      textAlign: 'center',
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    note: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    percent: {
      fontSize: fonts.sizeDisplayLg,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    track: { alignSelf: 'stretch', height: 6, borderRadius: 3, backgroundColor: colors.divideLineColor },
    bar: { height: 6, borderRadius: 3, backgroundColor: colors.primaryThemeColor },
    close: { position: 'absolute', top: 0, right: 0, padding: 12 },
    button: { alignSelf: 'stretch' },
  });
