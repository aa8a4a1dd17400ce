/*
 * Turns scanned codes into status changes and keeps the list of parcels changed on the page. Each
 * code goes through a promise queue: it is parsed, resolved to a parcel, sent with its status, and
 * then the parcel's row is fetched and put last. A status that the service refuses with a
 * skippable error is sent again once the user agrees. Rows stay ticked after a scan so that
 * `changeChecked` can correct them together.
 */
import { injectable } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { KWError } from '@client/base/request/KWError';
import { isIdSet } from '@client/base/util/isIdSet';
import type { PassedWarning } from '@client/contract/operation';
import { type PackageRow, type PackageStatus, PackChangeType } from '@client/contract/packageTracking';
import type { Id } from '@client/contract/session';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { WmsDeliverApi } from '@client/vek-wms-modules/WmsDeliverApi';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { type ParsedCode, ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { refuseScan } from '../picking-goods/refuseScan';
import { trackPackageApi } from './trackPackageApi';

/**
 * Rows are replaced by copies and not changed in place, because the list is observed by reference.
 */
export interface TrackedPackage extends PackageRow {
  /** Empty if the label of the parcel was scanned. */
  pickingBillId: string;
  /** The records of the change of status, joined by ",". */
  packFlowIds: string;
  /**
   * True after each scan, false once `changeChecked` has succeeded.
   */
  __checked: boolean;
}

/**
 * The page compares models by identity, so pass on the objects from `scanModels` and no copies.
 */
export interface ScanModel {
  icon: string;
  label: string;
  value: 'pda' | 'camera';
}

/**
 * Spread into the request as it is, so the key decides which parameter the service receives.
 */
type ScannedParcel = { billId: Id } | { pickingBillId: string };

/**
 * Code types that name a picking bill in `pickingOrderId`.
 */
const PICKING_CODES = ['pickingOrder', 'packageCode_pickingOrder'];

/** Sets one status on parcel after parcel by scanning them. */
@injectable()
export class TrackPackageStore {
  /**
   * Has to stay above `currentScanModel`, whose initial value reads the first entry; fields are
   * initialised in order.
   */
  readonly scanModels: readonly ScanModel[] = [
    { icon: 'saomaqiang', label: 'PDA', value: 'pda' },
    { icon: 'paizhao', label: i18n.t('camera'), value: 'camera' },
  ];
  /**
   * With `ref` only the replacement of the array is observed, and its entries keep their identity,
   * by which the page finds the checked chip.
   */
  @observable.ref packageStatusList: readonly PackageStatus[] = [];
  @observable.ref currentPackageStatus?: PackageStatus;
  /** What was scanned on this page, the latest parcel last. */
  @observable.ref packageList: readonly TrackedPackage[] = [];
  @observable.ref currentScanModel = this.scanModels[0]!;
  /** The user is asked about a repeated status. Codes would wait for the answer. */
  private isAsking = false;
  /** Ends when all scans so far have been handled. */
  private queue: Promise<void> = Promise.resolve();

  constructor(private readonly scanDataSvc: ScanDataSvc) {
    makeObservable(this);
  }

  /**
   * Preselects the first status. An empty answer leaves none selected, and parcels are then
   * refused until one is chosen. The code after the await is outside any action, hence
   * `runInAction`.
   */
  async loadPackageList(): Promise<void> {
    const { data } = await trackPackageApi.fetchAvailabelPackageStatus();
    runInAction(() => {
      this.packageStatusList = data?.dataList ?? [];
      this.currentPackageStatus = this.packageStatusList[0];
    });
  }

  /**
   * Affects later scans only; codes in the queue keep the status they came with.
   */
  @action setCurrentPackageStatus(status: PackageStatus) {
    this.currentPackageStatus = status;
  }

  @action setCurrentScanModel(model: ScanModel) {
    this.currentScanModel = model;
  }

  @action toggle({ billid }: TrackedPackage) {
    this.packageList = this.packageList.map((row) =>
      row.billid === billid ? { ...row, __checked: !row.__checked } : row,
    );
  }

  /** Handles one code after the other, each with the status that was chosen when it was scanned. */
  async handleBarCode({ code }: { code: string }): Promise<void> {
    // Checked before queueing, so a code scanned during the question is dropped with a signal.
    // Codes queued before the question still run after the answer.
    if (this.isAsking) return scanFeedback.covered();
    const status = this.currentPackageStatus;
    // `takeCode` catches what fails while a code is handled. A rejected queue would skip the codes
    // chained after it.
    this.queue = this.queue.then(() => this.takeCode(code, status));
    await this.queue;
  }

  private async takeCode(code: string, status: PackageStatus | undefined) {
    try {
      const target = await this.findParcel(await this.scanDataSvc.parseCode({ code }));
      if (!target) refuseScan(i18n.t('hasSendScanBillNotFound'));
      else if (!status) refuseScan(i18n.t('selectStatus'));
      else await this.takeParcel(target, status);
    } catch (error) {
      scanFeedback.failed(error as Error);
    }
  }

  /** What a code says of a parcel: the bill that sent it, or its picking bill. Combined parcels have one bill. */
  private async findParcel({ type, info }: ParsedCode): Promise<ScannedParcel | undefined> {
    if (type === 'packageCode') return { billId: info.billId ?? '' };
    if (PICKING_CODES.includes(type)) return { pickingBillId: info.pickingOrderId ?? '' };
    // Any other type is no parcel, which `takeCode` reports as a bill not found.
    if (type !== 'packageCode_merge') return undefined;
    const { billId } = await WmsDeliverApi.scanMergeBoxQrcode({ mId: info.mId ?? '' });
    return isIdSet(billId) ? { billId } : undefined;
  }

  /**
   * Tries without a waiver first. Only an error that may be skipped leads to the question; others
   * go on to `takeCode`, as does a failure of the second try. If the user declines, the list stays
   * as it was.
   */
  private async takeParcel(parcel: ScannedParcel, status: PackageStatus) {
    try {
      await this.setStatus(parcel, status);
      scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    } catch (error) {
      if (!(error instanceof KWError) || !error.enableSkip) throw error;
      scanSound.playSound(scanSound.STATUS_REPEAT_FILE);
      this.isAsking = true;
      // Cleared in `finally`, since a flag left standing would turn away each later code.
      const isAccepted = await askToConfirm(error).finally(() => {
        this.isAsking = false;
      });
      if (isAccepted) await this.setStatus(parcel, status, { enableSkip: 1, skipMsgIds: error.msgId });
    }
  }

  private async setStatus(
    parcel: ScannedParcel,
    { id: packFlag, name }: PackageStatus,
    passed: PassedWarning = {},
  ) {
    const { data } = await trackPackageApi.setPackFlag({
      packFlag,
      setType: PackChangeType.SCAN,
      ...passed,
      ...parcel,
    });
    // Shown before the row is fetched, because the status is already set even if that request
    // fails.
    toast.show(`${i18n.t('statusSetPrefix')}${name}`);
    const { billId = '', packFlowIds = '' } = data ?? {};
    // The bill's id comes from the answer, as a picking code only gives the picking bill.
    const row = await this.loadRow(billId);
    if (!row) return;
    const pickingBillId = 'pickingBillId' in parcel ? parcel.pickingBillId : '';
    const tracked = { ...row, pickingBillId, packFlowIds, __checked: true };
    runInAction(() => {
      // A parcel scanned again moves to the end: with rows 1, 2 a new scan of 1 gives 2, 1, and
      // the new row carries the latest `packFlowIds`.
      this.packageList = [...this.packageList.filter(({ billid }) => billid !== row.billid), tracked];
    });
  }

  private async loadRow(id: string) {
    const { data } = await trackPackageApi.fetchPackageList({ jsonParam: { id } });
    return data?.rows[0];
  }

  /** Gives the ticked parcels the current status in place of the one that they were scanned with. */
  async changeChecked(): Promise<void> {
    // Read once before the request, so a chip pressed meanwhile does not alter what is written
    // into the rows.
    const status = this.currentPackageStatus;
    const checked = this.packageList.filter((row) => row.__checked);
    if (!status || !checked.length) return;
    // Each row can already hold several ids: "11,12" and "13" become "11,12,13", as `join` puts a
    // comma between them by default.
    const packFlowIds = checked.map((row) => row.packFlowIds).join();
    const { ok } = await runWithLoading(
      () => trackPackageApi.updatePackFlows({ packFlowIds, packFlag: status.id }),
      { success: `${i18n.t('statusSetPrefix')}${status.name}` },
    );
    // After a failure the ticks remain, so the button can be pressed again.
    if (!ok) return;
    runInAction(() => {
      // Rows are matched by identity. One that was scanned again during the request is a new
      // object and keeps the status of that scan.
      this.packageList = this.packageList.map((row) =>
        checked.includes(row)
          ? { ...row, packFlag: status.sid, packFlagName: status.name, __checked: false }
          : row,
      );
    });
  }
}
