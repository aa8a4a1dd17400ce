import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { logFailure } from '@client/base/log/logFailure';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isRefusal, KWError } from '@client/base/request/KWError';
import { isStoredAlready } from '@client/base/request/Submission';
import { VoidedRecord } from '@client/base/request/VoidedRecord';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { BILL_DISABLED, BillState, CHANGED_MEANWHILE, OFFSET_CHANGED } from '@client/contract/bills';
import { action, makeObservable, observable } from 'mobx';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { VoidedAttempt } from '@/components/save-failure/VoidedAttempt';
import type { BillType } from '../BillType';
import { fieldText, type LoadedBill } from '../billRecord';
import type { BillDraft } from '../draft/BillDraft';
import {
  attemptOn,
  type DraftRecord,
  isUnanswered,
  type SentBill,
  type StoredAttempt,
} from '../draft/draftRecord';
import type { BillFormItem } from '../items/billFormItem';
import { type BillLine, getSKUKey, isOtherCharge } from '../lines/billLine';
import { piecesBySku, toChosenUnit } from '../lines/units';
import type { BillPayment } from '../money/BillPayment';
import type { VertifyData } from '../money/payFill';
import type { SaveExtra } from './BillSaver';
import type { ChangedBill } from './ChangedBill';
import { type BillParts, paidIn } from './mergeEdit';
import { withoutGoods } from './nextBill';

/** What a submission reads and changes of its form. */
export interface SubmissionHost {
  readonly changedBill: Pick<
    ChangedBill<LoadedBill>,
    'describeSaveOver' | 'describeSourcePrices' | 'showStored' | 'startNextBill'
  >;
  readonly billType: BillType;
  readonly isEdit: boolean;
  /** The form has a held bill. */
  readonly isFromPending: boolean;
  readonly formModel?: LoadedBill;
  readonly draft: BillDraft;
  /** Names the item that says whom the bill is for: a partner, or the other shop of a transfer. */
  readonly receiverKey?: string;
  readonly receiverValue: string;
  readonly skus: readonly BillLine[];
  readonly payItems: readonly BillFormItem[];
  /** The entries of the form's menu. */
  readonly navRightItems: readonly { key: string; title: string }[];
  readonly vertifyData: VertifyData;
  readonly payment: Pick<BillPayment, 'noteStored' | 'storedSums'>;
  /** False while returns are scanned. */
  readonly goodsWanted: boolean;
  getFormHash(): string;
  getHashKey(): string;
  /** What the next save sends. */
  getParts(): BillParts;
  /** Loads a bill that a save of this form has stored. Undefined if the form has no request for it. */
  requestStored(pk: string): Promise<LoadedBill> | undefined;
  updateFormModelProps(fields: Partial<LoadedBill>): void;
  saveVertifyData(data: undefined): void;
  /** Makes the payment follow the amount due. */
  handleTotalSumToPayway(): void;
  /** Other bills have settled this amount more since the bill was loaded. */
  settleMore(amount: number): void;
  /** Goes on as a new bill with the same content. */
  continueAsNew(): void;
}

/** What a form knows of a bill that it has stored. */
export interface StoredResult {
  pk: string;
  billno: string;
  version?: string;
  /** The form does not show the bill as it is stored. */
  isOutdated?: boolean;
}

const sentFields = ({ unitId, wmsLocatId, specialpriceflag }: BillLine) => [
  unitId,
  wmsLocatId,
  specialpriceflag,
];

/** Whether `lines` have fewer pieces of any goods than a stored bill. */
function lacksPieces(lines: readonly BillLine[], stored: readonly BillLine[]): boolean {
  const left = piecesBySku(lines);
  const goods = stored.filter((line) => !isOtherCharge(line)).map(toChosenUnit);
  return [...piecesBySku(goods)].some(([key, pieces]) => (left.get(key) ?? 0) < pieces);
}

/** Equal for two saves exactly when they send the same content. */
const contentOf = (form: SubmissionHost, { invalidflag }: SaveExtra): string =>
  JSON.stringify([
    invalidflag,
    form.getFormHash(),
    // An agency's item shows its company and waybill.
    form.payItems.map(
      ({ paramValue, value, subTitleValue }) => numberOf(paramValue) && [String(value), subTitleValue],
    ),
    form.vertifyData,
    form.skus.map(sentFields),
  ]);

