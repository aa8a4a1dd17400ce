/*
 * Wraps the native text input so that its style is scaled by the font size from the context.
 */
import { styleForScaling } from '@client/vek-component/text/textScale';
import { type Ref, useMemo } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { useFontScale } from './FontScaleProvider';

export interface ETextInputProps extends TextInputProps {
  inputRef?: Ref<TextInput>;
}

/** The text input that follows the user's font size. */
export function ETextInput({ inputRef, style, ...props }: ETextInputProps) {
  const { fontScale } = useFontScale();
  // Recomputed only for a new level or style object; a style written inline is new in each render.
  const scaled = useMemo(() => styleForScaling(fontScale, { style }), [fontScale, style]);
  return <TextInput {...props} ref={inputRef} style={scaled} />;
}
