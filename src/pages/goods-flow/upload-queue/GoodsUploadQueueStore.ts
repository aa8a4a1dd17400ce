/*
 * Takes the new pictures of a saved style through upload, an automatic retry and the association
 * with the style. A save creates a task or changes the one that the style already has; a single
 * loop per task then picks the next step from the current record until the task has ended. Records
 * are replaced and not mutated, and they may change during an await, so a revision number tells a
 * running association that its input is outdated. Cancelled pictures stay in the record and are
 * filtered out on reading, which keeps the positions that failures refer to valid.
 */
import { onGlobalDataClear, singleton } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { emitOnBoth } from '@client/base/events/emitOnBoth';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { ColorDoc } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import { deviceInfo } from '@client/platform/device';
import { resizeImage } from '@client/platform/image-resizer';
import { networkInfo } from '@client/platform/network';
import { action, computed, makeObservable, observable, reaction } from 'mobx';
import pLimit from 'p-limit';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { GoodsApi } from '@/core/api/GoodsApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { DocSvc } from '@/core/documents/DocSvc';
import { readGoodsRecord } from '../record/goodsRecord';
import {
  buildAssociatePayload,
  mergeStyleMedia,
  relinkColors,
  verifyLocalImageFile,
} from './goodsUploadUtils';
import { keepFailures, type PendingImage, type UploadTask, withFailures } from './uploadTask';

/**
 * Two minutes for one picture, counted from the start of its own upload and not from its place in
 * the queue.
 */
const UPLOAD_TIMEOUT = 120_000;
const SMALL_MEMORY = 4 * 2 ** 30;
const THUMBNAIL = { maxWidth: 200, maxHeight: 200, quality: 0.6 };

const log = (text: string) => kwlog(`[UploadQueue] ${text}`);
const nameOf = ({ styleName, styleId }: UploadTask) => punctuate`${styleName}（${styleId}）`;
const messageOf = (error: unknown) => (error as Error).message || i18n.t('failure');

/**
 * Until the thumbnail is there, or if it cannot be made, the full picture is shown.
 */
const rowOf = ({ styleName, styleId, taskId }: UploadTask, { thumbPath, localPath }: PendingImage) => ({
  localPath: thumbPath ?? localPath,
  styleName,
  styleId,
  taskId,
});

/**
 * Uploads the new pictures of saved styles and then associates them with the style. Tasks are held in memory
 * only, and end with the session.
 */
@singleton()
export class GoodsUploadQueueStore {
  /** One per style, oldest first. A completed task stays until the next one starts, for a save that is under way. */
  @observable.ref tasks: readonly UploadTask[] = [];
  /**
   * Grows with each accepted call of `addTask`, appended pictures included, unless the caller
   * passes `countAsNewStart` as false.
   */
  @observable uploadStartSeq = 0;
  @observable lastUploadStyleId = '';
  @observable backgroundTipShown = false;
  /** Pictures that are neither uploaded nor associated any more. */
  @observable.ref cancelledTempIds: readonly string[] = [];
  /**
   * Ids of the tasks whose loop is running. It prevents a second loop, which would upload the same
   * pictures twice.
   */
  readonly processingTasks = new Set<string>();
  isOnline = true;
  /** Milliseconds before the automatic retry. */
  retryPause = 2000;

  /**
   * Keeps task ids apart that are made within the same millisecond.
   */
  private taskCount = 0;
  /**
   * Set once and never reset. Code that resumes after an await checks it before it sends anything
   * more.
   */
  private hasEnded = false;

  constructor(
    private readonly api: GoodsApi,
    private readonly docSvc: DocSvc,
    private readonly dbSvc: DBSyncSvc,
  ) {
    makeObservable(this);
    const stops = [
      networkInfo.subscribe(({ isConnected }) => {
        this.isOnline = isConnected;
      }),
      reaction(
        () => this.hasActiveTasks,
        (isActive) => {
          // With nothing left to do, the tip is due again for the next uploads.
          if (!isActive) this.backgroundTipShown = false;
        },
      ),
      onGlobalDataClear(
        action(() => {
          // A request of this queue would now change another company's style of the same id.
          this.hasEnded = true;
          this.tasks = [];
          // The array is complete by the time this runs, so this listener removes itself as well.
          for (const stop of stops) stop();
        }),
      ),
    ];
  }