/**
 * What a form knows of its bill on the service: the key of the next save, the stored bill that this save changes, and
 * what was sent without a response.
 */
export class BillSubmission {
  /** Names one submission: only a confirmed save renews it. */
  hashkey = '';
  /** The bill that an earlier save of this new one has stored without a response. Further saves edit it. */
  @observable.ref storedAttempt?: StoredAttempt;
  /** An edited bill as it was loaded or last saved, or a new one as it was first sent without a response. */
  loadedParts?: BillParts;
  private sent?: SentBill;
  /** An edited bill as it was first sent without a response. */
  private sentParts?: BillParts;
  /** As it was before the save that is under way. */
  private before: Pick<BillSubmission, 'loadedParts'> & { sent?: SentBill } = {};

  constructor(private readonly form: SubmissionHost) {
    makeObservable(this);
  }

  /** The bill that the next save changes. */
  get storedBill(): StoredAttempt | undefined {
    return this.storedAttempt ?? this.form.formModel;
  }

  /** No save of the form's bill for good has been confirmed, so its input is nowhere else. */
  private get isUnconfirmed(): boolean {
    return !this.storedBill || this.storedAttempt !== undefined || this.form.isFromPending;
  }

  get isUnanswered(): boolean {
    return isUnanswered(this.sent);
  }

  renewKey() {
    this.hashkey = this.form.getHashKey();
    this.sentParts = undefined;
    this.keepGoods(this.sent);
  }

  /** The form has another bill. */
  @action start() {
    this.sent = undefined;
    this.storedAttempt = undefined;
    this.loadedParts = undefined;
    this.renewKey();
  }

  /** The form of a new bill has loaded the stored one, and still has to tell its goods from those of the next bill. */
  keepGoods(sent: SentBill | undefined) {
    this.sent = sent && { ...sent, content: undefined, partnerId: undefined };
  }

  /** What a draft keeps. A pending bill comes back as a new one, whose save then changes the pending one. */
  toDraft(): Pick<DraftRecord, 'hashkey' | 'storedAttempt' | 'loadedParts' | 'sent' | 'sourceVersion'> {
    const { hashkey, loadedParts, sent } = this;
    const { formModel, isEdit } = this.form;
    const storedAttempt = this.storedAttempt ?? (formModel && isEdit ? attemptOn(formModel) : undefined);
    return {
      hashkey,
      ...(storedAttempt && { storedAttempt }),
      ...(loadedParts && { loadedParts }),
      ...(sent && { sent }),
      ...(formModel?.version && !isEdit && { sourceVersion: formModel.version }),
    };
  }

  @action restore({ hashkey, storedAttempt, loadedParts, sent }: DraftRecord) {
    this.hashkey = hashkey || this.hashkey;
    this.storedAttempt = storedAttempt;
    this.loadedParts = loadedParts;
    this.sent = sent;
  }

  /**
   * The form has taken its input back onto the bill that it has loaded. If the last save had no response, the next one names
   * the version that the user saw then, so that the service does not book the same goods again.
   */
  @action resume({ storedAttempt, sourceVersion, sent }: DraftRecord) {
    this.sent = sent;
    const version = storedAttempt?.version ?? sourceVersion;
    if (this.isUnanswered && version) this.form.updateFormModelProps({ version });
  }

  /** Notes what a save sends. Call it before the draft is written, so that a restored form knows it, too. */
  prepare(extra: SaveExtra) {
    const { sent, form } = this;
    const content = contentOf(form, extra);
    const isNew = !this.storedBill;
    const parts = isNew || sent?.goods.length ? form.getParts() : undefined;
    this.before = { sent, loadedParts: this.loadedParts };
    if (isNew) this.loadedParts ??= parts;
    else this.sentParts ??= parts ?? form.getParts();
    this.sent = {
      // After two attempts with different content, nobody knows which one is stored.
      content: sent?.content === undefined || sent.content === content ? content : '',
      partnerId: sent?.partnerId ?? form.receiverValue,
      goods: parts ? [...(sent?.goods ?? []), ...form.skus.map(getSKUKey)] : [],
      ...(parts && { parts: withoutGoods(parts), goodsWanted: form.goodsWanted }),
    };
  }

