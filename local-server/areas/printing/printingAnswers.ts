/*
 * Turns bills, labels and reports into printer content and decides who prints it. Most print
 * operations run through `printAnswer`: the server prints for a cloud printer, a job for a
 * Bluetooth printer goes to the device that holds it, and otherwise the content returns to the
 * client. Barcode labels go through `printLabels` instead, which can serve several printers in one
 * request, while package batches and the test print are handed straight to the server's printing.
 * Previews build the same kind of document as HTML and leave the bill's print history alone.
 */
import { randomUUID } from 'node:crypto';
import { ConnectType } from '@client/contract/printerConfig';
import {
  barcodeOps,
  type PrintData,
  type PrintOperation,
  type PrintParams,
  packageBatchOps,
  printConfigOps,
  printOps,
  printPreviewOps,
} from '@client/contract/printing';
import type { Bill, BillKind, SkuIds } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { authorOf } from '../../book/journal';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { transferInKind } from '../../book/kinds/transferIn';
import { markPrinted } from '../../book/outputs';
import { answer, type Call, type Received } from '../../core/answer';
import { escapeHtml } from '../../core/html';
import { Refusal } from '../../core/Refusal';
import type { Caller } from '../../core/rights';
import { locations } from '../../seed/locations';
import { type CloudJob, cloudTasks, printByServer, printOnPaper, statusOf } from './cloudPrints';
import { cloudTaskAnswers } from './cloudTaskAnswers';
import { billsOf, documentsByOperation, testPage } from './documents';
import { goodsLabels, label, packageSticker } from './labels';
import { pickingLabels } from './pickingPrints';
import { documentHtml, documentXml, visibleDocument } from './printDocument';
import { configsOf, printerConfigAnswers, printerConfigs, printerOf } from './printerConfigs';
import { relayAnswers, relayToStation } from './relayAnswers';
import { reportPrintAnswer } from './reportPrints';
import { receiptLayout } from './templatePage';

/**
 * `globalId` is set when the content already carries an id, and must then be the same one. A job
 * without it gets a fresh id when it is relayed or returned.
 */
interface Job extends Pick<CloudJob, 'content' | 'columns'> {
  globalId?: string;
  /** The bill that counts as printed. */
  bill?: Bill;
  /** Names a print without a bill. */
  title?: string;
}

/**
 * The number of copies is passed in because the content itself carries it: `printAnswer` does not
 * repeat a job for each copy.
 */
type Jobs = (caller: Caller, params: Received<PrintParams>, copies: number) => Job[];

/** Prints the jobs on a cloud printer, sends them to the device that holds a Bluetooth printer, or returns them. */
const printAnswer = (operation: PrintOperation, jobsOf: Jobs) =>
  answer(operation, (params, call) => {
    const { set } = call;
    const config = set.table(printerConfigs).get(params.printerConfigIds);
    // A missing, zero or unreadable count means one copy: "3" gives 3, while undefined becomes
    // NaN, which `||` replaces by 1.
    const copies = Number(params.printCount) || 1;
    const jobs = jobsOf(call, params, copies);
    const isCloud = config.connectTypeId === ConnectType.cloud;
    for (const { content, columns, bill, title } of jobs) {
      const printer = printerOf(set, config, copies);
      // For a cloud printer, the bill's id and the printer's description travel with the job. For
      // any other printer the bill is marked here, before the content is relayed or returned,
      // without waiting for word from the device.
      if (isCloud)
        printByServer(call, config, {
          content,
          columns,
          bill: bill && { id: bill.id, printer },
          billNo: bill?.billno,
          billTypeName: bill ? set.say(bill.kind.name) : title,
        });
      else if (bill) markPrinted(bookOf(set), bill, authorOf(call), printer);
    }
    // `relayToStation` sends the jobs as it is evaluated, so it must stay behind `isCloud`, or a
    // cloud job could also be tried there. Empty data keeps the client from printing what has
    // already been sent elsewhere.
    const data = isCloud || relayToStation(call, config, jobs) ? {} : printDataOf(jobs);
    // Operations identified by `apiKey` get their result wrapped in `data`; the others get the
    // fields at the top level.
    return operation.idField === 'apiKey' ? { data } : data;
  });

/**
 * One job gives single fields. Any other number gives two arrays in the same order, so that
 * `contents[1]` belongs to `globalIds[1]`; no jobs give two empty arrays.
 */
function printDataOf(jobs: Job[]): PrintData {
  const globalIds = jobs.map(({ globalId = randomUUID() }) => globalId);
  const contents = jobs.map(({ content }) => content);
  return jobs.length === 1 ? { content: contents[0], globalId: globalIds[0] } : { contents, globalIds };
}

/** Returns the labels for a Bluetooth printer, and prints them on every other chosen printer. */
function printLabels(call: Call, printerConfigIds: string | undefined, lines: (SkuIds & { num: string })[]) {
  const configs = configsOf(call.set, printerConfigIds);
  const content = goodsLabels(call.set, lines);
  // Refusing before the loop below means that no printer has been given anything when there are no
  // labels.
  if (!content) throw new Refusal(['没有可打印的条码', 'There are no labels to print.']);
  const driven = configs.filter(({ connectTypeId }) => connectTypeId !== ConnectType.bluetooth);
  for (const config of driven) printByServer(call, config, { content });
  // `driven` holds every chosen printer that is not Bluetooth, so the first one outside it is the
  // first Bluetooth printer.
  const own = configs.find((config) => !driven.includes(config));
  // Empty content tells the client that nothing is left for it to print: either no Bluetooth
  // printer was chosen, or another device has received the labels.
  if (!own || relayToStation(call, own, [{ content }])) return { content: '' };
  return { content: `<main><data>${escapeHtml(content)}</data></main>` };
}

