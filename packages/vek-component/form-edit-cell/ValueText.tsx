import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { withoutColon } from '@client/base/util/appUtils';
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { EText } from '../text/EText';

interface ValueTextProps {
  text?: string | number | null;
  placeholder?: string;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
}

/** The value of a form row, or its placeholder. */
export function ValueText({ text, placeholder, numberOfLines, style }: ValueTextProps) {
  const styles = useStyles(getStyles);
  const isEmpty = text === undefined || text === null || text === '';
  return (
    <EText numberOfLines={numberOfLines} style={[styles.text, isEmpty && styles.placeholder, style]}>
      {isEmpty ? withoutColon(placeholder) : text}
    </EText>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    // In a browser, padding would show the top of the first line that is cut off, and a text without spaces would not
    // shrink below its length.
    text: {
      flex: 1,
      minWidth: 0,
      marginVertical: 6,
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
    placeholder: { color: colors.placeholderColor },
  });
