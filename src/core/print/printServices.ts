import { ServiceSlot } from '@client/base/container/ServiceSlot';
import type { CallParams } from '@client/base/request/requestConfig';
import type { ComponentType } from 'react';
import type { PrintType } from './PrintType';

/** What the client's shell asks of printing; the services fill these slots when they are part of the client. */
export interface PrintConnection {
  connectInForeground(): void;
  disConnectInBackground(): void;
  /** A remote print station asks this device to leave its printer. */
  handleRemoteDisconnect(pushId: string): void;
  /** Applies the device's Bluetooth print settings. */
  setBlePrintConfig(): void;
  /** Loads the device's print configurations; reports its own failure. */
  getPrintConfig(): void;
  /** Connects one device to many printers. */
  setBleOne2MoreModel(isOneToMany: boolean): void;
}

export interface BillPrinter {
  /** Prints a saved bill; `callback` hears when it is done. */
  printBill(
    job: { printType: PrintType; param: { pk: string }; callback?: () => void },
    navigation: unknown,
  ): void;
}

export interface CloudPrintRelay {
  /** Gives up a planned reconnect. */
  clearMqttTimer(): void;
  isCloudPrintRequest(params: CallParams): boolean;
  pickPrinterConfigIds(params: CallParams): string[];
}

export interface CloudPrintTasks {
  notePrintSubmitted(): void;
  checkPrinterStatusAsync(printerConfigIds: string[]): void;
}

export const printConnection = new ServiceSlot<PrintConnection>('PrintSvc');
export const billPrinter = new ServiceSlot<BillPrinter>('PrintSvc');
export const cloudPrintRelay = new ServiceSlot<CloudPrintRelay>('CloudPrintRelay');
export const cloudPrintTasks = new ServiceSlot<CloudPrintTasks>('PrintTaskStore');
/** The ball that floats above every page and tells of unfinished print tasks. */
export const printFloatBall = new ServiceSlot<ComponentType>('PrintFloatBall');
