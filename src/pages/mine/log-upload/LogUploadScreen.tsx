import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { loganLogger } from '@client/base/log/loganLogger';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { UserStore } from '@/core/session/UserStore';
import { uploadLocalDB } from './uploadLocalDB';
import { uploadLogFile } from './uploadLogFile';

/** Uploads one day's log or the local database for support. */
export function LogUploadScreen() {
  const { t } = useTranslation();
  const userStore = useGlobalData(UserStore);

  const chooseLog = async () => {
    try {
      const dates = await loganLogger.allFilesInfo();
      if (!dates.length) {
        toast.show(t('noLogsToUpload'), 2);
        return;
      }
      actionSheet.showActionSheetWithOptions(
        { title: t('chooseLogToUpload'), options: dates, cancelText: t('cancel') },
        (index) => {
          const date = dates[index];
          if (date) uploadLogFile(date);
        },
      );
    } catch (error) {
      alertHelper.alert((error as Error).message || t('logsNotRead'));
    }
  };

  const uploadData = async () => {
    if (!userStore.user?.invid) {
      alertHelper.alert(t('signInAndChooseShop'));
      return;
    }
    await runWithLoading(uploadLocalDB, { success: t('uploaded') });
  };

  return (
    <SettingsPage title={t('_setting.uploadLog')}>
      <SettingCard>
        <SettingRow label={t('_setting.uploadLog')} onPress={chooseLog} />
        <SettingRow label={t('uploadDeviceData')} onPress={uploadData} />
      </SettingCard>
    </SettingsPage>
  );
}
