import { getTrackingUrl } from '@client/base/config/networkConfig';
import { netRequest } from '@client/base/request/netRequest';
import { deviceInfo } from '@client/platform/device';
import type { ConnectState } from './constants';
import { osRules } from './osRules';
import { logFailure, PrintLogUtl } from './PrintLogUtl';
import type { PrinterDevice, PrintTask, ProductInfo } from './types';

export interface TrackingSource {
  readonly productInfo?: ProductInfo;
  readonly communicateSvc: { readonly connectedDevices: ReadonlyMap<string, PrinterDevice> };
}

let source: TrackingSource | undefined;

/** `TavroPrintSvc` registers itself, because the transports that it imports post events too. */
export function setTrackingSource(sdk: TrackingSource): void {
  source = sdk;
}

/** Deletes the properties that are "", undefined or null, in place. */
export function filterEmptyValue<Fields extends Record<string, unknown>>(record: Fields): Partial<Fields> {
  for (const [name, value] of Object.entries(record)) {
    if (value === '' || value === undefined || value === null) delete record[name];
  }
  return record;
}

/** Posts a JSON event, without the session id that the request layer would add. */
export const postTrackingJson = (url: string, body: object, repeatTimes: number): Promise<unknown> =>
  netRequest.postFullUrl(
    url,
    { ...body, sessionid: undefined, sessionId: undefined },
    { repeatTimes, httpHeader: { 'Content-Type': 'application/json' } },
  );

/** Posts one tracking event. Never fails and does not wait for the post. */
export function printMd(eventName: string, data: Record<string, unknown>): void {
  if (!source?.productInfo) {
    PrintLogUtl.i(`埋点失败 ${eventName} the SDK has no product information`);
    return;
  }
  const { sessionId: _, ...user } = source.productInfo;
  // Not that of the product information: the transport compares it with the host's code.
  const { platformName, productCode: product } = osRules();
  const event = {
    type: 'md',
    event: 'ble_print_log',
    eventName,
    product,
    user: {
      ...user,
      product,
      devicetype: deviceInfo.isTablet ? 'Tablet' : 'Handset',
      productversion: deviceInfo.appVersion,
      systemversion: deviceInfo.systemVersion,
      platform: platformName,
    },
    printer: [...source.communicateSvc.connectedDevices.values()],
    printData: filterEmptyValue(data),
  };
  logFailure(postTrackingJson(getTrackingUrl(), event, 0), '数据埋点失败 ');
}

export const printerLogMd = (connect: ConnectState, deviceId: string): void =>
  printMd('connect', { connect, deviceId });

export const printEventMd = ({ content: _, ...task }: PrintTask): void => printMd('sdkPrint', task);
