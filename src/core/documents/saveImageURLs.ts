import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { FileSvc } from './FileSvc';

/** Saves pictures to the device and tells the user how it went. */
export async function saveImageURLs(urls: string[]): Promise<void> {
  toast.loading();
  try {
    await container.resolve(FileSvc).saveImages(urls);
    toast.success(i18n.t('qOUJPg'));
  } catch (error) {
    toast.dismiss();
    alertHelper.alert(error as Error);
  }
}