  /**
   * What a failed save comes to. Resolves with the stored bill if an earlier attempt has stored just this content.
   * Otherwise the error tells what became of the bill.
   */
  async recover(error: unknown): Promise<StoredResult> {
    const isAnswered = !(error instanceof KWError) || isRefusal(error);
    if (isStoredAlready(error)) return this.followStoredAttempt(error);
    if (isAnswered) {
      this.sent = this.before.sent;
      this.loadedParts = this.before.loadedParts;
      if (!isUnanswered(this.sent)) this.sentParts = undefined;
      // The form may have closed already, because the session has ended.
      if (this.form.draft.needLocalCache) this.form.draft.cacheFormData();
    }
    if (isRefusal(error)) {
      if (error.msgId === BILL_DISABLED) this.replaceVoidedBill(error);
      if (error.msgId === OFFSET_CHANGED) this.dropOffset();
      if (error.msgId === CHANGED_MEANWHILE) await this.describeChange(error);
    }
    throw error;
  }

  /** Adds to the refusal of an edit what somebody else has changed, and what "Save mine" makes of it. */
  private async describeChange(refusal: KWError) {
    const { form, storedBill } = this;
    const [version, settledByOthers] = ['version', 'settledByOthers'].map((name) =>
      fieldText(refusal.extErrorInfo, name),
    );
    if (!storedBill?.pk || !version) return;
    const describe = async () => {
      if (!settledByOthers) return form.changedBill.describeSourcePrices();
      const stored = await form.requestStored(String(storedBill.pk));
      return stored && form.changedBill.describeSaveOver(stored);
    };
    const texts = (await describe().catch(logFailure('describeChange'))) ?? [];
    refusal.message = [refusal.message, ...texts].join('\n');
  }

  /** Once none of the goods that were sent is left on a new bill, it is the next one. */
  goodsChanged() {
    const { sent, form } = this;
    if (!sent?.goods.length || form.skus.some((line) => sent.goods.includes(getSKUKey(line)))) return;
    if (this.isUnanswered) alertHelper.alert(i18n.t('lastSaveUnanswered'));
    form.changedBill.startNextBill(sent);
    form.draft.dropOnStop = false;
  }

  /** Lets the next save replace this state of the bill, which the user has not seen. */
  @action overwriteVersion(version: string, settledByOthers?: string) {
    const seen = this.storedBill ?? {};
    const current = { version, settledByOthers: settledByOthers || seen.settledByOthers };
    this.form.settleMore(decimalMath.minus(current.settledByOthers, seen.settledByOthers));
    if (this.storedAttempt) this.storedAttempt = { ...this.storedAttempt, ...current };
    else this.form.updateFormModelProps(current);
  }

  /**
   * An earlier attempt is stored. An unchanged bill is finished. What the user has changed since becomes an edit of the
   * stored bill, or a bill of the next customer. If this form can't edit the stored bill, it finishes it, and says that the
   * changes are not saved.
   */
  private async followStoredAttempt(refusal: KWError): Promise<StoredResult> {
    const { form, sent, storedBill } = this;
    const [pk = '', version, invalidflag] = ['pk', 'version', 'invalidflag'].map(
      (name) => fieldText(refusal.extErrorInfo, name) || undefined,
    );
    const stored = await (pk ? form.requestStored(pk) : undefined);
    const billno = stored?.billno ?? '';
    const isVoided = invalidflag === BillState.disabled;
    const isFirstSave = !storedBill;
    const isOwnBill = isFirstSave || sameId(storedBill.pk, pk);
    if (!isVoided && sent?.content) {
      // The message names what the form can't load.
      if (!stored) alertHelper.alert(refusal);
      const saved = { pk, billno, version };
      const isChanged = stored?.version && version && !sameId(stored.version, version);
      return isChanged ? this.finishChanged(saved, stored, isOwnBill) : saved;
    }

    if (isVoided) {
      if (isOwnBill && this.isUnconfirmed) this.askToSaveAnew(refusal, billno);
      throw voidedRefusal(refusal, billno, isOwnBill ? BILL_DISABLED : CHANGED_MEANWHILE);
    }
    if (!stored || !isOwnBill) {
      // Two earlier attempts had different content, and one of them is stored.
      const isUnclear = this.before.sent?.content === '';
      refusal.message += `\n${i18n.t(isUnclear ? 'checkForChanges' : 'laterChangesNotSaved')}`;
      alertHelper.alert(refusal);
      return { pk, billno, version, isOutdated: true };
    }
    if (isFirstSave && this.isForSomebodyElse(stored, version)) {
      this.start();
      refusal.message = i18n.t('savedButNotThisBill', { billNo: billno });
      throw refusal;
    }
    this.editStored({ pk, version, billno, ...(invalidflag && { invalidflag }) });
    form.draft.dropOnStop = form.draft.needLocalCache;
    refusal.message += `\n${i18n.t('saveAgainForChanges')}`;
    throw refusal;
  }

