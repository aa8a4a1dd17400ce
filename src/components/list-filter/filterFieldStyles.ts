import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';

/** Styles shared by all fields of the filter drawer. */
export const getFilterFieldStyles = ({ colors, fonts, radius, fontFunScaling }: Theme) =>
  StyleSheet.create({
    pair: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    connector: { width: 10, height: 1, backgroundColor: colors.borderColor },
    field: {
      flexGrow: 1,
      flexShrink: 1,
      minWidth: 0,
      minHeight: fontFunScaling(44),
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 8,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    half: { flex: 1, minWidth: 0 },
    text: {
      flexShrink: 1,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
      textAlign: 'center',
    },
    hint: { color: colors.placeholderColor },
    input: {
      flex: 1,
      minWidth: 0,
      alignSelf: 'stretch',
      padding: 0,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
      textAlign: 'center',
    },
    clear: {
      position: 'absolute',
      right: 0,
      width: 36,
      height: '100%',
      alignItems: 'center',
      justifyContent: 'center',
    },
  });
