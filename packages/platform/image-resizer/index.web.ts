import { fitImage } from './fitImage';
import type { ResizeImage } from './types';

export const resizeImage: ResizeImage = async (source, options) => {
  const uri = await fitImage(source, options);
  return { uri, size: (await (await fetch(uri)).blob()).size };
};
