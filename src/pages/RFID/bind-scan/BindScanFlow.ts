import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { LatestRequest } from '@client/base/request/LatestRequest';
import type { BoundTags } from '@client/contract/rfid';
import type { RFIDEvent } from '@client/platform/rfid-reader/types';
import { action, makeObservable, observable, when } from 'mobx';
import type { Navigation } from '@/core/navigation/Navigation';
import { ReaderSession } from '@/core/rfid/ReaderSession';
import { ScanStateType, scanStateOf } from '@/core/rfid/ScanStateType';
import { Timers } from '@/core/rfid/Timers';
import { type ChosenSkus, handleMatData, offerPurchaseBill, type SkuRow } from '../boundGoods';
import type { RFIDScanParams } from './RFIDScanParams';
import type { RFIDScanStore } from './RFIDScanStore';
import { showRFIDUnbindModal } from './UnbindModalView';

const { wait, scan, stop, waring } = ScanStateType;

const LISTEN_MS = 500;
const ONLY_ROW_MS = 1000;

/** The key of the tags that are read to be traced or unbound. */
export const READING_KEY = 'origin';

/** What the binding page does: passes of the reader into rows, the check of each pass, and the batch bind. */
export class BindScanFlow {
  @observable scanState = wait;
  @observable.ref rows: readonly SkuRow[] = [];
  /** The goods that tags of the last pass are bound to already. */
  @observable.ref warnings: readonly BoundTags[] = [];

  readonly reader = new ReaderSession({
    listenAfterMs: LISTEN_MS,
    onTags: (epcs) => this.addTags(epcs),
    onState: (type, event) => this.handleState(type, event),
  });

  private readonly timers = new Timers<'onlyRow'>();
  private readonly checks = new LatestRequest();
  /** A pass was started and has not been checked or dropped. */
  private isPassOpen = false;
  private stopWaitingForReader?: () => void;

  constructor(
    readonly store: RFIDScanStore,
    private readonly navigation: Pick<Navigation, 'replace' | 'goBack'>,
    private readonly params: RFIDScanParams = {},
  ) {
    makeObservable(this);
  }

  /** Tags are read to be traced or unbound. */
  get isReadingMode(): boolean {
    return this.store.unbindMode || Boolean(this.params.isQuery);
  }
  get isBusy(): boolean {
    return this.scanState === scan || this.scanState === waring;
  }
  get boundCount(): number {
    return this.warnings.reduce((sum, { bindCount }) => sum + numberOf(bindCount), 0);
  }

  open() {
    this.stopWaitingForReader = when(
      () => !this.reader.obstacle,
      () => {
        this.reader.open();
        void this.reader.initRFIDPower('apply');
      },
    );
    void this.store.loadFastInv();
  }

  dispose() {
    this.stopWaitingForReader?.();
    this.timers.cancelAll();
    this.checks.start();
    this.reader.close();
  }

  // Rows

  @action chooseSkus(goods: ChosenSkus) {
    this.store.goodsData = goods;
    this.rows = handleMatData(goods);
    const [only, ...others] = this.rows;
    if (only && !others.length) this.timers.after('onlyRow', ONLY_ROW_MS, () => this.selectSkuItem(only.key));
  }

  pressRow({ key, num }: SkuRow) {
    if (this.isBusy)
      return toast.show(
        this.scanState === scan ? i18n.t('stopScanToChooseLine') : i18n.t('handleLinkedTagsFirst'),
      );
    if (!num) return this.selectSkuItem(key);
    alertHelper.alertConfirm(i18n.t('confirmRescanTags'), () => {
      this.clearSkuItemData(key);
      this.selectSkuItem(key);
    });
  }

  backToGoods() {
    if (this.scanState === scan) toast.show(i18n.t('stopScanToGoBack'));
    else this.askToDropTags(() => this.cleanAllData());
  }

  /** Begins a pass for the key. */
  @action selectSkuItem(key: string) {
    this.timers.cancelAll();
    // Otherwise the reader would never report them for their right row.
    if (key !== this.store.selectItemKey) this.dropUnaccepted();
    this.store.selectItemKey = key;
    this.warnings = [];
    this.isPassOpen = true;
    this.reader.start();
  }

  @action private clearSkuItemData(key: string) {
    this.reader.forget(this.store.epcDataMap.get(key) ?? []);
    this.store.setEpcDataMap(key, []);
    this.setRowTags(key, []);
  }

  private setRowTags(key: string, epcIds: readonly string[]) {
    this.rows = this.rows.map((row) => (row.key === key ? { ...row, epcIds, num: epcIds.length } : row));
  }

  /** Drops the selected key's tags that its row has not accepted, and makes them readable again. */
  private dropUnaccepted() {
    const { store } = this;
    const accepted = this.rows.find(({ key }) => key === store.selectItemKey)?.epcIds ?? [];
    this.checks.start();
    this.reader.forget(store.epcData().slice(accepted.length));
    store.setEpcDataMap(store.selectItemKey, accepted);
  }

  // A pass

