import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { fromBase64 } from '@client/platform/bytes';
import { files } from '@client/platform/files';
import { checkSavePhtotoAndVideoPermission } from '../camera/photoPermissions';
import { saveToAlbum } from './saveToAlbum';

const DATA_URL = /^data:image\/(png|jpeg);base64,/;

/** A refused permission is a text, any other failure an error. */
export const showImageFailure = (error: unknown) =>
  toast.show(punctuate`${i18n.t('pictureNotProcessed')}：${error instanceof Error ? error.message : error}`);

/** Saves a web URL, a local file or, with `kind` "base64", a data URL to the album. Shows success, but no failure. */
export async function saveImage(image: string, kind?: string): Promise<void> {
  await checkSavePhtotoAndVideoPermission();
  const [prefix, type = 'png'] = DATA_URL.exec(image) ?? [];
  const name = `${Date.now()}.${type}`;
  let file = image;
  if (kind === 'base64') {
    if (!prefix) throw new Error(i18n.t('failure'));
    file = await files.writeTemporary(`temp_base64_image_${name}`, fromBase64(image.slice(prefix.length)));
  } else if (image.startsWith('http')) {
    file = await files.download(image, name);
  }
  try {
    await saveToAlbum(file, name);
  } finally {
    // The album has its own copy.
    if (file !== image) files.remove(file).catch((error) => kwlog(`${name} not removed: ${error}`));
  }
  toast.show(i18n.t('savedPictureOrSorting'));
}

/** Like `saveImage` for a data URL, but it also shows a failure before it rejects. */
export const saveBase64ImageToAlbum = (image: string): Promise<void> =>
  saveImage(image, 'base64').catch((error) => {
    showImageFailure(error);
    throw error;
  });
