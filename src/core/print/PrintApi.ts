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
import type { PrintType } from './PrintType';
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

  async fetchPrintData(printType: PrintType, params: PrintParams): Promise<PrintData> {
    const request = printSender(printOperationOf(printType, params));
    const { data, ...beside } = await request({ ...params, printType, printChannelId: PRINT_CHANNEL_ID });
    return { ...beside, ...data };
  }
}
