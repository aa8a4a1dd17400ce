/*
 * Listens for announcements of new AI pictures and keeps their ids pending until the style's
 * record on the server contains them. A merge fetches that record, picks the announced pictures
 * the form lacks, gets their addresses and inserts them in the server's order. The form can change
 * or close during each wait, so its state is checked again afterwards. The owner must call `stop`
 * when the form closes.
 */
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import type { GoodsRecord } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import { splitIds } from '@/components/entity-picker/pickerRow';
import type { GoodsApi } from '@/core/api/GoodsApi';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { MediaEntry } from '../../form/items/goodsFormItem';
import { readGoodsRecord } from '../../record/goodsRecord';
import { idsOf, insertByServerOrder } from '../mediaList';
import { aigcLog } from './aigcPickerUtils';

interface FormImages {
  readonly styleId: string;
  readonly images: readonly MediaEntry[];
  setImages(images: readonly MediaEntry[]): void;
}

const log = (text: string, data?: object) => aigcLog(`[aigcImageSync] ${text}`, data);

/**
 * A picture can be known by its own id or by the library's, and announcements may use either.
 * Missing ids are left out.
 */
const knownIds = (images: readonly MediaEntry[]) =>
  images.flatMap(({ fileid, centerDocId }) => [fileid, centerDocId].flatMap((id) => id || []));

/** `centerDocIds` lists the library's id of each picture, in the order of `fileid`. */
function serverImagesOf({ fileid, centerDocIds = '' }: GoodsRecord): MediaEntry[] {
  // Ids pair up by position. For pictures 7 and 8 with "70,", 7 gets 70 and 8 gets undefined, as
  // does a position past the end.
  const centerIds = centerDocIds.split(',');
  return splitIds(fileid).map((id, at) => ({ fileid: id, centerDocId: centerIds[at] || undefined }));
}

const hasAnyId = (image: MediaEntry, ids: readonly string[]) =>
  knownIds([image]).some((id) => ids.includes(id));

/** Brings the AI pictures that the server adds to a style into its open form, whose save would otherwise drop them. */
export class AigcImageSync {
  /** Announced, and not yet found in the style's record. */
  aigcPendingDocIds: readonly string[] = [];
  private aigcRefreshing = false;
  private aigcRefreshAgain = false;
  private isStopped = false;
  private readonly subscription = EventBus.addListener(
    EventTypes.GoodsAiImagesSyncedEvent,
    ({ pk, docIds }) => this.onAnnounced(pk, docIds),
  );

  constructor(
    private readonly form: FormImages,
    private readonly api: GoodsApi,
    private readonly docSvc: DocSvc,
  ) {}

  stop(): void {
    // Removing the listener does not end a merge that is already waiting, so this flag makes it
    // give up after its next wait.
    this.isStopped = true;
    this.subscription.remove();
  }

  /** Runs one merge at a time. Calls during a merge are folded into one more. */
  async refreshAigcPendingImages(trigger: 'recv' | 'focus'): Promise<void> {
    if (!this.aigcPendingDocIds.length || this.isStopped) return;
    if (this.aigcRefreshing) {
      this.aigcRefreshAgain = true;
      return log('defer refreshing');
    }
    this.aigcRefreshing = true;
    // The catch lets the next line run after a failure too. Otherwise the flag would stay set and
    // every later call would only be deferred.
    await this.mergeAigcSyncedImages(trigger).catch(({ message }: Error) => log('merge_failed', { message }));
    this.aigcRefreshing = false;
    if (!this.aigcRefreshAgain) return;
    // Cleared before the extra run, so that a call arriving during that run can ask for another.
    this.aigcRefreshAgain = false;
    await this.refreshAigcPendingImages('focus');
  }

  private onAnnounced(pk: Id, docIds: readonly Id[]): void {
    const { styleId } = this.form;
    if (!styleId || String(pk) !== styleId) {
      log('ignore', { reason: styleId ? 'spuId_mismatch' : 'no_current_id' });
      return;
    }
    log('hit', { docIds });
    // Ids become strings and repeats collapse: pending "5" plus announced 5 and 6 gives "5" and
    // "6".
    this.aigcPendingDocIds = [...new Set([...this.aigcPendingDocIds, ...docIds.map(String)])];
    this.refreshAigcPendingImages('recv');
  }

  private async mergeAigcSyncedImages(trigger: string): Promise<void> {
    const { form, aigcPendingDocIds: pending } = this;
    const pk = form.styleId;
    const record = await this.api
      .fetchGoodsForm({ pk, action: 'edit' })
      .then(readGoodsRecord)
      .catch(() => undefined);
    // The ids stay pending here, so a later refresh tries them again.
    if (!record) return log('fetch_failed', { trigger });
    if (this.isStopped) return log('stop page_closed');

    const stored = serverImagesOf(record);
    const ready = pending.filter((id) => knownIds(stored).includes(id));
    const { fileid, centerDocIds } = record;
    if (ready.length < pending.length) log('not_ready', { pending, ready, fileid, centerDocIds });
    if (!ready.length) return;
    // Filters the current list, not the `pending` snapshot, because more ids may have been
    // announced during the fetch.
    this.aigcPendingDocIds = this.aigcPendingDocIds.filter((id) => !ready.includes(id));

    const isNew = (image: MediaEntry) => !hasAnyId(image, knownIds(form.images));
    const fresh = stored.filter((image) => hasAnyId(image, ready) && isNew(image));
    if (!fresh.length) return log('nothing_new');
    const signed = await this.docSvc.batchGetImageUrls(idsOf(fresh).join());
    if (this.isStopped || form.styleId !== pk) return log('stale_row');
    // `isNew` reads the form's images afresh, which drops pictures that got into the form while
    // the addresses were being fetched.
    const added = fresh.filter(isNew).map((image) => ({
      ...image,
      uri:
        signed.find(({ id }) => id === image.fileid)?.url ?? this.docSvc.docURLThumbFromFileIDs(image.fileid),
    }));
    if (!added.length) return log('nothing_new after_await');
    form.setImages(insertByServerOrder(form.images, splitIds(fileid), added));
    log('merged', { added: idsOf(added), order: idsOf(form.images) });
  }
}
