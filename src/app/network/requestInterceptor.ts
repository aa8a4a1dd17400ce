import type { CallParams } from '@client/base/request/requestConfig';
import { cloudPrintRelay, cloudPrintTasks } from '@/core/print/printServices';

const PRINTER_LIST = 'qv-print-printer-list';

const run = Date.now().toString(36);
let calls = 0;

/** An id that is unique per call, even across restarts. The service uses it to detect repeated requests. */
function genNonDuplicateID(): string {
  calls += 1;
  return `${run}-${calls.toString(36)}-${Math.random().toString(36).slice(2, 10)}`;
}

function noteCloudPrint(params: CallParams) {
  const relay = cloudPrintRelay.service;
  if (!relay?.isCloudPrintRequest(params)) return;
  const tasks = cloudPrintTasks.service;
  tasks?.notePrintSubmitted();
  tasks?.checkPrinterStatusAsync(relay.pickPrinterConfigIds(params));
}

/** Runs once per call, before its parameters are merged over the session's. */
export function requestInterceptor(params: CallParams): CallParams {
  try {
    noteCloudPrint(params);
  } catch (error) {
    kwlog(`[printTask] 云打印触发异常，不影响本次请求: ${(error as Error).message}`);
  }
  if (params['apiKey'] === PRINTER_LIST) params['productCode'] = '';
  params.urlParams = { ...params.urlParams, cliReqId: genNonDuplicateID() };
  return params;
}
