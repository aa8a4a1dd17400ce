import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import type { PickedPhoto, SquareCrop } from './types';

/** A copy of the largest square in the middle of an image. Smaller images are not enlarged. */
export async function cropSquare(source: string, { side, quality }: SquareCrop): Promise<PickedPhoto> {
  const original = await ImageManipulator.manipulate(source).renderAsync();
  const cut = Math.min(original.width, original.height);
  const size = Math.min(cut, side);
  const square = await ImageManipulator.manipulate(original)
    .crop({
      originX: Math.floor((original.width - cut) / 2),
      originY: Math.floor((original.height - cut) / 2),
      width: cut,
      height: cut,
    })
    .resize({ width: size, height: size })
    .renderAsync();
  const { uri } = await square.saveAsync({ compress: quality, format: SaveFormat.JPEG });
  original.release();
  square.release();
  return { uri, width: size, height: size };
}
