import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { useLayoutEffect, useRef, useState } from 'react';
import type { KeyboardTypeOptions, TextInputProps } from 'react-native';
import { type InputCheck, type InputValidator, InputValidatorType, rulesByType } from './InputValidatorType';
import { keptCaret } from './keptCaret';

export interface CheckedInputOptions {
  value?: string | number | null;
  keyboardType?: KeyboardTypeOptions;
  /** Finds faults in a typed text, which is passed on all the same. What it puts in the place of a number comes on leaving. */
  validator?: InputValidator | null;
  validatorType?: InputValidatorType;
  /** Asked once the input is left. */
  validatorOnBlur?(text: string): InputCheck | null | undefined | Promise<InputCheck | null | undefined>;
  onChangeText?(text: string): void;
  onBlur?: TextInputProps['onBlur'];
  onFocus?: TextInputProps['onFocus'];
  /** Puts the cursor behind the text when the input is entered. */
  focusedTail?: boolean;
  /** An input that is entered with a zero is shown empty, ready for another amount. */
  noDisplayZero?: boolean;
}

const NUMERIC: readonly KeyboardTypeOptions[] = [
  'numeric',
  'number-pad',
  'numbers-and-punctuation',
  'decimal-pad',
];

const isZero = (text: string) => numberUtil.isNumber(text) && Number(text) === 0 && !text.startsWith('-');

export type CheckedInput = ReturnType<typeof useCheckedInput>;

/** An input that checks what is typed and writes numbers plainly once it is left. */
export function useCheckedInput(options: CheckedInputOptions) {
  const [errorMsg, setErrorMsg] = useState('');
  const [isFocused, setFocused] = useState(false);
  const [selection, setSelection] = useState<TextInputProps['selection']>();
  // Nothing until something is typed: an input that is only visited leaves its owner's text alone.
  const typed = useRef<string>(undefined);
  const lastNumber = useRef('');
  const checks = useRef(0);
  const change = useRef<{ before: string; typed: string }>(undefined);

  const held = String(options.value ?? '');

  function take(text: string) {
    const { validator, validatorType, onChangeText } = options;
    const check = validator ?? (validatorType && rulesByType[validatorType]);
    setErrorMsg(check?.(text)?.errorMsg ?? '');
    typed.current = text;
    // An answer that is still on its way tells of an older text.
    checks.current += 1;
    if (numberUtil.isNumber(text)) lastNumber.current = decimalMath.toText(text);
    onChangeText?.(text);
  }

  /** What a number looks like once its input is left. */
  function settled(text: string): string {
    const { validator, validatorType } = options;
    if (!text || validatorType === InputValidatorType.phone) return text;
    const { value } = validator?.(text) ?? {};
    if (value) return value;
    return numberUtil.isNumber(text) ? decimalMath.toText(text) : lastNumber.current;
  }

  function onChangeText(text: string) {
    change.current = { before: held, typed: text };
    take(text);
  }

  // An owner that writes a number in groups sends the caret to the end, and the next digit with it.
  useLayoutEffect(() => {
    const last = change.current;
    change.current = undefined;
    if (!last || last.typed === held) return;
    const place = keptCaret(last.before, last.typed, held);
    if (place !== undefined) setSelection({ start: place, end: place });
  }, [held]);

  const onFocus: TextInputProps['onFocus'] = (event) => {
    setFocused(true);
    typed.current = undefined;
    if (options.focusedTail && held) setSelection({ start: held.length, end: held.length });
    options.onFocus?.(event);
  };

  const onBlur: TextInputProps['onBlur'] = async (event) => {
    const { keyboardType = 'default', validatorType, validatorOnBlur } = options;
    setFocused(false);
    // The owner may have changed or emptied the text meanwhile: its own counts.
    let text = options.value === undefined ? (typed.current ?? '') : held;
    const isQuantity = NUMERIC.includes(keyboardType) && validatorType !== InputValidatorType.numString;
    if (typed.current !== undefined && isQuantity) {
      const plain = settled(text);
      if (plain) {
        text = plain;
        take(plain);
      }
    }
    options.onBlur?.(event);
    if (!validatorOnBlur) return;
    checks.current += 1;
    const check = checks.current;
    const found = await validatorOnBlur(text);
    if (check !== checks.current) return;
    if (found?.value === undefined) setErrorMsg(found?.errorMsg ?? '');
    else take(found.value);
  };

  return {
    errorMsg,
    isFocused,
    /** What stands in the place of the input while it is not in use. */
    text: held,
    take,
    inputProps: {
      value: isFocused && options.noDisplayZero && typed.current === undefined && isZero(held) ? '' : held,
      selection,
      onSelectionChange: () => selection && setSelection(undefined),
      onChangeText,
      onFocus,
      onBlur,
    },
  };
}
