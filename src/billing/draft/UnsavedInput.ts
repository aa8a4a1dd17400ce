import { i18n } from '@client/base/i18n/i18n';
import { isSameValue } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import { runInAction } from 'mobx';
import type { BillFormItem } from '../items/billFormItem';
import { type BillLine, getSKUKey, isOwedLine } from '../lines/billLine';
import type { BillParts } from '../save/mergeEdit';
import type { LeaveState } from '../screen/useLeaveGuard';
import { type DraftRecord, type FilledIn, holdsInput, isUnanswered } from './draftRecord';
import { linesHashOf } from './formHash';

/** What is asked of the form whose input it is. */
interface InputForm {
  readonly id: string;
  readonly isEdit: boolean;
  readonly isFromPending: boolean;
  readonly keepsInput: boolean;
  readonly mayBeStored: boolean;
  readonly fromItemsMap: ReadonlyMap<string, BillFormItem>;
  readonly skus: readonly BillLine[];
  readonly specialSKUs: readonly BillLine[];
  getFormHash(): string;
  buildDraft(): DraftRecord;
}

/**
 * What the user has entered on a bill and not saved, apart from what the page has filled in. Decides what leaving the bill
 * would lose, whether a draft of it is kept, and whether a stored draft still fits the bill.
 */
export class UnsavedInput {
  /** Fingerprint of an edited bill as it was loaded or last saved. */
  formHash = '';
  /** What the page has put on this new bill. */
  private filledIn?: FilledIn;

  constructor(private readonly form: InputForm) {}

  startBill() {
    this.filledIn = undefined;
  }

  /** The form holds what is stored. */
  noteStored() {
    this.formHash = this.form.getFormHash();
  }

  /** Applies what arrives after the load. The user has not entered it, so it is no unsaved change. */
  fillIn(change: () => void) {
    const isUnchanged = this.formHash === this.form.getFormHash();
    runInAction(change);
    if (isUnchanged) this.noteStored();
  }

  /** Call it once the page has filled in a new bill. `pricing` settles when the lines have their prices. */
  async noteFilledIn(
    { lines, isPicked }: Pick<FilledIn, 'lines' | 'isPicked'>,
    pricing: Promise<unknown>,
  ): Promise<void> {
    const { form } = this;
    const items = new Map([...form.fromItemsMap].map(([key, { paramValue }]) => [key, paramValue]));
    const filledIn: FilledIn = { items, lines, isPicked };
    this.filledIn = filledIn;
    await pricing;
    if (this.filledIn === filledIn && !holdsInput(form.buildDraft(), filledIn))
      this.filledIn = { ...filledIn, priced: linesHashOf([...form.skus, ...form.specialSKUs]) };
  }

  /** Whether leaving the bill would lose input, and the question to ask then. */
  get leaveState(): LeaveState {
    const { form } = this;
    if (form.isEdit) {
      const canBack = form.getFormHash() === this.formHash;
      return { canBack, title: i18n.t('leaveUnsavedBill'), isCreate: false };
    }
    // What may be stored must not be entered a second time.
    const canBack = !form.mayBeStored && !holdsInput(form.buildDraft(), this.filledIn);
    return { canBack, title: i18n.t('leaveWithoutSaving'), isCreate: true };
  }

  /**
   * The page below keeps the goods of this new bill, but not those that were added here. A draft with owed goods would change
   * them a second time.
   */
  get isKeptBelow(): boolean {
    const { isPicked, lines = [] } = this.filledIn ?? {};
    if (!isPicked || this.form.mayBeStored) return false;
    const picked = new Set(lines.map(getSKUKey));
    return lines.some(isOwedLine) || this.form.skus.every((line) => picked.has(getSKUKey(line)));
  }

  /** What is entered here is kept on the device, and offered again. */
  get keepsDraft(): boolean {
    const { id, isFromPending, keepsInput } = this.form;
    return id ? isFromPending || keepsInput : !this.isKeptBelow;
  }

  /**
   * Whether a new bill has input to store in case the app is closed. Lines that were picked on the page below count, because
   * that page loses them then.
   */
  isWorthKeeping(draft: DraftRecord): boolean {
    return holdsInput(draft, this.filledIn?.isPicked ? undefined : this.filledIn);
  }

  /**
   * Input on a loaded bill fits as long as nothing has changed there: it may have been booked since. After a save without a
   * response it always fits, because the next save tells whether it was booked.
   */
  fits({ storedAttempt, loadedParts, sent }: DraftRecord, current: BillParts | undefined): boolean {
    const { id, isFromPending } = this.form;
    if (isFromPending) return sameId(storedAttempt?.pk, id);
    if (!id || isUnanswered(sent)) return true;
    return isSameValue(loadedParts?.content?.lines, current?.content?.lines);
  }
}
