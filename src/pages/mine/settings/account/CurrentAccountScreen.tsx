/*
 * Shows the signed-in account with its mobile number, chat app link and biometric login, and lets
 * the user delete it. The store loads the link state once the page is mounted, and the row's text
 * and action follow from that state. Linking, unlinking and deleting run under a loading
 * indicator, and failures end in a toast.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Button } from '@/components/button/Button';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow, SwitchRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { endSession } from '@/core/session/endSession';
import { isBiometryAvailable, switchBiometry } from '@/pages/login-flow/biometrics/switchBiometry';
import { useStyles } from '@/theme/withPropsStyles';
import { CurrentAccountStore } from './CurrentAccountStore';

const showFailure = (error: Error) => toast.show(error.message, 2);

const CurrentAccount = observer(function CurrentAccount() {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useLocalStore<CurrentAccountStore>();
  // Reading these observables during rendering is what makes the observer render again when
  // `load`, a link or an unlink changes them.
  const { userStore, nickName, hasChatApp } = store;
  // `void` discards the promise, since an effect may return only a cleanup function.
  useEffect(() => void store.load().catch(showFailure), [store]);

  // Works in two stages. Authorising happens in the chat app without a loading indicator, and the
  // function it resolves with then does the binding under one. The second argument of `then`
  // catches only a failed authorisation, in which case no binding is tried; a failed binding is
  // reported through `failure`.
  const bindWxClick = () =>
    store.authorise().then((bind) => runWithLoading(bind, { failure: showFailure }), showFailure);

  const unBindClick = () =>
    alertHelper.alertConfirm(t('confirmUnlinkWeChat'), () =>
      runWithLoading(() => store.unbind(), { success: t('unlinked'), failure: showFailure }),
    );

  const unsubscribe = () =>
    alertHelper.alertConfirm(t('askToDeleteAccount'), async () => {
      // If the deletion fails, `ok` is false and the user stays signed in.
      const { ok } = await runWithLoading(() => store.unsubscribe(), { failure: 'toast' });
      // The session ends only after a successful deletion. `endSession` is handed to the toast and
      // not called here.
      if (ok) toast.show(t('accountDeleted'), 1, endSession, true);
    });

  // Empty and undefined names differ here. Undefined means not loaded yet, so the row has neither
  // value nor action. A name such as "Ann" is shown and a press offers to unlink it. An empty name
  // offers linking if the chat app is installed, and otherwise reads as unavailable.
  function chatAppRow() {
    if (nickName === undefined) return {};
    if (nickName) return { value: nickName, onPress: unBindClick };
    return hasChatApp
      ? { value: t('notLinked'), onPress: bindWxClick }
      : { value: t('_settings.unavailable') };
  }

  return (
    <SettingsPage title={t('_settings.account')}>
      <SettingCard>
        <SettingRow label={t('_login.mobile')} value={formatPhone(userStore.user?.mobile)} />
        <SettingRow label={t('weChatApp')} {...chatAppRow()} />
        {isBiometryAvailable(userStore) ? (
          <SwitchRow
            label={t('_settings.biometricLogin')}
            isOn={userStore.biometryInfoConfigByUser.isOpenBiometry}
            onChange={switchBiometry}
          />
        ) : (
          <SettingRow label={t('_settings.biometricLogin')} value={t('_settings.unavailable')} />
        )}
      </SettingCard>
      <Button kind="delete" text={t('_settings.deleteAccount')} style={styles.button} onPress={unsubscribe} />
    </SettingsPage>
  );
});

export const CurrentAccountScreen = withLocalStore(CurrentAccount, CurrentAccountStore);
