import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { FinderCandidate, FoundParcel, OrderPickingBill } from '@client/contract/itemFinder';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { refuseScan } from '../picking-goods/refuseScan';
import { appendCallMessage } from './finderTexts';
import { LostAndFoundApi } from './LostAndFoundApi';
import { callTag, parseCallTagResponse, TAG_LIGHT_FIND } from './lightTags';

export type LightState = 'calling' | 'success' | 'failed';

const PAUSE_MS = 100;

/** Finds parcels and lights their tags. */
@injectable()
export class LostAndFoundFindStore {
  /** The code or number that parcels are searched by. */
  @observable keyword = '';
  @observable orderKeyword = '';
  @observable.ref items: readonly FoundParcel[] = [];
  /** What the keyword also fits, until the user has chosen. */
  @observable.ref candidates?: { keyword: string; rows: readonly FinderCandidate[] };
  @observable.ref orderBills?: readonly OrderPickingBill[];
  /** Those of the orders that were searched for before are among them. */
  readonly selectedTags = observable.set<string>();
  readonly lights = observable.map<string, LightState>();
  @observable.ref messages: readonly string[] = [];
  /** Only one search or call runs at a time. */
  @observable isBusy = false;

  constructor() {
    makeObservable(this);
  }

  @action setKeyword(text: string) {
    this.keyword = text;
  }

  @action setOrderKeyword(text: string) {
    this.orderKeyword = text;
  }

  /** Searches by a scanned code. An unknown one leaves the earlier result on the page. */
  async handleSearch(code: string): Promise<void> {
    if (!code) return toast.show(i18n.t('lostAndFound_input_placeholder'));
    if (this.isBusy) return refuseScan(i18n.t('lastScanRunning'));
    await this.run(async () => {
      this.setKeyword(code);
      try {
        const { data = [] } = await LostAndFoundApi.findPackage({ code });
        if (!data.length) return refuseScan(i18n.t('lostAndFound_audit_scan_not_found'));
        await this.showAndLight(data);
      } catch (error) {
        this.setKeyword('');
        scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
        throw error;
      }
    });
  }

  /** Searches by what was typed, or by the chosen candidate. An unknown text leaves the earlier result on the page. */
  async handleManualSearch(text: string, candidateKey?: string): Promise<void> {
    const keyword = text.trim();
    if (!keyword) return toast.show(i18n.t('lostAndFound_input_placeholder'));
    await this.run(async () => {
      const { data } = await LostAndFoundApi.findPackageManual({ keyword, candidateKey });
      if (data?.status === 'FOUND') return this.showAndLight(data.items ?? []);
      if (data?.status !== 'MULTIPLE') return alertHelper.alert(i18n.t('nothingFound'));
      runInAction(() => {
        this.show([]);
        this.candidates = { keyword, rows: data.candidates ?? [] };
      });
    });
  }

  async handleOrderSearch(): Promise<void> {
    const keyword = this.orderKeyword.trim();
    if (!keyword) return toast.show(i18n.t('lostAndFound_order_placeholder'));
    await this.run(async () => {
      const { data = [] } = await LostAndFoundApi.searchByOrder({ keyword });
      if (!data.length) return alertHelper.alert(i18n.t('nothingFound'));
      runInAction(() => {
        this.show([]);
        this.orderBills = data.map((bill) => ({ ...bill, tagCodes: bill.tagCodes ?? [] }));
      });
    });
  }

  @action toggleTag(tagCode: string) {
    if (!this.selectedTags.delete(tagCode)) this.selectedTags.add(tagCode);
  }

  readonly isWholeSelected = ({ tagCodes }: OrderPickingBill): boolean =>
    tagCodes.length > 0 && tagCodes.every((code) => this.selectedTags.has(code));

  @action toggleBill(bill: OrderPickingBill) {
    const isSelected = this.isWholeSelected(bill);
    for (const code of bill.tagCodes) {
      if (isSelected) this.selectedTags.delete(code);
      else this.selectedTags.add(code);
    }
  }

  /** Lights the selected tags. */
  async handleOrderCall(): Promise<void> {
    const tagCodes = [...this.selectedTags];
    if (!tagCodes.length) return;
    await this.run(async () => {
      const keyword = this.orderKeyword.trim();
      const { data } = await LostAndFoundApi.orderSearchCall({ keyword, tagCodes });
      const { items = [], unboundCount = 0 } = data ?? {};
      if (unboundCount > 0)
        toast.show(i18n.t('lostAndFound_order_unbound_tip', { count: String(unboundCount) }));
      if (!items.length && !unboundCount) return alertHelper.alert(i18n.t('nothingFound'));
      runInAction(() => this.selectedTags.clear());
      if (items.length) await this.showAndLight(items);
    });
  }

  /** Lights tags one after another: the server takes one request at a time. */
  async handleCallTags(tagCodes: readonly string[]): Promise<void> {
    for (const [index, tagCode] of tagCodes.entries()) {
      if (index > 0) await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
      await this.light(tagCode);
    }
  }

  private async light(tagCode: string) {
    const label = punctuate`${i18n.t('lostAndFound_tag_code')}：${tagCode}`;
    runInAction(() => this.lights.set(tagCode, 'calling'));
    try {
      const { status, message } = parseCallTagResponse(await callTag({ tagCode, ...TAG_LIGHT_FIND }), {
        rateLimited: i18n.t('lostAndFound_tag_rate_limited'),
        failed: i18n.t('lostAndFound_tag_verify_failed'),
      });
      if (status === 'ok') this.endLight(tagCode, 'success', message);
      else this.endLight(tagCode, 'failed', punctuate`${label}，${message}`);
    } catch {
      this.endLight(tagCode, 'failed', punctuate`${label}，${i18n.t('lostAndFound_call_failed')}`);
    }
  }

  @action private endLight(tagCode: string, state: LightState, message: string) {
    this.lights.set(tagCode, state);
    this.messages = appendCallMessage(this.messages, message);
  }

  private async showAndLight(items: readonly FoundParcel[]) {
    this.show(items);
    await this.handleCallTags(items.map(({ tagCode }) => tagCode));
  }

  /** Replaces everything that was found before. */
  @action private show(items: readonly FoundParcel[]) {
    this.items = items;
    this.candidates = undefined;
    this.orderBills = undefined;
    this.lights.clear();
    this.messages = [];
  }

  private async run(work: () => Promise<void>) {
    if (this.isBusy) return;
    runInAction(() => {
      this.isBusy = true;
    });
    try {
      await work();
    } catch (error) {
      alertHelper.alert(error as Error);
    } finally {
      runInAction(() => {
        this.isBusy = false;
      });
    }
  }
}
