import { localStorage } from '@client/base/storage/localStorage';
import { enteredFields } from '../items/BillItems';
import { buildBillLog, type LogSummary } from './changeLog';
import { type DraftRecord, holdsInput, isUnanswered } from './draftRecord';
import { type DraftTimer, deferDraftTimerStart, stopDraftTimer } from './draftTimer';
import { findDraft, isDraftOf, newDraftKey, postponeDraft } from './storedDrafts';

const TIMER_PERIOD_MS = 1000;
const SCHEDULE_DELAY_MS = 300;

export interface DraftSource<Draft extends DraftRecord = DraftRecord> {
  readonly cacheFormKey: string;
  /** Must be cheap: it runs on every tick. Its lists and records are compared by reference. */
  buildDraft(): Draft;
  /** Whether leaving the bill would lose input. */
  holdsUnsavedInput(draft: Draft): boolean;
  /** Whether a stored draft belongs to the bill that the form has opened. Any fits a new bill. */
  fitsBill(draft: DraftRecord): boolean;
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
  /** Armed: every change is written. */
  needLocalCache = false;
  /** The service holds this bill already, so `stopTimer` removes the draft. */
  dropOnStop = false;
  /** Settles when the last write has ended, also after a failure. */
  written: Promise<void> = Promise.resolve();

  /** Where this bill's draft is stored. */
  private key?: string;
  /** Where the draft was found that the form has loaded last. */
  private foundKey?: string;
  private summary?: LogSummary;
  private signature: unknown[] = [];
  private scheduled?: ReturnType<typeof setTimeout>;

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
      this.written = this.write(record).catch((error) => this.failed(error));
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

  /** The latest draft that fits the form, unless another browser tab uses it. */
  async loadCacheFormData(): Promise<Draft | undefined> {
    await this.written;
    const isWanted = (draft: DraftRecord) => holdsInput(draft) && this.source.fitsBill(draft);
    const found = await findDraft(this.source.cacheFormKey, isWanted).catch((error) =>
      kwlog(`findDraft: ${error}`),
    );
    this.foundKey = found?.key;
    return found?.draft as Draft | undefined;
  }

  /** The form has another bill, which is written once it holds unsaved input. */
  disarm() {
    this.unschedule();
    this.forgetLastRecord();
    this.needLocalCache = false;
    this.dropOnStop = false;
    this.summary = undefined;
    this.key = undefined;
    this.foundKey = undefined;
  }

  /** Leaves the draft that the form has loaded on the device. Then disarms. */
  postponeFound() {
    if (this.foundKey) postponeDraft(this.foundKey);
    this.disarm();
  }

  /** Removes the bill's draft or, if it has none, the one that the form has loaded. Then disarms. */
  forceCleanCache() {
    const key = this.key ?? this.foundKey;
    this.disarm();
    if (key) this.written = localStorage.remove({ key }).catch(() => {});
  }

  /** From the next write on, every change is written. */
  arm() {
    this.forgetLastRecord();
    this.needLocalCache = true;
  }

  /** The form has taken the draft back that it has loaded. */
  takeBack() {
    this.arm();
    this.replaceFound();
  }

  /** The next write replaces the draft that the form has loaded. */
  replaceFound() {
    this.key = this.foundKey;
  }

  logBillChange(record: DraftRecord, text: string) {
    const { logs, summary } = buildBillLog(this.summary, record, text);
    for (const line of logs) kwlog(line);
    this.summary = summary;
  }

  /** The draft moves along when the user is moved to another shop. */
  private async write(record: Draft): Promise<void> {
    const { cacheFormKey } = this.source;
    const former = this.key;
    const key = former && isDraftOf(cacheFormKey, former) ? former : newDraftKey(cacheFormKey);
    this.key = key;
    // A loaded bill holds input in any case, also once its changes were taken back.
    const isKept = isUnanswered(record.sent) || this.source.holdsUnsavedInput(record);
    if (isKept && holdsInput(record)) await localStorage.save({ key, data: record });
    else await localStorage.remove({ key });
    if (former && former !== key) await localStorage.remove({ key: former });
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
