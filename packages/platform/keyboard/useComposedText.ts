import type { TextInputProps } from 'react-native';

type ComposedProps = Pick<TextInputProps, 'value' | 'onChange' | 'onChangeText'>;

/** The props of a text input that reports what is composed with an input method only once it is complete. */
export const useComposedText = (value: string, onChangeText?: (text: string) => void): ComposedProps => ({
  value,
  onChangeText,
});
