/*
 * Resizes a local image, given as a path or a uri, and measures the saved copy.
 */
import { Directory, File } from 'expo-file-system';
import { fitImage } from './fitImage';
import type { ResizeImage } from './types';

export const resizeImage: ResizeImage = async (source, options) => {
  const file = new File(await fitImage(source.startsWith('/') ? `file://${source}` : source, options));
  // Moving updates `file.uri`, so the uri returned below is the new place.
  if (options.directory) await file.move(new Directory(options.directory));
  return { uri: file.uri, size: file.size ?? 0 };
};
