import { i18n } from '@client/base/i18n/i18n';
import { photoAlbum } from '@client/platform/photo-album';
import { AlbumClosedError } from '@client/platform/photo-album/types';

/** Adds a local file to the photo album. An error's `message` can be shown to the user. */
export async function saveToAlbum(file: string, name: string): Promise<void> {
  try {
    await photoAlbum.save(file, name);
  } catch (error) {
    throw error instanceof AlbumClosedError ? new Error(i18n.t('_file.albumClosed')) : error;
  }
}
