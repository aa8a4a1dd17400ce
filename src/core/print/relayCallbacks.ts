/*
 * Answers the commands that arrive through the print relay: upload logs, disconnect the printer,
 * print a job. Each callback only starts its work and returns; a rejection ends in the log instead
 * of reaching the relay. A print job loads the print service through the host, whereas a
 * disconnect uses a service only if there is one already.
 */
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { loganLogger } from '@client/base/log/loganLogger';
import { ConfigScene } from '@client/contract/printerConfig';
import type { RelayJob } from '@client/contract/printRelay';
import type { RelayCallbacks } from '@client/print-module/relay/types';
import type { BlePrintHost } from './BlePrintHost';

const NOTICE_SECONDS = 3;

const logFailure = (error: unknown) => kwlog(`mqtt->${error}`);

/** Starts the upload of the newest log files and does not wait for it. */
export async function uploadLocalLogFile(days: number): Promise<void> {
  // Takes the first `days` entries, so this relies on the order in which `allFilesInfo` lists the
  // files.
  for (const date of (await loganLogger.allFilesInfo()).slice(0, days)) {
    loganLogger.uploadLogFile(date).catch(() => toast.dismissLoading());
  }
}

async function printJob(host: BlePrintHost, job: RelayJob): Promise<void> {
  const { sceneType, macOrName, fromClientDeviceNo, globalId, reTry, content = '' } = job;
  if (fromClientDeviceNo) toast.show(i18n.t('receivePrintTask', { no: fromClientDeviceNo }), NOTICE_SECONDS);
  // A job without a scene is not printed, though its sender has been announced by then. A command
  // without content also ends here.
  if (!sceneType) return;
  const service = await host.load();
  const options = { sceneId: String(sceneType), globalIds: globalId, macAddress: macOrName, retry: reTry };
  // The scene may be a number or a text, hence `Number`. Receipts go as a list of bills, here with
  // one entry; every other scene goes as a single command.
  if (Number(sceneType) === ConfigScene.ticket) await service.printBillsByMqtt([content], undefined, options);
  else await service.printCommandByMqtt(content, undefined, options);
}

export const relayCallbacks = (host: BlePrintHost): RelayCallbacks => ({
  uploadLogFile(days) {
    uploadLocalLogFile(days).catch(logFailure);
    kwlog(`上传最近${days}天日志`);
  },
  disConnectPrinter(command) {
    kwlog(i18n.t('disconnectPrinter') + JSON.stringify(command));
    host.service?.disConnectByDevice('').catch(logFailure);
  },
  printByData(command) {
    kwlog(i18n.t('printJobReceivedPrefix') + JSON.stringify(command));
    printJob(host, command.content ?? {}).catch(logFailure);
  },
});
