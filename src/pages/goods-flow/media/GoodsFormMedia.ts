import { injectable } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import type { ColorDoc, GoodsRecord, VideoDoc } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import { action, makeObservable, reaction } from 'mobx';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { GoodsApi } from '@/core/api/GoodsApi';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { type GoodsFormItems, listIn, type MediaEntry } from '../form/items/goodsFormItem';
import { GoodsUploadQueueStore } from '../upload-queue/GoodsUploadQueueStore';
import {
  generateTempFileId,
  isTempFileId,
  oneLinkPerColor,
  verifyLocalImageFile,
} from '../upload-queue/goodsUploadUtils';
import type { PendingImage, TempToRealMap } from '../upload-queue/uploadTask';
import type { ColorPageResult } from './color-page/SetGoodsColorStore';
import { AigcImageSync } from './library/AigcImageSync';
import { type AigcImage, capByRemain, takeAigcImages } from './library/aigcPickerUtils';
import { idsOf, insertByServerOrder, isVideo } from './mediaList';
import { makeGridThumbnail, pendingEntry, takeInPictures } from './takeInPictures';
import type { UploadedVideo } from './UGCModule';

export interface MediaForm extends GoodsFormItems {
  /** Empty for a new style. */
  readonly id: string;
  /** The warehouse form uploads at once and has no AI library. */
  readonly isWarehouse: boolean;
  readonly hasChanges: boolean;
  markUnchanged(keys: readonly string[]): void;
}

/** The pictures as they were when a save began. */
interface MediaSave {
  /** For the saved record. They hold only document ids. */
  fields: Pick<GoodsRecord, 'fileid' | 'colorDocs' | 'videoDocs'>;
  /** Call it once the style is stored, with the pictures that it has now. The upload queue adds the pending ones. */
  finish(styleId: string, styleName: string, stored?: Pick<GoodsRecord, 'fileid' | 'colorDocs'>): void;
}

/** The pictures and videos of the goods form: its items "fileid" and "colorDocs". */
@injectable()
export class GoodsFormMedia {
  /** The local files behind the form's temporary ids. */
  pendingImages: readonly PendingImage[] = [];
  uploadedRealMap: TempToRealMap = {};
  videoUploadSign = '';
  /** Signed URLs of the loaded style's pictures. */
  fileSignedArr: { id: string; url?: string }[] = [];

  private form!: MediaForm;
  private aigcSync?: AigcImageSync;
  private gridThumbGenCancelled = false;
  /** Temporary ids that the queue has been given. */
  private readonly queuedIds = new Set<string>();
  /** Document ids of all pictures that the form has shown. */
  private readonly shownIds = new Set<string>();
  /** A new style that has been stored, while the form still has no id. */
  private storedId = '';

  constructor(
    private readonly api: GoodsApi,
    private readonly docSvc: DocSvc,
    private readonly bizParamsStore: BizParamsStore,
    readonly uploadQueueStore: GoodsUploadQueueStore,
  ) {
    makeObservable(this);
  }

  /** The form's store calls it before anything else. */
  attach(form: MediaForm): void {
    this.form = form;
  }

  /** Follows the upload queue and the AI library until the returned function is called. */
  listen(): () => void {
    this.gridThumbGenCancelled = false;
    this.aigcSync = this.mayUseLibrary ? new AigcImageSync(this, this.api, this.docSvc) : undefined;
    const subscription = EventBus.addListener(EventTypes.GoodsDidChangedEvent, (change) =>
      this.swapTempIds(change?.pk, change?.tempToRealMap),
    );
    // A failed picture can be deleted in the queue's list while the form shows it.
    const stopFollowing = reaction(
      () => this.uploadQueueStore.cancelledTempIds,
      (cancelled) => {
        const kept = this.images.filter(({ fileid = '' }) => !cancelled.includes(fileid));
        if (kept.length < this.images.length) this.setImages(kept);
      },
    );
    return () => {
      this.gridThumbGenCancelled = true;
      subscription.remove();
      stopFollowing();
      this.aigcSync?.stop();
    };
  }

  // Reading

  get styleId(): string {
    return this.form.id || this.storedId;
  }

  /** Whether new pictures wait for the upload queue. */
  get isDeferred(): boolean {
    return !this.form.isWarehouse && this.bizParamsStore.isGoodsImageAsyncUpload();
  }

  get mayUseLibrary(): boolean {
    return !this.form.isWarehouse;
  }

