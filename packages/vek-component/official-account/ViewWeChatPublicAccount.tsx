/*
 * Shows which chat account is bound and lets the user unbind it. The dialog wraps the view and
 * passes it a callback that closes the dialog before telling the caller. Unbinding goes through a
 * confirmation and then a request, and only a successful request reaches that callback.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { AccountBinding } from '@client/contract/performance';
import { StyleSheet, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { UserAvatar } from '../controls/UserAvatar';
import { ModalWrap } from '../dialogs/ModalWrap';
import { EText } from '../text/EText';
import { useKitTheme } from '../theme/useKitTheme';
import { unbindUser } from './performanceFeeApi';

const { t } = i18n;

interface BindInfoProps {
  binding: AccountBinding;
  onUnbound?(): void;
}

export function showChatPublicAccountBindInfo({ binding, onUnbound }: BindInfoProps): void {
  const dialog = modalPortal.show(
    <ModalWrap title={t('_account.official')} style={styles.dialog} onClose={() => dialog.hide()}>
      <ViewWeChatPublicAccount
        binding={binding}
        onUnbound={() => {
          // Hiding isn't awaited, so the caller can start reloading while the dialog is still
          // closing.
          void dialog.hide();
          onUnbound?.();
        }}
      />
    </ModalWrap>,
  );
}

/** The chat account that follows the official account, with a button to unbind it. */
export function ViewWeChatPublicAccount({ binding, onUnbound }: BindInfoProps) {
  const { colors, fonts } = useKitTheme();
  // Declining the question ends here with no request sent. Failure is read from the `ok` flag of
  // the result; in that case the callback is skipped, and the dialog stays open with the binding
  // still shown, ready for another try.
  async function unbind() {
    if (!(await askToConfirm(t('_account.unlinkQuestion')))) return;
    if ((await runWithLoading(() => unbindUser({}))).ok) onUnbound?.();
  }
  return (
    <View style={styles.content}>
      <UserAvatar placeholder="customer" imageStyle={styles.avatar} />
      <EText style={{ fontSize: fonts.sizeBase, color: colors.primaryInfoColor }}>{binding.nickName}</EText>
      <EText style={{ fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor }}>
        {binding.bindTime}
      </EText>
      <ActionButton type="danger" title={t('bindCancel')} onPress={unbind} />
    </View>
  );
}

const styles = StyleSheet.create({
  dialog: { width: 300, borderRadius: 12 },
  content: { alignItems: 'center', gap: 8, padding: 20 },
  avatar: { width: 56, height: 56, borderRadius: 28 },
});