  // What the views read

  @computed get pendingUploadItems() {
    // A task that waits for its automatic retry is still listed. Pictures that have a document id
    // are not, even though their association may be outstanding.
    return this.tasks
      .filter(({ status }) => status !== 'failed' && status !== 'completed')
      .flatMap((task) =>
        this.liveImages(task)
          .filter(({ docId }) => !docId)
          .map(({ image }) => ({
            ...rowOf(task, image),
            tempFileId: image.tempFileId,
            uploadedCount: task.uploadedCount,
            totalCount: task.totalCount,
            progress: image.progress,
          })),
      );
  }

  /**
   * `index` is the position in `pendingImages`, which is what `removeFailedImage` expects.
   */
  @computed get failedUploadItems() {
    return this.tasks
      .filter(({ status }) => status === 'failed')
      .flatMap((task) =>
        this.failures(task).map(({ image, index }) => ({
          ...rowOf(task, image),
          index,
          reason: task.failedReasons[index] ?? '',
        })),
      );
  }

  @computed get hasActiveTasks(): boolean {
    return this.hasActiveTasksForStyle();
  }

  hasActiveTasksForStyle(styleId?: Id): boolean {
    const tasks = styleId ? [this.taskOfStyle(styleId)] : this.tasks;
    // A failed task is still active, since it waits for the user to retry or give up.
    return tasks.some((task) => task && task.status !== 'completed');
  }

  taskOfStyle(styleId: Id): UploadTask | undefined {
    return this.tasks.find((task) => task.styleId === String(styleId));
  }

  /**
   * Includes pictures that are already uploaded, with their `docId`, for as long as the task is
   * kept.
   */
  getStylePendingImages(styleId: Id): (PendingImage & { docId?: string })[] {
    const task = this.taskOfStyle(styleId);
    return task ? this.liveImages(task).map(({ image, docId }) => ({ ...image, docId })) : [];
  }

  /** For showing a style whose pictures are still being uploaded. Empty if there is none. */
  firstLocalImage(styleId: Id): string {
    return this.getStylePendingImages(styleId)[0]?.localPath ?? '';
  }

  // Changes by a save or by the user

  @action addTask(
    styleId: Id,
    images: readonly PendingImage[],
    existingFileIds = '',
    existingColorDocs: readonly ColorDoc[] = [],
    styleName = '',
    originalFileidOrder = '',
    countAsNewStart = true,
  ) {
    if (!images.length || this.hasEnded) return;
    this.lastUploadStyleId = String(styleId);
    if (countAsNewStart) this.uploadStartSeq += 1;
    const saved = { existingFileIds, existingColorDocs, originalFileidOrder };
    const known = this.taskOfStyle(styleId);
    if (known) {
      // Appending leaves the earlier positions alone, on which recorded failures and running
      // uploads rely.
      const pendingImages = [...known.pendingImages, ...images];
      const totalCount = pendingImages.length;
      log(
        `addTask append: ${nameOf(known)}, +${images.length} imgs, total=${totalCount}, status=${known.status}`,
      );
      this.update(known.taskId, { ...saved, pendingImages, totalCount });
      this.restart(known.taskId);
      this.generateThumbnails(known.taskId);
      return;
    }
    // Only a new task clears completed ones; further pictures for a known style reuse its task,
    // whatever the status.
    this.removeCompletedTasks();
    this.taskCount += 1;
    const task: UploadTask = {
      ...saved,
      ...withFailures({}),
      taskId: `upload_${Date.now()}_${this.taskCount}`,
      styleId: String(styleId),
      styleName,
      pendingImages: images,
      status: 'uploading',
      uploadedCount: 0,
      totalCount: images.length,
      tempToRealMap: {},
      retryCount: 0,
      maxRetry: 1,
      revision: 0,
    };
    this.tasks = [...this.tasks, task];
    log(`addTask new: ${nameOf(task)}, count=${images.length}`);
    this.generateThumbnails(task.taskId);
    this.processTask(task);
  }

