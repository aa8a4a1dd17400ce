import { assumed } from './assumed';
import { byApiKey, byInterface, type ServerResult } from './operation';
import type { Id } from './session';

/**
 * Images and uploads have their own endpoints under a server line. "readFile.do" returns the image of
 * `fileid`. "uploadMultiFile.do" takes a multipart upload and returns the new file id as plain text. This one
 * takes `ImageAddressParams` and returns `ImageAddresses`.
 */
export const IMAGE_ADDRESSES_PATH = 'imgBath.do';

/** Separates alternative URLs of one document. */
export const DOC_URL_SEP = '$$';

export interface ImageAddressParams {
  /** File ids joined by ",". */
  fileId: string;
  thumbType?: number;
  epid?: Id;
  sessionid?: string;
  /** Separates alternative URLs of one image. */
  delimiter: string;
}

export type ImageAddresses = ServerResult<Record<string, string>>;

export const documentOps = {
  sharePdf: byInterface<
    { exportPdf: 1; target: string | number; [param: string]: unknown },
    ServerResult & { pdfUrl?: string; error?: string }
  >('cs-sharePdf'),
  /** Records that the print preview of a bill was shared: "1" sale, "2" sale order, "3" purchase, "4" purchase order. */
  sharePreview: byApiKey<{ pk: string; type?: '1' | '2' | '3' | '4' }>(assumed('qv-print-sharePreview')),
};
