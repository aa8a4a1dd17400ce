import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { AlbumClosedError, type PhotoAlbum } from './types';

export const photoAlbum: PhotoAlbum = {
  isAllowed: async () => (await requestPermissionsAsync(true)).granted,
  async save(fileUri) {
    if (!(await photoAlbum.isAllowed())) throw new AlbumClosedError();
    await Asset.create(fileUri);
  },
};
