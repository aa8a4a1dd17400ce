import type { PhotoAlbum } from './types';

/** A browser has no album, so the file is downloaded. */
export const photoAlbum: PhotoAlbum = {
  isAllowed: async () => true,
  async save(fileUri, name) {
    const link = document.createElement('a');
    link.href = fileUri;
    link.download = name;
    link.click();
  },
};
