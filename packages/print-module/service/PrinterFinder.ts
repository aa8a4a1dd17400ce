import { i18n } from '@client/base/i18n/i18n';
import { send } from '@client/base/request/send';
import { type OwnPrinter, printerOps } from '@client/contract/printers';
import { fromBase64, toHex } from '@client/platform/bytes';
import { toError } from '@client/platform/crash-report/toError';
import { osRules } from '../sdk/osRules';
import { radioFailure } from '../sdk/PrintError';
import { hasPrinterPrefix } from '../sdk/printerModels';
import type { PrinterDevice } from '../sdk/types';
import { bluetoothConfigs, sameText } from './configs';
import type { PrintBleState } from './PrintBleState';
import type { PrintReports } from './PrintReports';
import { type Throttled, throttle } from './throttle';
import { BleConnectState, type BleSection, type ListedPrinter, SectionShowType } from './types';

const REPORT_INTERVAL_MS = 500;

const isSameDevice = (stored: PrinterDevice | undefined, found: PrinterDevice): boolean =>
  stored?.name === found.name && stored.manufacturerData === found.manufacturerData;

/** Scans for printers and builds the sections of the scan screen. */
export class PrinterFinder {
  /** The found printers by address. */
  readonly devices = new Map<string, PrinterDevice>();
  mySelfBleMacs: readonly OwnPrinter[] = [];
  private currentScan?: Throttled<PrinterDevice[]>;

  constructor(
    private readonly state: PrintBleState,
    private readonly reports: PrintReports,
  ) {}

  /**
   * Replaces the running scan and returns at once. `callback` runs after each report, at most every 500 ms, or with
   * the scan's error. The advertised connection state of the printer at `watchedAddress` is reported to the server.
   */
  startScan(callback?: (error?: Error) => void, watchedAddress?: string): void {
    const { state } = this;
    state.logHandle('PrintSvc startScan');
    if (!osRules().keepsFoundDevices) this.devices.clear();
    this.currentScan?.cancel();
    const scan = throttle((found: PrinterDevice[]) => {
      for (const device of found) this.store(device, watchedAddress);
      callback?.();
    }, REPORT_INTERVAL_MS);
    this.currentScan = scan;

    const fail = (error: unknown) =>
      this.currentScan === scan && callback?.(radioFailure(error) ?? toError(error));
    const start = async () => {
      await state.startSdk();
      if (this.currentScan !== scan) return;
      await state.tavroPrintSvc.startScan((ok, result) => (ok ? scan.push(result) : fail(result)));
    };
    start().catch(fail);
  }

  /** Never rejects. */
  async stopScan(): Promise<void> {
    this.currentScan?.cancel();
    this.currentScan = undefined;
    // Stopping asks for the Bluetooth permission, which a scan that never ran has not got.
    if (!this.scaning()) return;
    await this.state.tavroPrintSvc.stopScan().catch((error) => this.state.logHandle(`stopScan ${error}`));
  }

  scaning(): boolean {
    return this.state.tavroPrintSvc.communicateSvc.isScanning;
  }

  /** Never rejects: without the list every printer counts as another one. */
  async loadMySelefBlePrintMacs(): Promise<void> {
    try {
      const { data } = await send(printerOps.ownPrinters, { sn: this.state.productInfo.sn });
      this.mySelfBleMacs = data?.rows ?? [];
    } catch (error) {
      this.state.logHandle(`loadMySelefBlePrintMacs ${toError(error).message}`);
    }
  }

  /** The connected, found and bonded printers. */
  knownDevices(): PrinterDevice[] {
    const { bondedDevices } = this.state.tavroPrintSvc.communicateSvc;
    return [...this.state.currentConnectBle(), ...this.devices.values(), ...bondedDevices];
  }

  async bleSectionData(allowsConnectModel = false): Promise<BleSection[]> {
    const matched = this.matchedPrinter();
    // A connected printer does not advertise, so no scan finds it.
    if (matched?.mac) this.devices.set(matched.address, matched);
    const printers = [...this.devices.values()].filter(({ name }) => hasPrinterPrefix(name));
    this.state.logHandle(`过滤后的设备:${printers.map(({ name }) => name)}`);
    const found = await Promise.all(
      printers.map((device) => this.updateMineBleFlag({ ...device, active: false })),
    );
    const mine = found.filter(({ isMine }) => isMine);
    const others = found.filter(({ isMine }) => !isMine);

    const sections = this.settingSections(allowsConnectModel);
    if (matched) {
      sections.push({
        type: SectionShowType.PrinterPair,
        state: BleConnectState.CONNECTED,
        title: i18n.t('_print.section.paired'),
        data: [{ ...matched, active: true }],
      });
    }
    return [
      ...sections,
      {
        type: SectionShowType.PrinterSearchMine,
        state: BleConnectState.NORMAL,
        title: i18n.t('_print.section.mine', { count: mine.length }),
        data: mine,
      },
      {
        type: SectionShowType.PrinterSearchResult,
        state: BleConnectState.NORMAL,
        title: i18n.t('_print.section.others', { count: others.length }),
        data: others,
      },
    ];
  }

  /** Marks the record, in place, if it is one of the account's own printers. */
  async updateMineBleFlag(device: ListedPrinter): Promise<ListedPrinter> {
    const address = await this.state.getDeviceMacWithDeviceId(device.address);
    const own = this.mySelfBleMacs.find(({ mac }) => sameText(mac, address) || sameText(mac, device.mac));
    return own ? Object.assign(device, { isMine: true, password: own.btPassword }) : device;
  }

  private settingSections(allowsConnectModel: boolean): BleSection[] {
    const { showOned2More, needsOneToMany, currDefaultPrinterType: type, currMatchBleDeviceID } = this.state;
    const sections: BleSection[] = [];
    if (allowsConnectModel && showOned2More && !needsOneToMany) {
      sections.push({
        type: SectionShowType.ConnectModel,
        title: i18n.t('_print.section.connectModel'),
        data: [{ name: i18n.t('_print.section.oneToMany') }],
      });
    }
    if (type || currMatchBleDeviceID) {
      sections.push({
        type: SectionShowType.PrinterType,
        title: i18n.t('_print.section.printerType'),
        data: [type ? { ...type, active: true } : { name: '' }],
      });
    }
    return sections;
  }

  /** Connected or not. A printer that was restored from the cache has the name under which it was saved. */
  private matchedPrinter(): PrinterDevice | undefined {
    const { currMatchBleDeviceID: id, currentPrintName, currDefaultPrinterType, printerList } = this.state;
    if (!id) return undefined;
    const known = this.knownDevices().find((device) => device.id === id);
    if (known) return known;
    const config = bluetoothConfigs(printerList).find(({ params }) => sameText(params?.printerMac, id));
    return {
      id,
      address: id,
      name: currentPrintName || config?.code || currDefaultPrinterType?.printername || id,
    };
  }

  private store(device: PrinterDevice, watchedAddress?: string): void {
    this.state.logHandle(`PrintStore 扫描到的设备:${device.name}`);
    if (isSameDevice(this.devices.get(device.address), device)) return;
    this.devices.set(device.address, device);
    const advertised = toHex(fromBase64(device.manufacturerData ?? ''));
    if (device.address !== watchedAddress || advertised.length <= 20) return;
    void this.reports.postConnectSuccess({
      bluetoothInfo: JSON.stringify({ connectstate: advertised.slice(-20, -12) }),
      bluetoothName: device.name,
      connStatus: '0',
      bluetoothMac: advertised.slice(12),
    });
  }
}
