import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { AlbumClosedError, type PhotoAlbum } from './types';

export const photoAlbum: PhotoAlbum = {
  async save(fileUri) {
    const { granted } = await requestPermissionsAsync(true);
    if (!granted) throw new AlbumClosedError();
    await Asset.create(fileUri);
  },
};
