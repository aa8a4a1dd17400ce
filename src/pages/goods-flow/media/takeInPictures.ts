/*
 * Brings picked pictures into a form's media list in one of two ways. Deferred pictures are staged
 * on the device and given a temporary file id, and they come back both as entries and as the
 * pending images behind them. The others are uploaded at once and shown by the thumbnail URL of
 * their new file id. Entries keep the order of the picked paths.
 */
import { resizeImage } from '@client/platform/image-resizer';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { MediaEntry } from '../form/items/goodsFormItem';
import { generateTempFileId, stageLocalImage } from '../upload-queue/goodsUploadUtils';
import type { PendingImage } from '../upload-queue/uploadTask';

const THUMBNAIL = { maxWidth: 500, maxHeight: 500, quality: 0.8 };

async function stage(picked: string): Promise<PendingImage> {
  const { staged, path, reason } = await stageLocalImage(picked);
  if (!staged) kwlog(`[UploadQueue] stage failed: ${reason}`);
  return { localPath: path, tempFileId: generateTempFileId() };
}

/**
 * stage() sets no thumbnail, so a freshly staged picture is shown from its local file until a
 * thumbPath is filled in.
 */
export const pendingEntry = ({ tempFileId, thumbPath, localPath }: PendingImage): MediaEntry => ({
  uri: thumbPath ?? localPath,
  fileid: tempFileId,
});

/**
 * Turns picked files into entries of the media list: pending ones if `isDeferred`, otherwise uploaded ones.
 * One failed upload rejects them all.
 */
export async function takeInPictures(
  paths: readonly string[],
  isDeferred: boolean,
  docSvc: DocSvc,
): Promise<{ entries: MediaEntry[]; pending: PendingImage[] }> {
  if (isDeferred) {
    const pending = await Promise.all(paths.map(stage));
    return { entries: pending.map(pendingEntry), pending };
  }
  const start = Date.now();
  kwlog(`uploads count = ${paths.length}`);
  const ids = await Promise.all(paths.map((path) => docSvc.uploadImage(path)));
  kwlog(`上传图片总耗时:  ${Date.now() - start}`);
  return {
    entries: ids.map((fileid) => ({ uri: docSvc.docURLThumbFromFileIDs(fileid), fileid })),
    pending: [],
  };
}

/** If resizing fails, the picture serves as its own thumbnail. */
export const makeGridThumbnail = (path: string): Promise<string> =>
  resizeImage(path, THUMBNAIL).then(
    ({ uri }) => uri,
    () => path,
  );
