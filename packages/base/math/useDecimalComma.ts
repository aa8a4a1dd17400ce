import { codesLeaveField } from '@client/platform/handheld-scanner/codesLeaveField';
import { keyboardFor } from '@client/platform/keyboard';
import { useState } from 'react';
import type { TextInputProps } from 'react-native';
import { readTypedNumber } from './typedNumber';

const NUMBER_KEYBOARDS: readonly unknown[] = [
  'numeric',
  'number-pad',
  'numbers-and-punctuation',
  'decimal-pad',
] satisfies TextInputProps['keyboardType'][];

/** An absent type is the default keyboard. */
export const isNumberKeyboard = (type: TextInputProps['keyboardType']): boolean =>
  NUMBER_KEYBOARDS.includes(type);

/** For every text input: a barcode that is scanned into an amount would be booked as money, so it leaves a number. */
export const withoutCodesInNumbers = <Props extends TextInputProps>(props: Props): Props =>
  isNumberKeyboard(props.keyboardType) && props.autoCorrect !== false
    ? { ...codesLeaveField, ...props }
    : props;

type TypedProps = Pick<TextInputProps, 'keyboardType' | 'value' | 'onChangeText'>;

/** For every text input: one for numbers shows a decimal comma as it was typed, and reports it as a point. */
export function useDecimalComma({ keyboardType, value, onChangeText }: TypedProps): TypedProps {
  const [typed, setTyped] = useState('');
  if (!keyboardType || !isNumberKeyboard(keyboardType)) return { keyboardType, value, onChangeText };
  return {
    keyboardType: keyboardFor(keyboardType),
    value: readTypedNumber(typed) === value ? typed : value,
    onChangeText(text) {
      setTyped(text);
      onChangeText?.(readTypedNumber(text));
    },
  };
}
