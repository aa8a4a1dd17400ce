import { useCodesInField } from '@client/platform/handheld-scanner/useCodesInField';
import { createContext, type ReactElement, useState } from 'react';
import {
  type KeyboardTypeOptions,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextStyle,
} from 'react-native';
import { i18n } from '../i18n/i18n';
import { useDecimalComma, withoutCodesInNumbers } from '../math/useDecimalComma';
import { useTheme } from '../theme/theme';
import { DialogCard } from './DialogCard';

export interface InputFieldOptions {
  title?: string;
  placeholder?: string;
  defaultValue?: string;
  keyboardType?: KeyboardTypeOptions;
  maxLength?: number;
  secureTextEntry?: boolean;
  /** Replaces the text field. The caller then holds the text. */
  diyElement?: ReactElement;
  confirmBtnTitle?: string;
  cancelBtnTitle?: string;
}

interface InputCardProps extends InputFieldOptions {
  onConfirm: (text: string) => void;
  onCancel: () => void;
  onLeave: () => void;
}

/** What a custom input element receives from its dialog. */
export const InputDialogContext = createContext<{
  keyboardType?: KeyboardTypeOptions;
  maxLength?: number;
  /** Closes the dialog without a result, so that a page can open. */
  leave: () => void;
}>({ leave: () => {} });

export function InputCard({
  title,
  defaultValue = '',
  diyElement,
  onConfirm,
  onCancel,
  onLeave,
  placeholder,
  keyboardType,
  maxLength,
  secureTextEntry,
  confirmBtnTitle = i18n.t('confirm'),
  cancelBtnTitle = i18n.t('cancel'),
}: InputCardProps) {
  const [text, setText] = useState(String(defaultValue));
  const confirm = () => onConfirm(text);
  return (
    <DialogCard
      title={title}
      buttons={[
        { title: cancelBtnTitle, onPress: onCancel },
        { title: confirmBtnTitle, main: true, onPress: confirm },
      ]}
    >
      {diyElement ? (
        <InputDialogContext value={{ keyboardType, maxLength, leave: onLeave }}>
          {diyElement}
        </InputDialogContext>
      ) : (
        <DialogField
          value={text}
          placeholder={placeholder}
          keyboardType={keyboardType}
          maxLength={maxLength}
          secureTextEntry={secureTextEntry}
          onChangeText={setText}
          onSubmitEditing={confirm}
        />
      )}
    </DialogCard>
  );
}

interface DialogFieldProps {
  value: string;
  placeholder?: string;
  keyboardType?: KeyboardTypeOptions;
  maxLength?: number;
  secureTextEntry?: boolean;
  autoCorrect?: boolean;
  onChangeText: (text: string) => void;
  onSubmitEditing?: () => void;
  selectionColor?: string;
  style?: StyleProp<TextStyle>;
  testID?: string;
}

export function DialogField(given: DialogFieldProps) {
  const { colors, fontScaleFactor } = useTheme();
  const props = withoutCodesInNumbers(given);
  const typing = useDecimalComma(props);
  const scans = useCodesInField({ ...props, ...typing });
  return (
    <TextInput
      {...props}
      {...typing}
      {...scans}
      autoFocus
      selectTextOnFocus
      placeholderTextColor={colors.placeholderColor}
      style={[
        styles.field,
        {
          color: colors.primaryInfoColor,
          borderColor: colors.primaryThemeColor,
          fontSize: 16 * fontScaleFactor,
        },
        props.style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 44,
    borderWidth: 1,
    borderRadius: 8,
    paddingVertical: 0,
    paddingHorizontal: 12,
    // The border already shows the focus.
    outlineWidth: 0,
    flexGrow: 1,
    flexShrink: 1,
  },
});
