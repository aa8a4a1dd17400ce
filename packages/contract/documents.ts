import { byApiKey, byInterface, type ServerResult } from './operation';

/**
 * Pictures and uploads have endpoints of their own under a server line:
 * - "readFile.do" answers the picture of `fileid`;
 * - "uploadMultiFile.do" takes a multipart upload and answers the new file id as plain text;
 * - `IMAGE_ADDRESSES_PATH` takes `ImageAddressParams` and answers `ImageAddresses`.
 */
export const IMAGE_ADDRESSES_PATH = 'imgBath.do';

/** Joins alternative addresses of one document. */
export const DOC_URL_SEP = '$$';

export interface ImageAddressParams {
  /** File ids joined by ",". */
  fileId: string;
  thumbType?: number;
  epid: string;
  sessionid: string;
  /** Joins alternative addresses of one picture. */
  delimiter: string;
}

export type ImageAddresses = ServerResult<Record<string, string>>;

export const documentOps = {
  sharePdf: byInterface<
    { exportPdf: 1; target: string | number; [param: string]: unknown },
    ServerResult & { pdfUrl?: string; error?: string }
  >('cs-sharePdf'),
  /** Has the preview of a shared bill drawn: "1" sale, "2" sale order, "3" purchase, "4" purchase order. */
  sharePreview: byApiKey<{ pk: string; type?: '1' | '2' | '3' | '4' }>('qv-print-sharePreview'),
};