  private addTags(epcs: readonly string[]) {
    const { store } = this;
    this.reader.acknowledge(epcs.length);
    store.setEpcDataMap(store.selectItemKey, [...new Set([...store.epcData(), ...epcs])]);
  }

  private handleState(type: string, { val }: RFIDEvent) {
    // A pass that was begun while the reader was still opening.
    if (type === 'initScan') return val === '1' && this.isPassOpen && this.reader.start();
    if (type === 'onKeyDown') return this.handleKey();
    const state = scanStateOf(type);
    if (state === scan) {
      this.isPassOpen = true;
      if (this.isReadingMode) this.store.selectItemKey = READING_KEY;
    }
    if (state !== stop) return state && this.setState(state);
    if (this.scanState !== waring) this.setState(wait);
    if (this.isPassOpen) void this.checkScanDataBindStatus();
  }

  private handleKey() {
    const key = this.isReadingMode ? READING_KEY : this.store.selectItemKey;
    if (this.scanState === scan) this.stopScan();
    else if (this.scanState === wait && key) this.selectSkuItem(key);
  }

  /** The reader's "stop" event starts the check, also when the reader ends a pass by itself. */
  stopScan() {
    this.reader.stop();
    this.reader.clearTimeout();
  }

  @action retryScan() {
    this.dropUnaccepted();
    this.selectSkuItem(this.store.selectItemKey);
  }

  @action cancelPass() {
    this.dropUnaccepted();
    this.store.selectItemKey = '';
    this.endPass();
  }

  private async checkScanDataBindStatus() {
    const { store } = this;
    const epcs = store.epcData();
    this.isPassOpen = false;
    if (this.isReadingMode) return this.handOverReadTags(epcs);
    if (!store.selectItemKey) return this.dropUnaccepted();
    if (!epcs.length) return;
    const isLatest = this.checks.start();
    const { ok, value } = await runWithLoading(() => store.api.checkRFIDBind({ jsonParam: epcs }));
    if (!ok || !isLatest()) return;
    if (value.data?.rows?.length) this.warn(value.data.rows);
    else this.confirmBindSku();
  }

  @action private warn(rows: BoundTags[]) {
    this.warnings = rows;
    this.scanState = waring;
  }

  /** Accepts the selected key's tags, with those that came in during their check. */
  @action confirmBindSku() {
    this.setRowTags(this.store.selectItemKey, this.store.epcData());
    this.endPass();
  }

  private handOverReadTags(epcs: readonly string[]) {
    if (!epcs.length) return toast.show(i18n.t('noTagsFound'));
    if (!this.store.unbindMode) return this.navigation.replace('RFIDQuery', { epcids: epcs });
    this.cleanAllData();
    showRFIDUnbindModal({
      epcData: epcs,
      onReScan: () => this.selectSkuItem(READING_KEY),
      onUnbindSuccess: () => this.setUnbindMode(false),
    });
  }

  private endPass() {
    this.isPassOpen = false;
    this.warnings = [];
    this.scanState = wait;
  }

  @action private setState(state: ScanStateType) {
    this.scanState = state;
  }

  // The whole run

  async save(): Promise<void> {
    const { store, rows } = this;
    const styleId = store.goodsData?.id ?? '';
    const details = rows
      .filter(({ num }) => num > 0)
      .map(({ colorId, sizeId, epcIds = [] }) => ({ colorId, sizeId, rfidList: epcIds }));
    const { ok } = await runWithLoading(() => store.api.batchbindRFID({ jsonParam: { styleId, details } }), {
      success: store.fastInv ? undefined : i18n.t('recordSaved'),
      failure: (error) => alertHelper.alert(error.message || i18n.t('scanSaveFailed')),
    });
    if (!ok) return;
    const skus = store.getSkus(rows);
    this.cleanAllData();
    if (store.fastInv) offerPurchaseBill(this.navigation, skus);
  }

  /** Returns to the start: no style, no rows, no tags. */
  @action cleanAllData() {
    const { store } = this;
    if (this.isPassOpen) this.reader.stop();
    this.timers.cancelAll();
    this.checks.start();
    this.reader.forget();
    store.epcDataMap.clear();
    store.selectItemKey = '';
    store.goodsData = undefined;
    this.rows = [];
    this.endPass();
  }

  @action setUnbindMode(isOn: boolean) {
    this.cleanAllData();
    this.store.unbindMode = isOn;
  }

  /** Drops the tags without a question. It leaves the unbind mode, or else the page. */
  close() {
    if (this.store.unbindMode) return this.setUnbindMode(false);
    this.cleanAllData();
    this.navigation.goBack();
    this.params.completeHanlder?.([]);
  }

  /** Runs `proceed`, after a question if that would drop tags that are waiting to be bound. */
  askToDropTags(proceed: () => void, stay?: () => void) {
    if (this.isReadingMode || !this.store.totalCount) return proceed();
    stay?.();
    alertHelper.alertConfirm(i18n.t('leaveWithoutSaving'), proceed);
  }
}
