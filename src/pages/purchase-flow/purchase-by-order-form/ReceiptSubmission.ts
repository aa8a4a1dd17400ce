import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { KWError } from '@client/base/request/KWError';
import { localStorage, NotFoundError } from '@client/base/storage/localStorage';
import { recordOf } from '@client/base/storage/shapes';
import { randomUuid } from '@client/base/util/randomUuid';
import { sameId } from '@client/base/util/sameId';
import {
  BILL_DISABLED,
  type BillSaveResult,
  BillState,
  CHANGED_MEANWHILE,
  NO_PAY_ACCOUNT,
  OFFSET_CHANGED,
  RESUBMITTED,
  ServerBillType,
} from '@client/contract/bills';
import type { PurchaseByOrderBody, PurchaseByOrderRecord } from '@client/contract/purchaseBills';
import { NO_PERMISSION } from '@client/contract/values';
import { action, makeObservable, observable } from 'mobx';
import type { DraftRecord } from '@/billing/draft/draftRecord';
import { VoidedAttempt } from '@/components/save-failure/VoidedAttempt';
import type { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { UserStore } from '@/core/session/UserStore';

/** A receipt of an order, as it is first sent. */
export interface Receipt {
  jsonparam: PurchaseByOrderBody;
  /** The loaded order and what was entered, so that the form can show the receipt again. */
  order: PurchaseByOrderRecord;
  form: DraftRecord;
}

const isReceipt = recordOf<Receipt>({ jsonparam: recordOf(), order: recordOf(), form: recordOf() });

const isBillId = (pk: unknown) => /^[1-9]\d*$/.test(String(pk));

/** Refusals of any save that name their reason. Others do not tell whether the receipt was stored. */
const CLEAR_REFUSALS: readonly unknown[] = [NO_PERMISSION, CHANGED_MEANWHILE, OFFSET_CHANGED, NO_PAY_ACCOUNT];

function isFinallyRefused(error: unknown): boolean {
  const refusal = error instanceof KWError ? error.extErrorInfo : undefined;
  return refusal?.['purchaseSubmissionRejected'] === true || CLEAR_REFUSALS.includes(refusal?.msgId);
}

const currentSession = () => {
  const { user, epid } = container.resolve(UserStore);
  return { sessionId: user?.sessionid, epid: String(epid ?? '') };
};

/**
 * Sends a receipt so that it is never booked twice. It is stored on the device before it is sent, and every further
 * attempt sends the same, until the service has confirmed or finally refused it. That survives a restart of the client.
 */
export class ReceiptSubmission {
  /** A receipt that has been sent, and may have been stored. */
  @observable.ref unconfirmed?: Receipt;
  /** The session in which the order was opened. */
  private session?: ReturnType<typeof currentSession>;

  constructor(private readonly api: PurchaseFlowApi) {
    makeObservable(this);
  }

  get hasUnconfirmedAttempt(): boolean {
    return this.unconfirmed !== undefined;
  }

  /** Call it before the order is loaded. Resolves with an earlier receipt of it whose outcome is unknown. */
  async open(orderId: string): Promise<Receipt | undefined> {
    this.session = currentSession();
    const stored = await localStorage.load({ key: this.keyOf(orderId) }).catch((error) => {
      // Without the stored receipt, a second one could be sent beside it.
      if (!(error instanceof NotFoundError)) throw error;
    });
    this.setUnconfirmed(isReceipt(stored) ? stored : undefined);
    return this.unconfirmed;
  }

  /** Rejects once the user has logged in again, or entered another company, since the order was opened. */
  checkSession(): void {
    const { sessionId, epid } = currentSession();
    if (this.session?.sessionId !== sessionId || this.session?.epid !== epid)
      throw new Error(i18n.t('billChangedOpenAgain'));
  }

  /**
   * Sends the unconfirmed receipt again or, without one, the one that `build` returns. `skipMsgIds` names the warnings that
   * the user has accepted since it was first sent.
   */
  async saveOnce(build: () => Receipt, skipMsgIds?: string): Promise<BillSaveResult> {
    this.checkSession();
    const isFirst = !this.unconfirmed;
    const receipt = this.unconfirmed ?? build();
    const key = this.keyOf(receipt.jsonparam.billid);
    if (isFirst) {
      receipt.jsonparam.hashkey = randomUuid();
      await localStorage.save({ key, data: receipt });
    }
    try {
      this.checkSession();
      const result = await this.submit({ ...receipt.jsonparam, ...(skipMsgIds && { skipMsgIds }) });
      this.checkSession();
      if (!isBillId(result.pk)) throw new Error(i18n.t('billChangedOpenAgain'));
      await this.forget(key);
      return result;
    } catch (error) {
      // After an earlier attempt, a refusal does not tell whether that one was stored.
      if (isFirst && isFinallyRefused(error)) await this.forget(key);
      else this.setUnconfirmed(receipt);
      throw error;
    }
  }

  /** Drops the unconfirmed receipt, although the service may have stored it. */
  async discard(): Promise<void> {
    if (this.unconfirmed) await this.forget(this.keyOf(this.unconfirmed.jsonparam.billid));
  }

  private async submit(jsonparam: PurchaseByOrderBody): Promise<BillSaveResult> {
    try {
      return await this.api.savePurchaseBillByOrderForm({ jsonparam });
    } catch (error) {
      const bill = await this.recoverDuplicate(error, jsonparam);
      if (!bill) throw error;
      return bill;
    }
  }

  /** The bill that an earlier attempt has stored, if that is why this one was refused. Rejects if it was voided. */
  private async recoverDuplicate(
    error: unknown,
    submitted: PurchaseByOrderBody,
  ): Promise<BillSaveResult | undefined> {
    const refusal = error instanceof KWError ? error.extErrorInfo : undefined;
    if (refusal?.msgId !== RESUBMITTED || !isBillId(refusal['pk'])) return undefined;
    const pk = String(refusal['pk']);
    const stored = await this.api.fetchPurchaseBillByOrderForm({ jsonparam: { action: 'edit', pk } });
    const isSame =
      sameId(stored.pk, pk) &&
      sameId(stored.type, ServerBillType.purchase) &&
      sameId(stored.epid, this.session?.epid) &&
      (['hashkey', 'billid', 'invid'] as const).every((field) => sameId(stored[field], submitted[field]));
    if (!isSame) return undefined;
    if (refusal['invalidflag'] === BillState.disabled)
      throw new VoidedAttempt({ extErrorInfo: { ...refusal, msgId: BILL_DISABLED } }, stored.billno ?? '');
    const bill = await this.api.fetchPurchaseBillForm({ jsonparam: { pk } });
    return sameId(bill.pk, pk) ? bill : undefined;
  }

  private keyOf(orderId: unknown): string {
    return `PurchaseReceipt-${this.session?.epid}-${orderId}`;
  }

  private async forget(key: string): Promise<void> {
    // If this fails, the receipt is found again and recognised as stored.
    await localStorage.remove({ key }).catch(() => {});
    this.setUnconfirmed(undefined);
  }

  @action private setUnconfirmed(receipt: Receipt | undefined): void {
    this.unconfirmed = receipt;
  }
}
