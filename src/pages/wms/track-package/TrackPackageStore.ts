import { injectable } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { KWError } from '@client/base/request/KWError';
import { type PackageRow, type PackageStatus, PackChangeType } from '@client/contract/packageTracking';
import { scanSound } from '@client/vek-component/scan/scanSound';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { type ParsedCode, ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { trackPackageApi } from './trackPackageApi';

export interface TrackedPackage extends PackageRow {
  /** Empty if the label of the parcel was scanned. */
  pickingBillId: string;
  /** The records of the change of status, joined by ",". */
  packFlowIds: string;
  __checked: boolean;
}

export interface ScanModel {
  icon: string;
  label: string;
  value: 'pda' | 'camera';
}

const PARCEL_CODES = ['packageCode', 'pickingOrder', 'packageCode_pickingOrder'];

/** Sets one status on parcel after parcel by scanning them. */
@injectable()
export class TrackPackageStore {
  readonly scanModels: readonly ScanModel[] = [
    { icon: 'saomaqiang', label: 'PDA', value: 'pda' },
    { icon: 'paizhao', label: i18n.t('camera'), value: 'camera' },
  ];
  @observable.ref packageStatusList: readonly PackageStatus[] = [];
  @observable.ref currentPackageStatus?: PackageStatus;
  /** What was scanned on this page, the latest parcel last. */
  @observable.ref packageList: readonly TrackedPackage[] = [];
  @observable.ref currentScanModel = this.scanModels[0]!;
  /** False while a scan is being handled. */
  scanEnable = true;

  constructor(private readonly scanDataSvc: ScanDataSvc) {
    makeObservable(this);
  }

  async loadPackageList(): Promise<void> {
    const { data } = await trackPackageApi.fetchAvailabelPackageStatus();
    runInAction(() => {
      this.packageStatusList = data?.dataList ?? [];
      this.currentPackageStatus = this.packageStatusList[0];
    });
  }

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

  async handleBarCode({ code }: { code: string }): Promise<void> {
    if (!this.scanEnable) return;
    this.scanEnable = false;
    try {
      const parsed = await this.scanDataSvc.parseCode({ code });
      if (PARCEL_CODES.includes(parsed.type)) await this.takeParcel(parsed);
    } catch (error) {
      toast.dismissLoading();
      alertHelper.alert(error as Error);
    } finally {
      this.scanEnable = true;
    }
  }

  private async takeParcel(parsed: ParsedCode) {
    const status = this.currentPackageStatus;
    if (!status) return toast.show(i18n.t('selectStatus'));
    try {
      await this.setStatus(parsed, status);
      scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    } catch (error) {
      if (!(error instanceof KWError) || !error.enableSkip) throw error;
      scanSound.playSound(scanSound.STATUS_REPEAT_FILE);
      if (await askToConfirm(error))
        await this.setStatus(parsed, status, { enableSkip: 1, skipMsgIds: error.msgId });
    }
  }

  private async setStatus(
    { type, info }: ParsedCode,
    { id: packFlag, name }: PackageStatus,
    skips: { enableSkip?: 1; skipMsgIds?: string } = {},
  ) {
    const pickingBillId = type === 'packageCode' ? '' : (info.pickingOrderId ?? '');
    const target = type === 'packageCode' ? { billId: info.billId ?? '' } : { pickingBillId };
    const { data } = await trackPackageApi.setPackFlag({
      packFlag,
      setType: PackChangeType.SCAN,
      ...skips,
      ...target,
    });
    toast.show(`${i18n.t('statusSetPrefix')}${name}`);
    const { billId = '', packFlowIds = '' } = data ?? {};
    const row = await this.loadRow(billId);
    if (!row) return;
    const tracked = { ...row, pickingBillId, packFlowIds, __checked: true };
    runInAction(() => {
      this.packageList = [...this.packageList.filter(({ billid }) => billid !== row.billid), tracked];
    });
  }

  private async loadRow(id: string) {
    const { data } = await trackPackageApi.fetchPackageList({ jsonParam: { id } });
    return data?.rows[0];
  }

  /** Gives the ticked parcels the current status in place of the one that they were scanned with. */
  async changeChecked(): Promise<void> {
    const status = this.currentPackageStatus;
    const checked = this.packageList.filter((row) => row.__checked);
    if (!status || !checked.length) return;
    const packFlowIds = checked.map((row) => row.packFlowIds).join();
    const { ok } = await runWithLoading(
      () => trackPackageApi.updatePackFlows({ packFlowIds, packFlag: status.id }),
      { success: `${i18n.t('statusSetPrefix')}${status.name}` },
    );
    if (!ok) return;
    runInAction(() => {
      this.packageList = this.packageList.map((row) =>
        row.__checked ? { ...row, packFlag: status.sid, packFlagName: status.name } : row,
      );
    });
  }
}
