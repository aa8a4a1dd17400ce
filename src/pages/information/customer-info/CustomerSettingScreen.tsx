/*
 * Lets the user choose whether statement buttons open the export form or the bill flow. The store
 * reads the saved choice when the screen mounts, the two rows change it in memory, and the save
 * button writes it to local storage. Leaving without saving therefore keeps the old setting.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { CustomerSettingStore } from './CustomerSettingStore';

const CustomerSetting = observer(function CustomerSetting({ navigation }: ScreenProps<'CustomerSetting'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerSettingStore>();
  // void drops the promise, because React expects an effect to return a cleanup function or
  // nothing.
  useEffect(() => void store.load(), [store]);

  async function save() {
    // The screen closes only after a successful save; otherwise it stays open with the choice
    // intact.
    const { ok } = await runWithLoading(() => store.save(), { success: t('saveSuccess') });
    if (ok) navigation.goBack();
  }

  // Both rows derive from one boolean, so exactly one is checked.
  return (
    <SettingsPage title={t('settings')} rightItem={t('save')} onRightItemClick={save}>
      <SettingCard caption={t('_customerInfo.statementOpens')}>
        <CheckRow
          role="radio"
          label={t('exportAccount')}
          checked={store.opensExport}
          onPress={() => store.choose(true)}
        />
        <CheckRow
          role="radio"
          label={t('_customerInfo.billFlow')}
          checked={!store.opensExport}
          onPress={() => store.choose(false)}
        />
      </SettingCard>
    </SettingsPage>
  );
});

export const CustomerSettingScreen = withLocalStore(CustomerSetting, CustomerSettingStore);
