import { getNetworkConfig, getNetworkConfigParams } from '@client/base/config/networkConfig';
import { singleton } from '@client/base/container/storeContainer';
import { KWError } from '@client/base/request/KWError';
import { uploadDocumentImage, uploadImage } from '@client/base/request/upload';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { deviceInfo } from '@client/platform/device';
import { files } from '@client/platform/files';
import { EffectiveAddress } from '@client/vek-component/upload/EffectiveAddress';
import { batchGetImageUrls, type DocUrl } from '@client/vek-component/upload/imageUrls';
import { UserApi } from '@/core/api/UserApi';

export interface DocParams {
  /** URL of the server line, with a trailing slash. */
  baseURL?: string;
  epid?: Id;
  sessionid?: string;
  userCommonParam?: Record<string, string | number | undefined>;
}

export type UploadProgress = (sent: number, total: number) => void;
export type PdfCallback = (error?: Error, source?: { uri: string }, pdfUrl?: string) => void;

const THUMB_SIZE = 360;

const idsOf = (ids?: string) => (isIdSet(ids) ? ids.split(',') : []);

/** Images, videos and exported documents: resolves file ids to URLs, and uploads local files. */
@singleton()
export class DocSvc {
  private readURL = '';
  private uploadBase = '';
  private epid: Id = '';
  private sessionid = '';
  private userCommonParam?: DocParams['userCommonParam'];
  private readonly effective = new EffectiveAddress();

  constructor(private readonly userApi: UserApi) {}

  /** Sets the session's values. An empty epid or session id keeps the current one. */
  setParam({ baseURL, epid, sessionid, userCommonParam }: DocParams) {
    if (baseURL) {
      this.readURL = `${baseURL}readFile.do`;
      this.uploadBase = baseURL;
    }
    if (epid) this.epid = epid;
    if (sessionid) this.sessionid = sessionid;
    this.userCommonParam = userCommonParam;
  }

  // URLs

  getImageUploadURL(): string {
    const version = `productVersion=${deviceInfo.appVersion}&kwUseFieldNameAlias=1`;
    const { productCode } = getNetworkConfig();
    return `${this.uploadBase}uploadMultiFile.do?sessionid=${this.sessionid}&${version}&productCode=${productCode}`;
  }

  getBigImageURLsFromDocIDs(ids?: string): string[] {
    return idsOf(ids).map((id) => `${this.readURL}?svc=readFile&fileid=${id}&nosession=1&epid=${this.epid}`);
  }

  getFirstBigImageURLFromDocIDs(ids?: string): string {
    return this.getBigImageURLsFromDocIDs(ids)[0] ?? '';
  }

  docURLWithWH(id: string | undefined, height: number): string {
    return isIdSet(id) ? `${this.originDocURL(id)}&thumbFlag=1&thumbType=h${height}` : '';
  }

  docURLS(id?: string): string {
    return this.docURLWithWH(id, 120);
  }

  docURLM(id?: string): string {
    return this.docURLWithWH(id, 240);
  }

  docURLL(id?: string): string {
    return this.docURLWithWH(id, 360);
  }

  docURLThumbFromFileIDs(ids?: string): string {
    return this.docURLM(idsOf(ids)[0]);
  }

  docURLThumbsFromFileIDs(ids?: string): string[] {
    return idsOf(ids).map((id) => this.docURLM(id));
  }

  originDocURL(id?: string): string {
    return isIdSet(id) ? `${this.readURL}?sessionid=${this.sessionid}&fileid=${id}` : '';
  }

  // Uploads

  /** Returns the new file id. */
  uploadImage(uri: string, onProgress?: UploadProgress): Promise<string> {
    return uploadDocumentImage(this.getImageUploadURL(), uri, onProgress);
  }

  /** Returns the new file id. `sign` is the service's permission for video uploads. */
  uploadVideo(uri: string, sign: string): Promise<string> {
    return uploadDocumentImage(`${this.getImageUploadURL()}&sign=${encodeURIComponent(sign)}`, uri);
  }

  directUploadImageToDocCenter(uri: string): Promise<unknown> {
    const { uploadImageServe } = getNetworkConfigParams();
    return uploadImage(`${uploadImageServe}/v3/upload.do?sessionId=${this.sessionid}`, uri);
  }

  // Signed URLs

  /** One record per id, in order. On failure, shows the error and returns none. */
  batchGetImageUrls(ids: string, thumbType?: number): Promise<DocUrl[]> {
    return batchGetImageUrls(ids, thumbType, { epid: this.epid, sessionid: this.sessionid });
  }

  batchGetThumbImageUrls(ids: string): Promise<DocUrl[]> {
    return this.batchGetImageUrls(ids, THUMB_SIZE);
  }

  async getFirstImageSrc(ids: string): Promise<DocUrl | undefined> {
    return (await this.batchGetImageUrls(idsOf(ids)[0] ?? ''))[0];
  }

  /** Replaces the joined URLs in `field` with the first one that responds. Resolves with the same list. */
  filterEffectUrls<Item extends object>(items: Item[], field: keyof Item): Promise<Item[]> {
    return this.effective.choose(items, field);
  }

  // PDF

  async getPDFAddressFromTarget(target: string | number, params: object): Promise<string> {
    const { pdfUrl, error } = await this.userApi.fetchPdfShareUrl({
      exportPdf: 1,
      ...params,
      target,
      ...this.userCommonParam,
    });
    if (!pdfUrl) throw new KWError({ message: error ?? '' });
    return pdfUrl;
  }

  /** Starts the download and returns immediately. The callback receives the outcome. */
  downloadPdfFromURL(url: string, callback: PdfCallback) {
    files.download(url, `${Date.now()}.pdf`).then((uri) => callback(undefined, { uri }, url), callback);
  }

  downloadPdf(target: string | number, params: object, callback: PdfCallback): Promise<void> {
    const started = this.getPDFAddressFromTarget(target, params).then((url) =>
      this.downloadPdfFromURL(url, callback),
    );
    // Callers that only pass a callback don't await the promise.
    started.catch(callback);
    return started;
  }
}
