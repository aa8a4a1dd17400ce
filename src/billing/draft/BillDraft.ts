import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { sameId } from '@client/base/util/sameId';
import { otherTabs } from '@client/platform/other-tabs';
import { enteredFields } from '../items/BillItems';
import { buildBillLog, type LogSummary } from './changeLog';
import { type DraftRecord, holdsInput } from './draftRecord';
import { type DraftTimer, deferDraftTimerStart, stopDraftTimer } from './draftTimer';
import { takeOverDraft } from './takeOverDraft';

const TIMER_PERIOD_MS = 1000;
const SCHEDULE_DELAY_MS = 300;

export interface DraftSource<Draft extends DraftRecord = DraftRecord> {
  readonly cacheFormKey: string;
  /** Must be cheap: it runs on every tick. Its lists and records are compared by reference. */
  buildDraft(): Draft;
  /** Whether leaving the bill would lose input. */
  holdsUnsavedInput(draft: Draft): boolean;
}

/** Values that differ whenever the serialised record may. */
const signatureOf = ({ formData, ...fields }: DraftRecord): unknown[] => [
  ...Object.values(fields),
  ...(formData || []).flatMap(([key, item]) => [key, ...Object.values(enteredFields(item))]),
];

/** Keeps a form's unsaved bill in the key-value store, and logs each change of it. */
export class BillDraft<Draft extends DraftRecord = DraftRecord> implements DraftTimer {
  realtimeStorageTimer: DraftTimer['realtimeStorageTimer'] = 0;
  timerPaused = false;
  timerWasRunning = false;
  /** The text of the last record seen. */
  realtimeStorageCacheStr = '';
  /** Armed: the stored draft is this form's, and every change is written. */
  needLocalCache = false;
  /** The service holds this bill already, so `stopTimer` removes the draft. */
  dropOnStop = false;
  /** The device keeps the draft of another bill, which this form neither replaces nor removes. */
  isOthers = false;
  /** Settles when the last write has ended, also after a failure. */
  written: Promise<void> = Promise.resolve();

  /** Where this bill's draft was written: its key changes when the user is moved to another shop. */
  private readonly writtenKeys = new Set<string>();
  private summary?: LogSummary;
  private signature: unknown[] = [];
  private scheduled?: ReturnType<typeof setTimeout>;
  /** Runs while the stored draft is put aside. */
  private moving?: Promise<void>;

  constructor(private readonly source: DraftSource<Draft>) {}

  /** Writes the draft now if it changed. A form without unsaved input that was never armed leaves a stored draft alone. */
  cacheFormData() {
    this.unschedule();
    try {
      const record = this.source.buildDraft();
      const signature = signatureOf(record);
      const isSame = (value: unknown, index: number) => Object.is(value, this.signature[index]);
      if (signature.length === this.signature.length && signature.every(isSame)) return;
      const text = JSON.stringify(record);
      this.signature = signature;
      if (text === this.realtimeStorageCacheStr) return;
      this.realtimeStorageCacheStr = text;
      this.needLocalCache ||= this.source.holdsUnsavedInput(record);
      if (!this.needLocalCache) return;
      this.logBillChange(record, text);
      if (this.isOthers) return;
      const { key } = this;
      this.writtenKeys.add(key);
      const save = () => localStorage.save({ key, data: record });
      this.written = (this.moving ? this.moving.then(save) : save()).catch((error) => this.failed(error));
    } catch (error) {
      this.failed(error);
    }
  }

  /** Writes the draft soon, so that a run of key presses serialises the bill once. */
  schedule() {
    this.scheduled ??= setTimeout(() => this.cacheFormData(), SCHEDULE_DELAY_MS);
  }

  startTimer() {
    if (deferDraftTimerStart(this) || this.realtimeStorageTimer) return;
    this.realtimeStorageTimer = setInterval(() => this.cacheFormData(), TIMER_PERIOD_MS);
  }

  /** Writes now what the timer or a scheduled write would write later. */
  flush() {
    if (this.realtimeStorageTimer || this.scheduled) this.cacheFormData();
  }

  /** Changes since the last tick are written first. */
  stopTimer() {
    if (this.dropOnStop) this.forceCleanCache();
    else this.flush();
    this.cancelTimer();
  }

  /** Stops without writing. */
  cancelTimer() {
    this.unschedule();
    stopDraftTimer(this);
  }

  /** This tab's draft, or else one that was put aside or that a closed tab has left. */
  async loadCacheFormData(): Promise<Draft | undefined> {
    const draft = await this.load();
    if (draft) return draft;
    await takeOverDraft(this.source.cacheFormKey).catch((error) => kwlog(`takeOverDraft: ${error}`));
    return this.load();
  }

  private load(): Promise<Draft | undefined> {
    return loadStored(this.key, recordOf<Draft>());
  }

  /** Whether the device keeps the draft of another bill than the stored one with this id. */
  async isOfAnother(id: string): Promise<boolean> {
    await this.written;
    const draft = await this.load();
    return draft !== undefined && holdsInput(draft) && !sameId(draft.storedAttempt?.pk, id);
  }

  /**
   * Makes room for a new bill that opens with lines. The draft of the bill before is offered after this one is saved or
   * dropped. There is one such place: a draft that is in it already stays there.
   */
  putAside(): void {
    const { key } = this;
    const asideKey = `${key}@aside`;
    const move = async () => {
      await this.written;
      const draft = await this.load();
      if (!draft || !holdsInput(draft) || (await loadStored(asideKey, recordOf<Draft>()))) return;
      await localStorage.save({ key: asideKey, data: draft });
      await localStorage.remove({ key });
    };
    const moving = move()
      .catch((error) => kwlog(`put the draft aside: ${error}`))
      .finally(() => {
        if (this.moving === moving) this.moving = undefined;
      });
    this.moving = moving;
  }

  /** Leaves the stored draft alone until the bill holds unsaved input. */
  disarm() {
    this.unschedule();
    this.forgetLastRecord();
    this.needLocalCache = false;
    this.dropOnStop = false;
    this.isOthers = false;
    this.summary = undefined;
    this.writtenKeys.clear();
  }

  /** Removes the stored draft, unless it is another bill's, and disarms. */
  forceCleanCache() {
    const { isOthers } = this;
    const keys = new Set([...this.writtenKeys, this.key]);
    this.disarm();
    if (isOthers) return;
    const remove = async () => {
      await Promise.all([...keys].map((key) => localStorage.remove({ key }).catch(() => {})));
    };
    this.written = this.moving ? this.moving.then(remove) : remove();
  }

  /** Makes the stored draft this form's from the next write on. */
  arm() {
    this.forgetLastRecord();
    this.needLocalCache = true;
  }

  logBillChange(record: DraftRecord, text: string) {
    const { logs, summary } = buildBillLog(this.summary, record, text);
    for (const line of logs) kwlog(line);
    this.summary = summary;
  }

  /** Each browser tab has its own draft. */
  private get key(): string {
    return otherTabs.ownKey(this.source.cacheFormKey);
  }

  /** The next tick tries again. */
  private failed(error: unknown) {
    kwlog(`实时保存单据发生错误=>${error instanceof Error ? error.message : error}`);
    this.forgetLastRecord();
  }

  private forgetLastRecord() {
    this.signature = [];
    this.realtimeStorageCacheStr = '';
  }

  private unschedule() {
    clearTimeout(this.scheduled);
    this.scheduled = undefined;
  }
}
