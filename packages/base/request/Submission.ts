import { BILL_DISABLED, BillState, RESUBMITTED } from '@client/contract/bills';
import { alertHelper } from '../dialogs/alertHelper';
import { i18n } from '../i18n/i18n';
import type { TextKey } from '../i18n/packs/TextKey';
import { randomUuid } from '../util/randomUuid';
import { isRefusal, KWError } from './KWError';
import { VoidedRecord } from './VoidedRecord';

/** The service holds this submission already: an earlier response was lost. */
export const isStoredAlready = (error: unknown): error is KWError =>
  error instanceof KWError && error.msgId === RESUBMITTED;

/** A save without a response, and its further attempts. It may be stored. */
export interface UnansweredSave {
  readonly hashkey: string;
  readonly marks: readonly string[];
  /** The fields of each attempt. */
  readonly sent: readonly object[];
  /** What the user's changes are counted from, if the form was emptied since: see `startFrom`. */
  readonly changedFrom?: readonly object[];
  /** The record that it has added, once that is known. */
  readonly addedPk?: string;
}

export interface SubmissionDraft {
  hashkey?: string;
  unanswered?: readonly UnansweredSave[];
}

interface SendOptions<Fields> {
  /**
   * What tells the record from the next one on the page, such as its customer. A save that shares a mark with an
   * unanswered one is about the same record. Without marks the page has one record.
   */
  marks?: readonly string[];
  /** The stored record that the save edits. */
  pk?: string;
  /**
   * Puts what the user has changed since any of `states` on the stored record `pk`, so that the next save edits that one.
   * Without it, the user is told that the later changes are not saved.
   */
  edit?(pk: string, states: readonly Fields[]): Promise<void>;
}

/** A warning that the user has passed over is no change of the content. */
const NO_CONTENT = ['hashkey', 'skipMsgIds'];

const textOf = (fields: object) =>
  JSON.stringify(fields, (name, value) => (NO_CONTENT.includes(name) ? undefined : value));

const sharesMark = (marks: readonly string[], others: readonly string[]) =>
  marks.length ? marks.some((mark) => others.includes(mark)) : !others.length;

/** Another record, such as the one that a payment is for, may be voided, too. */
function isVoided({ msgId, extErrorInfo }: KWError, pk: string | undefined): boolean {
  if (msgId === RESUBMITTED) return extErrorInfo?.['invalidflag'] === BillState.disabled;
  return msgId === BILL_DISABLED && pk !== undefined && String(extErrorInfo?.['pk']) === pk;
}

function addText(error: KWError, key: TextKey): KWError {
  error.message += `\n${i18n.t(key)}`;
  return error;
}

/**
 * Saves the records of a page, each of them once although responses are lost. It knows which record a save is about, and
 * tells the user what has become of it.
 */
export class Submission {
  /** The key of the next record. */
  hashkey = randomUuid();
  unanswered: readonly UnansweredSave[] = [];
  /** The save that is under way, as it is if its response never comes. */
  private running?: UnansweredSave;
  /** The last save, if it left its record on the form. */
  private left?: { marks: readonly string[]; fields: object };

  /** The record on the form may be stored: its last save had no response. */
  get mayBeStored(): boolean {
    return this.left !== undefined && this.unanswered.some(({ addedPk }) => addedPk === undefined);
  }

  get isRunning(): boolean {
    return this.running !== undefined;
  }

  /** For the draft of a form. The app may end before the response to a running save. */
  toDraft(): SubmissionDraft {
    const { hashkey, unanswered, running } = this;
    if (!running) return { hashkey, unanswered };
    const others = unanswered.filter((one) => one.hashkey !== running.hashkey);
    return { ...(running.hashkey !== hashkey && { hashkey }), unanswered: [...others, running] };
  }

  restore({ hashkey = randomUuid(), unanswered = [] }: SubmissionDraft): void {
    this.hashkey = hashkey;
    this.unanswered = unanswered;
  }

