import type { ServerResult } from '@client/contract/operation';
import { uploadForm } from '@client/platform/form-upload';
import type { FormPart } from '@client/platform/form-upload/types';
import { resizeImage } from '@client/platform/image-resizer';
import type { ResizeOptions } from '@client/platform/image-resizer/types';
import { KWError } from './KWError';
import { netRequest } from './netRequest';
import type { RequestOptions } from './requestConfig';

export interface UploadOptions extends Omit<RequestOptions, 'needEncryption'> {
  /** "text" returns the response body unparsed. */
  dataType?: 'text';
  uploadProgress?: (sent: number, total: number) => void;
  /** Text fields that go with the file. */
  extraFormData?: Record<string, string | number>;
  /** Replaces the parts that would be built from the file and the extra fields. */
  formData?: FormPart[];
}

const RESIZE: ResizeOptions = { maxWidth: 1080, maxHeight: 1920, quality: 0.8 };
const ENOUGH = 2 * 1024 * 1024;
const PASSES = 3;

const fileNameOf = (uri: string) => /([^/]+?)(?:[?#].*)?$/.exec(uri)?.[1] ?? 'file';

/** Posts a local file as a multipart form to an absolute URL. */
export async function uploadFile<Answer = ServerResult>(
  url: string,
  uri: string,
  { dataType, uploadProgress, extraFormData = {}, formData, ...options }: UploadOptions = {},
): Promise<Answer> {
  const { 'Content-Type': _, ...headers } = options.httpHeader ?? {};
  const parts = formData ?? [
    ...Object.entries(extraFormData).map(([name, value]) => ({ name, data: String(value) })),
    { name: 'file', filename: fileNameOf(uri), data: uri },
  ];
  const result = await netRequest.perform({
    method: 'POST',
    url,
    params: {},
    options,
    isText: dataType === 'text',
    prepare: (address) => (limit) =>
      uploadForm({
        url: address,
        parts,
        headers,
        signal: limit?.signal,
        onProgress(sent, total) {
          // A large file can take long on a slow network, so only inactivity times out.
          limit?.restartTimer();
          uploadProgress?.(sent, total);
        },
      }),
  });
  return result as Answer;
}

/** Uploads an image, optionally downscaling it first. */
export async function uploadImage<Answer = ServerResult>(
  url: string,
  uri: string,
  options?: UploadOptions,
  compress = false,
  resizeOptions?: Partial<ResizeOptions>,
): Promise<Answer> {
  let current = uri;
  for (let pass = 0; compress && pass < PASSES; pass += 1) {
    const resized = await resizeImage(current, { ...RESIZE, ...resizeOptions });
    current = resized.uri;
    if (resized.size <= ENOUGH) break;
  }
  return uploadFile<Answer>(url, current, {
    repeatTimes: 1,
    httpHeader: { 'Content-Type': 'multipart/form-data' },
    ...options,
  });
}

/** Posts a picture to the document server and resolves with its new file id. */
export async function uploadDocumentImage(
  url: string,
  uri: string,
  uploadProgress?: UploadOptions['uploadProgress'],
): Promise<string> {
  const options = { dataType: 'text' as const, ...(uploadProgress && { uploadProgress }) };
  const response = String(await uploadImage(url, uri, options)).trim();
  // A refusal is plain text too.
  if (!/^\d+$/.test(response)) throw new KWError({ message: response });
  return response;
}
