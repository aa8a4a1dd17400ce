import { hasSameMembers } from '@client/base/util/hasSameMembers';
import type { ColorDoc } from '@client/contract/goods';
import { action, makeObservable, observable, runInAction } from 'mobx';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { MediaEntry } from '../../form/items/goodsFormItem';
import type { PendingImage } from '../../upload-queue/uploadTask';
import { type AigcImage, takeAigcImages } from '../library/aigcPickerUtils';
import { idsOf, type StyleColor } from '../mediaList';
import { makeGridThumbnail, pendingEntry, takeInPictures } from '../takeInPictures';

export interface ColorPageResult {
  colorDocs: ColorDoc[];
  styleColors: StyleColor[];
  images: MediaEntry[];
  /** The pictures that were added on the page and are not uploaded yet. */
  pendingImages: PendingImage[];
}

export interface SetGoodsColorParams {
  /** Without videos. */
  images: readonly MediaEntry[];
  colorDocs: readonly ColorDoc[];
  /** Joined by ",". */
  colorIds: string;
  /** Joined by ",". Names the colours that the local dictionary lacks. */
  colorNames?: string;
  /** New pictures get temporary ids instead of being uploaded. Only for an opener that queues them. */
  isDeferred?: boolean;
  mayUseLibrary?: boolean;
  onValueChange(result: ColorPageResult): void;
}

/** The colour page's working copy of a style's pictures. */
export class SetGoodsColorStore {
  @observable.ref images: readonly MediaEntry[];
  @observable.ref colorDocs: readonly ColorDoc[];
  private pendingImages: readonly PendingImage[] = [];

  constructor(
    private readonly params: SetGoodsColorParams,
    private readonly docSvc: DocSvc,
  ) {
    this.images = params.images;
    this.colorDocs = params.colorDocs;
    makeObservable(this);
  }

  get hasChanges(): boolean {
    const { images, colorDocs } = this.params;
    const links = (docs: readonly ColorDoc[]) => docs.map(({ colorId, docId }) => `${colorId}_${docId}`);
    return (
      !hasSameMembers(idsOf(this.images), idsOf(images)) ||
      !hasSameMembers(links(this.colorDocs), links(colorDocs))
    );
  }

  /** If an upload fails, none is added. */
  async addPictures(paths: readonly string[]): Promise<void> {
    const { entries, pending } = await takeInPictures(paths, this.params.isDeferred ?? false, this.docSvc);
    for (const image of pending) image.thumbPath = await makeGridThumbnail(image.localPath);
    runInAction(() => {
      this.pendingImages = [...this.pendingImages, ...pending];
      this.images = [...this.images, ...(pending.length ? pending.map(pendingEntry) : entries)];
    });
  }

  @action appendAigcImages(picked: readonly AigcImage[], remain: number) {
    const { taken, dropped } = takeAigcImages(picked, this.images, remain, this.docSvc);
    this.images = [...this.images, ...taken];
    return { dropped };
  }

  /** A colour has one picture, and a picture one colour. */
  @action setColor(docId: string, colorId: string): void {
    const others = this.colorDocs.filter(
      (link) => String(link.docId) !== docId && String(link.colorId) !== colorId,
    );
    this.colorDocs = [...others, { colorId, docId }];
  }

  @action handleDeleteItem(fileid: string): void {
    this.images = this.images.filter((image) => image.fileid !== fileid);
    this.colorDocs = this.colorDocs.filter(({ docId }) => String(docId) !== fileid);
  }

  resultFor(styleColors: StyleColor[]): ColorPageResult {
    const ids = idsOf(this.images);
    return {
      colorDocs: this.colorDocs.filter(({ colorId }) =>
        styleColors.some(({ sid }) => sid === String(colorId)),
      ),
      styleColors,
      images: [...this.images],
      pendingImages: this.pendingImages.filter(({ tempFileId }) => ids.includes(tempFileId)),
    };
  }
}