  /** Finishes an unchanged bill that somebody has changed since it was stored. Never rejects, because it is stored. */
  private async finishChanged(
    saved: StoredResult,
    stored: LoadedBill,
    isOwnBill: boolean,
  ): Promise<StoredResult> {
    if (isOwnBill) await this.form.changedBill.showStored(stored).catch(logFailure('showStored'));
    alertHelper.alert(i18n.t('savedAndChangedSince', { billNo: saved.billno }));
    return { ...saved, version: fieldText(stored, 'version'), isOutdated: !isOwnBill };
  }

  /**
   * `version` is that of the first save. A colleague may have changed the customer since. One who was only forgotten at the
   * first save takes no pieces off the bill.
   */
  private isForSomebodyElse(stored: LoadedBill, version: string | undefined): boolean {
    const { skus, receiverKey = '', receiverValue } = this.form;
    const partnerId = fieldText(stored, receiverKey);
    const sentFor = this.sent?.partnerId;
    if (isIdSet(partnerId))
      return !sameId(sameId(stored.version, version) ? partnerId : sentFor, receiverValue);
    const isAdded = isIdSet(receiverValue) && !isIdSet(sentFor);
    return isAdded && lacksPieces(skus, stored.details ?? []);
  }

  private dropOffset() {
    this.form.saveVertifyData(undefined);
    this.form.handleTotalSumToPayway();
  }

  /** Makes the next save an edit of this state of the stored bill. */
  @action private editStored(state: StoredAttempt) {
    const { form } = this;
    // The form did not know its own bill when the user chose the bills to offset.
    if (splitIds(form.vertifyData.finpay_verifybillids).includes(String(state.pk))) this.dropOffset();
    if (form.isEdit) {
      form.updateFormModelProps(state);
      this.noteSent();
    } else this.storedAttempt = { settledByOthers: 0, ...this.storedAttempt, ...state };
    this.renewKey();
  }

  /** The edit that was first sent without a response is stored, so that only later changes are the user's. */
  private noteSent() {
    const { form, sentParts } = this;
    if (!sentParts) return;
    const paid = paidIn(sentParts);
    form.updateFormModelProps(form.payment.storedSums(paid, form.formModel));
    form.payment.noteStored(paid);
    this.loadedParts = sentParts;
  }

  /**
   * Somebody has voided the bill that the save would have changed. If it was a held one, the form goes on as a new bill
   * with the same content. A bill that was saved for good must not come back by a second press: the user is asked if no
   * save of this form has been confirmed.
   */
  private replaceVoidedBill(refusal: KWError) {
    const edited = this.storedBill;
    const voidedId = fieldText(refusal.extErrorInfo, 'pk');
    if (voidedId && !sameId(voidedId, edited?.pk)) return;
    if (sameId(edited?.invalidflag, BillState.pending)) {
      this.form.continueAsNew();
      refusal.message += `\n${i18n.t('savesAsNewBill')}`;
    } else if (edited && this.isUnconfirmed) this.askToSaveAnew(refusal, edited.billno ?? '');
    else if (edited) {
      const copy = this.form.navRightItems.find(({ key }) => /^copy/.test(key));
      if (copy) refusal.message += `\n${i18n.t('copyKeepsGoods', { copy: copy.title })}`;
    }
  }

  private askToSaveAnew(refusal: KWError, billNo: string): never {
    this.form.draft.dropOnStop = false;
    if (billNo) throw new VoidedAttempt(refusal, billNo);
    // The refusal names a bill that the form can't load.
    refusal.message += `\n${i18n.t('voidedSince')}`;
    throw new VoidedRecord(refusal);
  }
}

/** With `CHANGED_MEANWHILE`, the user can load again what the voided bill was made from, such as an order. */
const voidedRefusal = ({ type, errorCode, extErrorInfo }: KWError, billNo: string, msgId: string) =>
  new KWError({
    type,
    errorCode,
    extErrorInfo: { ...extErrorInfo, msgId, version: undefined },
    message: i18n.t('billVoided', { billNo }),
  });
