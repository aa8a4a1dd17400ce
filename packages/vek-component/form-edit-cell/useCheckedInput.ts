import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { isNumberKeyboard } from '@client/base/math/useDecimalComma';
import { useLayoutEffect, useRef, useState } from 'react';
import type { KeyboardTypeOptions, TextInput, TextInputProps } from 'react-native';
import {
  type InputCheck,
  type InputValidator,
  InputValidatorType,
  inputRules,
  rulesByType,
} from './InputValidatorType';
import { keptCaret } from './keptCaret';
import { noteReplacedInput } from './replacedInput';

export interface CheckedInputOptions {
  value?: string | number | null;
  keyboardType?: KeyboardTypeOptions;
  /** Validates typed text, which is passed on even if invalid. A replacement for a number is applied on blur. */
  validator?: InputValidator | null;
  validatorType?: InputValidatorType;
  /** Runs on blur. */
  validatorOnBlur?(text: string): InputCheck | null | undefined | Promise<InputCheck | null | undefined>;
  onChangeText?(text: string): void;
  onBlur?: TextInputProps['onBlur'];
  onFocus?: TextInputProps['onFocus'];
  /** Moves the caret to the end on focus. */
  focusedTail?: boolean;
  /** Shows a zero as empty on focus, ready for another amount. */
  noDisplayZero?: boolean;
}

const isZero = (text: string) => numberUtil.isNumber(text) && Number(text) === 0 && !text.startsWith('-');

export type CheckedInput = ReturnType<typeof useCheckedInput>;

/** State for an input that validates while typing and normalises numbers on blur. */
export function useCheckedInput(options: CheckedInputOptions) {
  const [errorMsg, setErrorMsg] = useState('');
  const [isFocused, setFocused] = useState(false);
  const [selection, setSelection] = useState<TextInputProps['selection']>();
  // Undefined until something is typed, so that focus and blur alone don't change the parent's text.
  const typed = useRef<string>(undefined);
  const lastNumber = useRef('');
  const checks = useRef(0);
  const change = useRef<{ before: string; typed: string }>(undefined);
  const field = useRef<TextInput>(null);

  const held = String(options.value ?? '');

  const { keyboardType, validatorType } = options;
  const isQuantity = isNumberKeyboard(keyboardType) && validatorType !== InputValidatorType.numString;
  const isNumber = isQuantity && validatorType !== InputValidatorType.phone;
  const isUnclear = (text: string) => isQuantity && hasUnclearComma(text);

  function take(text: string) {
    const { validator, onChangeText } = options;
    const check = validator ?? (validatorType && rulesByType[validatorType]);
    const found = check?.(text) ?? undefined;
    setErrorMsg(found?.errorMsg || (isUnclear(text) && inputRules.moneyAmount(text)?.errorMsg) || '');
    typed.current = text;
    // Invalidates any pending validation, which is for older text.
    checks.current += 1;
    if (numberUtil.isNumber(text)) lastNumber.current = decimalMath.toText(text);
    onChangeText?.(text);
  }

  /** Normalises a number on blur. A text that is none gives way to the last number, which the user has to see. */
  function settle(text: string): string {
    if (!text || !isNumber || isUnclear(text)) {
      if (text) take(text);
      return text;
    }
    const { value } = options.validator?.(text) ?? {};
    const isWrong = !value && !numberUtil.isNumber(text);
    const plain = value || (isWrong ? lastNumber.current : decimalMath.toText(text));
    if (!plain) return text;
    take(plain);
    if (isWrong) {
      setErrorMsg(i18n.t('numberPutBack', { typed: text, number: plain }));
      noteReplacedInput(() => field.current?.focus());
    }
    return plain;
  }

  function onChangeText(text: string) {
    change.current = { before: held, typed: text };
    take(text);
  }

  // Restore the caret: when the parent groups the digits, it would jump to the end.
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
    const { validatorOnBlur } = options;
    setFocused(false);
    // The parent may have changed or cleared the text in the meantime, and its value wins.
    let text = options.value === undefined ? (typed.current ?? '') : held;
    if (typed.current !== undefined && isQuantity) text = settle(text);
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
    /** The text shown while the input is not focused. */
    text: held,
    take,
    field,
    inputProps: {
      // A number is typed anew more often than corrected, and may be one that the form has proposed.
      selectTextOnFocus: isNumber && !options.focusedTail,
      value: isFocused && options.noDisplayZero && typed.current === undefined && isZero(held) ? '' : held,
      selection,
      onSelectionChange: () => selection && setSelection(undefined),
      onChangeText,
      onFocus,
      onBlur,
    },
  };
}
