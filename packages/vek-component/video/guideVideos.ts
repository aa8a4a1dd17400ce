/*
 * Finds or fetches the guide videos of the app. SOURCE maps each video to its URL, and
 * loadGuideVideo turns such a key into a local path, which it remembers in local storage under a
 * key made from the URL.
 */
import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { toast } from '@client/base/dialogs/toast';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText } from '@client/base/storage/shapes';
import { files } from '@client/platform/files';
import { GlobalData } from '../provider/GlobalData';

const folder = `${getNetworkConfigParams().uploadImageServe}/vekPic/movie/`;

export const SOURCE = {
  scanCodeInstruction: { url: `${folder}scan_guide.mp4` },
  scanCodeInstructionHome: { url: `${folder}scan_guide_camera.mp4` },
};

export type GuideVideo = keyof typeof SOURCE;

/** The local file of a guide video, downloaded if the device has none. Undefined after a failure, which it shows. */
export async function loadGuideVideo(source: GuideVideo): Promise<string | undefined> {
  const { url } = SOURCE[source];
  // The whole URL is the key, with "-" for "_": scan_guide.mp4 ends it as scan-guide.mp4. Another
  // server address therefore leads to a new download.
  const key = url.replaceAll('_', '-');
  const cached = await loadStored(key, isText);
  // A size that cannot be read counts as 0, like an empty file.
  if (cached && (await files.size(cached).catch(() => 0)) > 0) return cached;

  toast.loading();
  try {
    const path = await files.download(url, `${source}.mp4`);
    toast.dismissLoading();
    localStorage.save({ key, data: path });
    GlobalData.provider?.kwlog?.(`视频下载成功：url:${url} 存储路径：${path}`);
    return path;
  } catch (error) {
    const { message } = error as Error;
    GlobalData.provider?.kwlog?.(`视频下载失败${message}`);
    toast.fail(message);
    return undefined;
  }
}
