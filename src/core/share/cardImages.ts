import { files } from '@client/platform/files';
import { resizeImage } from '@client/platform/image-resizer';
import { shouldCompressThumb, shouldShrinkHd, WX_THUMB_MAX_BYTES } from './shareImageGuards';

interface CompressOptions {
  /** Side of the square that the picture has to fit in, in pixels. */
  size?: number;
  format?: 'JPEG' | 'PNG';
  /** From 0 to 100. */
  quality?: number;
}

export const isWebAddress = (text: string) => /^https?:/i.test(text);
export const toPath = (address: string) => address.replace(/^file:\/\//, '');
/** A file of a browser has an address that is none of a file system. */
export const toAddress = (path: string) => (path.startsWith('/') ? `file://${path}` : path);

/** In bytes; nothing for what is no file of this device. */
export async function localFileSize(path: string | undefined): Promise<number | undefined> {
  if (!path || isWebAddress(path)) return undefined;
  try {
    return await files.size(toAddress(toPath(path)));
  } catch (error) {
    kwlog(`分享图取大小失败 ${path} ${error}`);
    return undefined;
  }
}

export async function compressImageForWxMini(
  path: string,
  directory: string,
  { size = 250, format = 'PNG', quality = 80 }: CompressOptions = {},
): Promise<{ path: string; size: number }> {
  const limits = { maxWidth: size, maxHeight: size, quality: quality / 100 };
  const made = await resizeImage(path, { ...limits, format, directory });
  return { path: toPath(made.uri), size: made.size };
}

/** The file of a thumbnail that the chat app takes. */
export async function ensureThumbUnderWxLimit(path: string): Promise<string> {
  const size = await localFileSize(path);
  if (!shouldCompressThumb(size)) return path;
  try {
    const options = { size: 240, format: 'JPEG', quality: 70 } as const;
    const made = await compressImageForWxMini(path, files.documents, options);
    kwlog(`分享缩略图超微信 ${WX_THUMB_MAX_BYTES} 字节上限，已压缩：${size} → ${made.size}`);
    return made.path;
  } catch (error) {
    kwlog(`分享缩略图压缩失败，按原图分享：${error}`);
    return path;
  }
}

/** The file of a large picture that the chat app takes. */
export async function ensureHdUnderWxLimit(path: string): Promise<string> {
  const size = await localFileSize(path);
  if (!shouldShrinkHd(size)) return path;
  try {
    const options = { size: 800, format: 'JPEG', quality: 85 } as const;
    const made = await compressImageForWxMini(path, files.documents, options);
    kwlog(`分享高清图降分辨率至 800px：${size} → ${made.size}`);
    return made.path;
  } catch (error) {
    kwlog(`分享高清图压缩失败，按原图分享：${error}`);
    return path;
  }
}
