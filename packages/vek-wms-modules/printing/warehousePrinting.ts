import { ServiceSlot } from '@client/base/container/ServiceSlot';
import type { PrintSubject } from '@client/contract/printing';
import type { PrintType } from '@client/contract/printTypes';

export interface PrintNavigation {
  navigate(name: string, params?: object): void;
}

interface PrintJob {
  printType: PrintType;
  param: PrintSubject;
  /** Called once the chosen printers have been served. */
  callback?(): void;
  /** Called in place of `callback` when nothing is printed. */
  onUnprinted?(): void;
}

/** The host's print service. It chooses the printers and reports the outcome itself. */
export interface WarehousePrinting {
  printBill(job: PrintJob, navigation?: PrintNavigation): void;
}

export const warehousePrinting = new ServiceSlot<WarehousePrinting>('WarehousePrintSvc');
