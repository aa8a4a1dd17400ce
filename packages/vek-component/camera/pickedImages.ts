import { i18n } from '@client/base/i18n/i18n';
import { files } from '@client/platform/files';
import { imagePicker } from '@client/platform/image-picker';
import { resizeImage } from '@client/platform/image-resizer';
import { uploadImage } from '../upload/uploadImage';

export interface PickedImage {
  /** A local file; after compression, the compressed one. */
  path: string;
  /** In pixels, before compression. */
  width: number;
  height: number;
  /** Set when the image was uploaded. */
  fileId?: string;
}

export interface ImageProcessing {
  /** Uploads every image, as it was taken or chosen. */
  submitDoc?: boolean;
  /** If one image is wider or higher, all images of the batch are compressed. */
  maxWidth?: number;
  maxHeight?: number;
  /** In megabytes; a larger file is compressed. 0 or absent means no limit. */
  maxSize?: number;
}

const MEGABYTE = 1024 * 1024;
const BOUNDS = { maxWidth: 1080, maxHeight: 1920 };
const ALBUM_QUALITY = 0.8;
const MOST_FROM_ALBUM = 30;
const MOST_PASSES = 10;
const LOWEST_QUALITY_PERCENT = 40;

/** Replaces the resizer's error, which names no reason that a user could act on. */
const resize = (path: string, quality: number) =>
  resizeImage(path, { ...BOUNDS, quality }).catch((error) => {
    kwlog(`resizeImage error: ${error}`);
    throw new Error(i18n.t('pictureNotProcessed'));
  });

/** The system's picker. A cancelled or failed choice is empty. */
export const choosePhotos = (isMultiple = false) =>
  imagePicker.pickPhotos(isMultiple ? MOST_FROM_ALBUM : 1).catch((error) => {
    kwlog(`pickPhotos error: ${error}`);
    return [];
  });

/** Copies of chosen photos that fit within 1080 x 1920. Rejects when a file is no image. */
export async function fitChosenPhotos(
  photos: Awaited<ReturnType<typeof choosePhotos>>,
): Promise<PickedImage[]> {
  const images: PickedImage[] = [];
  // One at a time: a decoded photo fills a cheap phone's memory.
  for (const { uri, width, height } of photos) {
    const scale = Math.min(1, BOUNDS.maxWidth / width, BOUNDS.maxHeight / height);
    const fitted = await resize(uri, ALBUM_QUALITY);
    images.push({ path: fitted.uri, width: Math.round(width * scale), height: Math.round(height * scale) });
  }
  return images;
}

function startingQualityPercent(bytes: number): number {
  if (bytes > 20 * MEGABYTE) return 60;
  if (bytes > 10 * MEGABYTE) return 70;
  return bytes > 5 * MEGABYTE ? 80 : 90;
}

/** Compresses the file at falling quality until it has at most `limit` bytes, in ten passes at most. */
async function compressImages(path: string, bytes: number, limit: number): Promise<string> {
  let current = path;
  for (let pass = 0; pass < MOST_PASSES; pass += 1) {
    const percent = Math.max(LOWEST_QUALITY_PERCENT, startingQualityPercent(bytes) - 10 * pass);
    const { uri, size } = await resize(current, percent / 100);
    current = uri;
    if (size <= limit) break;
  }
  return current;
}

/** Uploads and compresses the images one after another, as far as `options` ask for it. */
export async function processImages(
  picked: readonly PickedImage[],
  { submitDoc, maxWidth = Infinity, maxHeight = Infinity, maxSize }: ImageProcessing,
): Promise<PickedImage[]> {
  const images = picked.map((image) => ({ ...image }));
  if (submitDoc) for (const image of images) image.fileId = await uploadImage(image.path);

  const isOversized = images.some(({ width, height }) => width > maxWidth || height > maxHeight);
  if (!isOversized && !maxSize) return images;
  const limit = maxSize ? maxSize * MEGABYTE : Infinity;
  for (const image of images) {
    const bytes = await files.size(image.path);
    if (isOversized || bytes > limit) image.path = await compressImages(image.path, bytes, limit);
  }
  return images;
}
