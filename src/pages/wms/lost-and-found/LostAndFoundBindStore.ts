import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { KWError } from '@client/base/request/KWError';
import type { PickingBillRef } from '@client/contract/itemFinder';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { bindWithConfirmUnbind } from './bindWithConfirmUnbind';
import { LostAndFoundApi } from './LostAndFoundApi';
import { callTag, getCachedVerify, parseCallTagResponse, rememberVerify, TAG_LIGHT_BIND } from './lightTags';
import { showFailure } from './showFailure';

function showHint(message: string | undefined) {
  scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
  alertHelper.alertWithTitle(i18n.t('hint'), message);
}

/** Binds a light tag to the parcel of a picking bill. */
@injectable()
export class LostAndFoundBindStore {
  @observable billText = '';
  /** The bill that `billText` stands for. Without it nothing is bound. */
  @observable.ref bill?: PickingBillRef;
  @observable tagCode = '';
  /** "ok" once the tag has lit up. */
  @observable tagState?: 'ok' | 'unknown';
  @observable isBusy = false;
  private billLookup?: Promise<void>;
  /** The check of `tagCode`, once it has begun. */
  private tagCheck?: Promise<void>;

  constructor() {
    makeObservable(this);
  }

  /** Set while the page holds something that is not bound yet. */
  @computed get exitMarker(): string {
    return this.billText || this.tagCode;
  }

  /** The bills that were picked just before, their ids and numbers each joined by ",". */
  @action setPicked({ billid = '', billNo = '' }: { billid?: string; billNo?: string }) {
    if (!billid) return;
    this.bill = { pickingBillId: billid, pickingBillNo: billNo };
    this.billText = `#${billNo}`;
  }

  @action setBillText(text: string) {
    this.billText = text;
    this.bill = undefined;
  }

  @action setTagCode(code: string) {
    this.tagCode = code;
    this.tagState = undefined;
    this.tagCheck = undefined;
  }

  handleQueryBatchDetail(code: string): void {
    if (!code || this.isBusy) return;
    this.setBillText(code);
    this.billLookup = this.findBill(code);
  }

  @action private async findBill(code: string) {
    this.isBusy = true;
    try {
      const { data } = await LostAndFoundApi.resolvePackage({ code });
      if (!data) throw new Error();
      runInAction(() => {
        this.bill = data;
        if (data.pickingBillNo) this.billText = `#${data.pickingBillNo}`;
      });
    } catch (error) {
      scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
      showFailure(error as KWError);
      this.setBillText('');
    } finally {
      this.setBusy(false);
    }
  }

  handleVerifyTag(tagCode: string): void {
    if (!tagCode || this.isBusy) return;
    this.setTagCode(tagCode);
    this.tagCheck = this.verifyTag(tagCode);
  }

  private async verifyTag(tagCode: string) {
    const known = getCachedVerify(tagCode, Date.now());
    if (known?.status === 'ok') {
      this.setTagState('ok');
      toast.show(i18n.t('lostAndFound_tag_verified_recently'));
      return;
    }
    if (known) {
      this.setTagCode('');
      showHint(known.message);
      return;
    }
    try {
      const result = parseCallTagResponse(await callTag({ tagCode, ...TAG_LIGHT_BIND }), {
        rateLimited: i18n.t('lostAndFound_tag_rate_limited'),
        failed: i18n.t('lostAndFound_tag_verify_failed'),
      });
      rememberVerify(tagCode, result, Date.now());
      if (tagCode !== this.tagCode) return;
      if (result.status === 'invalid') this.setTagCode('');
      else this.setTagState(result.status === 'ok' ? 'ok' : 'unknown');
      if (result.status !== 'ok') showHint(result.message);
    } catch (error) {
      if (tagCode !== this.tagCode) return;
      this.setTagState('unknown');
      showHint((error as Error).message || i18n.t('lostAndFound_tag_verify_failed'));
    }
  }

  async handleSubmit(): Promise<void> {
    const isBillOpen = this.billText !== '' && !this.bill;
    const isTagOpen = this.tagCode !== '' && !this.tagState;
    // Where a press on the button doesn't take the focus from a field, its text has not been checked yet.
    if (isTagOpen && !this.tagCheck) this.handleVerifyTag(this.tagCode);
    if (isBillOpen) this.handleQueryBatchDetail(this.billText);
    await Promise.all([this.billLookup, this.tagCheck]);
    if (this.isBusy) return;
    const { bill, tagCode } = this;
    // A failed check has been reported.
    if ((isBillOpen && !bill) || (isTagOpen && this.tagState !== 'ok')) return;
    if (!bill?.pickingBillId) return toast.show(i18n.t('enterOrScanPickingListNo'));
    if (!tagCode) return toast.show(i18n.t('enterOrScanTagCode'));
    if (this.tagState !== 'ok') return toast.show(i18n.t('lostAndFound_tag_need_verify'));
    this.setBusy(true);
    toast.loading();
    try {
      const { pickingBillId } = bill;
      const outcome = await bindWithConfirmUnbind(LostAndFoundApi, { tagCode, pickingBillId }, askToRebind);
      toast.dismissLoading();
      if ('cancelled' in outcome) return;
      toast.success(i18n.t('operationDone'));
      this.setBillText('');
      this.setTagCode('');
    } catch (error) {
      toast.dismissLoading();
      showFailure(error as KWError);
    } finally {
      this.setBusy(false);
    }
  }

  @action private setTagState(state: 'ok' | 'unknown') {
    this.tagState = state;
  }

  @action private setBusy(isBusy: boolean) {
    this.isBusy = isBusy;
  }
}

async function askToRebind({ message }: KWError): Promise<boolean> {
  toast.dismissLoading();
  const agreed = await askToConfirm(punctuate`${message}，${i18n.t('lostAndFound_rebind_confirm')}`, {
    title: i18n.t('hint'),
    confirmTitle: i18n.t('confirmPrefix'),
  });
  if (agreed) toast.loading();
  return agreed;
}
