/*
 * Lays out one price rule as a row of controls: a drop-down for the basis, then inputs for the
 * rate, the amount and, if wanted, the last digit. It holds no state: values come in as props, and
 * the caller must pass changed ones back for them to show. Rate and amount are checked here before
 * their callbacks run, whereas the last digit is judged by its callback.
 */
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { Id } from '@client/contract/session';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type Basis, checkInput, SettingKind } from './ruleInput';

interface RuleLineProps {
  /** The price type's name, for the labels of the inputs. */
  name: string;
  /**
   * Numbers and strings are both accepted, since the inputs convert them to text. Null and
   * undefined leave an input empty, but 0 is shown as "0".
   */
  rule: { rate?: Id; additional?: Id; mantissa?: Id };
  /** Shown in place of an empty rate or amount. */
  defaults?: { defaultRate?: Id; defaultAdditional?: Id };
  /**
   * `onBasisSelect` reports a position in this list, so the caller must look it up in the same
   * order.
   */
  bases: readonly Basis[];
  /**
   * A missing or empty name shows the prompt to select a basis.
   */
  basisName?: string;
  showMantissa?: boolean;
  /**
   * Undefined sets no limit on the length.
   */
  mantissaMaxLength?: number;
  onBasisSelect(index: number): void;
  onRateChange(text: string): void;
  onAdditionalChange(text: string): void;
  /** False refuses the text. */
  onMantissaChange(text: string): boolean;
}

/** A price rule as a formula: basis × rate + amount, and the last digit. Only numbers reach the callbacks. */
export function RuleLine({ name, rule, defaults, showMantissa = true, ...props }: RuleLineProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();

  // The label read out to screen readers includes the price type's name, because a page may show
  // several such lines: "Club" and "Rate" become "Club Rate". `more` is spread last, so a property
  // in it would replace the one set here.
  const input = (label: string, flex: number, value: Id | undefined, more: TextInputProps, unit?: string) => (
    <View style={[styles.column, { flex }]}>
      <EText numberOfLines={2} style={styles.caption}>
        {label}
      </EText>
      <View style={styles.box}>
        <ETextInput
          aria-label={`${name} ${label}`.trim()}
          value={String(value ?? '')}
          placeholderTextColor={colors.placeholderColor}
          style={[styles.text, styles.input]}
          {...more}
        />
        {unit ? <EText style={styles.caption}>{unit.trim()}</EText> : null}
      </View>
    </View>
  );

  return (
    <View style={styles.line}>
      <View style={[styles.column, styles.basisColumn]}>
        <EText style={styles.caption}>{t('_priceType.basis')}</EText>
        <DropDownBase
          options={props.bases.map((basis) => basis.name)}
          style={styles.box}
          dropdownStyle={styles.bases}
          testID={`basis-${name}`}
          onSelect={props.onBasisSelect}
        >
          <EText numberOfLines={2} style={[styles.text, styles.basis]}>
            {props.basisName || t('selectPrefix')}
          </EText>
          <IconFont name="unfold" size={12} color={colors.secondaryInfoColor} />
        </DropDownBase>
      </View>
      <EText style={styles.sign}>×</EText>
      {input(t('_priceType.rate'), 1, rule.rate, {
        keyboardType: 'numeric',
        placeholder: String(defaults?.defaultRate ?? ''),
        // `checkInput` shows its own message for refused text and returns false, which skips the
        // callback. The rule and the `value` shown stay as they were.
        onChangeText: (text) => checkInput(text, SettingKind.rate) && props.onRateChange(text),
      })}
      <EText style={styles.sign}>+</EText>
      {input(
        t('_priceType.additional'),
        1.2,
        rule.additional,
        {
          keyboardType: 'numbers-and-punctuation',
          placeholder: String(defaults?.defaultAdditional ?? ''),
          // A lone "-" passes here as the start of a negative amount, though the rate refuses it.
          // The keyboard must therefore offer punctuation. Whether the finished text is a number
          // is checked again on saving.
          onChangeText: (text) => checkInput(text, SettingKind.additional) && props.onAdditionalChange(text),
        },
        t('currencyUnit'),
      )}
      {showMantissa &&
        input(t('lastDigit'), 1, rule.mantissa, {
          keyboardType: 'number-pad',
          maxLength: props.mantissaMaxLength,
          // The callback returns true when it has taken the text, so the toast appears only after
          // a refusal.
          onChangeText: (text) => props.onMantissaChange(text) || toast.show(t('mantissaOnlyOneDigit'), 2),
        })}
    </View>
  );
}

function getStyles({ colors, fonts, space, radius, isPadLayout }: Theme) {
  // The signs use this height as their line height, which centres × and + beside the boxes, as the
  // line aligns its children at the bottom. The input is 2 lower to leave room for the border: 38
  // in a box of 40 on a phone, 48 in one of 50 on a tablet.
  const boxHeight = isPadLayout() ? 50 : 40;
  return StyleSheet.create({
    line: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'flex-end',
      gap: 4,
      padding: space.hSpacingSm,
    },
    column: { minWidth: 0, gap: 4 },
    // On a phone the names of the bases need a row of their own.
    basisColumn: isPadLayout() ? { flex: 1.4 } : { width: '100%' },
    caption: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    box: {
      minHeight: boxHeight,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 2,
      paddingHorizontal: 6,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusXs,
    },
    text: { flex: 1, minWidth: 0, color: colors.primaryInfoColor },
    basis: { fontSize: fonts.sizeAssist },
    input: { minHeight: boxHeight - 2, padding: 0, textAlign: 'right', fontSize: fonts.sizeBase },
    sign: { lineHeight: boxHeight, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    bases: { height: 220, minWidth: 160 },
  });
}
