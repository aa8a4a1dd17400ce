/*
 * Scales an image down to fit a box, saves it in the chosen format and returns the uri of the
 * saved copy.
 */
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import type { ResizeOptions } from './types';

export async function fitImage(
  uri: string,
  { maxWidth, maxHeight, quality, format = 'JPEG' }: ResizeOptions,
) {
  const original = await ImageManipulator.manipulate(uri).renderAsync();
  // The 1 prevents enlarging. A 4000 x 3000 photo for a 1000 x 1000 box gets min(1, 0.25, 0.33) =
  // 0.25, thus 1000 x 750.
  const scale = Math.min(1, maxWidth / original.width, maxHeight / original.height);
  const size = { width: Math.round(original.width * scale), height: Math.round(original.height * scale) };
  const fitted =
    scale < 1 ? await ImageManipulator.manipulate(original).resize(size).renderAsync() : original;
  const saved = await fitted.saveAsync({ compress: quality, format: SaveFormat[format] });
  // A camera image takes about 50 MB, so release it without waiting for garbage collection.
  for (const image of new Set([original, fitted])) image.release();
  return saved.uri;
}
