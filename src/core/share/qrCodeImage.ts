import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ShareTarget } from '@client/platform/chat-app/types';
import { KWQRCodeUtl } from '@client/ui/qr-code/KWQRCodeUtl';
import { saveToAlbum } from '@client/vek-component/image/saveToAlbum';
import { shareLocalImage } from './sharing';

const FILE_SIZE = 260;

const showError = (error: unknown) => toast.show((error as Error).message);

/** Saves the QR code of a link to the photo album. */
export async function saveQrCode(link: string): Promise<void> {
  try {
    const name = KWQRCodeUtl.newFileName();
    await saveToAlbum(await KWQRCodeUtl.createQRCode(link, FILE_SIZE, name), name);
    toast.show(i18n.t('savedToPhotos'));
  } catch (error) {
    showError(error);
  }
}

/** Shares the QR code of a link as an image through the chat app. */
export async function shareQrCode(link: string): Promise<void> {
  try {
    const shareImgUrl = await KWQRCodeUtl.createQRCode(link, FILE_SIZE, KWQRCodeUtl.newFileName());
    shareLocalImage({ type: ShareTarget.chat, shareImgUrl, shareDesc: '' }, (isShared) =>
      toast.show(i18n.t(isShared ? 'shareImageSuccess' : 'shareImageFail')),
    );
  } catch (error) {
    showError(error);
  }
}
