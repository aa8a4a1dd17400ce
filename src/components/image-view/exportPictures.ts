import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { saveImageURLs } from '@/core/documents/saveImageURLs';
import { ShareSvc } from '@/core/share/ShareSvc';
import { ExportChoice, type OnExport } from './media';

/** The most images that the chat app accepts at once. */
const MOST_SHARED = 9;

/** Asks first if there are more than the chat app accepts. */
export function sharePictures(urls: readonly string[], onShared?: () => void) {
  const shareFirst = () =>
    container.resolve(ShareSvc).shareImageURLs(urls.slice(0, MOST_SHARED), (isShared) => {
      if (isShared) onShared?.();
      else toast.fail(i18n.t('sharingFailed'));
    });
  if (urls.length <= MOST_SHARED) shareFirst();
  else alertHelper.alertConfirm(punctuate`${i18n.t('batchSharePicTips')}？`, shareFirst);
}

/** Shares or saves the images, according to the user's choice. */
export const exportPictures: OnExport = (medias, choice) => {
  const isAll = choice === ExportChoice.shareAll || choice === ExportChoice.saveAll;
  const urls = medias.filter(({ selected }) => isAll || selected).map(({ photo }) => photo);
  if (!urls.length) toast.show(i18n.t('selectPictureFirst'));
  else if (choice === ExportChoice.shareSelected || choice === ExportChoice.shareAll) sharePictures(urls);
  else saveImageURLs(urls);
};
