import type { ColorDoc, GoodsRecord, VideoDoc } from '@client/contract/goods';
import { type FormPicture, storePictures } from '@/components/form-edit/storePictures';
import type { DocSvc } from '@/core/documents/DocSvc';
import { type GoodsFormItems, listIn, type MediaEntry } from '../form/items/goodsFormItem';

/** The images and videos of the goods form: its items "fileid" and "colorDocs". */
export class GoodsFormMedia {
  /** Signed URLs of the loaded style's images. */
  fileSignedArr: { id: string; url?: string }[] = [];

  constructor(
    private readonly form: GoodsFormItems,
    private readonly docSvc: DocSvc,
  ) {}

  /** The videos, then the images. */
  get entries(): MediaEntry[] {
    const list = this.form.rowsMap.get('fileid')?.value;
    return Array.isArray(list) ? list : [];
  }

  get videos(): MediaEntry[] {
    return this.entries.filter(({ videoId }) => videoId);
  }

  async loadSignedUrls({ fileid = '' }: GoodsRecord): Promise<void> {
    this.fileSignedArr = await this.docSvc.batchGetImageUrls(fileid);
  }

  /** Call it when the items are built. */
  showSignedUrls(): void {
    const urls = new Map(this.fileSignedArr.map(({ id, url }) => [id, url]));
    const value = this.entries.map((entry) => ({ ...entry, uri: urls.get(entry.fileid ?? '') ?? entry.uri }));
    this.form.updateItemPropsForKey('fileid', { value });
  }

  setGoodsColorDocs(links: readonly ColorDoc[]): void {
    this.form.updateItemPropsForKey('colorDocs', { paramValue: links });
  }

  /** Uploads the new files among `images`. A removed image loses its colour link. */
  async setImages(images: readonly FormPicture[]): Promise<void> {
    const ids = await storePictures(this.docSvc, images);
    const entries = ids.map((fileid) => ({ uri: this.docSvc.docURLThumbFromFileIDs(fileid), fileid }));
    this.form.updateItemPropsForKey('fileid', {
      value: [...this.videos, ...entries],
      paramValue: ids.join(),
    });
    const links = listIn<ColorDoc>(this.form.rowsMap.get('colorDocs'));
    this.setGoodsColorDocs(links.filter(({ docId }) => ids.includes(String(docId))));
  }

  /** Laid over the fields of the items when the style is saved. */
  fieldsToSave(): Pick<GoodsRecord, 'videoDocs'> {
    if (!this.form.rowsMap.has('fileid')) return {};
    return {
      videoDocs: this.videos.map(
        ({ uri = '', videoUrl = '', videoId = '' }): VideoDoc => ({ coverUrl: uri, videoUrl, videoId }),
      ),
    };
  }
}
