import { fontScaleFactorOf } from '@client/base/theme/fontScale';
import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useFontScale } from './FontScaleProvider';

export interface ETextInputProps extends TextInputProps {
  inputRef?: Ref<TextInput>;
}

/** The text input that follows the user's font size. */
export function ETextInput({ inputRef, style, ...props }: ETextInputProps) {
  const { fontScale } = useFontScale();
  const fontSize = (StyleSheet.flatten(style)?.fontSize ?? 14) * fontScaleFactorOf(fontScale);
  return <TextInput {...props} ref={inputRef} style={[style, { fontSize }]} />;
}
