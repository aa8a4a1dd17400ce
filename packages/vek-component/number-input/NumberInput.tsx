/*
 * Connects a `QuantityStepper` to its caller and to the other inputs of a form. Steps and
 * confirmed texts become change objects, from which the caller computes the new value. Through the
 * context, inputs that have a key record that they are mounted, and the confirm key of one can
 * hand the focus to a later one.
 */
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { useContext, useEffect, useImperativeHandle, useRef } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import type { InputHandle } from '../number-keys/KeyboardAvoidContext';
import { QuantityStepper, type QuantityStepperProps } from '../quantity-stepper/QuantityStepper';
import type { InputNode } from './batchCreatInputInfo';
import { NumberInputContext } from './NumberInputProvider';
import { inputVerify, type NumberChange } from './numberChange';

export interface NumberInputProps
  extends Pick<
    QuantityStepperProps,
    | 'ref'
    | 'showValue'
    | 'isNegative'
    | 'isNarrow'
    | 'minusDisabled'
    | 'plusDisabled'
    | 'disabled'
    | 'fieldKey'
    | 'onOpen'
    | 'accessibilityLabel'
    | 'testID'
  > {
  value?: number;
  /** A typed number is rounded to this many decimals. */
  decimal?: number;
  valueTextStyle?: StyleProp<TextStyle>;
  /** The confirm key moves the focus to the next input of the `NumberInputProvider`. */
  isFastToNext?: boolean;
  inputInfo?: InputNode;
  /** The caller computes the new value; see `quantityAfterChange`. */
  onChange(change: NumberChange): void;
}

/** A quantity with minus and plus, typed on the popover keys. */
export function NumberInput(props: NumberInputProps) {
  const {
    ref,
    value = 0,
    decimal = 2,
    valueTextStyle,
    isFastToNext,
    inputInfo,
    onChange,
    ...stepper
  } = props;
  const { info, nextFocuseKey, setNextFocuseKey, mountedKeys } = useContext(NumberInputContext);
  const field = useRef<InputHandle>(null);
  const key = inputInfo?.key;
  useImperativeHandle(ref, () => ({
    focus: () => field.current?.focus(),
    blur: () => field.current?.blur(),
  }));

  // `focusNext` skips keys that aren't in this set, so a key has to leave it on unmounting.
  useEffect(() => {
    if (!key) return;
    mountedKeys?.add(key);
    return () => {
      mountedKeys?.delete(key);
    };
  }, [key, mountedKeys]);

  // The input whose key was requested focuses itself and then resets the request, so that the same
  // key can be requested again later.
  useEffect(() => {
    if (!key || key !== nextFocuseKey) return;
    field.current?.focus();
    setNextFocuseKey?.('');
  }, [key, nextFocuseKey, setNextFocuseKey]);

  function focusNext() {
    if (!key || !info) return;
    // With the keys a, b, c and b not mounted, confirming a moves to c. A key that isn't in the
    // array gives index -1, so the search starts at the first key.
    const following = info.flattenKeyArr.slice(info.flattenKeyArr.indexOf(key) + 1);
    setNextFocuseKey?.(following.find((next) => mountedKeys?.has(next)) ?? '');
  }

  return (
    <QuantityStepper
      {...stepper}
      ref={field}
      usePoperKeyBoard
      value={value}
      isPrecision={decimal > 0}
      valueStyle={valueTextStyle}
      onStep={(step) => onChange({ opType: step > 0 ? 'plus' : 'minus' })}
      confirmHandlerOk={(text) => {
        // A refused text never reaches `onChange`, so the caller's value stays as it is.
        if (!inputVerify(text)) return;
        const val = numberUtil.toFixed(text || 0, decimal);
        // A cleared field is reported as 0; `isEmptied` lets the caller tell it from a typed 0.
        onChange({ opType: 'replace', val, ...(!text && { isEmptied: true }) });
      }}
      {...(isFastToNext && {
        confirmText: i18n.t(info?.flattenKeyArr.at(-1) === key ? 'keyboardDone' : 'nextRow'),
        onSubmitEditing: focusNext,
      })}
    />
  );
}
