import { uploadFile, uploadImage } from '@client/base/request/upload';
import type { ServerResult } from '@client/contract/operation';
import { files } from '@client/platform/files';
import { showImageFailure } from '../image/saveImage';
import { GlobalData } from '../provider/GlobalData';
import { getImageUploadURL } from './uploadImage';
import { zipFiles } from './zipFiles';

interface FormUpload {
  /** The path on the server line. */
  url?: string;
  params?: Record<string, unknown>;
}

const fieldsOf = (params: FormUpload['params']) =>
  Object.entries(params ?? {}).map(([name, value]) => ({ name, data: String(value) }));

/** Posts a multipart form without a file, for an image that is one of the fields. */
export const updateImageWithBase64 = async <Answer = ServerResult>({ url, params }: FormUpload) =>
  uploadFile<Answer>(getImageUploadURL(url), '', { formData: fieldsOf(params) });

/** Uploads a file inside a zip archive, for recognition. Shows a failure and rejects with it. */
export async function uploadImageInZip<Answer = ServerResult>({
  filePath,
  url,
  params,
}: FormUpload & { filePath: string }) {
  const name = filePath.slice(filePath.lastIndexOf('/') + 1);
  const filename = `${name.replace(/\.[^.]*$/, '')}.zip`;
  let zip: string | undefined;
  try {
    zip = await files.writeTemporary(
      filename,
      await zipFiles([{ name, content: await files.read(filePath) }]),
    );
    const formData = [{ name: 'file', filename, data: zip }, ...fieldsOf(params)];
    const response = await uploadImage<Answer & { error?: string }>(getImageUploadURL(url), zip, {
      formData,
    });
    if (response.error) throw new Error(response.error);
    GlobalData.provider?.kwlog?.(`识别结果：${JSON.stringify(response)}`);
    return response as Answer;
  } catch (error) {
    showImageFailure(error);
    throw error;
  } finally {
    if (zip) await files.remove(zip).catch((error) => kwlog(`${filename} not removed: ${error}`));
  }
}
