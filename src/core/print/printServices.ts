import { ServiceSlot } from '@client/base/container/ServiceSlot';
import type { CallParams } from '@client/base/request/requestConfig';
import type { ComponentType } from 'react';
import type { PrintStation } from './PrintStation';

/** What the app shell needs from printing. The print services fill these slots if the build includes them. */
export interface PrintConnection {
  connectInForeground(): void;
  disConnectInBackground(): void;
  /** A remote print station asks this device to disconnect from its printer. */
  handleRemoteDisconnect(pushId: string): void;
  /** Applies the device's Bluetooth print settings. */
  setBlePrintConfig(): void;
  /** Loads the device's print configurations; reports its own failure. */
  getPrintConfig(): void;
  /** Connects one device to many printers. */
  setBleOne2MoreModel(isOneToMany: boolean): void;
}

export interface CloudPrintRelay {
  /** Cancels the relay's stop that going to the background has scheduled. */
  clearMqttTimer(): void;
  isCloudPrintRequest(params: CallParams): boolean;
  pickPrinterConfigIds(params: CallParams): string[];
}

export interface CloudPrintTasks {
  /** The user was told that a printer of the last print isn't ready. */
  readonly isPrinterFaulty: boolean;
  notePrintSubmitted(): void;
  checkPrinterStatusAsync(printerConfigIds: string[]): void;
}

export const printConnection = new ServiceSlot<PrintConnection>('PrintSvc');
export const printStation = new ServiceSlot<PrintStation>('PrintStation');
export const cloudPrintRelay = new ServiceSlot<CloudPrintRelay>('CloudPrintRelay');
export const cloudPrintTasks = new ServiceSlot<CloudPrintTasks>('PrintTaskStore');
/** The floating button, above every page, that shows unfinished print tasks. */
export const printFloatBall = new ServiceSlot<ComponentType>('PrintFloatBall');
