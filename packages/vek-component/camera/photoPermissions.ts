import { i18n } from '@client/base/i18n/i18n';
import { camera } from '@client/platform/camera';
import { photoAlbum } from '@client/platform/photo-album';

// A refusal rejects with the text to show. Choosing photos has no check: the system's picker needs no permission.

export const checkTackPhtotoPermission = async (): Promise<true> =>
  (await camera.requestPermission()) || Promise.reject(i18n.t('allowCamera'));

export const checkSavePhtotoAndVideoPermission = async (): Promise<true> =>
  (await photoAlbum.isAllowed()) || Promise.reject(i18n.t('allowSavingFiles'));
