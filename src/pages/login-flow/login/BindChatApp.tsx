/*
 * Asks for a mobile number and code in a sliding sheet, to link a chat app identity to an account.
 * The sheet keeps no state of its own: the fields, the busy flag and the faults live in the
 * `LoginStore` it is given. Its main button first requests a code and becomes the sign-in button
 * once the store reports that one was sent. Confirming is left to the caller.
 */
import type { LayerHandle } from '@client/base/dialogs/layers';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LoginFields } from './LoginFields';
import type { LoginStore } from './LoginStore';

interface BindChatAppProps {
  store: LoginStore;
  onConfirm(): void;
  onClose(): void;
}

const BindChatApp = observer(function BindChatApp({ store, onConfirm, onClose }: BindChatAppProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // A failed request appears in the fault line below the fields instead of becoming an unhandled
  // rejection.
  const getCode = () => store.verifyPhoneAndSendCode().catch((error: Error) => store.setFault(error.message));
  return (
    <ModalWrap title={t('linkMobileNumber')} onClose={onClose} safeArea>
      <View style={styles.content}>
        <EText style={styles.tip}>{t('enterMobileToLinkWeChat')}</EText>
        <LoginFields store={store} onSubmit={onConfirm} />
        {store.hasSendVerifyCode ? (
          <Button
            kind="main"
            text={t('_login.signIn')}
            busy={store.isLoggingIn}
            disabled={!store.enableLogin}
            onPress={onConfirm}
          />
        ) : (
          <Button kind="main" text={t('_login.getCode')} onPress={getCode} />
        )}
      </View>
    </ModalWrap>
  );
});

/** Binds the user's chat app identity to their mobile number. */
export function showBindChatApp(store: LoginStore, onConfirm: () => void): LayerHandle {
  // `onClose` refers to `sheet` before it is assigned, which works because it runs only on a later
  // press.
  const sheet = slideModal.show(
    <BindChatApp store={store} onConfirm={onConfirm} onClose={() => sheet.hide()} />,
    { maskClosable: false },
  );
  // Confirming does not hide the sheet, so the caller needs this handle to close it.
  return sheet;
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    content: { padding: space.hSpacingMd, width: '100%', maxWidth: 480, alignSelf: 'center' },
    tip: { marginBottom: 8, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
  });
