import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { BillState } from '@client/contract/bills';
import { action, makeObservable, runInAction } from 'mobx';
import { compareField, NO_TEXTS, saveMineQuestion } from '@/components/save-failure/saveMineTexts';
import { type BillPartner, fieldText, type LoadedBill } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import type { DraftRecord, SentBill } from '../draft/draftRecord';
import { isPurchaseKind } from '../goods/billKinds';
import type { BillItems } from '../items/BillItems';
import type { BillFormItem } from '../items/billFormItem';
import type { BillLines } from '../lines/BillLines';
import { type BillLine, isOtherCharge } from '../lines/billLine';
import { groupLines, linesOf } from '../lines/groups';
import { BillRounding } from '../money/BillRounding';
import { balanceTitle } from '../money/bottomSums';
import type { PayAmounts } from '../money/payDecision';
import { sumAmounts } from '../money/payFill';
import { isCorrectedTwice, type OwnPayment, pickAmounts } from '../money/payParts';
import { getPriceSidByPermission } from '../money/pricing';
import { earlierLabel, isReceived, receivedOn } from '../money/receivedOn';
import type { BillSubmission } from './BillSubmission';
import { describeSaveOver, totalsOf } from './describeSaveOver';
import { droppedInput, type KeptInput, keepInput } from './keptInput';
import { type BillParts, type MergedForm, mergeEdit, paidIn, partsOf } from './mergeEdit';
import { leftBehind } from './nextBill';
import { describeSourcePrices, type SourcePrices, sourcePrices } from './sourcePrices';

export interface LoadedForm<Bill> {
  bill: Bill;
  partner?: BillPartner;
}

/** The members of a form that only its own classes may use. */
export interface FormInternals<Bill> {
  readonly items: BillItems;
  readonly lines: BillLines;
  readonly rounding: BillRounding;
  readonly submission: BillSubmission;
  /** What a merge needs to know of the form as it is now. */
  getMergedForm(): MergedForm;
  getKeptInput(): KeptInput;
  hasPriceType(): boolean;
  requestBill(pk: string): Promise<Bill>;
  buildItems(bill: Bill): BillFormItem[];
  linesIn(bill: Bill): BillLine[];
  /** Loads what the form needs beside the bill. */
  completeForm(bill: Bill): Promise<LoadedForm<Bill>>;
  takeLoaded(loaded: LoadedForm<Bill>): void;
  takeContent(draft: DraftRecord): void;
  keepPartner(lastBill: DraftRecord): void;
  priceAddedGoods(): Promise<void>;
}

/** What a form does once the stored bill is another one than it has loaded, or the user goes on with the next one. */
export class ChangedBill<Bill extends LoadedBill> {
  /** The loaded bill was opened from the draft of a new one, so the form starts a new bill after the next save. */
  isOnNewPage = false;

  constructor(
    private readonly form: CoreBillFormStore<Bill>,
    private readonly internals: FormInternals<Bill>,
  ) {
    makeObservable(this);
  }

  private get loadedParts(): BillParts | undefined {
    return this.internals.submission.loadedParts;
  }

  /** Undefined for users who may not see amounts. */
  private get moneyText() {
    const { showsMoney, bizParamStore } = this.form;
    return showsMoney ? (amount: number) => bizParamStore.moneyText(amount) : undefined;
  }

  /** The user's input, and the items of the form, which an open settlement page holds. */
  private copyInput() {
    const { form } = this;
    const items = [...form.fromItemsMap.values()];
    const formData = items.map((item): [string, BillFormItem] => [item.key, { ...item }]);
    return { items, mine: { ...form.buildDraft(), formData } };
  }

  // The next bill

  /**
   * Goes on with the next new bill, which gets the goods and what the user has changed since `sent`. The partner also stays
   * if the only piece was replaced: he is in sight, and a wrong piece is the likelier reason.
   */
  @action startNextBill({ goods, parts, goodsWanted: sentDirection = true }: SentBill) {
    const { form, internals } = this;
    const { goodsWanted } = form;
    const mergedForm = internals.getMergedForm();
    const { partnerKey = '' } = mergedForm;
    const { items, mine } = this.copyInput();
    const own = partsOf(mine, mergedForm);
    const loaded = leftBehind(own, parts);
    const keepsPartner = new Set(goods).size === 1 || own.items[partnerKey] !== loaded.items[partnerKey];
    form.resetModelAfterSaved();
    internals.items.keepObjects(items);
    if (keepsPartner && isIdSet(own.items[partnerKey])) internals.keepPartner(mine);
    const stored = form.buildDraft();
    internals.takeContent(mergeEdit({ loaded, mine, stored }, internals.getMergedForm()));
    if (goodsWanted !== sentDirection) form.setGoodsWanted(goodsWanted);
    void internals.priceAddedGoods().then(() => form.handleTotalSumToPayway());
  }

