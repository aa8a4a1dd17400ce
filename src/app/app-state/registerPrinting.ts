import { container } from '@client/base/container/storeContainer';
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

/** Fills the slots through which the app shell and the request layer reach printing. */
export function registerPrinting(): void {
  printConnection.fill(() => container.resolve(PrintSvc));
  printStation.fill(() => container.resolve(PrintStationHost));
  cloudPrintTasks.fill(() => container.resolve(PrintTaskStore));
  printFloatBall.fill(() => PrintFloatBall);
  cloudPrintRelay.fill(() => ({
    isCloudPrintRequest,
    pickPrinterConfigIds,
    clearMqttTimer: () => container.resolve(PrintStationHost).clearMqttTimer(),
  }));
}
