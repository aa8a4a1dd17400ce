import { type ImagePickerResult, launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
import type { PickedPhoto } from './types';

const photosOf = ({ assets }: ImagePickerResult): PickedPhoto[] =>
  (assets ?? []).map(({ uri, width, height }) => ({ uri, width, height }));

export const openCamera = async () => photosOf(await launchCameraAsync({ mediaTypes: ['images'] }));

export async function openAlbum(limit: number) {
  const result = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    allowsMultipleSelection: limit > 1,
    orderedSelection: true,
    selectionLimit: limit,
  });
  // Not every system enforces the limit.
  return photosOf(result).slice(0, limit);
}
