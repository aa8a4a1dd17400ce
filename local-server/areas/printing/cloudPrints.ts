import { randomUUID } from 'node:crypto';
import { fromBase64 } from '@client/platform/bytes';
import { CPCL } from '@client/print-module/sdk/commands/CPCL';
import { concat } from '@client/print-module/sdk/commands/PrinterCommandSvc';
import { billWrites } from '@client/print-module/sdk/template/billWrites';
import { _parseXml } from '@client/print-module/sdk/template/parseXml';
import { bookOf } from '../../book/bookOf';
import { authorOf, type Output } from '../../book/journal';
import { markPrinted } from '../../book/outputs';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { timeText } from '../../core/times';
import type { StoredConfig } from './printerConfigs';

/** The cloud printer with this device number reports a bad status, and all its tasks fail. */
export const FAILING_PRINTER = 'OFFLINE-1';
const PRINT_MS = 1000;

export interface CloudJob {
  /** An XML bill template, or CPCL labels. */
  content: string;
  /** The characters in a line of the paper, if it is not as wide as usual. */
  columns?: number;
  /** The bill that counts as printed once the job has been. */
  bill?: { id: string; printer: Output['printer'] };
  billNo?: string;
  billTypeName?: string;
  clientTaskId?: string;
}

export interface CloudTask extends CloudJob {
  id: string;
  clientTaskId: string;
  clientDeviceNo?: string;
  printerName: string;
  scene: number;
  /** Until then the task is printing. */
  finishesAt: number;
  failReason?: string;
  notified: boolean;
  createdDate: string;
}

export const cloudTasks = defineTable<CloudTask>('cloudPrintTasks', () => []);

const commandsOf = (content: string) =>
  content.startsWith('<main')
    ? concat(billWrites(_parseXml(content)).map(({ command }) => command))
    : CPCL.document(content);

export const printOnPaper = (
  { service }: Call,
  printer: string,
  { content, columns }: Pick<CloudJob, 'content' | 'columns'>,
): void => service.paper.add(printer, fromBase64(commandsOf(content)), { columns });

export const printerNameOf = ({ code, params }: StoredConfig): string => code || params?.rem || '';

export const faultOf = (set: AccountSet, printerName: string): string | undefined =>
  printerName === FAILING_PRINTER ? set.say(['打印机离线', 'The printer is offline']) : undefined;

export function statusOf({ finishesAt, failReason }: CloudTask): 'printing' | 'success' | 'fail' {
  if (Date.now() < finishesAt) return 'printing';
  return failReason ? 'fail' : 'success';
}

function attempt(call: Call, printerName: string, job: CloudJob) {
  const { bill } = job;
  const failReason = faultOf(call.set, printerName);
  if (!failReason) {
    printOnPaper(call, printerName, job);
    const book = bookOf(call.set);
    if (bill) markPrinted(book, book.get(bill.id), authorOf(call), bill.printer);
  }
  return { failReason, finishesAt: Date.now() + PRINT_MS, notified: false };
}

/** Prints on a printer that the server drives itself: the job becomes a task and appears at `/paper`. */
export function printByServer(call: Call, config: StoredConfig, job: CloudJob): void {
  const { clientTaskId = randomUUID() } = job;
  const printerName = printerNameOf(config);
  call.set.table(cloudTasks).add({
    ...job,
    clientTaskId,
    clientDeviceNo: config.clientDeviceNo,
    printerName,
    scene: config.scene,
    createdDate: timeText(Date.now()),
    ...attempt(call, printerName, job),
  });
}

export function printAgain(call: Call, task: CloudTask): void {
  call.set.table(cloudTasks).change(task.id, attempt(call, task.printerName, task));
}
