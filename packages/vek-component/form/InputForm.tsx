/*
 * Renders a controlled text field with optional clear and copy buttons. The shown text is derived
 * from `value` at each render, and typing only reports through `onChange`, so the owner must store
 * the text for it to stay. Copying reads the same derived text and answers with a toast.
 */
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { clipboard } from '@client/platform/clipboard';
import { Pressable, type StyleProp, StyleSheet, type TextInputProps, type TextStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import { ETextInput } from '../text/ETextInput';
import { useKitTheme } from '../theme/useKitTheme';
import { FieldBox, type FieldLook, fieldSizes } from './FieldBox';
import type { ControlProps } from './fieldValues';

/**
 * Other props that are not picked out below go straight to the text input.
 */
export interface InputFormProps
  extends ControlProps<string, string>,
    FieldLook,
    Pick<TextInputProps, 'placeholder' | 'maxLength' | 'keyboardType' | 'multiline' | 'accessibilityLabel'> {
  disabled?: boolean;
  inputStyle?: StyleProp<TextStyle>;
  /** Shows a button that copies the text. */
  copyable?: boolean;
  /** Replaces the clear button's default, which reports an empty text. */
  onClear?(): void;
}

export function InputForm(props: InputFormProps) {
  const {
    value,
    onChange,
    size = 'medium',
    backgroundColor,
    style,
    disabled,
    inputStyle,
    copyable,
    onClear,
    ...input
  } = props;
  const { colors } = useKitTheme();
  // Null and undefined become '', and a number that arrives at run time becomes text: 0 turns into
  // "0", which still counts as filled for the clear and copy buttons.
  const text = String(value ?? '');
  const clear = onClear ?? (() => onChange?.(''));
  // The second handler runs only when the copy itself is rejected.
  const copy = () =>
    clipboard.copy(text).then(
      () => toast.show(i18n.t('fieldValueCopied')),
      () => toast.fail(i18n.t('failure')),
    );

  // Disabling the field hides the clear button but leaves the copy button. The placeholder serves
  // as the accessibility label unless the caller passes one.
  return (
    <FieldBox
      size={size}
      backgroundColor={backgroundColor}
      style={style}
      onClear={text && !disabled ? clear : undefined}
    >
      {copyable && text !== '' && (
        <Pressable role="button" style={styles.copy} onPress={copy}>
          <IconFont name="hebing-wmspro" size={12} color={colors.navKeyInfoColor} />
          <EText style={{ fontSize: 12, color: colors.navKeyInfoColor }}>{i18n.t('copyFieldValue')}</EText>
        </Pressable>
      )}
      <ETextInput
        accessibilityLabel={input.placeholder}
        {...input}
        value={text}
        editable={!disabled}
        style={[
          styles.input,
          { fontSize: fieldSizes[size].fontSize, color: colors.primaryInfoColor },
          inputStyle,
        ]}
        onChangeText={onChange}
      />
    </FieldBox>
  );
}

const styles = StyleSheet.create({
  input: { flex: 1, minWidth: 0 },
  copy: { flexDirection: 'row', alignItems: 'center', gap: 2, paddingRight: 8 },
});
