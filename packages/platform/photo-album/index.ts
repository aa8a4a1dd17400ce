import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';
import { AlbumClosedError, type PhotoAlbum } from './types';

/** From Android 11 on every app may add to the photos. */
const FREE_SINCE = 30;

export const photoAlbum: PhotoAlbum = {
  isAllowed: async () =>
    Number(Platform.Version) >= FREE_SINCE || (await requestPermissionsAsync(true)).granted,
  async save(fileUri) {
    if (!(await photoAlbum.isAllowed())) throw new AlbumClosedError();
    await Asset.create(fileUri);
  },
};
