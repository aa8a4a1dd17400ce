import { files } from '@client/platform/files';
import { resizeImage } from '@client/platform/image-resizer';
import { shouldCompressThumb, shouldShrinkHd, WX_THUMB_MAX_BYTES } from './shareImageGuards';

interface CompressOptions {
  /** Maximum side length, in pixels. */
  size?: number;
  format?: 'JPEG' | 'PNG';
  /** From 0 to 100. */
  quality?: number;
}

export const isWebAddress = (text: string) => /^https?:/i.test(text);
export const toPath = (address: string) => address.replace(/^file:\/\//, '');
/** A browser's file URI is not a file system path and is returned unchanged. */
export const toAddress = (path: string) => (path.startsWith('/') ? `file://${path}` : path);

/** In bytes; undefined if the path is not a local file. */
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

interface Limit {
  isExceeded(size: number | undefined): boolean;
  /** Side in pixels. */
  size: number;
  quality: number;
  /** Prefixes for log lines. */
  madeSmaller: string;
  failed: string;
}

async function ensureUnder(path: string, limit: Limit): Promise<string> {
  const oldSize = await localFileSize(path);
  if (!limit.isExceeded(oldSize)) return path;
  try {
    const { size, quality } = limit;
    const made = await compressImageForWxMini(path, files.documents, { size, quality, format: 'JPEG' });
    kwlog(`${limit.madeSmaller}：${oldSize} → ${made.size}`);
    return made.path;
  } catch (error) {
    kwlog(`${limit.failed}，按原图分享：${error}`);
    return path;
  }
}

/** Returns a thumbnail file within the chat app's size limit. */
export const ensureThumbUnderWxLimit = (path: string) =>
  ensureUnder(path, {
    isExceeded: shouldCompressThumb,
    size: 240,
    quality: 70,
    madeSmaller: `分享缩略图超微信 ${WX_THUMB_MAX_BYTES} 字节上限，已压缩`,
    failed: '分享缩略图压缩失败',
  });

/** Returns a large image file within the chat app's size limit. */
export const ensureHdUnderWxLimit = (path: string) =>
  ensureUnder(path, {
    isExceeded: shouldShrinkHd,
    size: 800,
    quality: 85,
    madeSmaller: '分享高清图降分辨率至 800px',
    failed: '分享高清图压缩失败',
  });