  /** Brings the style's task in line with a later save of the style. */
  @action reconcileTaskOnSave(
    styleId: Id,
    order: string,
    existingFileIds: string,
    existingColorDocs: readonly ColorDoc[],
  ) {
    // Taken before any change: the dropped pictures and the remaining failures are worked out from
    // this record.
    const before = this.taskOfStyle(styleId);
    log(`reconcileTaskOnSave called: ${styleId}, hasTask=${Boolean(before)}, order=${order}`);
    if (!before) return;
    const kept = splitIds(order);
    // The saved order may name a picture by its temporary id or, once uploaded, by its document
    // id. A picture found under neither was removed in the form.
    const dropped = this.liveImages(before)
      .filter(({ image, docId }) => !kept.some((id) => id === image.tempFileId || id === docId))
      .map(({ image }) => image.tempFileId);
    // Has to come before the checks below, which count only pictures that are not cancelled.
    this.markCancelled(dropped);
    const task = this.update(before.taskId, {
      originalFileidOrder: order,
      existingFileIds,
      existingColorDocs,
      pendingImages: relinkColors(before, existingColorDocs),
      revision: before.revision + 1,
      // The save itself may have associated an uploaded picture.
      ...keepFailures(
        before,
        (index) => !splitIds(existingFileIds).includes(this.docIdAt(before, index) ?? ''),
      ),
    })!;
    log(`reconcileTaskOnSave: ${styleId}, cancel ${dropped.length}, order=${order}`);
    // During an association the task has to stay: the request may still add the dropped pictures,
    // and the next round, caused by the new revision, takes them out again.
    if (!this.liveImages(task).length && task.status !== 'associating') {
      this.remove(task);
      this.announceEnd(task, true);
      log(`reconcileTaskOnSave removed empty task: ${styleId}`);
    } else if (this.unassociated(task).length) {
      // The save was sent before an upload ended, and may have overwritten its association.
      this.runFinalizeLoopExternal(task);
    } else this.finalizeIfSettled(task);
  }

  @action retryFailed(taskId: string) {
    const task = this.taskOf(taskId);
    if (!task) return;
    log(`manual retry: ${nameOf(task)}`);
    // Clears all recorded failures and allows another automatic retry. Pictures with a document id
    // are not uploaded again; for them only the association is repeated.
    this.restart(taskId);
  }

  @action removeFailedImage(taskId: string, index: number) {
    const before = this.taskOf(taskId);
    const image = before?.pendingImages[index];
    if (!before || !image) return;
    this.markCancelled([image.tempFileId]);
    // The picture stays in the list and only its failure is dropped, so the other failed pictures
    // keep their index.
    const task = this.update(
      taskId,
      keepFailures(before, (at) => at !== index),
    )!;
    log(`removeFailedImage: ${task.styleName}, index=${index}, settled=${!this.failures(task).length}`);
    this.finalizeIfSettled(task);
  }

  @action cancelImages(tempIds: readonly string[]) {
    // Ids without a task are remembered too and take effect when their pictures are added. In a
    // completed task, a cancelled picture leaves the style only with a later association.
    this.markCancelled(tempIds);
    for (const task of this.tasks) this.finalizeIfSettled(task);
  }

  @action removeCompletedTasks() {
    // `remove` assigns a new array, so the loop goes on safely over the old one.
    for (const task of this.tasks) if (task.status === 'completed') this.remove(task);
  }

  @action markBackgroundTipShown() {
    this.backgroundTipShown = true;
  }

  // Processing

  getMaxConcurrency(): number {
    // Exactly 4 GiB of memory still gives 4 uploads at once; only more than that gives 6.
    return deviceInfo.totalMemory > SMALL_MEMORY ? 6 : 4;
  }

  /** Runs the task until it is completed, failed or removed. A running loop takes up all changes by itself. */
  private async processTask({ taskId }: UploadTask) {
    if (this.processingTasks.has(taskId)) {
      log(`processTask already running for ${taskId}, skip`);
      return;
    }
    this.processingTasks.add(taskId);
    try {
      // The record is read again for each round, because the one from before an await may be
      // outdated or gone.
      for (let task = this.taskOf(taskId); task; task = this.taskOf(taskId)) {
        if (task.status === 'completed' || task.status === 'failed') return;
        // Uploads come first, then the retry, then the association. If one of three pictures fails
        // twice, the rounds are: upload three, pause and clear the failure, upload one, associate
        // the two others and set "failed". The next round then returns.
        if (this.waiting(task).length) await this.runUploadLoop(task);
        else if (this.failures(task).length && task.retryCount < task.maxRetry)
          await this.retryAfterPause(task);
        else await this.runFinalizeLoop(task);
      }
    } finally {
      this.processingTasks.delete(taskId);
    }
  }

