import { container } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { FileSvc } from './FileSvc';

/** Saves images to the device and shows the result to the user. */
export async function saveImageURLs(urls: string[]): Promise<void> {
  await runWithLoading(() => container.resolve(FileSvc).saveImages(urls), {
    success: i18n.t('picturesSaved'),
  });
}