  /** The videos, then the pictures. */
  get entries(): MediaEntry[] {
    const list = this.form.rowsMap.get('fileid')?.value;
    return Array.isArray(list) ? list : [];
  }

  get videos(): MediaEntry[] {
    return this.entries.filter(isVideo);
  }

  get images(): MediaEntry[] {
    return this.entries.filter((entry) => !isVideo(entry));
  }

  get colorDocs(): ColorDoc[] {
    return listIn(this.form.rowsMap.get('colorDocs'));
  }

  /** The document id of an uploaded temporary id; any other id itself. */
  resolveUploadedFileid(id: Id | undefined): string {
    return this.uploadedRealMap[String(id)] ?? String(id);
  }

  aigcSelectedIds(mediaType: 'image' | 'video'): string[] {
    if (mediaType === 'video') return this.videos.map(({ videoId }) => String(videoId));
    return idsOf(this.images).filter((id) => !isTempFileId(id));
  }

  /** One URL per picture, for the viewer. Pictures that are not uploaded yet are shown from their files. */
  async previewUrls(): Promise<string[]> {
    const { images } = this;
    const signed = await this.docSvc.batchGetImageUrls(this.aigcSelectedIds('image').join());
    return images.map(
      ({ fileid, uri = '' }) =>
        signed.find(({ id }) => id === fileid)?.url ??
        this.pendingImages.find(({ tempFileId }) => tempFileId === fileid)?.localPath ??
        uri,
    );
  }

  // Loading

  async loadSignedUrls({ fileid = '' }: GoodsRecord): Promise<void> {
    this.fileSignedArr = await this.docSvc.batchGetImageUrls(fileid);
  }

  /** Call it when the items of a loaded style are built. Adds the pictures that are still in the queue. */
  @action showLoaded(): void {
    const urls = new Map(this.fileSignedArr.map(({ id, url }) => [id, url]));
    const stored = this.images.map((entry) => ({ ...entry, uri: urls.get(entry.fileid ?? '') ?? entry.uri }));
    const { uploadQueueStore: queue, styleId } = this;
    // A task that ended while the style was being loaded may be missing from the record.
    const queued = queue
      .getStylePendingImages(styleId)
      .filter(
        ({ tempFileId }) => queue.hasActiveTasksForStyle(styleId) || tempFileId in this.uploadedRealMap,
      );
    for (const { tempFileId, docId } of queued) {
      this.queuedIds.add(tempFileId);
      if (docId) this.uploadedRealMap = { ...this.uploadedRealMap, [tempFileId]: docId };
    }
    this.pendingImages = queued;
    const missing = queued.filter(({ docId }) => !idsOf(stored).includes(docId ?? ''));
    const order = splitIds(queue.taskOfStyle(styleId)?.originalFileidOrder);
    const links = missing.flatMap(({ colorInfo, tempFileId }) =>
      colorInfo ? { colorId: colorInfo.colorId, docId: tempFileId } : [],
    );
    const added = missing.map((image) => this.resolved(pendingEntry(image)));
    this.write(
      this.videos,
      insertByServerOrder(
        stored,
        order.map((id) => this.resolveUploadedFileid(id)),
        added,
      ),
      oneLinkPerColor([...this.colorDocs, ...links]),
    );
  }

  // Changing

  setGoodsColorDocs(links: readonly ColorDoc[]): void {
    this.form.updateItemPropsForKey('colorDocs', { paramValue: links });
  }

  /** A removed picture loses its colour link, and its upload is cancelled. */
  @action setImages(images: readonly MediaEntry[], links = this.colorDocs): void {
    const before = idsOf(this.images).filter(isTempFileId);
    this.write(this.videos, images, links);
    const kept = idsOf(images);
    this.uploadQueueStore.cancelImages(before.filter((id) => !kept.includes(id)));
  }

  /** Takes the grid's two groups after a removal or a move. */
  @action onImageChangedForItem(plainList: readonly MediaEntry[], colourList: readonly MediaEntry[]): void {
    this.write(plainList.filter(isVideo), this.images);
    this.setImages([...plainList.filter((entry) => !isVideo(entry)), ...colourList]);
  }

  /** Adds picked files after the pictures without a colour. If an upload fails, none is added. */
  async addPictures(paths: readonly string[]): Promise<void> {
    const { entries, pending } = await takeInPictures(paths, this.isDeferred, this.docSvc);
    this.mergePendingImages(pending);
    const { images, colorDocs } = this;
    const isLinked = ({ fileid }: MediaEntry) => colorDocs.some(({ docId }) => String(docId) === fileid);
    this.setImages([...images.filter((image) => !isLinked(image)), ...entries, ...images.filter(isLinked)]);
    this.generateGridThumbnailsAsync(pending);
  }

