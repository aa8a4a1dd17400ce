import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { CameraClosedError } from '@client/platform/image-picker/types';
import { shortVideo } from '@client/platform/short-video';
import type { PickedVideo } from '@client/platform/short-video/types';
import { playVideoUrl } from '@client/vek-component/video/playVideo';
import { DocSvc } from '@/core/documents/DocSvc';

export interface UploadedVideo {
  videoPath: string;
  /** Empty if the video has no cover. */
  coverPath: string;
  videoId: Id;
}

async function upload(picking: Promise<PickedVideo | undefined>, sign: string, maxSeconds: number) {
  const video = await picking.catch((error) => {
    throw error instanceof CameraClosedError ? new Error(i18n.t('allowCameraAndMicrophone')) : error;
  });
  if (!video) return undefined;
  // A recording that stops at the limit runs slightly over it.
  if (video.seconds > maxSeconds + 1) throw new Error(i18n.t('_media.videoTooLong', { seconds: maxSeconds }));
  const docSvc = container.resolve(DocSvc);
  toast.loading(i18n.t('uploading'));
  try {
    const [videoId, coverId] = await Promise.all([
      docSvc.uploadVideo(video.uri, sign),
      video.coverUri && docSvc.uploadImage(video.coverUri),
    ]);
    const urlOf = (id?: string) => docSvc.getFirstBigImageURLFromDocIDs(id);
    return { videoPath: urlOf(videoId), coverPath: urlOf(coverId), videoId } satisfies UploadedVideo;
  } catch (error) {
    kwlog(`video upload failed: ${error}`);
    throw new Error(i18n.t('videoUploadFailed'));
  } finally {
    toast.dismissLoading();
  }
}

/**
 * A style's short videos. `record` and `select` upload the video behind a loading toast. They resolve with
 * undefined if the user cancels, and reject with a message for the user.
 */
export const UGCModule = {
  record: (sign: string, maxSeconds: number) => upload(shortVideo.record(maxSeconds), sign, maxSeconds),
  select: (sign: string, maxSeconds: number) => upload(shortVideo.select(), sign, maxSeconds),
  play: playVideoUrl,
};
