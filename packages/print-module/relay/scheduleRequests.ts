/*
 * Sends the station's requests for a broker, for the server's time and for updating its status.
 * They share one helper that adds the session and the operation's key to the parameters. The
 * status report gathers network and printer details first and is sent even when the network can't
 * be read.
 */
import { netRequest } from '@client/base/request/netRequest';
import type { RequestOptions } from '@client/base/request/requestConfig';
import type { Operation } from '@client/contract/operation';
import { printRelayOps, type StationIdentity, type StationReport } from '@client/contract/printRelay';
import { networkInfo } from '@client/platform/network';
import { MqttLogUtl } from './MqttLogUtl';
import { SERVER_PORT } from './TcpSvc';
import type { RelayProductInfo } from './types';

/** Names its own session: the last report of a session may leave when the next one has started. */
function post<Params extends object, Answer>(
  { printUrl, sessionId }: RelayProductInfo,
  { id: apiKey, numbers }: Operation<Params, Answer>,
  params: Params,
  options?: RequestOptions,
): Promise<Answer> {
  // The id goes out under both spellings. `params` is spread after it, so a field of the same name
  // there would win.
  const session = { sessionId, sessionid: sessionId };
  return netRequest.postFullUrl(
    printUrl,
    { urlParams: { apiKey, sessionId }, ...session, ...params },
    { ...options, numbers },
  );
}

function identityOf({
  deviceNo,
  product,
  productVersion,
  sn,
  productCode,
}: RelayProductInfo): StationIdentity {
  // Picking the fields keeps `printUrl` and `sessionId` out of the identity.
  return { clientDeviceNo: deviceNo, product, productVersion, sn, productCode };
}

export const requestBroker = (info: RelayProductInfo) =>
  post(info, printRelayOps.connect, { jsonParam: identityOf(info) });

export const requestServerTime = (info: RelayProductInfo) =>
  post(info, printRelayOps.serverTime, { jsonParam: identityOf(info) });

/** Undefined after a failure. */
export const readNetwork = () =>
  networkInfo.current().catch(() => void MqttLogUtl.i('添加定位、wifi参数失败'));

/** `readPrinters` is called last, so that the list is as fresh as it can be. */
export async function reportStation(
  info: RelayProductInfo,
  readPrinters: () => Promise<StationReport['bluetoothInfo']>,
) {
  const netInfo = await readNetwork();
  // After a failed network read `serverIp`, `wifiName` and `netInfo` are undefined. `identityOf`
  // is spread for `clientDeviceNo`, which `info` has only as `deviceNo`.
  const jsonParam = {
    ...info,
    ...identityOf(info),
    serverIp: netInfo?.ipAddress,
    serverPort: SERVER_PORT,
    clientVersion: info.productVersion,
    bluetoothInfo: await readPrinters(),
    wifiName: netInfo?.wifiName,
    netInfo,
  };
  return post(info, printRelayOps.update, { jsonParam }, { timeout: 3000, repeatTimes: 0 });
}
