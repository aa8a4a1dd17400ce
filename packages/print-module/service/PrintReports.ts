/*
 * Builds and posts tracking events, print logs and connection reports, and fetches the configured
 * disconnect delays. Printer, type and user details come from the shared state at the time of the
 * call, so callers pass only what is specific to their event. The two tracking methods resolve
 * once their post has been started, not when it is answered, and a failed post is dropped or
 * logged. The user details are fetched at need and kept in the session's options for later
 * reports.
 */
import {
  getLogServerUrl,
  getPrintApiUrl,
  getPrintEventUrl,
  getTrackingUrl,
} from '@client/base/config/networkConfig';
import { dateUtil } from '@client/base/date/dateUtil';
import { netRequest } from '@client/base/request/netRequest';
import type { AnswerOf } from '@client/contract/operation';
import { type DisconnectDelay, printerConnectionReport, printerOps } from '@client/contract/printers';
import { parseBillNoFromContent } from '../sdk/globalIds';
import { PrintCode } from '../sdk/PrintError';
import { postTrackingJson } from '../sdk/printMd';
import type { PrintTask } from '../sdk/types';
import type { PrintBleState } from './PrintBleState';
import type { PrintOutcome } from './types';

export type PrintLogEvent = 'add' | 'success' | 'fail' | 'fetch';

/**
 * The key type admits undefined because an outcome may have no code. Codes that are not listed are
 * reported as 'other', and the absence of an error as 'success'.
 */
const EVENT_KEYS = new Map<number | undefined, string>([
  [PrintCode.noPrinter, 'setting-error'],
  [PrintCode.unreachable, 'connect-error'],
  [PrintCode.noPermission, 'ble-off'],
  [PrintCode.adapterOff, 'ble-off'],
]);

const ignore = () => {};

/** The service's reports to the maker's servers. None of them fails its caller. */
export class PrintReports {
  constructor(private readonly state: PrintBleState) {}

  async postPrintEvent(
    event: { tag?: object; [field: string]: unknown },
    error?: PrintOutcome,
  ): Promise<void> {
    // Read before the await below, so the event describes the printer in use when it was raised,
    // even if another is matched meanwhile.
    const { options, bleOne2MoreModel, currDefaultPrinterType } = this.state;
    const { cluster } = options;
    // Later entries win: the user's details and the fixed fields replace event fields of the same
    // name. An event without a tag gets none.
    const body = {
      ...event,
      ...(event.tag && { tag: { ...event.tag, cluster } }),
      ...(await this.reportedUser()),
      'connect-type': bleOne2MoreModel ? 1 : 0,
      value: 1,
      type: 'md',
      key: error ? (EVENT_KEYS.get(error.code) ?? 'other') : 'success',
      msg: error?.message || 'success',
      datetime: dateUtil.currentTime(),
      'printer-type': currDefaultPrinterType?.id,
      cluster,
    };
    postTrackingJson(getPrintEventUrl(), body, 1).catch(ignore);
  }

  async postBlePrintData(printData: object, eventName: PrintLogEvent, globalId?: string): Promise<void> {
    const { options, currMatchBleDeviceID, currDefaultPrinterType } = this.state;
    // When the matched printer is not connected, id, name and address stay undefined and the log
    // is still sent.
    const { id, name, address } =
      this.state.currentConnectBle().find(({ id }) => id === currMatchBleDeviceID) ?? {};
    const body = {
      data: {
        user: await this.reportedUser(),
        printer: { id, name, address, type: currDefaultPrinterType?.id },
        printData: { globalId, ...printData },
      },
      value: 1,
      type: 'md',
      event: 'ble_print_log',
      eventName,
      cluster: options.cluster,
    };
    // The failure log includes the whole body, so the lost event can still be found in the local
    // log.
    postTrackingJson(getTrackingUrl(), body, 1).catch(() =>
      this.state.logHandle(`埋点失败-${JSON.stringify(body)}`),
    );
  }

  /** Posts a print-log event about a task. */
  postTask(task: PrintTask, eventName: PrintLogEvent): void {
    // The details are copied from the task before anything is awaited, so later changes to the
    // task do not alter this event.
    void this.postBlePrintData(this.buildPrintMdInfo(task), eventName, task.globalId);
  }

  /**
   * The content itself is left out; its length and the bill number stand for it. The connect time
   * is the service's latest, not one measured for this task.
   */
  buildPrintMdInfo({ sceneId, contentType, printerType, deviceId, content, reTry, stateMsg }: PrintTask) {
    const { bleConnectTime, reqTime } = this.state;
    const measures = { contentLength: content?.length ?? 0, bleConnectTime, reqTime };
    const billNo = parseBillNoFromContent(content);
    return { sceneId, contentType, printerType, deviceId, billNo, reTry, error: stateMsg, ...measures };
  }

  /**
   * Product information is asked for anew on each report. A failure at any step, that request
   * included, drops the report silently. `extra` comes last and can replace any field.
   */
  async postConnectSuccess(extra: Record<string, string> = {}): Promise<void> {
    const { options, currMatchBleDeviceID, currDefaultPrinterType: type } = this.state;
    try {
      const info = (await options.getProductInfo?.()) ?? {};
      const jsonParam = {
        sn: info.sn,
        epId: info.epid,
        shopId: info.shop,
        zrCode: info.deviceno,
        opId: info.opid,
        productCode: info.product,
        productVersion: info.productVersion,
        systemVersion: info.systemVersion,
        clientTime: dateUtil.currentTime(),
        printerType: type?.id ?? '',
        connStatus: '1',
        bluetoothMac: await this.state.getDeviceMacWithDeviceId(currMatchBleDeviceID),
        bluetoothName: type?.printername,
        ...extra,
      };
      const { path, apiKey } = printerConnectionReport;
      await netRequest.postFullUrl(getLogServerUrl() + path, { apiKey, jsonParam });
    } catch {
      // Nothing depends on the report.
    }
  }

  /** Empty after a failure. */
  async getDisConnectConfig(params: object = {}): Promise<DisconnectDelay[]> {
    const url = getPrintApiUrl(Boolean(this.state.options.isProduct));
    const operation = printerOps.disconnectDelays;
    const result = await netRequest
      .postFullUrl<AnswerOf<typeof operation>>(
        url,
        { apiKey: operation.id, ...params },
        { numbers: operation.numbers },
      )
      .catch(() => undefined);
    // An answer without data or rows also counts as no configured delays.
    return result?.data?.rows ?? [];
  }

  /**
   * Asks the host only while no `sn` is known, and keeps the former details if that request fails.
   */
  private async reportedUser() {
    const { options } = this.state;
    if (!options.productInfo?.sn && options.getProductInfo) {
      options.productInfo = await options.getProductInfo().catch(() => options.productInfo);
    }
    // The session id is taken out of the copy that gets reported; the stored details keep it.
    const { sessionid: _, ...user } = options.productInfo ?? {};
    return user;
  }
}