  /** The colour page cannot change the style's colours, so they are left as they are. */
  applyColorPage({ images, colorDocs, pendingImages }: ColorPageResult): void {
    this.mergePendingImages(pendingImages);
    this.setImages(images, colorDocs);
  }

  /** A new video goes first. */
  addVideo({ videoPath, coverPath, videoId }: UploadedVideo): void {
    this.write([{ uri: coverPath, videoUrl: videoPath, videoId }, ...this.videos], this.images);
  }

  /** Leaves `videoUploadSign` empty on failure. */
  async syncVideoSign(): Promise<void> {
    try {
      this.videoUploadSign = (await this.api.syncVideoSign()).sign ?? '';
    } catch (error) {
      kwlog(`syncVideoSign failed: ${error}`);
    }
  }

  appendAigcImages(images: readonly AigcImage[], remain: number) {
    const { taken, dropped } = takeAigcImages(images, this.images, remain, this.docSvc);
    if (taken.length) this.setImages([...this.images, ...taken]);
    return { added: idsOf(taken), dropped };
  }

  appendAigcVideos(videos: readonly VideoDoc[], remain: number) {
    const known = this.aigcSelectedIds('video');
    const { taken, dropped } = capByRemain(
      videos.filter(({ videoId }) => !known.includes(String(videoId))),
      remain,
    );
    for (const { videoUrl, coverUrl, videoId } of [...taken].reverse()) {
      this.addVideo({ videoPath: videoUrl, coverPath: coverUrl, videoId });
    }
    return { added: taken.map(({ videoId }) => videoId), dropped };
  }

  refreshAigcPendingImages(): void {
    this.aigcSync?.refreshAigcPendingImages('focus');
  }

  // Saving

  /**
   * `loaded` with the pictures that the server has stored since, and that the form has shown: uploaded ones, and those
   * of the AI library. Otherwise a save could not remove them.
   */
  withArrived(loaded: Partial<GoodsRecord>, stored: Partial<GoodsRecord>): Partial<GoodsRecord> {
    const known = splitIds(loaded.fileid);
    const arrived = splitIds(stored.fileid).filter((id) => this.shownIds.has(id) && !known.includes(id));
    if (!arrived.length) return loaded;
    const links = stored.colorDocs?.filter(({ docId }) => arrived.includes(String(docId))) ?? [];
    return {
      ...loaded,
      fileid: [...known, ...arrived].join(),
      colorDocs: oneLinkPerColor([...(loaded.colorDocs ?? []), ...links]),
    };
  }

  beginSave(): MediaSave {
    if (!this.form.rowsMap.has('fileid')) return { fields: {}, finish() {} };
    const { colorDocs, uploadQueueStore: queue } = this;
    const order = idsOf(this.images);
    const isPending = ({ docId }: ColorDoc) => isTempFileId(docId);
    const fields = {
      fileid: order.filter((id) => !isTempFileId(id)).join(),
      colorDocs: colorDocs.filter((link) => !isPending(link)),
      videoDocs: this.videos.map(({ uri = '', videoUrl = '', videoId = '' }) => ({
        coverUrl: uri,
        videoUrl,
        videoId,
      })),
    };
    const added = order
      .filter((id) => !this.queuedIds.has(id))
      .flatMap((id) => this.pendingImages.find(({ tempFileId }) => tempFileId === id) ?? [])
      .map(({ localPath, tempFileId }) => ({
        localPath,
        tempFileId,
        colorInfo: colorDocs.find(({ docId }) => docId === tempFileId),
      }));
    return {
      fields,
      finish: (styleId, styleName, { fileid = '', colorDocs: links = [] } = fields) => {
        const allLinks = [...links, ...colorDocs.filter(isPending)];
        this.storedId = styleId;
        queue.reconcileTaskOnSave(styleId, order.join(), fileid, allLinks);
        queue.addTask(styleId, added, fileid, allLinks, styleName, order.join());
        for (const { tempFileId } of added) this.queuedIds.add(tempFileId);
      },
    };
  }

