/*
 * Lays out one message: its bubble, then the actions that apply to it. A chosen suggestion is
 * drawn by PromptView and other content as selectable text, both inside a MessageWrapper that
 * picks the side. The cell keeps no state; a retry goes through the callback to the store, which
 * replaces the message, and the new object changes what is shown.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { MessageType } from '@client/contract/ai';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { Pressable, StyleSheet, View } from 'react-native';
import type { ShownMessage } from './ChatStore';
import { MessageWrapper } from './MessageWrapper';
import { PromptView } from './PromptView';

interface MessageCellProps {
  message: ShownMessage;
  onShare(text: string): void;
  /**
   * Gets the whole message, because the store uses its id to decide whether the question must
   * still be saved before it is asked again.
   */
  onRetry(message: ShownMessage): void;
}

/** A message with what can be done with it: sharing an answer, or repeating a question that failed. */
export function MessageCell({ message, onShare, onRetry }: MessageCellProps) {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  const { type, content, error } = message;
  // The sender is marked by a number, and a value other than 1 is shown as the assistant's.
  const isFromSelf = message.isFromSelf === 1;
  // The error is compared with undefined because an Error can have an empty message: '' still
  // brings up the failure line, with the general text in its place, and keeps the retry available.
  // The store sets error to undefined when a retry starts, which removes the line.
  return (
    <View style={styles.message}>
      <MessageWrapper isFromSelf={isFromSelf}>
        {type === MessageType.prompt ? (
          <PromptView text={content} />
        ) : (
          <EText selectable style={[styles.text, isFromSelf && styles.ownText]}>
            {content}
          </EText>
        )}
      </MessageWrapper>
      {!isFromSelf && (
        <Pressable role="button" hitSlop={10} onPress={() => onShare(content)}>
          <EText style={styles.action}>{t('_ai.share')}</EText>
        </Pressable>
      )}
      {error !== undefined && (
        <View style={styles.failure}>
          <EText style={styles.error}>{error || t('_ai.failed')}</EText>
          <Pressable role="button" hitSlop={10} onPress={() => onRetry(message)}>
            <EText style={styles.action}>{t('_ai.retry')}</EText>
          </Pressable>
        </View>
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    message: { gap: 6, paddingVertical: 8 },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    ownText: { color: '#ffffff' },
    action: { paddingHorizontal: 4, fontSize: fonts.sizeAssist, color: colors.blueColor },
    failure: { alignSelf: 'flex-end', flexDirection: 'row', alignItems: 'center', gap: 8, maxWidth: '100%' },
    error: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.dangerColor },
  });
