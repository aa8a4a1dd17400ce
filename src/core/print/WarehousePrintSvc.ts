/*
 * Adapts the print service to the warehouse by using its own variant and by tracking package
 * stickers as tasks. A batch lists its tasks first, then sends them to the server and then starts
 * polling, with the same task ids throughout.
 */
import { singleton } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import type { ServerResult } from '@client/contract/operation';
import { PRINT_CHANNEL_ID, type PrintParams } from '@client/contract/printing';
import { TaskState } from '@client/print-module/sdk/constants';
import { PrintSvc } from './PrintSvc';
import { type PrintVariant, warehouseVariant } from './printVariant';
import { exceedsOldLimit } from './selectConfigs';

/** The print service that the host hands to the warehouse package. */
@singleton()
export class WarehousePrintSvc extends PrintSvc {
  /**
   * Without a loaded list, the limit is checked against no printers.
   */
  exceedTheOldLimit(): boolean {
    return exceedsOldLimit(this.printConfigs ?? []);
  }

  /** Also lists each sticker as a print task and polls the tasks. */
  override async batchPrintPackage(params: PrintParams): Promise<ServerResult> {
    // Outside the `try`, because the clean-up below needs the loaded service.
    const service = await this.bleHost.load();
    try {
      const tasks = this.packageTasks(params);
      for (const { billId, taskId } of tasks) {
        service.addPrinterTasks({
          taskId,
          state: TaskState.add,
          sceneId: String(params.scene),
          connectTypeIds: params.connectTypeIds,
          printDate: dateUtil.currentTime(),
          pk: billId,
          params: { ...params, printChannelId: PRINT_CHANNEL_ID },
        });
      }
      const answer = await this.sendPackageBatch(params, tasks);
      service.startQueryPrintTask();
      return answer;
    } catch (error) {
      // The tasks may already be listed, so polling is stopped and they are marked as failed
      // before the error goes on to the caller.
      service.stopQueryPrint();
      service.updateProcessPrintState(TaskState.fail);
      service.cancelReTryPrint();
      throw error;
    }
  }

  protected override get variant(): PrintVariant {
    return warehouseVariant;
  }
}
