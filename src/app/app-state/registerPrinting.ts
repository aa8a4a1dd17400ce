/*
 * Connects the printing services with the slots that other code reads through `service`, so that
 * such code, for example AppView, needs no import of the implementations. Each slot is filled with
 * a function that supplies its service, mostly from the container.
 */
import { container } from '@client/base/container/storeContainer';
import { warehousePrinting } from '@client/vek-wms-modules/printing/warehousePrinting';
import { PrintFloatBall } from '@/components/print-float-ball/PrintFloatBall';
import { isCloudPrintRequest, pickPrinterConfigIds } from '@/core/print/cloud-tasks/cloudPrintRequests';
import { PrintTaskStore } from '@/core/print/cloud-tasks/PrintTaskStore';
import { PrintStationHost } from '@/core/print/PrintStationHost';
import { PrintSvc } from '@/core/print/PrintSvc';
import {
  cloudPrintRelay,
  cloudPrintTasks,
  printConnection,
  printFloatBall,
  printStation,
} from '@/core/print/printServices';
import { WarehousePrintSvc } from '@/core/print/WarehousePrintSvc';

/** Fills the slots through which the app shell and the request layer reach printing. */
export function registerPrinting(): void {
  printConnection.fill(() => container.resolve(PrintSvc));
  warehousePrinting.fill(() => container.resolve(WarehousePrintSvc));
  printStation.fill(() => container.resolve(PrintStationHost));
  cloudPrintTasks.fill(() => container.resolve(PrintTaskStore));
  // Supplies the component itself, which the logged-in view renders, and not an instance from the
  // container.
  printFloatBall.fill(() => PrintFloatBall);
  cloudPrintRelay.fill(() => ({
    isCloudPrintRequest,
    pickPrinterConfigIds,
    // Looks up the host on each call, so it reaches the one that the container holds at that
    // moment.
    clearMqttTimer: () => container.resolve(PrintStationHost).clearMqttTimer(),
  }));
}
