import { singleton } from '@client/base/container/storeContainer';
import type { Id } from '@client/contract/session';
import { notWritten } from '@/core/notWritten';

export interface DocParams {
  /** Address of the server line, with a closing slash. */
  baseURL?: string;
  epid?: Id;
  sessionid?: string;
  userCommonParam?: Record<string, string | number | undefined>;
}

/** Address of a picture; several that answer alike are joined by "$$". */
export interface DocUrl {
  id: string;
  url?: string;
}

export type UploadProgress = (sent: number, total: number) => void;
export type PdfCallback = (error?: unknown, source?: { uri: string }, pdfUrl?: string) => void;

/** Pictures, videos and exported documents: file ids become addresses, local files become file ids. */
@singleton()
export class DocSvc {
  setParam(_params: DocParams): void {
    notWritten('setParam');
  }
  getImageUploadURL(): string {
    return notWritten('getImageUploadURL');
  }
  getBigImageURLsFromDocIDs(_ids?: string): string[] {
    return notWritten('getBigImageURLsFromDocIDs');
  }
  getFirstBigImageURLFromDocIDs(_ids?: string): string {
    return notWritten('getFirstBigImageURLFromDocIDs');
  }
  docURLWithWH(_id: string | undefined, _height: number): string {
    return notWritten('docURLWithWH');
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
  docURLThumbFromFileIDs(_ids?: string): string {
    return notWritten('docURLThumbFromFileIDs');
  }
  docURLThumbsFromFileIDs(_ids?: string): string[] {
    return notWritten('docURLThumbsFromFileIDs');
  }
  originDocURL(_id?: string): string {
    return notWritten('originDocURL');
  }
  /** Gives the new file id. */
  async uploadImage(_uri: string, _onProgress?: UploadProgress): Promise<string> {
    return notWritten('uploadImage');
  }
  async directUploadImageToDocCenter(_uri: string): Promise<unknown> {
    return notWritten('directUploadImageToDocCenter');
  }
  async batchGetImageUrls(_ids: string, _thumbType?: number): Promise<DocUrl[]> {
    return notWritten('batchGetImageUrls');
  }
  async batchGetThumbImageUrls(ids: string): Promise<DocUrl[]> {
    return this.batchGetImageUrls(ids, 360);
  }
  async getFirstImageSrc(_ids: string): Promise<DocUrl | undefined> {
    return notWritten('getFirstImageSrc');
  }
  /** Replaces joined addresses in `field` by the first that answers. */
  async filterEffectUrls<Item extends object>(_items: Item[], _field: keyof Item): Promise<Item[]> {
    return notWritten('filterEffectUrls');
  }
  async getPDFAddressFromTarget(_target: string | number, _params: object): Promise<string> {
    return notWritten('getPDFAddressFromTarget');
  }
  downloadPdfFromURL(_url: string, _callback: PdfCallback): void {
    notWritten('downloadPdfFromURL');
  }
  async downloadPdf(_target: string | number, _params: object, _callback: PdfCallback): Promise<void> {
    notWritten('downloadPdf');
  }
}
