import type { PhotoAlbum } from './types';

/** A browser has no album: the file goes where the user's downloads go. */
export const photoAlbum: PhotoAlbum = {
  isAllowed: async () => true,
  async save(fileUri, name) {
    const link = document.createElement('a');
    link.href = fileUri;
    link.download = name;
    link.click();
  },
};
