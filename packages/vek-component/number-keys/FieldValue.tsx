import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import type { Ref } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type View,
  type ViewStyle,
} from 'react-native';
import { EText } from '../text/EText';
import type { InputHandle } from './KeyboardAvoidContext';
import type { NumberRules } from './numberText';

/** The props that the two inputs of the number keys share. */
export interface NumberFieldProps extends NumberRules {
  ref?: Ref<InputHandle>;
  value?: string | number;
  /** Shown in place of `value` while nothing is being typed. */
  showValue?: string;
  /** Shown when there is no value. */
  hint?: string;
  disabled?: boolean;
  valueStyle?: StyleProp<TextStyle>;
  /** The style of the pressable area. */
  fromViewStyle?: StyleProp<ViewStyle>;
  /** Receives numeric text, or "" for an emptied field. It is not called when nothing was typed. */
  confirmHandlerOk?(value: string): void;
  /** The confirm key was pressed, with or without typing. Runs after `confirmHandlerOk`. */
  onSubmitEditing?(): void;
  /** Tab on a computer's keyboard, if it does not do the same as the confirm key. Runs after `confirmHandlerOk`. */
  onTab?(): void;
  confirmText?: string;
  accessibilityLabel?: string;
  testID?: string;
}

interface FieldValueProps {
  viewRef: Ref<View>;
  field: NumberFieldProps;
  pending?: string;
  isFocused: boolean;
  onPress(): void;
}

const LONG_VALUE = 6;

/** The pressable value of a number input. Until the first key it looks selected, because that key replaces it. */
export function FieldValue({ viewRef, field, pending, isFocused, onPress }: FieldValueProps) {
  const styles = useStyles(getStyles);
  const text = pending ?? field.showValue ?? String(field.value ?? '');
  return (
    <Pressable
      ref={viewRef}
      role="button"
      aria-label={field.accessibilityLabel && `${field.accessibilityLabel} ${text}`}
      aria-expanded={isFocused}
      testID={field.testID}
      disabled={field.disabled}
      hitSlop={{ top: 6, bottom: 6 }}
      style={[styles.area, field.fromViewStyle, isFocused && styles.focused]}
      onPress={onPress}
    >
      <EText
        numberOfLines={1}
        style={[
          styles.value,
          field.valueStyle,
          text.length > LONG_VALUE && styles.long,
          pending !== undefined && styles.typed,
          !text && styles.hint,
          isFocused && pending === undefined && text !== '' && styles.selected,
        ]}
      >
        {text || (isFocused ? '' : field.hint)}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    area: {
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: colors.transparent,
      borderRadius: radius.radiusXs,
    },
    focused: { borderColor: colors.primaryThemeColor },
    value: { fontSize: fonts.font13, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    long: { fontSize: fonts.font12 },
    typed: { color: colors.primaryInfoColor },
    hint: { color: colors.placeholderColor, fontWeight: '400' },
    selected: { backgroundColor: colors.lightOrangeBackgColor },
  });
