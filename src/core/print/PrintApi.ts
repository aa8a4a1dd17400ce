/*
 * Gathers the server calls of printing behind one injectable object, from printer settings and
 * previews to barcodes, package stickers, cloud tasks and the print data of a bill. Calls that may
 * put something on paper go through printSender, which waits up to 60 seconds and sends once;
 * lists, settings, previews and status queries use the ordinary sender or send. Only
 * fetchPrintData chooses its operation from its arguments, and it flattens the answer for its
 * caller.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { documentOps } from '@client/contract/documents';
import type { Operation } from '@client/contract/operation';
import { printerOps } from '@client/contract/printers';
import {
  barcodeOps,
  PRINT_CHANNEL_ID,
  type PrintData,
  type PrintParams,
  packageBatchOps,
  printConfigOps,
  printPreviewOps,
} from '@client/contract/printing';
import { type CloudTaskQuery, type PrintTaskId, printTaskOps } from '@client/contract/printTasks';
import type { PrintType } from '@client/contract/printTypes';
import { APP_PRINT_TASK_DIMENSION, normalizeAppDimension } from '@client/print-module/task-list/pollRules';
import { printOperationOf } from './printOperations';

/** Never retried: a request whose response was lost may have printed. */
export const printSender =
  <Params extends object, Answer>(operation: Operation<Params, Answer>) =>
  (params: Params): Promise<Answer> =>
    send(operation, params, { timeout: 60_000, repeatTimes: 0 });

@singleton()
export class PrintApi {
  readonly getPrintConfig = sender(printConfigOps.list);
  readonly savePrintConfig = sender(printConfigOps.save);
  readonly getPrinterBySN = sender(printerOps.ownPrinters);
  readonly checkPrinterNew = sender(printConfigOps.checkPrinter);
  readonly fetchClouldBoxType = sender(printConfigOps.cloudBoxType);
  readonly fetchPrintLanguages = sender(printConfigOps.languages);
  readonly fetchPrintTemplates = sender(printConfigOps.templates);
  readonly printTestData = printSender(printConfigOps.testProgram);

  readonly fetchPrintPreview = sender(printPreviewOps.sale);
  readonly fetchSaleOrderPrintPreview = sender(printPreviewOps.saleOrder);
  readonly fetchPurchasePrintPreview = sender(printPreviewOps.purchase);
  readonly fetchPurchaseOrderPrintPreview = sender(printPreviewOps.purchaseOrder);
  readonly fetchSharePrintPreview = sender(documentOps.sharePreview);

  readonly fetchSalePrintBarCode = printSender(barcodeOps.sale);
  readonly fetchPurPrintBarCodeData = printSender(barcodeOps.purchase);
  readonly printMatBarCodeBatch = printSender(barcodeOps.batch);

  readonly fetchBatchWrappingTape = printSender(packageBatchOps.print);
  readonly getTaskStatus = sender(packageBatchOps.taskStates);

  /**
   * The normalized dimension stands after the spread, so it replaces the one in the query.
   */
  listPrintTasks(query: CloudTaskQuery) {
    return send(printTaskOps.list, { ...query, dimension: normalizeAppDimension(query.dimension) });
  }

  /**
   * Goes through printSender, because a repeated request could print the same tasks twice.
   */
  reprintPrintTask(ids: readonly PrintTaskId[]) {
    return printSender(printTaskOps.reprint)({ jsonParam: { ids } });
  }

  markPrintTasksNotified(ids: readonly PrintTaskId[]) {
    return send(printTaskOps.markNotified, { jsonParam: { ids } });
  }

  clearFailedPrintTasks() {
    return send(printTaskOps.clearFailed, { dimension: APP_PRINT_TASK_DIMENSION });
  }

  checkPrinterStatus(printerConfigIds: readonly string[]) {
    return send(printTaskOps.printerStatus, { jsonParam: { printerConfigIds } });
  }

  async fetchPrintData(printType: PrintType, params: PrintParams): Promise<PrintData> {
    const request = printSender(printOperationOf(printType, params));
    // The caller's params are spread first, so the print type and channel set here win over fields
    // of the same name.
    const { data, ...beside } = await request({ ...params, printType, printChannelId: PRINT_CHANNEL_ID });
    // Fields inside data win over those beside it: { a: 1, data: { a: 2, b: 3 } } becomes { a: 2,
    // b: 3 }. Without data the other fields remain, as spreading undefined adds nothing.
    return { ...beside, ...data };
  }
}
