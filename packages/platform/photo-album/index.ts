import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';
import { AlbumClosedError, type PhotoAlbum } from './types';

/** Since Android 11, adding to the album needs no permission. */
const FREE_SINCE = 30;

export const photoAlbum: PhotoAlbum = {
  isAllowed: async () =>
    Number(Platform.Version) >= FREE_SINCE || (await requestPermissionsAsync(true)).granted,
  async save(fileUri) {
    if (!(await photoAlbum.isAllowed())) throw new AlbumClosedError();
    await Asset.create(fileUri);
  },
};
