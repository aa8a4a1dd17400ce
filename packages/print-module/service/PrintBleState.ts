import type { DisconnectDelay } from '@client/contract/printers';
import { observable, runInAction } from 'mobx';
import { osRules } from '../sdk/osRules';
import { storeQuietly } from '../sdk/recordStore';
import { TavroPrintSvc } from '../sdk/TavroPrintSvc';
import type { PrinterDevice, PrinterTypeRecord } from '../sdk/types';
import { isZkModel } from './modelRules';
import type { ListedConfig, PrintBleOptions, PrintBleProductInfo } from './types';

export enum StoredKey {
  printerType = 'PRINTERTYPE',
  printer = 'PRINTDEVICE',
  printersByScene = 'PRINTNEWDEVICE',
  typesByScene = 'PRINTERTYPESCENE',
  connectModel = 'PRINTERCONNECTMODEL',
  tasks = 'PRINTNTTASK',
}

/** The state of `PrintBleSvc` that its helper classes share. */
export abstract class PrintBleState {
  options: PrintBleOptions = {};
  productInfo: PrintBleProductInfo = {};
  btType = osRules().defaultTransport;
  showOned2More = false;
  /** The matched printer, which is the one to use; empty when none. It need not be connected. */
  currMatchBleDeviceID = '';
  /** The matched printer's Bluetooth name, if it was matched in this run. */
  currentPrintName = '';
  currDefaultPrinterType?: PrinterTypeRecord;
  /** True: a printer is connected for each print and released after it. False: it stays connected. */
  bleOne2MoreModel = true;
  disConnectDelayConfig: readonly DisconnectDelay[] = [];
  /** The scene of the latest print call. */
  sceneId?: string;
  /** How long the last connect took, and the host's fetch of the print data, in milliseconds. */
  bleConnectTime = 0;
  reqTime = 0;
  /** Flags of the scan screen. */
  isAutoMatch = false;
  isPrintUpgrade = false;
  private readonly configs = observable.box<readonly ListedConfig[]>([], { deep: false });

  constructor(readonly tavroPrintSvc = TavroPrintSvc.getInstance()) {}

  /** Starts the SDK if that has not happened in this session. This may ask the user for permissions. */
  abstract startSdk(): Promise<void>;

  /** This device's printer configurations, which the host hands over. Observable. */
  get printerList(): readonly ListedConfig[] {
    return this.configs.get();
  }

  set printerList(list: readonly ListedConfig[]) {
    runInAction(() => this.configs.set(list));
  }

  logHandle(text: string): void {
    this.options.logHandle?.(text);
  }

  selectDefaultPrinterType(type?: PrinterTypeRecord): void {
    this.currDefaultPrinterType = type;
    void storeQuietly(StoredKey.printerType, type);
  }

  getUserSelectedPrinterTypeId() {
    return this.currDefaultPrinterType?.id;
  }

  /** The current printer type works only in the one-to-many model. */
  get needsOneToMany(): boolean {
    return osRules().forcesOneToManyForZk && isZkModel(this.getUserSelectedPrinterTypeId());
  }

  setCurrMatchBleDeviceID(deviceId = ''): void {
    if (deviceId !== this.currMatchBleDeviceID) this.currentPrintName = '';
    this.currMatchBleDeviceID = deviceId;
    void storeQuietly(StoredKey.printer, deviceId || undefined);
  }

  currentConnectBle(): PrinterDevice[] {
    return [...this.tavroPrintSvc.communicateSvc.connectedDevices.values()];
  }

  getDeviceMacWithDeviceId(deviceId: string): Promise<string> {
    return this.tavroPrintSvc.communicateSvc.getDeviceMac(deviceId);
  }

  getApplicationName(): string {
    return this.options.applicationName ?? '';
  }

  getApplicationCode(): string {
    return this.productInfo.appName ?? '';
  }
}