  /**
   * `request` gets `fields` with the key. Resolves with nothing if an earlier attempt was stored, of which the user has
   * been told.
   */
  async send<Fields extends object, Answer>(
    fields: Fields,
    request: (fields: Fields & { hashkey: string }) => Promise<Answer>,
    options: SendOptions<Fields> = {},
  ): Promise<Answer | undefined> {
    const { marks = [], pk } = options;
    const ownMarks = pk ? [`pk ${pk}`] : marks;
    const { hashkey } = this;
    const known = this.unanswered.find((one) => sharesMark(ownMarks, one.marks));
    const save: UnansweredSave = known ?? { hashkey, marks: [], sent: [] };
    const running: UnansweredSave = {
      ...save,
      // After several attempts, nobody knows which one is stored.
      sent: [...save.sent, fields],
      changedFrom: save.changedFrom && [...save.changedFrom, fields],
      marks: [...new Set([...save.marks, ...ownMarks])],
    };
    this.running = running;
    let answer: Answer | undefined;
    try {
      answer = await request({ ...fields, hashkey: save.hashkey });
    } catch (error) {
      if (isRefusal(error)) await this.recover(error, save, fields, options);
      else {
        this.replace(save, running);
        this.left = { marks, fields };
        throw error;
      }
    } finally {
      this.running = undefined;
    }
    this.finish(save, pk);
    return answer;
  }

  /** Throws unless the record is stored as the user has it, or can't be changed. */
  private async recover<Fields extends object>(
    refusal: KWError,
    save: UnansweredSave,
    fields: Fields,
    { marks = [], pk, edit }: SendOptions<Fields>,
  ): Promise<void> {
    if (isVoided(refusal, pk)) {
      const isOwn = !pk || this.unanswered.some(({ addedPk }) => addedPk === pk);
      this.finish(save, pk);
      if (isStoredAlready(refusal)) addText(refusal, 'voidedSince');
      throw isOwn ? new VoidedRecord(addText(refusal, 'savesAsNewBill')) : refusal;
    }
    if (!isStoredAlready(refusal)) throw refusal;
    const isSame = (one: object) => textOf(one) === textOf(fields);
    const isChanged = !save.sent.every(isSame);
    if (isChanged && edit) {
      const storedPk = String(refusal.extErrorInfo?.['pk']);
      await edit(storedPk, (save.changedFrom ?? save.sent) as readonly Fields[]);
      // The next edit gets a key of its own.
      this.replace(save, pk ? undefined : { ...save, addedPk: storedPk });
      this.left = { marks, fields };
      throw addText(refusal, 'saveAgainForChanges');
    }
    const outcome = save.sent.some(isSame) ? 'checkForChanges' : 'laterChangesNotSaved';
    alertHelper.alert(isChanged ? addText(refusal, outcome) : refusal);
  }

  /**
   * For forms that keep the input of an unanswered save: call it when a mark has changed. If the form now has the next
   * record, returns what was sent of the last one. It does so once.
   */
  startNext(marks: readonly string[]): object | undefined {
    const { left } = this;
    if (!left || sharesMark(marks, left.marks)) return undefined;
    this.left = undefined;
    return left.fields;
  }

  /** Call it when the form was emptied: what it lacks from then on was not removed by the user. */
  startFrom(form: object): void {
    this.unanswered = this.unanswered.map((save) => ({ ...save, changedFrom: [form] }));
  }

  /** The outcome of the save is known, and with it that of the record. */
  private finish(save: UnansweredSave, pk: string | undefined) {
    this.replace(save);
    this.left = undefined;
    if (pk) this.unanswered = this.unanswered.filter(({ addedPk }) => addedPk !== pk);
  }

  private replace({ hashkey }: UnansweredSave, save?: UnansweredSave) {
    this.unanswered = [...this.unanswered.filter((one) => one.hashkey !== hashkey), ...(save ? [save] : [])];
    if (hashkey === this.hashkey) this.hashkey = randomUuid();
  }
}
