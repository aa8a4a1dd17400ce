/*
 * Shows a text in a sheet with one button for each of two share targets. showShareView mounts the
 * sheet and gives it an onClose that hides it. A press on a button hands the text to the caller's
 * callback and then closes the sheet; the sharing itself is left to the callbacks.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { ScrollView, StyleSheet, View } from 'react-native';
import { GradientButton } from '../GradientButton';

interface ShareViewProps {
  content: string;
  onShareToWechat(text: string): void;
  onShareToTimeline(text: string): void;
}

/** A sheet that sends a text to the chat app. */
function ShareView({
  content,
  onShareToWechat,
  onShareToTimeline,
  onClose,
}: ShareViewProps & { onClose(): void }) {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  // Builds the press handler for one target. The callback is not awaited, so the sheet closes as
  // soon as the call returns, but a callback that throws leaves it open.
  const choose = (share: (text: string) => void) => () => {
    share(content);
    onClose();
  };
  return (
    <ModalWrap safeArea title={t('shareTo')} onClose={onClose}>
      <ScrollView style={styles.content}>
        <EText style={styles.text}>{content}</EText>
      </ScrollView>
      <View style={styles.choices}>
        <GradientButton title={t('weChatApp')} style={styles.choice} onPress={choose(onShareToWechat)} />
        <GradientButton title={t('moments')} style={styles.choice} onPress={choose(onShareToTimeline)} />
      </View>
    </ModalWrap>
  );
}

export function showShareView(props: ShareViewProps): void {
  // The arrow reads sheet only when the view is closed, after the assignment. A call of onClose
  // while show is still running would meet an uninitialised const.
  const sheet = slideModal.show(<ShareView {...props} onClose={() => sheet.hide()} />);
}

const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    content: { maxHeight: 200, margin: space.hSpacingSm },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    choices: { flexDirection: 'row', gap: 12, padding: space.hSpacingSm },
    choice: { flex: 1 },
  });
