import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import type { KWError } from '@client/base/request/KWError';
import { sameId } from '@client/base/util/sameId';
import { BillState } from '@client/contract/bills';
import type { BillType } from '../BillType';
import { fieldText, type LoadedBill } from '../billRecord';
import type { BillDraft } from '../draft/BillDraft';
import { attemptOn, type DraftRecord, type StoredAttempt } from '../draft/draftRecord';
import { kindOf } from '../kinds/allKinds';

/** What a submission reads and changes of its form. */
export interface SubmissionHost {
  readonly billType: BillType;
  readonly isEdit: boolean;
  readonly formModel?: LoadedBill;
  readonly draft: BillDraft;
  getHashKey(): string;
  updateFormModelProps(fields: Partial<LoadedBill>): void;
  /** Other bills have settled this amount more since the bill was loaded. */
  settleMore(amount: number): void;
  /** Goes on as a new bill with the same content. */
  continueAsNew(): void;
}

/** What a form knows of its bill on the service: the key of the next save, and the stored bill that this save changes. */
export class BillSubmission {
  /** Names one submission: only a confirmed save renews it. */
  hashkey = '';
  /** The bill that an earlier save of this new one has stored without a response. Further saves edit it. */
  storedAttempt?: StoredAttempt;

  constructor(private readonly form: SubmissionHost) {}

  /** The bill that the next save changes. */
  get storedBill(): StoredAttempt | undefined {
    return this.storedAttempt ?? this.form.formModel;
  }

  renewKey() {
    this.hashkey = this.form.getHashKey();
  }

  /** The form has another bill. */
  start() {
    this.renewKey();
    this.storedAttempt = undefined;
  }

  /** What a draft keeps. A pending bill comes back as a new one, whose save then changes the pending one. */
  toDraft(): Pick<DraftRecord, 'hashkey' | 'storedAttempt'> {
    const { formModel, isEdit } = this.form;
    const storedAttempt = this.storedAttempt ?? (formModel && isEdit ? attemptOn(formModel) : undefined);
    return { hashkey: this.hashkey, ...(storedAttempt && { storedAttempt }) };
  }

  restore({ hashkey, storedAttempt }: DraftRecord) {
    this.hashkey = hashkey || this.hashkey;
    this.storedAttempt = storedAttempt;
  }

  /** Lets the next save replace this state of the bill, which the user has not seen. */
  overwriteVersion(version: string, settledByOthers?: string) {
    const seen = this.storedBill ?? {};
    const current = { version, settledByOthers: settledByOthers || seen.settledByOthers };
    this.form.settleMore(decimalMath.minus(current.settledByOthers, seen.settledByOthers));
    if (this.storedAttempt) this.storedAttempt = { ...this.storedAttempt, ...current };
    else this.form.updateFormModelProps(current);
  }

  /** What the user has entered since the stored attempt becomes an edit of it, where such a bill can be edited. */
  followStoredAttempt(refusal: KWError) {
    const { draft, formModel, billType } = this.form;
    draft.dropOnStop = draft.needLocalCache;
    const [pk, version, invalidflag] = ['pk', 'version', 'invalidflag'].map(
      (name) => fieldText(refusal.extErrorInfo, name) || undefined,
    );
    const loadedId = formModel?.pk;
    if (sameId(loadedId, pk))
      this.form.updateFormModelProps({ version, ...(invalidflag && { invalidflag }) });
    else if (pk && !loadedId && kindOf(billType)?.routes?.form) {
      this.storedAttempt = { pk, version, invalidflag, settledByOthers: 0 };
    } else {
      refusal.message += `\n${i18n.t('laterChangesNotSaved')}`;
      return;
    }
    this.renewKey();
    refusal.message += `\n${i18n.t('saveAgainForChanges')}`;
  }

  /**
   * Somebody has voided the bill that the save would have changed. If it was a held one, the form goes on as a new bill
   * with the same content. A bill that was saved for good must not come back by a second press.
   */
  replaceVoidedBill(refusal: KWError) {
    const edited = this.storedBill;
    const voidedId = fieldText(refusal.extErrorInfo, 'pk');
    if (!sameId(edited?.invalidflag, BillState.pending) || (voidedId && !sameId(voidedId, edited?.pk)))
      return;
    this.form.continueAsNew();
    refusal.message += `\n${i18n.t('savesAsNewBill')}`;
  }
}
