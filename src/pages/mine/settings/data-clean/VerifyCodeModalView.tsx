/*
 * Asks for the code sent to the phone and checks it as soon as it is complete, so there is no
 * confirm button. The typed text lives in the store, and CODE_LENGTH both limits the field and
 * triggers the check. A failed check empties the field for another try. A good one calls
 * onVerified with the code still in the store, where the clean picks it up.
 */
import { DialogCard } from '@client/base/dialogs/DialogCard';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { type KWError, NetErrorType } from '@client/base/request/KWError';
import { formatPhone } from '@client/base/util/appUtils';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import type { TextInput } from 'react-native';
import { StyleSheet } from 'react-native';
import { type Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CODE_LENGTH, type DataCleanStore } from './DataCleanStore';

interface VerifyCodeModalViewProps {
  store: DataCleanStore;
  onVerified(): void;
  onReturn(): void;
}

export const VerifyCodeModalView = observer(function VerifyCodeModalView({
  store,
  onVerified,
  onReturn,
}: VerifyCodeModalViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Lets the handlers return the focus to the field after a code is sent or a check fails.
  const input = useRef<TextInput>(null);
  const { countDownDuration: count, verifyCodeError } = store;

  async function handleSMSGet() {
    // The button stays pressable during the countdown, so presses are dropped here.
    if (store.isSendingSMS) return;
    const { ok } = await runWithLoading(() => store.loadSMSCode(), { success: t('codeSent') });
    if (ok) input.current?.focus();
  }

  function onCheckFailed(error: Error) {
    // Only a business error counts as a wrong code and marks the field. Other errors, such as a
    // lost connection, say nothing about the code and are shown as a toast.
    const isWrongCode = (error as KWError).type === NetErrorType.BusinessError;
    // The field has to be emptied, because a complete code in the store makes handleVerCodeChgText
    // ignore further typing.
    store.setVerifyCode('', isWrongCode);
    if (!isWrongCode) toast.show(error.message);
    input.current?.focus();
  }

  // With a length of 4, "123" is stored and nothing more happens, while "1234" is stored and
  // checked. A change to "123" during that check is ignored, and the field keeps showing the
  // stored "1234".
  async function handleVerCodeChgText(text: string) {
    // A complete code is being checked, and must stay as it is for the clean.
    if (store.verifyCode.length === CODE_LENGTH) return;
    // Stored before the check begins, so that the guard above already holds while the request
    // runs.
    store.setVerifyCode(text);
    if (text.length !== CODE_LENGTH) return;
    const { ok } = await runWithLoading(() => store.verifyCodeCorrect(text), { failure: onCheckFailed });
    // The user may have gone back during the check, which empties the stored code. The comparison
    // then fails and a late answer cannot start the clean.
    if (ok && store.verifyCode === text) onVerified();
  }

  return (
    <DialogCard
      title={t('_settings.clean')}
      message={t('_settings.cleanCode', { phone: formatPhone(store.userStore.bossPhone) })}
      buttons={[
        { title: t('back'), onPress: onReturn },
        {
          title: count > 0 ? t('get_verification_code_after_desc', { count }) : t('_login.getCode'),
          main: count === 0,
          onPress: handleSMSGet,
        },
      ]}
    >
      <ETextInput
        inputRef={input}
        aria-label={t('code')}
        keyboardType="number-pad"
        autoComplete="one-time-code"
        maxLength={CODE_LENGTH}
        style={[styles.code, verifyCodeError && styles.wrongCode]}
        value={store.verifyCode}
        onChangeText={handleVerCodeChgText}
      />
      {verifyCodeError && <EText style={styles.error}>{t('_settings.wrongCode')}</EText>}
    </DialogCard>
  );
});

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    code: {
      minHeight: 48,
      marginTop: 16,
      borderWidth: 1,
      borderRadius: radius.radiusSm,
      borderColor: colors.borderColor,
      textAlign: 'center',
      letterSpacing: 12,
      fontSize: fonts.sizeDisplayLg,
      color: colors.primaryInfoColor,
    },
    wrongCode: { borderColor: colors.dangerColor },
    error: { marginTop: 4, fontSize: fonts.sizeSm, color: colors.dangerColor },
  });
