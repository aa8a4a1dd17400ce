import { useDecimalComma } from '@client/base/math/useDecimalComma';
import { type Ref, useMemo } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useKitTheme } from '../theme/useKitTheme';
import { styleForScaling, useTextLevel } from './textScale';

export interface ETextInputProps extends TextInputProps {
  ref?: Ref<TextInput>;
  /** An alias of `ref`, used by most pages. */
  inputRef?: Ref<TextInput>;
}

/** The text input that follows the user's font size. */
export function ETextInput({ ref, inputRef = ref, style, ...props }: ETextInputProps) {
  const level = useTextLevel();
  const typing = useDecimalComma(props);
  const { colors } = useKitTheme();
  const scaled = useMemo(() => (level === null ? style : styleForScaling(level, style)), [level, style]);
  return (
    <TextInput
      placeholderTextColor={colors.placeholderColor}
      {...props}
      {...typing}
      ref={inputRef}
      style={[styles.plain, scaled]}
    />
  );
}

// Android adds default padding on every side that the style does not set.
const styles = StyleSheet.create({ plain: { padding: 0, includeFontPadding: false } });
