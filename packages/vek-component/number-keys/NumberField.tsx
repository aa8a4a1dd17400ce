import { KeyboardAvoidInput, type KeyboardAvoidInputProps } from './KeyboardAvoidInput';
import { PopoverKeyboardInputItem, type PopoverKeyboardInputItemProps } from './PopoverKeyboardInputItem';

export interface AnyNumberFieldProps extends KeyboardAvoidInputProps, PopoverKeyboardInputItemProps {
  /** The keys open beside the value, as on pads, instead of in the bar at the bottom. */
  usePoperKeyBoard?: boolean;
}

/** A number input with either kind of number keys. */
export function NumberField({ usePoperKeyBoard, ...props }: AnyNumberFieldProps) {
  return usePoperKeyBoard ? <PopoverKeyboardInputItem {...props} /> : <KeyboardAvoidInput {...props} />;
}
