import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { i18n } from '@client/base/i18n/i18n';
import { makeObservable, observable, runInAction } from 'mobx';
import { sameText } from '../service/configs';
import type { PrintBleSvc } from '../service/PrintBleSvc';
import { type ListedPrinter, type PrinterSection, SectionShowType } from '../service/types';
import { tellOnce } from './notices';
import type { ScanProps } from './scanProps';

const TIME_LIMIT_MS = 15_000;

/** What the automatic set-up needs of the scan screen's store. */
interface Scanner {
  readonly props: ScanProps;
  readonly service: PrintBleSvc;
  printersIn(...types: PrinterSection['type'][]): ListedPrinter[];
  onHeaderRefresh(): Promise<void>;
  matchesToDevice(device: ListedPrinter, auto: boolean): Promise<boolean>;
  stopScanning(): void;
}

/** Finds and matches the printer whose MAC address the host has named. */
export class AutoMatch {
  /** The time is up, so the upgrade card shows its close button. */
  @observable needClose = false;
  /** 0 while no automatic match runs. */
  beginTime = 0;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly scanner: Scanner) {
    makeObservable(this);
  }

  /** Asks the user, then starts. */
  autoUpgradePrinter(): void {
    alertHelper.alertConfirm(i18n.t('_print.setUp.startMessage'), () => void this.start(), undefined, {
      title: i18n.t('_print.setUp.startTitle'),
      confirmTitle: i18n.t('_print.setUp.next'),
    });
  }

  /** Runs at each scan report. The user's own printers are passed over. */
  async handelAutoMatchBleAddress(): Promise<void> {
    if (!this.beginTime) return;
    const { service, props } = this.scanner;
    for (const device of this.scanner.printersIn(
      SectionShowType.PrinterSearchResult,
      SectionShowType.PrinterPair,
    )) {
      const mac = await service.getDeviceMacWithDeviceId(device.address);
      service.logHandle(`自动连接${props.matchBleAddress?.toLowerCase()}搜索到的蓝牙${mac.toLowerCase()}`);
      if (!sameText(mac, props.matchBleAddress)) continue;
      await this.matchAndSaveBleID(device);
      break;
    }
    if (Date.now() - this.beginTime > TIME_LIMIT_MS) this.reportTimeOut();
  }

  stop(): void {
    clearTimeout(this.timer);
    if (this.beginTime) toast.dismissLoading();
    this.beginTime = 0;
    this.scanner.service.isAutoMatch = false;
  }

  private async start(): Promise<void> {
    const { service, props } = this.scanner;
    toast.loading(i18n.t('_print.setUp.running'));
    const data = { printerMac: props.matchBleAddress };
    void service.postPrintEvent({ event: 'print_client_update_log', eventName: 'synBleData', data });
    await service.disConnect();
    service.options.KWRNDeviceModule?.upgradePrinter?.({ status: '1' });
    service.isAutoMatch = true;
    this.beginTime = Date.now();
    // A scan that finds nothing new sends no report.
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.reportTimeOut(), TIME_LIMIT_MS);
    await this.scanner.onHeaderRefresh();
  }

  /** Makes one attempt per start. */
  private async matchAndSaveBleID(device: ListedPrinter): Promise<void> {
    const { service, props } = this.scanner;
    if (!service.isAutoMatch) return;
    service.isAutoMatch = false;
    if (!(await this.scanner.matchesToDevice(device, true))) {
      this.allowClose();
      return;
    }
    DeviceEventEmitter.emit('zr_onPrinterAdd', {
      type: props.isFromBT ? 'zr_BTAddPrinter' : 'zr_autoAddPrinter',
    });
    service.setBleOne2MoreModel(Boolean(props.isFromBT)).catch((error) => service.logHandle(`${error}`));
    service.logHandle(`升级成功${props.matchBleAddress}`);
    service.isPrintUpgrade = false;
    this.stop();
    this.scanner.stopScanning();
  }

  private reportTimeOut(): void {
    // A match that is under way reports its own result.
    if (!this.beginTime || this.scanner.service.isBusy) return;
    toast.dismissLoading();
    tellOnce(i18n.t('_print.connect.matchFailed'));
    this.allowClose();
  }

  private allowClose(): void {
    runInAction(() => {
      this.needClose = true;
    });
  }
}