  private runFinalizeLoopExternal(task: UploadTask) {
    // An ended status would make the loop return at once, so it is changed before the loop is
    // started.
    if (task.status === 'completed' || task.status === 'failed')
      this.update(task.taskId, { status: 'uploading' });
    this.processTask(task);
  }

  private async runUploadLoop(task: UploadTask) {
    const { taskId } = task;
    this.update(taskId, { status: 'uploading' });
    const upload = async (index: number, { tempFileId }: PendingImage) => {
      // Checked when a slot gets free, since the picture may have been cancelled while it waited.
      // An upload that has already begun runs to its end.
      if (!this.taskOf(taskId) || this.cancelledTempIds.includes(tempFileId)) return;
      try {
        const docId = await this.uploadSingleImage(task, index);
        // Several uploads end in any order, so each adds its id to the latest record and not to
        // the one from the start of the loop.
        this.update(taskId, ({ tempToRealMap, uploadedCount }) => ({
          tempToRealMap: { ...tempToRealMap, [tempFileId]: docId },
          uploadedCount: uploadedCount + 1,
        }));
      } catch (error) {
        log(`upload failed: ${nameOf(task)}, index=${index}, ${error}`);
        this.setImageProgress(taskId, tempFileId, 0);
        this.recordFailure(taskId, [index], error);
      }
    };
    const limit = pLimit(this.getMaxConcurrency());
    // Takes the pictures that wait now. Those added during the uploads are found by the next round
    // of `processTask`.
    await Promise.all(this.waiting(task).map(({ index, image }) => limit(upload, index, image)));
  }

  private async retryAfterPause({ taskId, retryCount }: UploadTask) {
    this.update(taskId, { status: 'partial_failed', retryCount: retryCount + 1 });
    await new Promise((resolve) => setTimeout(resolve, this.retryPause));
    // Without a recorded failure the pictures count as waiting again, and the next round uploads
    // them.
    this.update(taskId, withFailures({}));
  }

  /** Associates what was uploaded and ends the task, unless it was changed in the meantime. */
  private async runFinalizeLoop(before: UploadTask) {
    // The revision is noted before the request; a save or restart during it raises the number.
    const { taskId, revision } = before;
    this.update(taskId, { status: 'associating' });
    try {
      const existingFileIds = await this.associateSuccessful(before);
      // A newer save has brought its own `existingFileIds`, which must not be overwritten.
      // Failures of pictures that now have a document id are settled; those without one remain.
      this.update(taskId, (task) => ({
        ...(task.revision === revision && { existingFileIds }),
        ...keepFailures(task, (index) => !this.docIdAt(task, index)),
      }));
    } catch (error) {
      log(`partial associate failed: ${before.styleId}, ${error}`);
      // One refused request concerns all uploaded pictures that it should have added, so each of
      // them shows the reason.
      const indices = this.unassociated(before).map(({ index }) => index);
      if (this.taskOf(taskId)?.revision === revision) this.recordFailure(taskId, indices, error);
    }
    const task = this.taskOf(taskId);
    // A changed task is neither ended nor announced here: the loop goes round again with the new
    // data. A removed task has no revision and returns here too.
    if (task?.revision !== revision) return;
    const success = !this.failures(task).length;
    this.update(taskId, { status: success ? 'completed' : 'failed' });
    this.announceEnd(task, success);
  }

  /** Resolves with the document id. */
  private async uploadSingleImage({ taskId, pendingImages }: UploadTask, index: number): Promise<string> {
    const { localPath, tempFileId } = pendingImages[index]!;
    const { ok, reason } = await verifyLocalImageFile(localPath);
    // Comes after the file check, so that a loss of the network or the end of the session during
    // that await is noticed before the upload starts.
    if (!this.isOnline || this.hasEnded) throw new Error(i18n.t('networkAbnormal'));
    if (!ok) {
      log(`local file unusable: ${reason}`);
      throw new Error(`${i18n.t('failure')} (${reason})`);
    }
    // A progress of 0 marks the picture as started; before that it is undefined.
    this.setImageProgress(taskId, tempFileId, 0);
    // Stops at 99 until the document id is there: 995 of 1000 bytes would round to 100. An unknown
    // total of 0 gives 0 instead of a division by zero.
    const upload = this.docSvc.uploadImage(localPath, (sent, total) =>
      this.setImageProgress(taskId, tempFileId, total ? Math.min(99, Math.round((sent / total) * 100)) : 0),
    );
    return this.withTimeout(upload, UPLOAD_TIMEOUT);
  }

