import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { loganLogger } from '@client/base/log/loganLogger';
import { uploadLocalDB } from './uploadLocalDB';

const { t } = i18n;

/** Uploads one day's log, and the local database without reporting its result. */
export async function uploadLogFile(date: string, silent = false, type = 0): Promise<void> {
  if (!silent) toast.loading();
  uploadLocalDB().catch((error) => kwlog(`uploadLocalDB: ${error}`));
  try {
    await loganLogger.uploadLogFile(date, type);
    if (!silent) toast.success(t('uploaded'), 2);
  } catch (error) {
    if (silent) return;
    toast.dismiss();
    alertHelper.alert((error as Error).message || t('uploadFailed'));
  }
}
