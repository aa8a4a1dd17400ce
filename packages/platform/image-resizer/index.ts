import { File } from 'expo-file-system';
import { fitImage } from './fitImage';
import type { ResizeImage } from './types';

export const resizeImage: ResizeImage = async (source, options) => {
  const uri = await fitImage(source.startsWith('/') ? `file://${source}` : source, options);
  return { uri, size: new File(uri).size ?? 0 };
};
