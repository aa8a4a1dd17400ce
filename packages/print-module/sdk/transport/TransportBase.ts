import { settings } from '@client/base/config/settings';
import { toBase64 } from '@client/platform/bytes';
import { observable, runInAction } from 'mobx';
import type { Command } from '../commands/PrinterCommandSvc';
import { LogoType } from '../constants';
import type { PrinterTypeRecord } from '../types';

/** Receives what a printer has notified, as base64. */
export type NotifyObserver = (data: string) => void;

export const passwordCommand = (): Command => toBase64(new TextEncoder().encode(settings.printerPassword));

/** What all transports share. */
export abstract class TransportBase {
  logoType = LogoType.stored;
  currDefaultPrinterType?: PrinterTypeRecord;
  /** The device that a connect is running for; empty when none. */
  connectingDeviceId = '';
  readonly notifyObservers = new Map<symbol, NotifyObserver>();
  private readonly scanning = observable.box(false);

  /** Observable. */
  get isScanning(): boolean {
    return this.scanning.get();
  }

  set isScanning(isScanning: boolean) {
    runInAction(() => this.scanning.set(isScanning));
  }

  addNotifyObserver(observer: NotifyObserver): symbol {
    const key = Symbol('observer');
    this.notifyObservers.set(key, observer);
    return key;
  }

  removeNotifyObserver(key: symbol): void {
    this.notifyObservers.delete(key);
  }

  notifyHandler(data: string): void {
    for (const observer of [...this.notifyObservers.values()]) observer(data);
  }
}