/**
 * The labels follow the lines stored in the bill, not quantities sent with the request.
 */
const billLabels = (operation: typeof barcodeOps.sale, kind: BillKind) =>
  answer(operation, ({ pk, printerConfigIds }, call) =>
    printLabels(call, printerConfigIds, bookOf(call.set).get(pk, kind).lines),
  );

/**
 * The document passes through `visibleDocument`, so a preview hides amounts and the provider's
 * name from callers who may not see them.
 */
const preview = (operation: typeof printPreviewOps.sale, kind: BillKind) =>
  answer(operation, ({ pk }, call) => ({
    data: { html: documentHtml(visibleDocument(call, bookOf(call.set).get(pk, kind))) },
  }));

export const printingAnswers = [
  ...printerConfigAnswers,
  ...cloudTaskAnswers,
  ...relayAnswers,
  reportPrintAnswer,

  ...documentsByOperation.map(([operation, documentsOf]) =>
    printAnswer(operation, (caller, params, copies) =>
      documentsOf(caller, params).map((document) => {
        // The id is made before the content because it is written into the XML and also returned
        // beside it.
        const globalId = randomUUID();
        const config = caller.set.table(printerConfigs).get(params.printerConfigIds);
        const { hasLines, columns } = receiptLayout(caller.set, config);
        // Row 0 holds the column titles. A template without lines keeps it, because the sums below
        // still stand in those columns: six rows become one, and the sums stay whole.
        const rows = hasLines ? document.rows : document.rows.slice(0, 1);
        return {
          content: documentXml({ ...document, rows }, globalId, copies, columns),
          columns,
          globalId,
          bill: document.bill,
          title: document.title,
        };
      }),
    ),
  ),
  printAnswer(printOps.packageSticker, ({ set }, params, copies) =>
    billsOf(set, params, saleKind, saleDeliveryKind).map((bill) => ({
      content: packageSticker(set, bill, copies),
    })),
  ),
  ...pickingLabels.map(([operation, labelsOf]) => printAnswer(operation, labelsOf)),
  printAnswer(printOps.locations, ({ set }, { locatIds = '' }, copies) => {
    // All chosen locations are joined into a single job, while each label carries the number of
    // copies itself.
    const chosen = locatIds.split(',').map((id) => set.table(locations).get(id));
    return [{ content: chosen.map(({ name, locatNo }) => label([name], locatNo, copies)).join('') }];
  }),

  answer(packageBatchOps.print, ({ printerConfigIds, printCount, jsonparam }, call) => {
    const config = call.set.table(printerConfigs).get(printerConfigIds);
    // A request without tasks prints nothing. The client's `taskId` goes along as `clientTaskId`,
    // the field by which the next answer finds the state of a print.
    const jobs = (jsonparam?.printTasks ?? []).map(({ billId, taskId }) => {
      const bill = bookOf(call.set).get(billId, saleKind, saleDeliveryKind);
      return {
        content: packageSticker(call.set, bill, Number(printCount) || 1),
        billNo: bill.billno,
        clientTaskId: taskId,
      };
    });
    // All stickers are built before the first is sent, so an error in building one leaves the
    // whole batch unprinted.
    for (const job of jobs) printByServer(call, config, job);
    return {};
  }),
  answer(packageBatchOps.taskStates, ({ jsonParam: { taskIds } }, { set }) => ({
    data: {
      rows: set
        .table(cloudTasks)
        .all()
        .filter(({ clientTaskId }) => taskIds.includes(clientTaskId))
        .map((task) => ({ taskId: task.clientTaskId, status: statusOf(task) })),
    },
  })),

  answer(printConfigOps.testProgram, ({ proxyId }, call) => {
    // This print uses no stored configuration, so the page is wrapped at the default width of 48
    // columns.
    printOnPaper(call, `Print program ${proxyId ?? ''}`, {
      content: documentXml(testPage(call.set), randomUUID(), 1),
    });
    return {};
  }),

  preview(printPreviewOps.sale, saleKind),
  preview(printPreviewOps.saleOrder, saleOrderKind),
  preview(printPreviewOps.purchase, purchaseKind),
  preview(printPreviewOps.purchaseOrder, purchaseOrderKind),

  billLabels(barcodeOps.sale, saleKind),
  billLabels(barcodeOps.purchase, purchaseKind),
  billLabels(barcodeOps.transfer, transferInKind),
  answer(barcodeOps.batch, ({ jsonparam: { details }, printerConfigIds }, call) =>
    printLabels(
      call,
      printerConfigIds,
      details.map(({ styleid, colorid, sizeid, num }) => ({
        styleId: String(styleid),
        colorId: String(colorid),
        sizeId: String(sizeid),
        num: String(num),
      })),
    ),
  ),
];
