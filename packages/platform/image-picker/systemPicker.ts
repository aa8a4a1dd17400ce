/*
 * Opens the system camera and album through `expo-image-picker` and reduces each result to a uri,
 * width and height. Calls with a crop send every photo through `cropSquare` as well, which gets
 * only the uri. A cancelled pick has null assets and so comes out as an empty array.
 */
import {
  getPendingResultAsync,
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
} from 'expo-image-picker';
import { cropSquare } from './cropSquare';
import type { PickedPhoto, SquareCrop } from './types';

const photosOf = ({ assets }: ImagePickerResult): PickedPhoto[] =>
  (assets ?? []).map(({ uri, width, height }) => ({ uri, width, height }));

/** Browsers ignore the editing options, which is why the result is cropped again. */
const SQUARE: ImagePickerOptions = { mediaTypes: ['images'], allowsEditing: true, aspect: [1, 1] };

const squaresOf = (result: ImagePickerResult, crop: SquareCrop) =>
  Promise.all(photosOf(result).map(({ uri }) => cropSquare(uri, crop)));

export async function openCamera(crop?: SquareCrop) {
  if (crop) return squaresOf(await launchCameraAsync(SQUARE), crop);
  return photosOf(await launchCameraAsync({ mediaTypes: ['images'] }));
}

export const pickCropped = async (crop: SquareCrop) => squaresOf(await launchImageLibraryAsync(SQUARE), crop);

export async function takeLostPhotos() {
  const result = await getPendingResultAsync();
  // The pending result may be null or an error object without `assets`; both give an empty array.
  return result && 'assets' in result ? photosOf(result) : [];
}

/**
 * A limit of 1 turns multiple selection off.
 */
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
