/*
 * Filters typing into number fields whose values stay text, so that unfinished input such as "1."
 * can be kept. A text that fails the checks is not reported, so the owner's value stays as it was.
 * The single field and the range share the number pattern but differ in how they treat signs,
 * deletions and clearing.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { EText } from '../text/EText';
import type { FieldLook, FieldSize } from './FieldBox';
import type { ControlProps } from './fieldValues';
import { InputForm } from './InputForm';

/** An empty text counts as 0. */
const isNumberText = (text: string) => /^(-?(\d+\.?\d*|\.\d+))?$/.test(text);

interface NumberInputFormProps extends ControlProps<string>, FieldLook {
  placeholder?: string;
  disabled?: boolean;
  allowDecimals?: boolean;
  decimalPlaces?: number;
  /** Checked at every key, so a `min` above 1 also refuses a smaller first digit. */
  min?: number;
}

/** A number as text. The clear button reports undefined. */
export function NumberInputForm(props: NumberInputFormProps) {
  const { allowDecimals = false, decimalPlaces = 2, min = -Infinity, onChange, ...field } = props;
  function type(text: string) {
    if (!isNumberText(text) || Number(text) < min) return;
    // Without a point this is undefined and the text passes. "1." gives '', which needs
    // `allowDecimals`; "1.234" gives three digits, over the default of 2.
    const decimals = text.split('.')[1];
    if (decimals === undefined || (allowDecimals && decimals.length <= decimalPlaces)) onChange?.(text);
  }
  // Clearing goes around `type`, where an empty text counts as 0 and a `min` of 10 would refuse
  // it.
  return (
    <InputForm {...field} keyboardType="numeric" onChange={type} onClear={() => onChange?.(undefined)} />
  );
}

export interface TextRange {
  start?: string;
  end?: string;
}

interface RangeInputFormProps extends ControlProps<TextRange, TextRange> {
  placeholder?: TextRange;
  /** Not checked on a deletion. */
  min?: number;
  size?: FieldSize;
  /** Added to both fields. */
  style?: StyleProp<ViewStyle>;
}

export function RangeInputForm({
  value,
  onChange,
  placeholder,
  min = -Infinity,
  size,
  style,
}: RangeInputFormProps) {
  const { start, end } = value ?? {};
  function type(side: keyof TextRange, text: string) {
    // A lone sign or point is let through so that a negative or decimal number can be started.
    if (text !== '.' && text !== '-' && !isNumberText(text)) return;
    const isDeletion = text.length < (value?.[side]?.length ?? 0);
    // The negated comparison matters: "-" converts to NaN, `NaN < min` is false, and the text
    // passes. With a `min` of 0, "-5" is then refused. The report carries both sides, so changing
    // one keeps the other.
    if (isDeletion || !(Number(text) < min)) onChange?.({ start, end, [side]: text });
  }
  // Clearing uses the input's default and arrives in `type` as '', which is shorter than the old
  // text and so passes as a deletion.
  const field = (side: keyof TextRange, defaultPlaceholder: string) => (
    <InputForm
      value={value?.[side]}
      placeholder={placeholder?.[side] ?? defaultPlaceholder}
      keyboardType="number-pad"
      size={size}
      style={[styles.field, style]}
      onChange={(text) => type(side, text)}
    />
  );
  return (
    <View style={styles.range}>
      {field('start', i18n.t('_filter.from'))}
      <EText style={styles.dash}>-</EText>
      {field('end', i18n.t('_filter.to'))}
    </View>
  );
}

const styles = StyleSheet.create({
  range: { flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1 },
  dash: { width: 20, textAlign: 'center' },
});
