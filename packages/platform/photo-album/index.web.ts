import { files } from '../files';
import type { PhotoAlbum } from './types';

/** A browser has no album, so the file is downloaded. */
export const photoAlbum: PhotoAlbum = {
  isAllowed: async () => true,
  async save(fileUri, name) {
    await files.saveAs(fileUri, name);
  },
};