  // "Save mine"

  /** See `CoreBillFormStore`. */
  async saveOver(settledByOthers: string): Promise<void> {
    const { loadedParts } = this;
    if (!settledByOthers) await this.takeSourcePrices();
    else if (loadedParts) await this.mergeStored(loadedParts);
  }

  /** For a bill that is made from an order which somebody else has changed since it was loaded. */
  private async loadSourcePrices(): Promise<SourcePrices> {
    const { form, internals, loadedParts } = this;
    const order = await internals.requestBill(form.id);
    const current = linesOf(groupLines(internals.linesIn(order), form.sysSetting));
    const loaded = loadedParts?.content?.lines ?? [];
    return sourcePrices(form.spus, { loaded, current }, form.sysSetting.skuPriceRound);
  }

  private async takeSourcePrices() {
    const { saved } = await this.loadSourcePrices();
    runInAction(() => {
      this.internals.lines.setGroups(saved);
      this.form.handleTotalSumToPayway();
    });
  }

  /** For a bill that is made from an order which somebody else has changed: see `saveMineQuestion`. */
  async describeSourcePrices(): Promise<string[]> {
    const { form, internals } = this;
    const prices = await this.loadSourcePrices();
    const { rounding } = internals;
    const draft = form.buildDraft();
    const [total = NO_TEXTS, ...lines] = describeSourcePrices(
      prices,
      draft,
      rounding,
      internals.getMergedForm(),
      this.moneyText,
    );
    const { sum } = totalsOf({ ...draft, spu: prices.saved }, rounding);
    return saveMineQuestion([total, { changed: [], saved: this.describeBalance(sum) }, ...lines]);
  }

  /** Names what the payment leaves over or open of another total, if it does not follow it. */
  private describeBalance(total: number): string[] {
    const { finpayBalance, totalsum, paywayTotal, keepsPayments, disableAutoSum } = this.form;
    const balance = decimalMath.plus(finpayBalance, totalsum, -total);
    const isFollowing = !keepsPayments && !disableAutoSum && !finpayBalance;
    if (!this.moneyText || isFollowing || !paywayTotal || !balance || total === totalsum) return [];
    const value = this.moneyText(Math.abs(balance));
    return [i18n.t('labelValue', { label: balanceTitle(balance), value })];
  }

  /** Names the earlier payments if a colleague has corrected their pay ways. `paid` is the payment of `stored`. */
  private describePayWays(stored: Bill, paid: PayAmounts): string[] {
    const { form, internals, loadedParts } = this;
    const { storedBill } = internals.submission;
    if (!loadedParts || sameId(storedBill?.invalidflag, BillState.pending)) return [];
    const describe = (amounts: PayAmounts, bill?: LoadedBill) =>
      form.payment.describe(pickAmounts(amounts, (key) => isReceived(key, bill)));
    const [before, now] = [describe(paidIn(loadedParts), storedBill), describe(paid, stored)];
    const label = i18n.t(earlierLabel(form.billType));
    return [...compareField(label, { loaded: before, stored: now, seen: now, saved: now }).changed];
  }

  /** Names the money that has changed hands since the user has loaded the bill. `paid` is the payment of `stored`. */
  private describeMoney(stored: Bill, paid: PayAmounts): string[] {
    const { form, internals, moneyText } = this;
    const { storedBill } = internals.submission;
    // After a save without a response, the form does not know what the stored bill had received.
    if (!moneyText || storedBill?.finpay_paysum === undefined) return [];
    const amount = decimalMath.minus(receivedOn(stored), receivedOn(storedBill));
    if (!amount) return this.describePayWays(stored, paid);
    // A bill has only the sum, so a payment that was corrected looks like one that was paid back.
    const [more, less] = isPurchaseKind(form.billType)
      ? (['purchasePaidAmount', 'gotBackOrCorrected'] as const)
      : (['amountReceived', 'paidBackOrCorrected'] as const);
    const label = i18n.t(amount > 0 ? more : less);
    return [i18n.t('labelValue', { label, value: moneyText(Math.abs(amount)) })];
  }

  /** What the user has made of the payment since the form has noted its parts. */
  private ownPayment(loaded: BillParts): OwnPayment {
    const { invalidflag } = this.internals.submission.storedBill ?? {};
    return this.form.payment.ownPayment(paidIn(loaded), sameId(invalidflag, BillState.pending));
  }

