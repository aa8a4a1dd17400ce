/*
 * Lets the user choose which data to keep and then leads through two dialogs to the clean: first
 * the agreement, then the code sent by SMS. The page and both dialogs share one DataCleanStore,
 * which is passed along by hand because the dialogs are opened by plain functions. Only a verified
 * code starts the clean, and a successful clean ends the session.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { KeptData } from '@client/contract/settings';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { BottomActionBtn } from '@/components/bottom-action-btn/BottomActionBtn';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { endSession } from '@/core/session/endSession';
import { useStyles } from '@/theme/withPropsStyles';
import { AgreementModalView } from './AgreementModalView';
import { DataCleanStore } from './DataCleanStore';
import { VerifyCodeModalView } from './VerifyCodeModalView';

const { t } = i18n;

const DIALOG = { animation: false, maskClosable: false };
const LOG_OUT_SECONDS = 3;

/**
 * Each way out hides this dialog first, so it is gone before the code dialog opens. Cancelling
 * also clears the tick, while coming back from the code dialog finds it still set.
 */
function handleSaveOption(store: DataCleanStore) {
  const dialog = modalPortal.show(
    <AgreementModalView
      store={store}
      onConfirm={() => {
        dialog.hide();
        handleShowVerifyCodeView(store);
      }}
      onCancel={() => {
        dialog.hide();
        store.reset();
      }}
    />,
    DIALOG,
  );
}

function handleShowVerifyCodeView(store: DataCleanStore) {
  // A complete code left in the store would block the field, which ignores changes while four
  // characters are held.
  store.resetCode();
  const dialog = modalPortal.show(
    <VerifyCodeModalView
      store={store}
      onVerified={() => {
        dialog.hide();
        // The code is not reset here, because the clean sends it to the server once more.
        clean(store);
      }}
      onReturn={() => {
        dialog.hide();
        store.resetCode();
        handleSaveOption(store);
      }}
    />,
    DIALOG,
  );
}

async function clean(store: DataCleanStore) {
  // A message without the letters a to z is shown as it is. One such as "timeout 30" fails the
  // pattern, as does an empty message, and the general text is shown instead.
  const { ok } = await runWithLoading(() => store.handleDataClean(), {
    // A message with Latin letters is taken for a technical one.
    failure: ({ message }) =>
      /^[^a-z]+$/i.test(message) ? toast.show(message, 5) : toast.show(t('dataNotCleared')),
  });
  // This must wait for the request, which reads the code from the store. It runs after a failure
  // too, so another try starts with the agreement, while the choice of kept data remains.
  store.reset();
  // The session ends through the callback given to the toast, so the user can read why before
  // being logged out.
  if (ok)
    toast.show(
      punctuate`${t('action')}${t('done')}，${t('will')}${t('loginOut')}`,
      LOG_OUT_SECONDS,
      endSession,
      true,
    );
}

const DataClean = observer(function DataClean() {
  useTranslation();
  const styles = useStyles(settingScreenStyles);
  const store = useLocalStore<DataCleanStore>();
  // Leaving the page drops the code and the tick and stops the countdown.
  useEffect(() => () => store.reset(), [store]);

  // Called during render, so the observer tracks `kept` and a toggle redraws the rows.
  const option = (kind: KeptData, label: string) => (
    <CheckRow label={label} checked={store.kept.has(kind)} onPress={() => store.toggleKept(kind)} />
  );

  return (
    <SettingsPage title={t('_settings.clean')}>
      <SettingCard caption={t('_settings.cleanKeep')}>
        {option('goods', t('goods'))}
        {option('customers', t('customerListTitle'))}
        {option('providers', t('_partner.providers'))}
        <CheckRow label={t('_settings.cleanAlways')} checked disabled />
      </SettingCard>
      <EText style={[styles.note, styles.caption]}>{t('_settings.cleanWarning')}</EText>
      <BottomActionBtn
        text={t('_settings.clean')}
        style={styles.button}
        onPress={() => handleSaveOption(store)}
      />
    </SettingsPage>
  );
});

export const DataCleanScreen = withLocalStore(DataClean, DataCleanStore);