  /**
   * Makes the form's pictures those of the next new style. Pending ones get new temporary ids, so that removing
   * them no longer cancels the uploads of the style that was saved.
   */
  @action detachFromSavedStyle(): void {
    this.storedId = '';
    const newIds = new Map(
      idsOf(this.images)
        .filter(isTempFileId)
        .map((id) => [id, generateTempFileId()]),
    );
    const renamed = (id: Id | undefined) => newIds.get(String(id)) ?? String(id);
    this.pendingImages = this.pendingImages
      .filter(({ tempFileId }) => newIds.has(tempFileId))
      .map((image) => ({ ...image, tempFileId: renamed(image.tempFileId) }));
    this.write(
      this.videos,
      this.images.map((entry) => ({ ...entry, fileid: renamed(entry.fileid) })),
      this.colorDocs.map(({ colorId, docId }) => ({ colorId, docId: renamed(docId) })),
    );
  }

  /** Shows the pictures of a restored draft. Resolves with whether their files are still there. */
  async restorePending(pending: readonly PendingImage[]): Promise<boolean> {
    const found = await Promise.all(
      pending.map(async (image) => ((await verifyLocalImageFile(image.localPath)).ok ? [image] : [])),
    );
    const { images } = this;
    this.pendingImages = found.flat();
    const shown = images.flatMap((entry) => {
      if (!isTempFileId(entry.fileid)) return entry;
      const image = this.pendingImages.find(({ tempFileId }) => tempFileId === entry.fileid);
      return image ? pendingEntry(image) : [];
    });
    this.write(this.videos, shown);
    // The next picture would get the id of a restored one.
    this.detachFromSavedStyle();
    return shown.length === images.length;
  }

  private mergePendingImages(pending: readonly PendingImage[]): void {
    this.pendingImages = [...this.pendingImages, ...pending];
  }

  private resolved({ colorInfo: _, ...entry }: MediaEntry): MediaEntry {
    return { ...entry, fileid: this.resolveUploadedFileid(entry.fileid) };
  }

  /** Every change ends here, so no list that was read before an upload ended can bring a temporary id back. */
  @action private write(
    videos: readonly MediaEntry[],
    pictures: readonly MediaEntry[],
    links = this.colorDocs,
  ) {
    const images = pictures.map((entry) => this.resolved(entry));
    const ids = idsOf(images);
    for (const id of ids) this.shownIds.add(id);
    this.form.updateItemPropsForKey('fileid', { value: [...videos, ...images], paramValue: ids.join() });
    this.setGoodsColorDocs(
      links
        .map(({ colorId, docId }) => ({ colorId, docId: this.resolveUploadedFileid(docId) }))
        .filter(({ docId }) => ids.includes(docId)),
    );
  }

  private swapTempIds(pk: Id | undefined, tempToRealMap: TempToRealMap | undefined): void {
    const hasMap = Boolean(tempToRealMap);
    kwlog(`[ImageSync] GoodsDidChangedEvent recv: payloadPk=${pk}, thisId=${this.styleId}, hasMap=${hasMap}`);
    if (!tempToRealMap || textOf(pk) !== this.styleId) return;
    this.uploadedRealMap = { ...this.uploadedRealMap, ...tempToRealMap };
    const temporary = idsOf(this.images).filter(isTempFileId);
    const swapped = temporary.filter((id) => id in tempToRealMap).length;
    const colorSwapped = this.colorDocs.filter(({ docId }) => docId in tempToRealMap).length;
    const hadChanges = this.form.hasChanges;
    if (swapped) this.write(this.videos, this.images);
    // The end of an upload is no change by the user.
    if (!hadChanges) this.form.markUnchanged(['fileid', 'colorDocs']);
    const mapKeys = Object.keys(tempToRealMap).length;
    kwlog(
      `[ImageSync] swap done: tempInValue=${temporary.length}, swapped=${swapped}, colorSwapped=${colorSwapped}, mapKeys=${mapKeys}`,
    );
  }

  /** One at a time, because decoding many pictures at once can exhaust a cheap phone's memory. */
  private async generateGridThumbnailsAsync(added: readonly PendingImage[]): Promise<void> {
    for (const { localPath } of added) {
      if (this.gridThumbGenCancelled) return;
      // Found by its file, because a save may change its id in the meantime.
      if (!this.images.some(({ uri }) => uri === localPath)) continue;
      const thumbPath = await makeGridThumbnail(localPath);
      this.write(
        this.videos,
        this.images.map((entry) => (entry.uri === localPath ? { ...entry, uri: thumbPath } : entry)),
      );
    }
  }
}
