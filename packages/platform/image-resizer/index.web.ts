/*
 * Resizes in the browser, loading the image code on demand and measuring the result's blob.
 */
import type { ResizeImage } from './types';

export const resizeImage: ResizeImage = async (source, options) => {
  const { fitImage } = await import('./fitImage');
  const uri = await fitImage(source, options);
  return { uri, size: (await (await fetch(uri)).blob()).size };
};
