import { i18n } from '@client/base/i18n/i18n';
import { transferToGBK } from '@client/base/util/appUtils';
import { imagePicker } from '@client/platform/image-picker';
import { KWQRScanner } from '@client/qrscanner/KWQRScanner';
import { SoundToast } from '@client/vek-component/scan/SoundToast';

const TOAST_SECONDS = 2;

/** Lets the user choose a photo. Resolves with nothing after a cancel, or when it has told the user why. */
export async function readCodeFromPhoto(): Promise<string | undefined> {
  const [photo] = await imagePicker.pickPhotos(1).catch((error) => {
    kwlog(`pickPhotos error: ${error}`);
    SoundToast.fail(i18n.t('albumNotOpened'), { duration: TOAST_SECONDS });
    return [];
  });
  if (!photo) return undefined;
  const text = await new Promise<string | undefined>((resolve) =>
    KWQRScanner.convertImageToQRCode(photo.uri, resolve),
  );
  if (!text) SoundToast.fail(i18n.t('noCodeInPhoto'), { duration: TOAST_SECONDS });
  return text && transferToGBK(text);
}