  /** Also rejects as soon as the network is lost. The request itself is not cancelled. */
  private withTimeout<Value>(request: Promise<Value>, milliseconds: number): Promise<Value> {
    let stopWatching: () => void;
    return new Promise<Value>((resolve, reject) => {
      const timer = setTimeout(() => reject(new Error(i18n.t('goodsUploadTimeout'))), milliseconds);
      const unsubscribe = networkInfo.subscribe(({ isConnected }) => {
        if (!isConnected) reject(new Error(i18n.t('networkAbnormal')));
      });
      // Assigned while the promise is being constructed, so it is set before `finally` can call
      // it. Without it, the timer and the subscription would outlive the request.
      stopWatching = () => {
        clearTimeout(timer);
        unsubscribe();
      };
      // The first outcome wins; if the request settles after a timeout or a lost network, that has
      // no effect any more.
      request.then(resolve, reject);
    }).finally(() => stopWatching());
  }

  /** Resolves with the document ids that the style has afterwards. */
  private async associateSuccessful(task: UploadTask): Promise<string> {
    const { styleId: pk, tempToRealMap } = task;
    const { mine, loaded } = buildAssociatePayload(task, this.cancelledTempIds);
    // Without an upload there is nothing to link. An empty `mine.fileid` is sent only after a
    // change of the task, when pictures of an earlier association may have to be taken out again.
    if (!task.uploadedCount || (!mine.fileid && !task.revision)) return task.existingFileIds;
    if (!this.isOnline) throw new Error(i18n.t('networkAbnormal'));
    // Fetched right before writing, so that the merge starts from what the style has now and not
    // from what the form once loaded.
    const stored = readGoodsRecord(await this.api.fetchGoodsForm({ pk, action: 'edit' }));
    if (this.hasEnded) return task.existingFileIds;
    // Merges three states: what the task wants, what its save was based on and what is stored now.
    // Pictures that somebody else has added or removed since then stay so.
    const { fileid = '', colorDocs = [] } = mergeStyleMedia(mine, loaded, {
      fileid: stored.fileid,
      colorDocs: stored.colorDocs,
    });
    log(`partial associate: ${pk}, fileid=${fileid}`);
    await this.api.updateVideo({ pk, fileid, colorDocs: JSON.stringify(colorDocs), isMutilVideo: 1 });
    // The pictures are stored by now, but an event or a sync would reach the next session.
    if (this.hasEnded) return fileid;
    emitOnBoth(EventTypes.GoodsDidChangedEvent, { pk, fileid, tempToRealMap });
    // Not awaited: a failed sync is logged and does not turn the finished association into a
    // failure.
    this.syncStyleData();
    log(`partial associate success: ${pk}`);
    return fileid;
  }

  private syncStyleData() {
    log('关联成功，主动同步 dres_style');
    this.dbSvc.syncDataWithType('dres_style').catch((error) => log(`syncStyleData failed: ${error}`));
  }

  private async generateThumbnails(taskId: string) {
    // Pictures appended later are left to the run that `addTask` starts for them; that run skips
    // those which already have a thumbnail.
    const count = this.taskOf(taskId)?.pendingImages.length ?? 0;
    for (let index = 0; index < count; index += 1) {
      const image = this.taskOf(taskId)?.pendingImages[index];
      if (!image) return;
      if (image.thumbPath) continue;
      try {
        const { uri } = await resizeImage(image.localPath, THUMBNAIL);
        this.updateImage(taskId, image.tempFileId, { thumbPath: uri });
      } catch (error) {
        // A missing thumbnail is no reason to stop, neither for the upload nor for the thumbnails
        // that follow.
        log(`generateThumbnails skip index=${index}: ${error}`);
      }
    }
  }

  // Task records

  private taskOf(taskId: string): UploadTask | undefined {
    return this.tasks.find((task) => task.taskId === taskId);
  }

  private docIdAt({ pendingImages, tempToRealMap }: UploadTask, index: number): string | undefined {
    return tempToRealMap[pendingImages[index]?.tempFileId ?? ''];
  }

