/*
 * Builds the upload address from the provider's session and posts images to it. The address is
 * built anew for each upload, so it follows a changed session.
 */
import { uploadDocumentImage } from '@client/base/request/upload';
import { deviceInfo } from '@client/platform/device';
import { GlobalData } from '../provider/GlobalData';

/** The upload address on the provider's server line. */
export function getImageUploadURL(path = '/uploadMultiFile.do'): string {
  const { netWorkConfig, sessionid, userInfo } = GlobalData.provider ?? {};
  if (!netWorkConfig) throw new Error('Uploads need a mounted VAREdavider');
  const query = `sessionid=${sessionid}&productVersion=${deviceInfo.appVersion}&kwUseFieldNameAlias=1`;
  // A trailing slash is cut from the base URL, because `path` brings its own.
  return `${netWorkConfig.baseURL.replace(/\/$/, '')}${path}?${query}&productCode=${userInfo?.productCode}`;
}

/** Resolves with the new file id. */
export const uploadImage = async (path: string): Promise<string> =>
  uploadDocumentImage(getImageUploadURL(), path);
