/*
 * Shows a quantity between a minus and a plus button, with the number itself editable through
 * `NumberField`. The component is controlled: a button reports only its direction, and the number
 * changes when the owner passes a new `value`. Props that it does not use itself go on to the
 * field, so typing is handled there and not here.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { Pressable, StyleSheet, View } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { type AnyNumberFieldProps, NumberField } from '../number-keys/NumberField';

export interface QuantityStepperProps extends AnyNumberFieldProps {
  /**
   * Gets the direction, not the new quantity; limits and step sizes are up to the owner.
   */
  onStep(step: 1 | -1): void;
  /**
   * Blocks this button alone, for example at a lower limit; the field's own `disabled` blocks both
   * buttons.
   */
  minusDisabled?: boolean;
  plusDisabled?: boolean;
  /** In a recycled row, identifies the line: an entry in progress ends when it changes. */
  fieldKey?: string;
  /** For a row with many columns. The buttons still take presses on 44. */
  isNarrow?: boolean;
}

/**
 * Before font scaling, a stepper is at least 44 + 56 + 44 = 144 wide, and a narrow one 32 + 44 +
 * 32 = 108.
 */
const BUTTON_WIDTH = 44;
const FIELD_WIDTH = 56;
/** How much narrower a narrow stepper's buttons look. */
const HIDDEN_WIDTH = 12;

/** Minus, a quantity that is typed on the number keys, and plus. */
export function QuantityStepper(props: QuantityStepperProps) {
  const { onStep, minusDisabled, plusDisabled, fieldKey, isNarrow, ...field } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Used for the color only. A missing value gives NaN, which is neither zero nor negative and so
  // keeps the normal style.
  const quantity = Number(field.value);

  // The narrow button is 32 wide and gets its other 12 back as hit slop on the outer side only, so
  // that its press area does not reach over the field.
  const button = (step: 1 | -1, disabled = false) => (
    <Pressable
      role="button"
      aria-label={`${field.accessibilityLabel ?? t('num')} ${step > 0 ? '+1' : '-1'}`}
      testID={field.testID && `${field.testID}_${step > 0 ? 'plus' : 'minus'}`}
      disabled={disabled}
      hitSlop={isNarrow ? { [step > 0 ? 'right' : 'left']: HIDDEN_WIDTH } : undefined}
      style={({ pressed }) => [styles.button, isNarrow && styles.narrowButton, pressed && styles.pressed]}
      onPress={() => onStep(step)}
    >
      <IconFont
        name={step > 0 ? 'add' : 'minus'}
        size={22}
        color={disabled ? colors.borderColor : colors.primaryInfoColor}
      />
    </Pressable>
  );

  // A new `fieldKey` remounts the field, which drops its local state. `placement` stands before
  // the spread and can be overridden; the styles stand after it and merge the caller's style last,
  // so it wins without losing the defaults.
  return (
    <View style={styles.stepper}>
      {button(-1, field.disabled || minusDisabled)}
      <NumberField
        key={fieldKey}
        placement="left"
        {...field}
        fromViewStyle={[styles.field, isNarrow && styles.narrowField, field.fromViewStyle]}
        valueStyle={[
          styles.value,
          quantity === 0 && styles.zero,
          quantity < 0 && styles.negative,
          field.valueStyle,
        ]}
      />
      {button(1, field.disabled || plusDisabled)}
    </View>
  );
}

/**
 * The field's minimum width grows with the font scale so that larger digits fit, while the buttons
 * keep their fixed width.
 */
const getStyles = ({ colors, fonts, radius, fontFunScaling }: Theme) =>
  StyleSheet.create({
    stepper: { flexDirection: 'row', alignItems: 'center', userSelect: 'none' },
    button: {
      width: BUTTON_WIDTH,
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
    },
    narrowButton: { width: BUTTON_WIDTH - HIDDEN_WIDTH },
    pressed: { backgroundColor: colors.unableBackgroundColor },
    field: {
      minWidth: fontFunScaling(FIELD_WIDTH),
      minHeight: 34,
      paddingHorizontal: 4,
      alignItems: 'flex-end',
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    narrowField: { minWidth: fontFunScaling(FIELD_WIDTH - HIDDEN_WIDTH) },
    value: { fontSize: fonts.sizeBase, fontWeight: '600' },
    zero: { color: colors.tertiaryInfoColor, fontWeight: '400' },
    negative: { color: colors.greenColor },
  });
