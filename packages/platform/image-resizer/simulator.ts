import type { ResizedImage, ResizeOptions } from './types';

/** Returns the results that a test has queued, then small ones. */
export const resizer = {
  results: [] as ResizedImage[],
  calls: [] as { uri: string; options: ResizeOptions }[],
};

export async function resizeImage(uri: string, options: ResizeOptions): Promise<ResizedImage> {
  resizer.calls.push({ uri, options });
  return resizer.results.shift() ?? { uri, size: 1024 };
}
