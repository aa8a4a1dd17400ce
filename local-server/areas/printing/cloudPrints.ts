import { randomUUID } from 'node:crypto';
import { fromBase64 } from '@client/platform/bytes';
import { CPCL } from '@client/print-module/sdk/commands/CPCL';
import { concat } from '@client/print-module/sdk/commands/PrinterCommandSvc';
import { billWrites } from '@client/print-module/sdk/template/billWrites';
import { _parseXml } from '@client/print-module/sdk/template/parseXml';
import { defineTable } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { timeText } from '../../core/times';
import type { StoredConfig } from './printerConfigs';

export interface CloudJob {
  /** An XML bill template, or CPCL labels. */
  content: string;
  billNo?: string;
  clientTaskId?: string;
}

export interface CloudTask extends Required<CloudJob> {
  id: string;
  clientDeviceNo?: string;
  printerConfigId: string;
  status: 'success' | 'fail';
  createdDate: string;
}

export const cloudTasks = defineTable<CloudTask>('cloudPrintTasks', () => []);

const commandsOf = (content: string) =>
  content.startsWith('<main')
    ? concat(billWrites(_parseXml(content)).map(({ command }) => command))
    : CPCL.document(content);

export const printOnPaper = ({ service }: Call, printer: string, content: string): void =>
  service.paper.add(printer, fromBase64(commandsOf(content)));

/** Prints on a printer that the server drives itself: the job becomes a task and appears at `/paper`. */
export function printByServer(call: Call, config: StoredConfig, job: CloudJob): void {
  const { content, billNo = '', clientTaskId = randomUUID() } = job;
  printOnPaper(call, config.code || config.params?.rem || '', content);
  call.set.table(cloudTasks).add({
    content,
    billNo,
    clientTaskId,
    clientDeviceNo: config.clientDeviceNo,
    printerConfigId: config.id,
    status: 'success',
    createdDate: timeText(Date.now()),
  });
}
