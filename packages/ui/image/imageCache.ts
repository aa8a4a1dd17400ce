import { Image } from 'expo-image';

/** The cache behind `KWImage`. A browser manages its own, so clearing does nothing there. */
export const imageCache = {
  clearMemoryCache: (): Promise<boolean> => Image.clearMemoryCache(),
  clearDiskCache: (): Promise<boolean> => Image.clearDiskCache(),
};
