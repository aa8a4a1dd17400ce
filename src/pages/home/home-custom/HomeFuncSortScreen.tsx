/*
 * Shows a settings page with a translated title and three identical rows that have nothing but a
 * label. It takes no props and uses no store, so nothing can be sorted or saved here.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';

/** A placeholder that no page links to. Functions are sorted in `HomeCustomScreen`. */
export function HomeFuncSortScreen() {
  const { t } = useTranslation();
  return (
    <SettingsPage title={t('arrangeFunctions')}>
      <SettingCard>
        <SettingRow label="111" />
        <SettingRow label="111" />
        <SettingRow label="111" />
      </SettingCard>
    </SettingsPage>
  );
}
