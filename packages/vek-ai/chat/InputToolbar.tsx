/*
 * Holds the draft of a question and hands it over from either the keyboard's send key or the
 * button. The draft is cleared at once, without waiting for an answer, so a question that fails is
 * repeated from its message and not from this field.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { GradientButton } from '../GradientButton';

interface InputToolbarProps {
  /** Receives the text as it was typed, but never one of blanks only. */
  onSend(text: string): void;
  /**
   * False until the conversation has loaded and while an answer is pending; it locks the field as
   * well as the button.
   */
  enableSend: boolean;
}

export function InputToolbar({ onSend, enableSend }: InputToolbarProps) {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  const input = useRef<TextInput>(null);
  const [text, setText] = useState('');

  // Trimming serves just the test: ' hi ' is passed on with its blanks, while a text of blanks is
  // not sent and stays in the field. The button is disabled for an empty text but not for blanks,
  // so this check is needed.
  function send() {
    if (!enableSend || !text.trim()) return;
    onSend(text);
    setText('');
  }

  return (
    <View style={styles.bar}>
      <ETextInput
        ref={input}
        value={text}
        placeholder={t('typeYourQuestion')}
        editable={enableSend}
        returnKeyType="send"
        submitBehavior="submit"
        style={styles.input}
        onChangeText={setText}
        onSubmitEditing={send}
      />
      <GradientButton
        title={t('sendMessage')}
        disabled={!text || !enableSend}
        style={styles.send}
        onPress={() => {
          // Takes the focus away, which closes the keyboard. The send key leaves it open, since
          // submitBehavior 'submit' does not blur the field.
          input.current?.blur();
          send();
        }}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    bar: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: 16,
      borderRadius: 22,
      backgroundColor: colors.primaryBackgroundColor,
    },
    input: { flex: 1, minWidth: 0, minHeight: 44, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    send: { minWidth: 80 },
  });
