import type { CaptureOptions } from './types';

const SCALE = 2;
/** Browsers refuse a canvas with a longer side or more pixels. */
const MAX_SIDE = 32_000;
const MAX_PIXELS = 16_000_000;

/** Browser only: draws an element from its top left corner and returns an object URL. */
export async function captureElement(
  element: HTMLElement,
  { width, height }: { width: number; height: number },
  { format = 'png', quality = 1 }: CaptureOptions,
): Promise<string> {
  const { domToBlob } = await import('modern-screenshot');
  const scale = Math.min(SCALE, MAX_SIDE / Math.max(width, height), Math.sqrt(MAX_PIXELS / (width * height)));
  const type = format === 'jpg' ? 'image/jpeg' : 'image/png';
  // JPEG has no transparency and would show black instead.
  const backgroundColor = format === 'jpg' ? '#ffffff' : null;
  // An element outside the screen would keep its offset in the picture.
  const style = { position: 'static' };
  const blob = await domToBlob(element, { width, height, scale, type, quality, backgroundColor, style });
  return URL.createObjectURL(blob);
}