  private async mergeStored(loaded: BillParts) {
    const { form, internals } = this;
    const { pk } = internals.submission.storedBill ?? {};
    const stored = await internals.completeForm(await internals.requestBill(String(pk)));
    if (sameId(stored.bill.invalidflag, BillState.pending)) return;
    runInAction(() => {
      const { mine } = this.copyInput();
      const own = this.ownPayment(loaded);
      this.replaceInput(stored);
      const edit = { loaded, mine, stored: form.buildDraft() };
      internals.takeContent(mergeEdit(edit, internals.getMergedForm()));
      form.payment.addOwn(own);
      internals.submission.keepGoods(mine.sent);
    });
    await internals.priceAddedGoods();
    form.handleTotalSumToPayway();
  }

  /** For a bill that somebody else has changed: see `saveMineQuestion`. */
  async describeSaveOver(record: LoadedBill): Promise<string[]> {
    const { form, internals } = this;
    const bill = record as Bill;
    const mergedForm = internals.getMergedForm();
    const partnerId = mergedForm.partnerKey && fieldText(bill, mergedForm.partnerKey);
    const customer = isIdSet(partnerId) ? await form.customerDao.getCustomerWithID(partnerId) : undefined;
    const lines = internals.linesIn(bill);
    const rounding = new BillRounding(internals.rounding.originSysSetting);
    rounding.matchSavedTotal(lines, bill.totalsum);
    rounding.updateServerRound(lines);
    const { sysSetting } = rounding;
    const stored: DraftRecord = {
      spu: groupLines(lines, sysSetting),
      specialSKU: lines.filter(isOtherCharge),
      formData: internals.buildItems(bill).map((item): [string, BillFormItem] => [item.key, item]),
      customer,
      ...(internals.hasPriceType() && {
        priceTypeSid: isIdSet(bill.pricetype) ? getPriceSidByPermission(bill.pricetype) : '',
      }),
    };
    const [total = NO_TEXTS, ...others] = describeSaveOver(
      {
        loaded: this.loadedParts,
        isReplaced: sameId(bill.invalidflag, BillState.pending),
        mine: form.buildDraft(),
        stored,
        seen: { num: form.totalnum, sum: form.totalsum },
        rounding,
      },
      { ...mergedForm, rounding: sysSetting },
      this.moneyText,
    );
    const paid = paidIn(partsOf(stored, mergedForm));
    const texts = saveMineQuestion([
      total,
      { changed: this.describeMoney(bill, paid), saved: [] },
      ...others,
    ]);
    if (!this.loadedParts) return texts;
    const due = decimalMath.minus(sumAmounts(paid), bill.finpay_balance);
    const keepsTheirs = isCorrectedTwice(this.ownPayment(this.loadedParts), paid, due);
    return keepsTheirs ? [...texts, i18n.t('paymentCorrectedTwice')] : texts;
  }

  // Loading the stored bill in place of the user's input

  /** Takes a bill that this form has stored. The page of a new bill still starts the next one after the save. */
  @action private replaceInput(stored: LoadedForm<Bill>) {
    const { form, internals } = this;
    const isOnNewPage = this.isOnNewPage || !form.isEdit;
    const items = [...form.fromItemsMap.values()];
    form.setID(stored.bill.pk);
    internals.takeLoaded(stored);
    this.isOnNewPage = isOnNewPage;
    form.isFromPending = false;
    internals.items.keepObjects(items);
  }

  /** Shows a bill that this form has stored, as it is now. */
  async showStored(stored: LoadedBill): Promise<void> {
    this.replaceInput(await this.internals.completeForm(stored as Bill));
  }

  /** See `CoreBillFormStore`. */
  get droppedOnReopen(): string | boolean {
    const { form, internals, loadedParts } = this;
    if (!loadedParts) return true;
    return droppedInput(internals.getKeptInput(), form.buildDraft(), loadedParts, internals.getMergedForm());
  }

  /** See `CoreBillFormStore`. */
  async reopen(): Promise<Bill> {
    const { form, internals } = this;
    const { items } = internals;
    const restoreInput = keepInput(internals.getKeptInput(), { items, skus: form.skus }, this.loadedParts);
    if (form.storedAttempt) form.setID(form.storedAttempt.pk);
    const bill = await form.loadForm();
    restoreInput();
    if (form.draft.needLocalCache) form.forceCleanCache();
    runInAction(() => {
      form.isFromPending = sameId(bill.invalidflag, BillState.pending);
    });
    if (form.isFromPending || form.keepsInput) form.initLocalCache();
    else form.draft.cancelTimer();
    return bill;
  }
}
