import { StyleSheet } from 'react-native';
import type { Theme } from './useTheme';

/** Styles of a row that is one bordered text input. */
export const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    textInputStyle: {
      flex: 1,
      height: 40,
      paddingLeft: 10,
      fontSize: 15,
      color: colors.primaryInfoColor,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      borderRadius: 4,
      backgroundColor: colors.primaryBackgroundColor,
    },
    textInputContainerStyle: { width: '100%', padding: 20, paddingTop: 0 },
  });