  /** The pictures that are not cancelled. */
  private liveImages(task: UploadTask) {
    // The index is attached before filtering and so remains the position in `pendingImages`: with
    // the second of three pictures cancelled, the result has 0 and 2.
    return task.pendingImages
      .map((image, index) => ({ image, index, docId: this.docIdAt(task, index) }))
      .filter(({ image }) => !this.cancelledTempIds.includes(image.tempFileId));
  }

  private waiting(task: UploadTask) {
    // A failed picture does not wait; otherwise the loop would upload it forever.
    return this.liveImages(task).filter(({ docId, index }) => !docId && !task.failedIndices.includes(index));
  }

  private failures(task: UploadTask) {
    // A cancelled picture may still be in `failedIndices`, but no longer counts as failed.
    return this.liveImages(task).filter(({ index }) => task.failedIndices.includes(index));
  }

  private unassociated(task: UploadTask) {
    const associated = splitIds(task.existingFileIds);
    return this.liveImages(task).filter(({ docId }) => docId && !associated.includes(docId));
  }

  /** Does nothing if the task is gone. */
  @action private update(
    taskId: string,
    changes: Partial<UploadTask> | ((task: UploadTask) => Partial<UploadTask>),
  ): UploadTask | undefined {
    // `tasks` is observed by reference only, so a change inside a record would not reach the
    // views. Array and record are therefore replaced.
    this.tasks = this.tasks.map((task) =>
      task.taskId === taskId
        ? { ...task, ...(typeof changes === 'function' ? changes(task) : changes) }
        : task,
    );
    return this.taskOf(taskId);
  }

  private updateImage(taskId: string, tempFileId: string, changes: Partial<PendingImage>) {
    this.update(taskId, ({ pendingImages }) => ({
      pendingImages: pendingImages.map((image) =>
        image.tempFileId === tempFileId ? { ...image, ...changes } : image,
      ),
    }));
  }

  private setImageProgress(taskId: string, tempFileId: string, progress: number) {
    this.updateImage(taskId, tempFileId, { progress });
  }

  private recordFailure(taskId: string, indices: readonly number[], error: unknown) {
    const added = Object.fromEntries(indices.map((index) => [index, messageOf(error)]));
    // A newer reason for the same picture replaces the older one.
    this.update(taskId, ({ failedReasons }) => withFailures({ ...failedReasons, ...added }));
  }

  private restart(taskId: string) {
    // "associating" is kept because a request is still under way, which `reconcileTaskOnSave` has
    // to know before it removes a task. The raised revision makes that request's round end without
    // completing the task.
    const task = this.update(taskId, ({ status, revision }) => ({
      ...withFailures({}),
      status: status === 'associating' ? status : 'uploading',
      retryCount: 0,
      revision: revision + 1,
    }));
    if (task) this.processTask(task);
  }

  /** Ends a failed task whose failed pictures have all been given up. */
  private finalizeIfSettled(task: UploadTask) {
    if (task.status === 'failed' && !this.failures(task).length) this.runFinalizeLoopExternal(task);
  }

  private markCancelled(tempIds: readonly string[]) {
    // Duplicates, empty ids and those already known are dropped, so nothing is notified when there
    // is nothing new.
    const added = [...new Set(tempIds)].filter((id) => id && !this.cancelledTempIds.includes(id));
    if (!added.length) return;
    this.cancelledTempIds = [...this.cancelledTempIds, ...added];
    log(`cancelImages: ${added.join()}`);
  }

  private remove(task: UploadTask) {
    this.tasks = this.tasks.filter(({ taskId }) => taskId !== task.taskId);
    // The ids of a removed task's pictures are of no further use. Cancelled ids that belong to
    // none of its pictures are kept.
    this.pruneCancelledTempIds(task);
  }

  private pruneCancelledTempIds({ pendingImages }: UploadTask) {
    const own = pendingImages.map(({ tempFileId }) => tempFileId);
    this.cancelledTempIds = this.cancelledTempIds.filter((id) => !own.includes(id));
  }

  private announceEnd({ taskId, styleId }: UploadTask, success: boolean) {
    DeviceEventEmitter.emit(EventTypes.GoodsImageUploadComplete, { taskId, styleId, success });
  }
}
