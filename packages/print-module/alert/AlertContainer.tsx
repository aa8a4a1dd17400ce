import { DialogCard } from '@client/base/dialogs/DialogCard';
import { DialogField } from '@client/base/dialogs/InputCard';
import { i18n } from '@client/base/i18n/i18n';
import { type ReactNode, useState } from 'react';
import {
  type KeyboardTypeOptions,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

export interface AlertButton {
  text?: string;
  /** Runs after the dialog has closed. An input dialog passes its text. */
  onPress?: (input?: string) => unknown;
  /** Shown with less emphasis than the other buttons. Of two buttons, the first always is. */
  isSecondary?: boolean;
  textStyle?: StyleProp<TextStyle>;
  buttonContainerStyle?: StyleProp<ViewStyle>;
}

export interface AlertContent {
  /** "Notice" by default; the empty text shows no title. */
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  message?: string;
  messageStyle?: StyleProp<TextStyle>;
  placeholder?: string;
  defaultInputValue?: string;
  textInputStyle?: StyleProp<TextStyle>;
  keyboardType?: KeyboardTypeOptions;
  maxLength?: number;
  selectionColor?: string;
  /** One button that only closes the dialog by default. */
  buttons?: AlertButton[];
  /** Shown below the message, in place of the input. */
  renderContent?: () => ReactNode;
}

export type AlertType = 'default' | 'input';

interface AlertContainerProps extends AlertContent {
  alertType: AlertType;
  /** Closes the dialog, then runs the action. */
  onAnswer: (action: () => unknown) => void;
}

export function AlertContainer({
  alertType,
  title = i18n.t('_print.notice'),
  message = '',
  buttons = [{ text: i18n.t('confirm') }],
  defaultInputValue = '',
  maxLength = 20,
  onAnswer,
  ...props
}: AlertContainerProps) {
  const [input, setInput] = useState(defaultInputValue);
  const hasInput = alertType === 'input';

  const renderInput = () =>
    hasInput && (
      <View style={message ? styles.belowMessage : undefined}>
        <DialogField
          testID="text-input"
          value={input}
          onChangeText={setInput}
          maxLength={maxLength}
          placeholder={props.placeholder}
          keyboardType={props.keyboardType}
          selectionColor={props.selectionColor}
          style={props.textInputStyle}
        />
      </View>
    );

  return (
    <DialogCard
      title={title}
      titleStyle={props.titleStyle}
      message={message}
      messageStyle={props.messageStyle}
      stacked={buttons.length > 2}
      buttons={buttons.map(({ text = '', onPress, isSecondary, textStyle, buttonContainerStyle }, index) => ({
        title: text,
        main: buttons.length === 2 ? index === 1 : !isSecondary,
        textStyle,
        style: buttonContainerStyle,
        testID: `alert__button_${index}`,
        onPress: () => onAnswer(() => (hasInput ? onPress?.(input) : onPress?.())),
      }))}
    >
      {(props.renderContent ?? renderInput)()}
    </DialogCard>
  );
}

const styles = StyleSheet.create({ belowMessage: { marginTop: 12 } });
