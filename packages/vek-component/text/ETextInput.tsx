/*
 * Wraps the platform's input in three layers of props: the caller's, then those for decimal
 * typing, then those for scanned codes. Each hook gets the result of the step before, and the
 * render spreads them in the same order, so a later layer wins over an earlier one. The style is
 * scaled separately and has a lower limit on its font size.
 */
import { useDecimalComma, withoutCodesInNumbers } from '@client/base/math/useDecimalComma';
import { useCodesInField } from '@client/platform/handheld-scanner/useCodesInField';
import { MIN_FIELD_TEXT } from '@client/platform/keyboard';
import { type Ref, useMemo } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useKitTheme } from '../theme/useKitTheme';
import { DEFAULT_SIZE, styleForScaling, useTextLevel } from './textScale';

export interface ETextInputProps extends TextInputProps {
  ref?: Ref<TextInput>;
  /** An alias of `ref`, used by most pages. */
  inputRef?: Ref<TextInput>;
}

/** The text input that follows the user's font size. */
export function ETextInput({ ref, inputRef = ref, style, ...given }: ETextInputProps) {
  const level = useTextLevel();
  const props = withoutCodesInNumbers(given);
  const typing = useDecimalComma(props);
  const scans = useCodesInField({ ...props, ...typing });
  const { colors } = useKitTheme();
  const sized = useMemo(() => {
    const scaled = level === null ? style : styleForScaling(level, style);
    // The default size matters only when `level` is null, because `styleForScaling` appends a font
    // size itself. A smaller result is raised to `MIN_FIELD_TEXT`.
    const { fontSize = DEFAULT_SIZE } = StyleSheet.flatten(scaled) ?? {};
    return fontSize < MIN_FIELD_TEXT ? [scaled, styles.readable] : scaled;
  }, [level, style]);
  return (
    <TextInput
      placeholderTextColor={colors.placeholderColor}
      {...props}
      {...typing}
      {...scans}
      ref={inputRef}
      style={[styles.plain, sized]}
    />
  );
}

// Android adds default padding on every side that the style does not set.
const styles = StyleSheet.create({
  plain: { padding: 0, includeFontPadding: false },
  readable: { fontSize: MIN_FIELD_TEXT },
});
